// @vitest-environment node
import { expect, test } from 'vitest'
import { couponsOf } from '#demo/state/coupons.ts'
import { ledgerOf, spendPoints } from '#demo/state/points.ts'
import { setPrizeAddress, winPrize, winsOf } from '#demo/state/prizes.ts'
import { newWorld } from '#unit/demo/new-world.ts'

const spring = { code: 'spring', name: '春日抽奖' }

test('the ledger adds up to the balance, whatever was won, spent or refused', () => {
  const { world, tenant } = newWorld()
  const before = tenant.points
  winPrize(world, tenant, spring, { kind: 'points', points: 50, name: '50禾豆', image: '' })
  // Winning gives before + 50 and spending 20 leaves before + 30. The next amount is one point too
  // many, and a negative, a fractional and a non-numeric one are refused whatever the balance.
  expect([20, before + 31, -5, 0.5, NaN].map(value => spendPoints(world, tenant, value, '抽奖'))).toEqual([true, false, false, false, false])
  expect(tenant.points).toBe(before + 30)
  // The entries add up to the whole balance, so the ledger also has to account for the points held
  // before the win, and refused attempts may leave no entry.
  expect(ledgerOf(world, tenant).reduce((sum, { isAdd, value }) => sum + (isAdd ? value : -value), 0)).toBe(tenant.points)
})

test('a won coupon is the winner\'s, and only the winner gives a prize its address', () => {
  const { world, owner, tenant } = newWorld()
  winPrize(world, tenant, spring, { kind: 'coupon', name: '8元券', image: '', coupon: { name: '8元券', amount: 800 } })
  // A won coupon arrives among the winner's own coupons for the shop, with its amount.
  expect(couponsOf(world, tenant, 'shop')).toMatchObject([{ amount: 800 }])

  const { id } = winPrize(world, tenant, { code: 'autumn', name: '秋日抽奖' }, { kind: 'goods', name: '茶壶', image: '' })
  const to = { name: '林可', phone: '13800000002', address: '1栋101' }
  expect(setPrizeAddress(world, owner, id, to)).toBe(false)
  // The id is also taken as a string. The owner's attempt came first and must not have changed the
  // prize.
  expect(setPrizeAddress(world, tenant, String(id), to)).toBe(true)
  // A company that was not given is stored as null.
  expect(winsOf(world, tenant, 'autumn')).toMatchObject([{ address: { ...to, company: null } }])
})
