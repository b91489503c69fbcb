// @vitest-environment node
import { expect, test } from 'vitest'
import { addDebt, areDue, debtsOf, recordPayment, totalOf } from '#demo/state/bills.ts'
import { newWorld } from '#unit/demo/new-world.ts'

test('an order settles what it was made of, once; a fee that came later stays due', () => {
  const { world, owner } = newWorld()
  const collect = (amount: number) => addDebt(world, 561101, owner.cust_id, [{ name: '门禁卡工本费', amount }])
  collect(1500)
  // Taken between the two fees, so the order holds the 1500 but not the 20,000.
  const order = debtsOf(world, 561101)
  collect(20_000)
  expect(areDue(world, order)).toBe(true)
  // 90,000 that were due from the start and the fee of 1500.
  expect(totalOf(recordPayment(world, order, '微信支付').bills)).toBe(91_500)
  expect(totalOf(debtsOf(world, 561101))).toBe(20_000)
  // What has been paid is no longer due, so the same order cannot be settled twice.
  expect(areDue(world, order)).toBe(false)
})
