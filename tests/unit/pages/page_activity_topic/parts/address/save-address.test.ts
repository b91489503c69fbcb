import { expect, test } from 'vitest'
import { settings } from '@/config/settings'
import { deliveryNotice, readDelivery } from '@/pages/page_activity_topic/parts/address/delivery'
import { saveAddress } from '@/pages/page_activity_topic/parts/address/save-address'
import { worthOf } from '@/pages/page_activity_topic/parts/records/records'
import { network, newNetwork } from '#unit/network.ts'

const serviceId = '561'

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
  const [address, init] = network.mock.lastCall!
  expect([address, JSON.parse(String(init?.body))]).toEqual([`${settings.baseUrl}/riru-dare/${path}`, { ...key, ...home }])
})

test.each([[1, '10禾豆'], ['2', '0.05元'], [8, '油烟机清洗'], [6, '']])('a prize of type %s is worth "%s"', (prizeType, worth) => {
  expect(worthOf({ prizeType }, { integral: 10, amount: 5, prizeName: '油烟机\\n清洗' })).toBe(worth)
})

test.each(['', '{"name":', 'null', '"text"', '7', '{"name":null,"id":3}'])('the delivery form starts empty from `%s`', json => {
  expect(readDelivery(json)).toEqual({ name: '', phone: '', address: '', company: '' })
})

test('the notice of a sent form names a contact only where there is one', () => {
  expect(deliveryNotice(true, true, '')).toBe('奖品将会在30个工作日内寄出')
  expect(deliveryNotice(true, true, '小王 020-1234')).toBe('奖品将会在30个工作日内寄出，如有问题请联系zor平台运营组小王 020-1234')
})
