import type { ExchangePrize } from '@/api/activity_topic_api'
import { type Campaign, campaignPicture } from '@/utils/campaign/record'

export const picture = (name: string) => campaignPicture(`activity2/${name}`)

export const staffWelfare = {
  page: 'staffWelfare3', code: 'TQ_QLJ_TOPIC240304', pageCode: '1-12', pageView: { guests: false },
} as const satisfies Campaign

/** A gift's button; a state that the app doesn't know has none. `isReceive`: the person has had their one gift. */
export function buttonOf({ prizeStatus }: ExchangePrize, isReceive: boolean) {
  switch (String(prizeStatus)) {
    case '0': return isReceive ? { label: '无法领取', state: 'closed' } : { label: '立即领取', state: 'open' }
    case '1': return { label: '已领取', state: 'claimed' }
    case '2': return { label: '已售罄', state: 'sold-out' }
    default: return undefined
  }
}
