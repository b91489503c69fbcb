// @vitest-environment node
import { expect, test } from 'vitest'
import { residentOf } from '#demo/core/index.ts'
import { World } from '#demo/core/world.ts'
import { couponsOf, couponState, feeVouchersOf, giveCoupon, redeemFeeVoucher } from '#demo/state/coupons.ts'
import { hasUnread, markRead, messagesOf, sendMessage } from '#demo/state/messages.ts'
import { newOrdersOf, ordersOf, placeOrder } from '#demo/state/orders.ts'
import { partners } from '#demo/state/partners.ts'
import { ledgerOf, spendPoints } from '#demo/state/points.ts'
import { setPrizeAddress, winPrize, winsOf } from '#demo/state/prizes.ts'

function start() {
  const world = new World('test')
  return { world, owner: residentOf(world, 20001)!, tenant: residentOf(world, 20002)! }
}

const spring = { code: 'spring', name: '春日抽奖' }

test('the ledger adds up to the balance, whatever was won, spent or refused', () => {
  const { world, tenant } = start()
  const before = tenant.points
  winPrize(world, tenant, spring, { kind: 'points', points: 50, name: '50禾豆', image: '' })
  expect([20, before + 31, -5, 0.5, NaN].map(value => spendPoints(world, tenant, value, '抽奖'))).toEqual([true, false, false, false, false])
  expect(tenant.points).toBe(before + 30)
  expect(ledgerOf(world, tenant).reduce((sum, { isAdd, value }) => sum + (isAdd ? value : -value), 0)).toBe(tenant.points)
})

test('a won coupon is the winner\'s, and only the winner gives a prize its address', () => {
  const { world, owner, tenant } = start()
  winPrize(world, tenant, spring, { kind: 'coupon', name: '8元券', image: '', coupon: { name: '8元券', amount: 800 } })
  expect(couponsOf(world, tenant, 'shop')).toMatchObject([{ amount: 800 }])

  const { id } = winPrize(world, tenant, { code: 'autumn', name: '秋日抽奖' }, { kind: 'goods', name: '茶壶', image: '' })
  const to = { name: '林可', phone: '13800000002', address: '1栋101' }
  expect(setPrizeAddress(world, owner, id, to)).toBe(false)
  expect(setPrizeAddress(world, tenant, String(id), to)).toBe(true)
  expect(winsOf(world, tenant, 'autumn')).toMatchObject([{ address: { ...to, company: null } }])
})

test('a coupon lasts through its last day; a fee voucher pays once, for its owner', () => {
  const { world, owner, tenant } = start()
  const states = [0, -1].map(days => couponState(world, giveCoupon(world, tenant, { name: '8元券', amount: 800, days })))
  expect(states).toEqual(['usable', 'expired'])

  const [{ code, amount }] = feeVouchersOf(world, owner)
  expect([tenant, owner, owner].map(person => redeemFeeVoucher(world, person, code))).toEqual([0, amount, 0])
})

test('campaigns count only new orders; a message is unread in its own estate until it is read', () => {
  const { world, owner } = start()
  const order = placeOrder(world, owner, 'shop', partners.shop.goods[0])
  expect(newOrdersOf(world, owner)).toEqual([order])
  expect(ordersOf(world, owner).length).toBeGreaterThan(1)

  markRead(...messagesOf(world, owner))
  sendMessage(world, owner, { title: '缴费成功', text: '已收到', serviceId: 562 })
  expect([561, 562].map(estate => hasUnread(world, owner, estate))).toEqual([false, true])
})
