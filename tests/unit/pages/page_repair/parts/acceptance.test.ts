/*
 * Checks who may accept a repair and when, and whether its charge is shown and still to be paid.
 */
import { expect, it } from 'vitest'
import { canAccept, isUnpaid, showsCharge } from '@/pages/page_repair/parts/acceptance'

it('lets only the reporter accept a repair, once it waits for that', () => {
  const waiting = { status_name: '待验收', create_user: '20001' }
  expect(canAccept(waiting, 20001)).toBe(true)
  expect(canAccept(waiting, 20002)).toBe(false)
  expect(canAccept({ ...waiting, status_name: '处理中' }, 20001)).toBe(false)
  // Two empty ids are equal, so a plain comparison would let a user without an id accept a repair
  // that names no reporter.
  expect(canAccept({ status_name: '待验收', create_user: '' }, '')).toBe(false)
})

// A payment is open only for an amount above zero with online payment. The charge shows for '0.00'
// as well, but not for cash or without an amount.
it.each([
  [{ maintain_money: '' }, false, false],
  [{ maintain_money: '0.00', pay_method: '1', pay_method_name: '线上支付' }, false, true],
  [{ maintain_money: '80', pay_method: '2', pay_method_name: '现金' }, false, false],
  [{ maintain_money: 80, pay_method: '1', pay_method_name: '线上支付' }, true, true],
])('knows of %o whether a payment is open and whether the charge shows', (work, unpaid, shown) => {
  expect([isUnpaid(work), showsCharge(work)]).toEqual([unpaid, shown])
})
