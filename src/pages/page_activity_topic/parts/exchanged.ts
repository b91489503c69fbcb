import type { ExchangePrize } from '@/api/activity_topic_api'

/** The record of an exchange made since the person has `chosen` the item: the shop has it, also where the exchange's reply was lost. */
export const madeSince = (chosen: ExchangePrize, shop?: ExchangePrize[]) =>
  shop?.find(({ id }) => id === chosen.id)?.recordList?.find(({ id }) => !chosen.recordList?.some(known => known.id === id))
