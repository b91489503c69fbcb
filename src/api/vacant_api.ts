import { json, jsonWithPlaces } from './calls'
import type { StatusReply, Texts, Values } from './replies'

export interface ExamineTask
  extends Values<'room_apply_id' | 'rel_type' | 'stage' | 'oper_type'>, Texts<'serv_name' | 'cust_name' | 'create_date'> {
  isRepair?: boolean
}

export interface ExamineTaskPage {
  /** Spelled so by the server: the tasks on all pages. */
  totleRows?: number
  examineTaskList?: ExamineTask[]
}

/** The rate is in per cent, the amounts in yuan. `oper_type` is missing while a decision is due. */
export type VacancyApplication =
  & Texts<'serv_name' | 'period' | 'cust_name' | 'cust_phone' | 'cust_card' | 'consignor_name' | 'consignor_phone' | 'consignor_card'>
  & Values<'relief_rate' | 'due_amount' | 'relief_amount' | 'expected_amount' | 'oper_type'>

export const postCheckRoleApi = json<StatusReply & Texts<'roleIds'>>('/web-cust/mobile/staff/examine/checkRoleCommonMethod')
export const postExamineTaskListApi = jsonWithPlaces<ExamineTaskPage>('/web-cust/mobile/staff/examine/getExamineTaskList', 'examineTaskList')
