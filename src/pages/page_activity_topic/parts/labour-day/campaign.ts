import { datedCampaign, postAddUserReservedAddress0501Api } from '@/api/activity_topic_api'
import { settings } from '@/config/settings'
import { type Campaign, campaignPicture } from '@/utils/campaign/record'

export const server = datedCampaign(240501)

export const picture = (name: string) => campaignPicture(`labourDay/${name}`)
/** One of those that ship with the app. */
export const ownPicture = (name: string) => `static/images/labourDay/${name}.svg`

export const DEFAULT_AVATAR = 'static/images/common/headportrait.svg'

export const labourDay = {
  page: 'labourDay',
  code: 'TQ_QLJ_TOPIC240501',
  waterfall: true,
  share: {
    landing: 'labourDay',
    activityTitle: '劳动节',
    title: '来帮我助力一下吧',
    summary: '掷色子，赢金豆，超多福利等你挑战',
    imageUrl: new URL(settings.campaigns.labourDaySharePicture, settings.imgUrl).href,
    askCode: server.queryShareCode,
    withoutCode: { title: '劳动节活动福利来啦' },
  },
  invitation: { send: server.userHelpFriend },
  saveAddress: (address, fields, exchangeRecordId) => server.addRaffleRecordAddress({ ...fields, exchangeRecordId, ...address }),
} as const satisfies Campaign

/** The ranking has rules of its own, and its prizes an address that is given in advance. */
export const rankingPrizes = {
  code: 'TQ_QLJ_TOPIC240501_1',
  saveAddress: (address, { serviceId }) => postAddUserReservedAddress0501Api({ TopicPageCode: labourDay.code, serviceId, ...address }),
} as const satisfies Pick<Campaign, 'code' | 'saveAddress'>

/** `prizeType` of a landing that gives nothing. */
export const NO_PRIZE = -3
export const PRIZE_GONE = -4

const DAY = 86_400_000

/** The seconds until this year's group buying ends, on its last day; otherwise 0. */
export function closingIn(now: Date) {
  const left = +new Date(now.getFullYear(), 4, 17, 23, 59, 59) - +now
  return left > 0 && left < DAY ? Math.ceil(left / 1000) : 0
}
