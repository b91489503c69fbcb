import { query, type Sent, type SignedIn } from './calls'
import type { Texts, Values } from './replies'

export type WorkPlan =
  & Values<'work_plan_id' | 'plan_schedule_status'>
  & Texts<'work_plan_name' | 'plan_type' | 'plan_type_name' | 'plan_begin_time' | 'plan_end_time' | 'plan_describe'>

/** A report on a plan's progress. `statuc_cd` is spelled so by the server. */
export type PlanSchedule =
  & Values<'plan_schedule_id'>
  & Texts<
    'finish_describe' | 'finish_time' | 'picture_url' | 'attachment_url' | 'attachment_name' | 'is_last_part' | 'statuc_cd'
  >

export interface WorkPlans extends Values<'isPri'> {
  wpList?: WorkPlan[]
  /** One record with the number of plans in each status. */
  wpListCount?: Values<`plan_schedule_status_count_${1 | 2 | 3 | 4}`>[]
  /** Only with the detail of one plan. */
  wpScheduleList?: PlanSchedule[]
}

/** How many records were written: 0 is a failure. */
type Written = Values<'success'>

export const postWpList = query<WorkPlans>('/web-cust/mobile/staff/wpPlanScheduleManageRest/wpList')
export const postApprovalList = query<WorkPlans>('/web-cust/mobile/staff/wpPlanScheduleManageRest/wpApprovalList')
/** One with `new_plan_schedule_id` takes that entry's place. */
type NewSchedule =
  & SignedIn
  & Sent<
    'token' | 'work_plan_id' | 'statuc_cd' | 'finish_time' | 'is_last_part' | 'finish_describe' | 'picture_url' | 'attachment_url'
    | 'attachment_name'
  >
  & Values<'new_plan_schedule_id' | 'isChange'>

type PlanStep = SignedIn & Sent<'work_plan_id' | 'work_plan_name' | 'plan_schedule_status'>

export const postNewOrUpdateSchedule = query<Written, NewSchedule>('/web-cust/mobile/staff/wpPlanScheduleManageRest/insertWPPlanSchedule')
export const postPlanStart =
  query<Written, PlanStep & Sent<'token'>>('/web-cust/mobile/staff/wpPlanScheduleManageRest/updateWPPlanSchedule')
export const postPassOrNoPass = query<Written, PlanStep>('/web-cust/mobile/staff/wpPlanScheduleManageRest/updateWPPlanScheduleApproval')
