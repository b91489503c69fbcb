import { multipart, query } from './calls'
import type { WorkDetail, WorkEventRow } from './repair_api'
import type { ConfigEntry, DataListReply, ListReply, StatusReply, Texts } from './replies'

/** What an auditor has found. Not confirmed by the operator, like the request that writes it. */
export type ComplaintAudit = Texts<
  'complaint_source_name' | 'service_boundary_name' | 'service_scene_name' | 'service_experience_name' | 'duty_judge_name'
  | 'nature_judge_name' | 'degree_judge_name' | 'note'
>

export type ComplaintDetail = WorkDetail & { work_audit?: ComplaintAudit }

export const postComplaintOtherList = query<DataListReply<WorkEventRow>>('/web-cust/mobile/staff/workevent/workEventQueryList')
export const postComplaintHandedList = query<DataListReply<WorkEventRow>>('/web-cust/mobile/staff/workevent/staffWorkLogListQuery')
export const postAllComplaintList = query<DataListReply<WorkEventRow>>('/web-cust/mobile/staff/workevent/headWorkQueryAll')
export const postAuditList = query<DataListReply<WorkEventRow>>('/web-cust/mobile/staff/workevent/tsShQuery')
export const postComplaintDetail = query<ComplaintDetail>('/web-cust/mobile/staff/workevent/queryDetail')

export const postAppealTypeApi = query<ListReply<ConfigEntry>>('/web-common/mobile/common/sysConfigQueryRest')
export const postWorkTypeApi = postAppealTypeApi
export const postComplaintConfigApi = postAppealTypeApi

export const postDispatchWorkOtherApi = query<StatusReply>('/web-cust/mobile/staff/workEventRestModify/dispatchWorkOther')
export const postComplaintSwitchOtherApi = query<StatusReply>('/web-cust/mobile/staff/workEventRestModify/switchOther')
export const postComplaintStartDealingApi = query<StatusReply>('/web-cust/mobile/staff/WorkEventHandle/startDealing')
export const postComplaintDoneDealingApi = query<StatusReply>('/web-cust/mobile/staff/WorkEventHandle/doneDealing')
export const postComplaintBatchCheckApi = multipart<StatusReply>('/web-cust/mobile/staff/WorkEventHandle/batchCheck')
