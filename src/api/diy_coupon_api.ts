import { type Fields, get, json, type Sent } from './calls'
import type { ResultReply, Texts, Values } from './replies'

/** What the operator has composed in the page designer. */
export interface DiyPageTemplate extends Texts<'title' | 'colorPicker' | 'bgPic'>, Values<'isBgColor' | 'isBgPic' | 'bgTabVal'> {
  /** The blocks by their number. Which further keys one has depends on its `name`. */
  value?: Record<string, Texts<'name'>>
}

/** In the designer's records `info` and `chiild` are a text and its link, and `color` is what a gradient leads from and to. */
export const getDiyTopicDetailApi = (params: Fields) =>
  get<ResultReply<DiyPageTemplate>>('/riru-dare/crmeb/visit/topicDetail', { params, placed: ['info', 'chiild', 'color'] })
/** `result` holds the ids of the coupons that the person has claimed. */
export const postDiyCouponListApi = json<ResultReply<(string | number)[]>>('/riru-dare/diyTopicPage/coupon/receiveList')
export const postAddDiyCouponRecordApi =
  json<ResultReply, Sent<'couponId' | 'source' | 'topicId' | 'serviceId'>>('/riru-dare/diyTopicPage/coupon/addCouponRecord')
