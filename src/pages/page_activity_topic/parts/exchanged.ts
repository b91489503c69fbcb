import type { ExchangePrize } from '@/api/activity_topic_api'

/** Whether an item was exchanged after the person had `chosen` it: the shop tells, also where the exchange's reply was lost. */
export const wasExchanged = (shop: ExchangePrize[] | undefined, chosen: ExchangePrize) =>
  Number(shop?.find(item => item.id === chosen.id)?.changedCount) > Number(chosen.changedCount ?? 0)
