import { daysLater, slice, type Resident, type World } from '../core/index.ts'
import { partners, type Goods, type Partner } from './partners.ts'

// Orders at the partner shops.

export type OrderStatus = '待付款' | '待发货' | '待收货' | '待使用' | '待服务' | '已完成' | '已取消'

export interface Order {
  id: number
  cust_id: number
  partner: Partner
  goods: (Goods & { num: number })[]
  status: OrderStatus
  time: Date
}

const paid: Record<Partner, OrderStatus> = { shop: '待发货', travel: '待使用', home: '待服务' }

/** What people had ordered before the demo began. No campaign counts these. */
const earlier = slice('earlier orders', world => ([
  ['shop', 1, '待收货'], ['shop', 0, '已完成'], ['travel', 2, '已完成'], ['home', 0, '已完成'],
] as const).map(([partner, goods, status], at): Order => ({
  id: 7001 + at, cust_id: 20001, partner, goods: [{ ...partners[partner].goods[goods], num: 1 }], status, time: daysLater(world.now, -2 - at * 6),
})))

const placed = slice<Order[]>('orders', () => [])

/** A paid order of one piece, as "下单" at a partner makes it. */
export function placeOrder(world: World, person: Resident, partner: Partner, goods: Goods) {
  const order: Order = {
    id: world.newId(), cust_id: person.cust_id, partner, goods: [{ ...goods, num: 1 }], status: paid[partner], time: world.now,
  }
  placed(world).unshift(order)
  return order
}

const own = (orders: Order[], person: Resident, partner?: Partner) =>
  orders.filter(one => one.cust_id === person.cust_id && (!partner || one.partner === partner))

/** The newest first. */
export const ordersOf = (world: World, person: Resident, partner?: Partner) => own([...placed(world), ...earlier(world)], person, partner)

/** The orders that a campaign's ladders, tasks and chances count. */
export const newOrdersOf = (world: World, person: Resident, partner?: Partner) => own(placed(world), person, partner)

/** In fen. */
export const totalOf = (order: Order) => order.goods.reduce((sum, { price, num }) => sum + price * num, 0)
