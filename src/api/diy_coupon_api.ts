import { getQuery, json } from './calls'
import type { ResultReply } from './replies'

export const getDiyTopicDetailApi = getQuery<ResultReply>('/riru-dare/crmeb/visit/topicDetail')
/** `result` holds the ids of the coupons that the person has claimed. */
export const postDiyCouponListApi = json<ResultReply<(string | number)[]>>('/riru-dare/diyTopicPage/coupon/receiveList')
export const postAddDiyCouponRecordApi = json<ResultReply>('/riru-dare/diyTopicPage/coupon/addCouponRecord')
