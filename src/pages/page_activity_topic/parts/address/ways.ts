import {
  postAddAddressApi, postAddRaffleRecordAddress0418Api, postAddRaffleRecordAddress0501Api, postAddUserReservedAddress0501Api,
  postRaffleRecordBindAddressApi, postUserAddAddress0218Api,
} from '@/api/activity_topic_api'
import type { Fields } from '@/api/calls'

interface Way {
  save: typeof postAddAddressApi
  /** What tells the server whose address it is. */
  key: Fields
}

/** Every campaign keeps its addresses in a place of its own. */
export function wayToSave({ activityCode = '', id = '', serviceId = '' }): Way {
  const dated = (save: Way['save'], key?: Fields) => ({ save, key: { TopicPageCode: activityCode, serviceId, ...key } })
  const ways = new Map<string, Way>([
    ['TQ_QLJ_TOPIC240222', { save: postAddAddressApi, key: { recordId: id } }],
    ['TQ_QLJ_TOPIC240218', dated(postUserAddAddress0218Api)],
    ['TQ_QLJ_TOPIC240418', dated(postAddRaffleRecordAddress0418Api, { exchangeRecordId: id })],
    ['TQ_QLJ_TOPIC240501', dated(postAddRaffleRecordAddress0501Api, { exchangeRecordId: id })],
    // Given in advance, for a place in the ranking.
    ['TQ_QLJ_TOPIC240501_1', dated(postAddUserReservedAddress0501Api, { TopicPageCode: 'TQ_QLJ_TOPIC240501' })],
  ])
  return ways.get(activityCode) ?? { save: postRaffleRecordBindAddressApi, key: { raffleRecordId: id, serviceId } }
}
