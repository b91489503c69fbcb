import { json, type Sent } from './calls'
import type { ResultReply, Texts, Values } from './replies'

export interface InvitationInfo extends Texts<'invationCode'> {
  invationCouponBagList?: unknown[]
  /** Who entered this person's code. */
  invationCodeCustList?: Texts<'invatedCustName' | 'invatedCustPhone'>[]
}

/** Amounts are in yuan. */
export type GiftCoupon = Values<'couponAmount' | 'couponThreshold'> & Texts<'couponName' | 'endTime'>

/** `flag` "0": a new customer, "1": an upgraded one, "2": neither. `newCust`, when set: may still enter a friend's code. */
export type NewCustFlag = Values<'flag' | 'newCust'>

export const postInvitationCodeInfoApi = json<ResultReply<InvitationInfo>>('/riru-dare/invationCode/queryInvationCodeInfo')
export const postFillInInvitationCodeApi =
  json<ResultReply<GiftCoupon[]>, Sent<'custPhone' | 'invationCode'>>('/riru-dare/invationCodeCust/newCustFillInInvationCode')
export const qryNewCustFlag = json<ResultReply<NewCustFlag>>('/riru-dare/invationCodeCust/qryNewCustFlag')
