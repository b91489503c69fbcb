import { getQuery, json } from './calls'
import type { ResultReply, Texts, Values } from './replies'

/** What the operator has composed in the page designer. */
export interface DiyPageTemplate extends Texts<'title' | 'colorPicker' | 'bgPic'>, Values<'isBgColor' | 'isBgPic' | 'bgTabVal'> {
  /** The blocks by their number. Which further keys one has depends on its `name`. */
  value?: Record<string, Texts<'name'>>
}

export const getDiyTopicDetailApi = getQuery<ResultReply<DiyPageTemplate>>('/riru-dare/crmeb/visit/topicDetail')
/** `result` holds the ids of the coupons that the person has claimed. */
export const postDiyCouponListApi = json<ResultReply<(string | number)[]>>('/riru-dare/diyTopicPage/coupon/receiveList')
export const postAddDiyCouponRecordApi = json<ResultReply>('/riru-dare/diyTopicPage/coupon/addCouponRecord')
