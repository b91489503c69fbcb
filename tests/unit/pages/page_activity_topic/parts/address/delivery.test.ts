/*
 * Checks that a delivery form can be filled from whatever was stored, and how the notice is
 * worded.
 */
import { expect, test } from 'vitest'
import { deliveryNotice, readDelivery } from '@/pages/page_activity_topic/parts/address/delivery'

// Broken JSON, bare values and null fields give empty texts, and the unknown id is dropped.
test.each(['', '{"name":', 'null', '"text"', '7', '{"name":null,"id":3}'])('the delivery form starts empty from `%s`', json => {
  expect(readDelivery(json)).toEqual({ name: '', phone: '', address: '', company: '' })
})

test('the notice of a sent form names a contact only where there is one', () => {
  expect(deliveryNotice(true, true, '')).toBe('奖品将会在30个工作日内寄出')
  expect(deliveryNotice(true, true, '小王 020-1234')).toBe('奖品将会在30个工作日内寄出，如有问题请联系zor平台运营组小王 020-1234')
})
