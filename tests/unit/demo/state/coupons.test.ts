// @vitest-environment node
import { expect, test } from 'vitest'
import { couponState, feeVouchersOf, giveCoupon, redeemFeeVoucher } from '#demo/state/coupons.ts'
import { newWorld } from '#unit/demo/new-world.ts'

test('a coupon lasts through its last day; a fee voucher pays once, for its owner', () => {
  const { world, owner, tenant } = newWorld()
  // Zero days means that today is the last day, still usable; minus one ended yesterday.
  const states = [0, -1].map(days => couponState(world, giveCoupon(world, tenant, { name: '8元券', amount: 800, days })))
  expect(states).toEqual(['usable', 'expired'])

  const [{ code, amount }] = feeVouchersOf(world, owner)
  // The tenant's attempt brings 0 and must not use the voucher up, since the owner redeems it
  // next.
  expect([tenant, owner, owner].map(person => redeemFeeVoucher(world, person, code))).toEqual([0, amount, 0])
})
