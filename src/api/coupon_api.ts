import { json } from './calls'
import type { ResultReply, Texts, Values } from './replies'

/** Amounts are in yuan. `canUse` "2": usable, "1": no longer, "3": expired. */
export type PartnerCoupon =
  Values<'couponSource' | 'discount' | 'couponThreshold' | 'canUse'> & Texts<'couponName' | 'endTime' | 'link'>

export const postMyCouponListApi = json<ResultReply<PartnerCoupon[]>>('/riru-dare/mobile/coupon/myCouponList')
