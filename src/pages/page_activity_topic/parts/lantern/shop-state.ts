import type { ExchangePrize } from '@/api/activity_topic_api'

export const labels = { open: '立即兑换', taken: '查看兑换详情', soldOut: '已售罄' }

/** What an item's button offers, and whether the item lies under the cover "sold out". */
export function shopState({ prizeStatus, exchangeCount, changedCount, recordList }: ExchangePrize) {
  const status = Number(prizeStatus)
  const taken = status === 1 || Number(exchangeCount) === Number(changedCount)
  const state: keyof typeof labels = status === 0 ? 'open' : taken ? 'taken' : 'soldOut'
  return { state, covered: status === 2 && !recordList?.length }
}
