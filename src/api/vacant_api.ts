import { json } from './calls'
import type { StatusReply, Texts, Values } from './replies'

export interface ExamineTask extends Values<'room_apply_id' | 'rel_type' | 'oper_type'>, Texts<'serv_name' | 'cust_name' | 'create_date'> {
  stage: number
  isRepair?: boolean
}

export interface ExamineTaskPage {
  /** Spelled so by the server: the tasks on all pages. */
  totleRows?: number
  examineTaskList?: ExamineTask[]
}

export const postCheckRoleApi = json<StatusReply & Texts<'roleIds'>>('/web-cust/mobile/staff/examine/checkRoleCommonMethod')
export const postExamineTaskListApi = json<ExamineTaskPage>('/web-cust/mobile/staff/examine/getExamineTaskList')
