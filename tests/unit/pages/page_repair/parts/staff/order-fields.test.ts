/*
 * Checks that a default visit lasts an hour from now, even past midnight.
 */
import { expect, test } from 'vitest'
import { hourFrom } from '@/pages/page_repair/parts/staff/order-fields'

test('the default visit runs over midnight', () => {
  expect(hourFrom(new Date(2025, 0, 1, 23, 40))).toBe('23:40-00:40')
})
