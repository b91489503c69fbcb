import { slice, type Resident, type World } from '../core/index.ts'
import { giveCoupon, type CouponOffer } from './coupons.ts'
import { spendPoints } from './points.ts'

// Coupons that are claimed together. One endpoint hands out the packs of every area, by `giftPackCode`.

export interface GiftPack {
  name: string
  coupons: CouponOffer[]
  /** A path from the server's root. */
  image?: string
  /** What it costs, in 禾豆. */
  points?: number
  /** How often a person may claim it; once if missing. */
  most?: number
  /** Why this person can't have it, if so. */
  refusal?(world: World, person: Resident): string | undefined
}

const packs = new Map<string, GiftPack>()
const claims = slice<{ code: string, cust_id: number }[]>('gift pack claims', () => [])

export const giftPack = (code: string, pack: GiftPack) => void packs.set(code, pack)

export const findGiftPack = (code: string) => packs.get(code)

export const timesClaimed = (world: World, person: Resident, code: string) =>
  claims(world).filter(one => one.code === code && one.cust_id === person.cust_id).length

/** Returns the refusal, or nothing once the coupons are the person's. */
export function claimGiftPack(world: World, person: Resident, code: string) {
  const pack = packs.get(code)
  if (!pack) return '礼包不存在'
  if (timesClaimed(world, person, code) >= (pack.most ?? 1)) return '您已领取过该礼包'
  const refusal = pack.refusal?.(world, person)
  if (refusal) return refusal
  if (pack.points && !spendPoints(world, person, pack.points, pack.name)) return '您的禾豆不足'
  claims(world).push({ code, cust_id: person.cust_id })
  for (const coupon of pack.coupons) giveCoupon(world, person, coupon)
  return undefined
}
