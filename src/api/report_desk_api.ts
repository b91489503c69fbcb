import { json } from './calls'
import type { Texts, Values } from './replies'

/** A post of the estate's management, and who holds it. */
export type ManagementPost =
  Values<'post_id' | 'relationid' | 'cust_id'> & Texts<'post_name' | 'post_duty' | 'pic_url' | 'staff_name' | 'head_portrait'>

/** `resultType` "E" is an error, and `resultMessage` its text. */
export interface ReportDesk extends Values<'system_user_id' | 'report_id' | 'currentYear'>, Texts<'resultType' | 'resultMessage'> {
  responseList?: ManagementPost[]
}

export const postManagerListApi = json<ReportDesk>('/web-cust/mobile/service/managerList')
