import type { ExchangePrize } from '@/api/activity_topic_api'
import { kindOfPrize } from '../open-prize'

export const labels = { open: '立即兑换', taken: '查看兑换详情', soldOut: '已售罄' }

/** What an item's button offers, and whether the item lies under the cover "sold out". */
export function shopState({ prizeStatus, prizeType, exchangeCount, changedCount, recordList }: ExchangePrize) {
  const status = Number(prizeStatus)
  // Goods that nobody knows where to send come before the next exchange.
  const waiting = kindOfPrize({ prizeType }) === 'goods' && recordList?.some(({ address }) => !address)
  const taken = waiting || status === 1 || Number(exchangeCount) === Number(changedCount)
  const state: keyof typeof labels = status === 0 && !waiting ? 'open' : taken ? 'taken' : 'soldOut'
  return { state, covered: status === 2 && !recordList?.length }
}
