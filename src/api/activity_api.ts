/*
 * Covers community activities: listing them, showing one, signing up, cancelling and listing one's
 * own. The calls under `/riru-dare` describe their replies, and most wrap the payload twice, in
 * `result` and then `data`. A sign-up item from the details supplies the `pricing_plan_id` that
 * signing up and cancelling send back. The calls under `/web-odm` leave their replies untyped.
 */
import { type Fields, json, post, type Sent } from './calls'
import type { ResultReply, Texts, Values } from './replies'

export type Activity =
  & Values<'business_id' | 'isEnd' | 'apply_users'>
  & Texts<'business_name' | 'title_img_url' | 'head_portrait' | 'apply_start_date' | 'apply_end_date'>

/** `user_id` is the customer id of whoever asked. */
export interface Activities extends Values<'user_id'> {
  data?: { community_activity?: Activity[] }
}

export type ActivityDetail =
  & Values<'status_cd' | 'show_order_count'>
  & Texts<'business_name' | 'title_img_url1' | 'address' | 'down_time' | 'details' | 'contact'>
  & Texts<'_implement_start_date' | '_implement_end_date' | '_apply_start_date' | '_apply_end_date'>

/** What one can sign up for. `surplus` -1: no limit. */
export type SignUpItem =
  & Values<'pricing_plan_id' | 'market_price' | 'oneMaxNum' | 'maxNum' | 'surplus' | 'business_cust_stu' | 'order_id'>
  & Texts<'pricing_plan_name'>

export interface ActivityDetails extends Values<'CannotSignUp' | 'enrollNum' | 'busProjectNum'> {
  /** The activity is the first one. */
  mainList?: ActivityDetail[]
  businessRule?: SignUpItem[]
}

export type MyActivity =
  & Values<'business_id' | 'apply_count' | 'status_oo'>
  & Texts<'business_title' | 'title_img_url' | 'linkman' | 'contact' | 'apply_status_name'>

/**
 * The list is at `result.data.community_activity`, and both `data` and the list may be absent.
 * `msg` stands beside `result` here, but inside it in the sign-up reply.
 */
export const postOldActivityListApi = json<ResultReply<Activities> & Texts<'msg'>>('/riru-dare/ugcArticle/listOldActive')
export const postOldActivityDetailApi = json<ResultReply<{ data?: ActivityDetails }>>('/riru-dare/ugcArticle/queryOldDetailList')
/**
 * The keys that signing up and cancelling share; a field added here reaches both bodies.
 */
type Plan = Sent<'business_id' | 'pricing_plan_id' | 'serviceId'>
export const postActivitySignUpApi = json<ResultReply<Texts<'msg'>>, Plan & Sent<
  'token' | 'from_sign' | 'cust_name' | 'telephone' | 'count' | 'order_remark' | 'pricing_plan_name'
>>('/riru-dare/ugcArticle/activitySignUp')
/**
 * The token goes under `tokenObj` here, not `token` as for signing up, and the message comes back
 * as `result_msg`, not `msg`.
 */
export const postCancelActivitySignUpApi =
  json<ResultReply<Texts<'result_msg'>>, Plan & Sent<'tokenObj' | 'cust_id' | 'order_id'>>('/riru-dare/ugcArticle/cancelSignUp')
export const postMyActivityListApi =
  json<ResultReply<{ data?: { myActivity?: MyActivity[] } }>>('/riru-dare/ugcArticle/cust/myActivityList')
export const postAddConfereeApi = json<ResultReply, Sent<'name'>>('/riru-dare/presentation/o2o/addConferee')

// The older comment page; nobody reads these replies.
export const postSignUpApi = json('/web-odm/mobile/activitySignUp/checkBusiness')
export const postCancelSignUpApi = json('/web-odm/mobile/cust/business/cancelSignUp')
/**
 * Calls `post` directly because it has to pass request options as a third argument; callers still
 * give just the body.
 */
export const postActivityListApi = (body: Fields) =>
  post('/web-odm/mobile/communityActivityDetail/queryDetailList', body, { custom: { showLog: false } })
export const postReplayApi = json('/web-odm/mobile/odm/communityActivity/insertbussEvaluateReplay')
export const postZanApi = json('/web-odm/mobile/odm/communityActivity/addBussSupportPraise')
export const postCancelZanApi = json('/web-odm/mobile/odm/communityActivity/deleteBussSupportPraise')
