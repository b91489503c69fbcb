import { type Fields, get, getQuery, json, type Sent } from './calls'
import { postThirdTaskCompleteApi } from './points_api'
import type { DataReply, Paged, ResultReply, Texts, Values, WithNulls } from './replies'

export interface LevelCard extends Texts<'icon' | 'backgroundImg'> {
  /** 1 to 5; the card of a level stands at that position, counted from 1. */
  level: number
  /** Growth that is still missing for the next level. */
  needExpUpGrades?: number
  /** 1: above the person's own level. */
  isUnLock?: number
  equityList?: Texts<'name' | 'remark' | 'icon'>[]
}

export interface LevelCardInfo {
  userLevel: { level: number, expValue: number }
  experienceLevelList: LevelCard[]
}

/** The list goes back whole when partner tasks are reported, unknown fields too. */
export interface GrowthTask extends Texts<'taskName' | 'description' | 'icon' | 'url' | 'privilegePath'>, Values<'taskValue'> {
  [field: string]: unknown
}

export type GrowthRecord = Texts<'taskName'> & Values<'expValue'> & { isAdd?: boolean }

/** Amounts are in fen. */
export interface GiftPackage extends Values<'giftPackCode' | 'giftPackType' | 'receivingCount1'> {
  couponConfigList?: (Texts<'couponName'> & Values<'couponAmount' | 'couponThreshold'>)[]
}

/** `integralNumbers` is the price in points, `inventoryNumbers` what is left. */
export type PointsGiftPackage =
  & Values<'giftPackCode' | 'giftPackType' | 'integralNumbers' | 'inventoryNumbers' | 'receivingCount1'>
  & Texts<'exchangeImage'>

export const getExpLevelCardInfosApi = getQuery<DataReply<LevelCardInfo>>('/riru-dare/crmeb/visit/getUserExpLevelCardInfos')
export const postExperienceDetailListApi = json<DataReply<Paged<GrowthRecord>>>('/riru-dare/crmeb/visit/getExperienceDetailList')
/** The list goes back whole when partner tasks are reported. */
export const getMemberTaskListApi = (params: Fields) =>
  get<DataReply<WithNulls<GrowthTask>[]>>('/riru-dare/crmeb/visit/getUserPointsOrExpTaskList', { params, keepNulls: true })
export const postAddExperienceApi = json<DataReply, Sent<'taskCode' | 'userPhone' | 'userName'>>('/riru-dare/crmeb/visit/addExperience')
export const getUserGiftIdsApi = getQuery<DataReply<(string | number)[]>>('/riru-dare/crmeb/visit/getUserGiftIds')
export const postMemberThirdTaskCompleteApi = postThirdTaskCompleteApi

export const postCrmebRuleConfigApi = json<ResultReply<Texts<'ruleContent'>>>('/riru-dare/mobile/crmebRuleConfig/info')
/** `result` is the birthday; empty when none is known. */
export const postCustomerBirthdayApi = json<ResultReply<string>>('/riru-dare/customer/queryCustomerBirthday')
export const postUpdateBirthdayApi = json<ResultReply, Sent<'serviceId' | 'birthday'>>('/riru-dare/customer/updateCustomerBirthday')

export const postGiftPackageByIdListApi = json<ResultReply<GiftPackage[]>>('/riru-dare/mobile/giftPackage/queryGiftPackageByIdList')
type Claim = Sent<'giftPackCode' | 'giftPackType' | 'serviceId'>
export const postExchangeGiftPackageApi = json<ResultReply, Claim>('/riru-dare/mobile/giftPackage/exchangeGiftPackageByCode')
export const postIntegralGiftPackageApi = json<ResultReply<PointsGiftPackage[]>>('/riru-dare/mobile/giftPackage/queryIntegralGiftPackage')
export const postExchangeIntegralGiftPackageApi =
  json<ResultReply, Claim>('/riru-dare/mobile/giftPackage/exchangeIntegralGiftPackageByCode')
