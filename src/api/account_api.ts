/*
 * Binds the account endpoints, from captcha and profile to feedback, help questions and employee
 * certification, to typed request functions. `json` and `query` take a path and give the function
 * to call; the first type argument describes the reply, the second, where given, the fields sent.
 * These types are gone at run time, so a misspelt field compiles and only shows up against the
 * server. Replies signal success in different fields, so look at the reply type before testing
 * one.
 */
import { json, query, type Sent } from './calls'
import type { Paged, ResultMsgReply, ResultReply, Texts, Values } from './replies'

export type CustInfo =
  & Values<'cust_id' | 'newCust'>
  & Texts<'head_portrait' | 'nick_name' | 'sex_name' | 'contact' | 'email' | 'email_suffix' | 'cust_name'>

/** Success is `statu` "success". */
export interface ProfileReply extends Texts<'statu' | 'resultMsg'> {
  /** The first one is the person's profile. */
  datumList?: CustInfo[]
  /** Takes the place of the profile's own. */
  cust_id?: string | number
}

export type MyServiceCounts = Values<'pending_count' | 'processing_count' | 'wait_pay_count' | 'wait_evaluate_count'>

export type Feedback =
  Values<'feedbackId'> & Texts<'feedbackContent' | 'createDate' | 'officialResponseContent' | 'updateDate'>

export type QuestionType = Values<'id'> & Texts<'questionTitle' | 'firstQuestionTitle' | 'questionImage'>
export type Question = Values<'id'> & Texts<'title' | 'answer'>

/** The record itself. `isConfiged` 0: nothing is configured. */
export type PageText = Values<'isConfiged'> & Texts<'url' | 'config_title' | 'content'>

export const postValidatePhoneApi =
  json<ResultReply, Sent<'phoneNumber' | 'areaCode' | 'id' | 'type'>>('/web-common/phoneCaptcha/getCaptcha')
export const postResetPwdApi =
  json<ResultMsgReply<string>, Sent<'phoneNumber' | 'authCode' | 'password'>>('/web-common/common/cust/resetPasswords')
/**
 * Without type arguments, both reply and body fall back to the defaults of `query`.
 */
export const postValidateApi = query('/web-cust/mobile/myinfoListService/changeWordValidate')
/** The verdict stands inside `result`. */
export const postLogoutApi =
  query<{ result?: ResultMsgReply<string> }, Sent<'login_status' | 'token'>>('/web-common/mobileLogout/user')
/** Success is `result` "success". */
export const postChangePushVoiceApi =
  query<Texts<'result'>, Sent<'push_sound' | 'token'>>('/web-cust/mobile/informListService/changeDecive')
export const postCustInfoApi = json<ProfileReply>('/web-cust/mobile/datum/qry_cust_info')

/**
 * `reqType` selects the member of the union and so the fields that belong to it: `saveEmail` goes
 * with `email`, `cancelAccount` with a reason, a contact and a captcha.
 */
export type ProfileChange =
  | { reqType: 'saveSex' } & Sent<'sex' | 'sex_name'>
  | { reqType: 'saveEmail' } & Sent<'email'>
  | { reqType: 'cancelAccount' } & Sent<'cancel_account_reason' | 'contact' | 'captcha'>

/**
 * The body is one flat object: a change of sex sends `reqType`, `sex` and `sex_name` next to
 * `service_id` and `token`.
 */
export const postUpdateCustInfoApi =
  json<ProfileReply, ProfileChange & Sent<'service_id' | 'token'>>('/web-cust/mobile/datum/serv_update_cust_info')
/**
 * Not the same path as the one above, despite the similar name. Its `reqType` isn't tied to
 * `ProfileChange`.
 */
export const servUpdateCustInfo =
  json<ProfileReply, Sent<'service_id' | 'token' | 'reqType' | 'contact' | 'oldPhone' | 'authCode'>>('/web-cust/mobile/datum/servUpdateCustInfo')
export const postMyServiceDataApi = json<MyServiceCounts>('/web-cust/mobile/cust/new/record/qryAllRecords')
export const postGrowthValueApi = json<{ result?: Texts<'comment'> }>('/web-cust/mobile/queryIntegrationAndGrowthValue')

export const queryConfigCodeList = json<ResultReply<Texts<'codeVal' | 'codeVal1'>[]>>('/riru-dare/configCodes/queryConfigCodeList')
/**
 * The customer's id is spelt `serviceId` here but `service_id` in the profile calls; keep each
 * endpoint's own spelling.
 */
export const postAddFeedbackApi = json<ResultReply, Sent<
  'feedbackType' | 'feedbackTypeName' | 'token' | 'serviceId' | 'userType' | 'custPhoneModel' | 'appVersion' | 'feedbackContent'
>>('/riru-dare/custFeedbackInfo/mobile/save')
/**
 * The entries sit inside a `Paged` wrapper, while the detail call below has a single `Feedback` as
 * its `result`.
 */
export const postFeedbackListApi = json<ResultReply<Paged<Feedback>>>('/riru-dare/custFeedbackInfo/mobile/queryFeedbackList')
export const postFeedbackDetailApi = json<ResultReply<Feedback>>('/riru-dare/custFeedbackInfo/detail')
export const postQuestionTypeListApi = json<ResultReply<QuestionType[]>>('/riru-dare/custQuestionType/list')
export const selectListByTypeIdApi = json<ResultReply<Question[]>>('/riru-dare/custQuestionDetails/selectListByTypeId')
export const selectQuestionByIdApi = query<ResultReply<Question>>('/riru-dare/custQuestionDetails/selectById')
export const postPromptConfigApi = query<PageText>('/web-bus/mobile/manualConentConfig/queryConfigs')

/** `result` is the employee number; empty for everybody else. */
export const postEmployeeCertifyStatusApi = json<ResultReply<string>>('/riru-dare/customer/emplyee/mobile/certain/status')
export const postEmployeeCertifyApi =
  json<ResultReply, Sent<'token' | 'serviceId' | 'employeeNo' | 'custEmployeePassword'>>('/riru-dare/customer/emplyee/mobile/certain')
