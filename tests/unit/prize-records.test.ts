/*
 * Checks what surrounds a won prize: which endpoint saves its address, what it is worth in words,
 * how a delivery form is read back from text, and what is said once it is sent.
 */
import { expect, test } from 'vitest'
import * as api from '@/api/activity_topic_api'
import { deliveryNotice, readDelivery } from '@/pages/page_activity_topic/parts/address/delivery'
import { wayToSave } from '@/pages/page_activity_topic/parts/address/ways'
import { worthOf } from '@/pages/page_activity_topic/parts/records/records'

const serviceId = '561'

// The functions are compared by identity, so each campaign must return its very own endpoint. The
// record's id travels under a different name for each, or not at all, and 240501_1 sends the page
// code without its suffix. No code leads to the general endpoint.
test.each([
  ['TQ_QLJ_TOPIC240222', api.postAddAddressApi, { recordId: '9' }],
  ['TQ_QLJ_TOPIC240218', api.postUserAddAddress0218Api, { TopicPageCode: 'TQ_QLJ_TOPIC240218', serviceId }],
  ['TQ_QLJ_TOPIC240418', api.postAddRaffleRecordAddress0418Api, { TopicPageCode: 'TQ_QLJ_TOPIC240418', serviceId, exchangeRecordId: '9' }],
  ['TQ_QLJ_TOPIC240501', api.postAddRaffleRecordAddress0501Api, { TopicPageCode: 'TQ_QLJ_TOPIC240501', serviceId, exchangeRecordId: '9' }],
  ['TQ_QLJ_TOPIC240501_1', api.postAddUserReservedAddress0501Api, { TopicPageCode: 'TQ_QLJ_TOPIC240501', serviceId }],
  ['TQ_QLJ_TOPIC240122001', api.postRaffleRecordBindAddressApi, { raffleRecordId: '9', serviceId }],
  [undefined, api.postRaffleRecordBindAddressApi, { raffleRecordId: '9', serviceId }],
])('an address of %s goes to that campaign\'s endpoint', (activityCode, save, key) => {
  expect(wayToSave({ activityCode, id: '9', serviceId })).toEqual({ save, key })
})

// An amount of 5 reads as 0.05元. The name holds a backslash and an n as two characters, which must
// vanish.
test.each([[1, '10禾豆'], ['2', '0.05元'], [8, '油烟机清洗'], [6, '']])('a prize of type %s is worth "%s"', (prizeType, worth) => {
  expect(worthOf({ prizeType }, { integral: 10, amount: 5, prizeName: '油烟机\\n清洗' })).toBe(worth)
})

// Valid JSON is not enough: null, a text or a number gives the empty form too, and unknown keys
// such as `id` are dropped.
test.each(['', '{"name":', 'null', '"text"', '7', '{"name":null,"id":3}'])('the delivery form starts empty from `%s`', json => {
  expect(readDelivery(json)).toEqual({ name: '', phone: '', address: '', company: '' })
})

test('the notice of a sent form names a contact only where there is one', () => {
  expect(deliveryNotice(true, true, '')).toBe('奖品将会在30个工作日内寄出')
  expect(deliveryNotice(true, true, '小王 020-1234')).toBe('奖品将会在30个工作日内寄出，如有问题请联系zor平台运营组小王 020-1234')
})
