import type { Project } from '@/store'
import { json, type Sent, wechat } from './calls'
import type { ResultMsgReply, ResultReply, Texts, Values } from './replies'

/** What every way to sign in answers. `result_code` "11101": the WeChat or Apple account still needs a phone number. */
export interface LoginReply extends ResultMsgReply<string>,
  Texts<'token' | 'hasPassword' | 'push_sound' | 'headPortraitUrl' | 'wechatSign' | 'appleSign'>, Values<'newCust'> {
  /** The person's estates, as JSON text. */
  user?: string
  /** "N": the carrier's user isn't known as a customer yet. */
  exist?: string
}

export type StaffMenuEntry = Texts<'privilege_code' | 'privilege_name' | 'image_dis' | 'url'>

export interface StaffUser extends Texts<'token'>, Values<'system_user_code' | 'system_user_id'> {
  SERVICE?: Project[]
  [field: string]: unknown
}

/** A sign-in has succeeded when there are `services`. */
export interface StaffLoginReply extends Texts<'result_msg'> {
  services?: unknown[]
  user?: StaffUser
  menus?: StaffMenuEntry[]
}

/** The verdict stands inside `result`. */
export const postVerCodeApi =
  json<{ result?: ResultMsgReply<string> }, Sent<'phoneNumber' | 'areaCode'> & { loginPageFlag?: 1 }>('/web-common/common/cust/getSecret')

/** A phone number with its proof: a code or a password. */
export type PhoneProof = { phoneNumber: string } & (Sent<'authCode'> | Sent<'password'>)
/** What a sign-in says of the phone. */
type Phone = Sent<'deviceType' | 'device_id'>

export const postLoginApi = json<LoginReply, PhoneProof & Sent<'deviceType'> & Texts<'device_id' | 'remark'>>('/web-common/common/cust/login')
export const postBindPhoneApi =
  json<LoginReply, Phone & Sent<'phoneNumber' | 'authCode'> & (Sent<'appleSign'> | Sent<'wechatSign'>)>('/web-common/common/cust/loginBinding')
export const postWechatAuthApi = json<LoginReply, Phone & Sent<'code'>>('/web-common/common/cust/loginByWechat')
export const postAppleAuthApi =
  json<LoginReply, Phone & { identityToken: string, userId: string | null }>('/web-common/common/cust/loginByApple')
export const loginByTelecomCloud =
  json<LoginReply, Phone & Sent<'telecomUserId' | 'telecomToken'> & Texts<'telecomUserInfomation'>>('/web-common/common/cust/loginByTelecomCloud')
export const postCheckPhoneApi = json<ResultMsgReply<string>>('/web-common/common/cust/checkPhoneNumber')

type StaffProof =
  & Phone
  & Sent<'system_user_code' | 'password' | 'remark' | 'versions_name' | 'versions_num'>
  & { weComUserId: string | null }

export const postWyLoginApi = json<StaffLoginReply, StaffProof>('/web-common/common/staff/login')
export const postStaffLoginRecordApi = json('/web-wechat/loginStaffRecord/addRecord', wechat)

/** A picture with a hole, and the piece of the same height that fits it. Sizes are in the picture's own units. */
export interface SliderCaptcha extends Record<'id' | 'picture' | 'piece', string> {
  width: number
  height: number
  pieceWidth: number
}

export const CAPTCHA_PATHS = { get: '/riru-dare/o2o/captcha/getCaptcha', check: '/riru-dare/o2o/captcha/captchaCheck' }

// The operator's captcha service defines what these two carry; only the paths and the answer's `id` are confirmed.
export const postSliderCaptchaApi = json<ResultReply<SliderCaptcha>>(CAPTCHA_PATHS.get)
/** `left`: how far the piece was moved. The `id` that comes back belongs to one request for an SMS code. */
export const postCheckSliderApi = json<ResultReply & Texts<'id'>, { id: string, left: number }>(CAPTCHA_PATHS.check)
