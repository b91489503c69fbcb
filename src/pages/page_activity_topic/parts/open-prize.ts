import type { PrizeRecord } from '@/api/activity_topic_api'
import { navigateTo } from '@/shell/navigation'
import type { ServiceId } from '@/utils/campaign/entry'
import { campaignLinks } from '@/utils/campaign/links'
import { gotoAddress } from './address/goto-address'
import type { AddressCode } from './address/save-address'

const kinds: Record<string, 'partner' | 'goods' | 'card' | undefined> = { 1: 'partner', 2: 'goods', 3: 'card', 4: 'partner' }

/** How a prize of the dated campaigns reaches its winner: at a partner, by post, or as a code. */
export const kindOfPrize = ({ prizeType = '' }: Pick<PrizeRecord, 'prizeType'>) => kinds[prizeType]

const actions = { partner: '去使用', goods: '查看详情', card: '去兑换' }

/** The words of the button that opens a prize. One of an unknown kind has none. */
export function prizeAction(record: PrizeRecord) {
  const kind = kindOfPrize(record)
  return kind && actions[kind]
}

/** Leads a won record to its partner's link, its address, its card's code or the web page that redeems it. */
export function openPrize(record: PrizeRecord, activityCode: AddressCode, serviceId: ServiceId) {
  const { prizeName = '', source = '', jumpUrl, exchangeType, exchangeCode: code, imgUrl: image } = record
  const { getWebviewUrlByCrmeb } = campaignLinks(serviceId)
  switch (kindOfPrize(record)) {
    case 'partner': return getWebviewUrlByCrmeb(String(source), jumpUrl)
    case 'goods': return gotoAddress(record, serviceId, activityCode)
    case 'card':
      if (String(exchangeType) !== '0') return getWebviewUrlByCrmeb(0, code, { title: prizeName })
      return navigateTo('/page_activity_topic/virtualCardInfo', prizeName.includes('腾讯') ? { code, image } : { guideCard: true, code })
  }
}
