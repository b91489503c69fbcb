import { multipart, query, type Sent, type SignedIn } from './calls'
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

/** Who handles a complaint, whose service it concerns and who is to blame. Every handling step sends all three. */
export type Classification = Record<'responsible_party_name' | 'service_boundary_name' | 'duty_judge_name', string>

/** A complaint's new work orders go out as a list and as text, those of a rectification as JSON. */
type WorkSplit = SignedIn & Sent<'work_id'> & ({ allParam: object[], allPc: string } | { allParam: string })

export const postDispatchWorkOtherApi =
  query<StatusReply, WorkSplit>('/web-cust/mobile/staff/workEventRestModify/dispatchWorkOther')
export const postComplaintSwitchOtherApi =
  query<StatusReply, SignedIn & Classification & Sent<'fuc_type' | 'work_id' | 'person_liable' | 'person_liable_name' | 'note'>>(
    '/web-cust/mobile/staff/workEventRestModify/switchOther')
export const postComplaintStartDealingApi =
  query<StatusReply, SignedIn & Classification & Sent<'work_id'>>('/web-cust/mobile/staff/WorkEventHandle/startDealing')
export const postComplaintDoneDealingApi =
  query<StatusReply, SignedIn & Classification & Sent<'work_id' | 'event_id' | 'end_note' | 'end_picture'>>(
    '/web-cust/mobile/staff/WorkEventHandle/doneDealing')
export const postComplaintBatchCheckApi =
  multipart<StatusReply, SignedIn & Sent<'work_ids' | 'check_result'> & { note?: string }>('/web-cust/mobile/staff/WorkEventHandle/batchCheck')
