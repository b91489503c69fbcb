import { day, daysLater, slice, type Resident, type World } from '../core/index.ts'
import type { Partner } from './partners.ts'

// One list of coupons for each person. Gift bags, level packs, exchanges and campaigns all add to it.

/** What is given away. Amounts are in fen. */
export interface CouponOffer {
  name: string
  amount: number
  /** The least that has to be spent; 0 or missing for none. */
  threshold?: number
  /** Where it is spent; the shop if missing. */
  partner?: Partner
  /** How long it lasts; 30 if missing. */
  days?: number
  /** The giver's own name for it, by which `hasCoupon` knows that it was claimed: 'spring/1'. */
  key?: string
}

export interface Coupon extends Required<Omit<CouponOffer, 'days'>> {
  id: number
  cust_id: number
  /** The first and the last day on which it is good: "2024-05-18". */
  startDay: string
  endDay: string
  used: boolean
}

/** The `key` of coupons from before the demo began. */
export const EARLIER = 'earlier'

/** The owner's at the start. The last two of the shop's are used and expired. */
const seeds: CouponOffer[] = [
  ...['生鲜果蔬', '米面粮油', '休闲零食', '茶饮冲调', '家居日用', '厨房好物', '个护清洁', '母婴用品', '宠物用品', '鲜花绿植', '开业酬宾']
    .map((aisle, at) => ({ name: `${aisle}券`, amount: 500 + at % 3 * 500, threshold: [5000, 9900, 0][at % 3], days: 10 + at })),
  { name: '换季焕新券', amount: 2000, threshold: 12900, days: -3 },
  { name: '周末出游券', amount: 3000, threshold: 19900, partner: 'travel' },
  { name: '家电清洗券', amount: 1500, partner: 'home' },
]

const coupons = slice('coupons', world => seeds.map(({ days = 30, ...offer }, at): Coupon => ({
  id: 6001 + at, cust_id: 20001, threshold: 0, partner: 'shop', key: EARLIER, ...offer,
  startDay: day(daysLater(world.now, -30)), endDay: day(daysLater(world.now, days)), used: at === 10,
})))

export function giveCoupon(world: World, person: Resident, { name, amount, threshold = 0, partner = 'shop', days = 30, key = '' }: CouponOffer) {
  const coupon: Coupon = {
    id: world.newId(), cust_id: person.cust_id, name, amount, threshold, partner, key,
    startDay: day(world.now), endDay: day(daysLater(world.now, days)), used: false,
  }
  coupons(world).unshift(coupon)
  return coupon
}

/** A coupon as the replies that hand out a gift bag describe it. */
export const giftCouponRecord = ({ name, amount, threshold, endDay }: Coupon) =>
  ({ couponName: name, couponAmount: amount / 100, couponThreshold: String(threshold / 100), endTime: `${endDay} 23:59:59` })

/** The newest first, used and expired ones too. */
export const couponsOf = (world: World, person: Resident, partner?: Partner) =>
  coupons(world).filter(one => one.cust_id === person.cust_id && (!partner || one.partner === partner))

export const hasCoupon = (world: World, person: Resident, key: string) => couponsOf(world, person).some(one => one.key === key)

export function couponState(world: World, coupon: Coupon) {
  if (coupon.used) return 'used'
  return coupon.endDay < day(world.now) ? 'expired' : 'usable'
}

/** The voucher for property fees: no partner's coupon, and spent by its code. */
export interface FeeVoucher {
  cust_id: number
  code: string
  /** In fen. */
  amount: number
  used: boolean
}

const vouchers = slice<FeeVoucher[]>('fee vouchers', () => [{ cust_id: 20001, code: 'HL20260088', amount: 5000, used: false }])

export const feeVouchersOf = (world: World, person: Resident) => vouchers(world).filter(one => one.cust_id === person.cust_id)

/** Returns the fen that the code takes off a payment, once; 0 for a code that is unknown, used or somebody else's. */
export function redeemFeeVoucher(world: World, person: Resident, code: string) {
  const voucher = feeVouchersOf(world, person).find(one => one.code === code && !one.used)
  if (!voucher) return 0
  voucher.used = true
  return voucher.amount
}
