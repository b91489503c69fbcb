/*
 * Saves one address under several campaign codes and reads back the request. Each campaign has its
 * own path and its own name for the record's id, so a mix-up would show in the address or in the
 * body.
 */
import { expect, test } from 'vitest'
import { settings } from '@/config/settings'
import { saveAddress } from '@/pages/page_activity_topic/parts/address/save-address'
import { network, newNetwork } from '#unit/network.ts'

const serviceId = '561'

// The code ending in _1 is sent without that ending and without a record id, as is 240218. A code
// without a rule of its own goes the same way as none.
test.each([
  ['TQ_QLJ_TOPIC240222', 'crmeb/visit/addAddress', { recordId: '9' }],
  ['TQ_QLJ_TOPIC240218', '240218/topicPage/userAddAddress', { TopicPageCode: 'TQ_QLJ_TOPIC240218', serviceId }],
  ['TQ_QLJ_TOPIC240418', '240418/topicPage/addRaffleRecordAddress', { TopicPageCode: 'TQ_QLJ_TOPIC240418', serviceId, exchangeRecordId: '9' }],
  ['TQ_QLJ_TOPIC240501', '240501/topicPage/addRaffleRecordAddress', { TopicPageCode: 'TQ_QLJ_TOPIC240501', serviceId, exchangeRecordId: '9' }],
  ['TQ_QLJ_TOPIC240501_1', '240501/topicPage/addUserReservedAddress', { TopicPageCode: 'TQ_QLJ_TOPIC240501', serviceId }],
  ['TQ_QLJ_TOPIC240122001', 'address/raffleRecordBindingAddress', { raffleRecordId: '9', serviceId }],
  [undefined, 'address/raffleRecordBindingAddress', { raffleRecordId: '9', serviceId }],
])('an address for %s goes to that campaign\'s service', async (activityCode, path, key) => {
  newNetwork()
  const home = { name: '林可', phone: '13800000001', address: '听雨苑3栋' }
  await saveAddress({ activityCode, id: '9', serviceId }, home)
  // Parsing the body makes the order of its fields irrelevant, but a surplus field still fails.
  const [address, init] = network.mock.lastCall!
  expect([address, JSON.parse(String(init?.body))]).toEqual([`${settings.baseUrl}/riru-dare/${path}`, { ...key, ...home }])
})
