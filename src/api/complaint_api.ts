import { multipart, query } from './calls'
import type { WorkDetail, WorkEventRow } from './repair_api'
import type { ConfigEntry, DataListReply, ListReply, StatusReply } from './replies'

export const postComplaintOtherList = query<DataListReply<WorkEventRow>>('/web-cust/mobile/staff/workevent/workEventQueryList')
export const postComplaintHandedList = query<DataListReply<WorkEventRow>>('/web-cust/mobile/staff/workevent/staffWorkLogListQuery')
export const postAllComplaintList = query<DataListReply<WorkEventRow>>('/web-cust/mobile/staff/workevent/headWorkQueryAll')
export const postAuditList = query<DataListReply<WorkEventRow>>('/web-cust/mobile/staff/workevent/tsShQuery')
export const postComplaintDetail = query<WorkDetail>('/web-cust/mobile/staff/workevent/queryDetail')

export const postAppealTypeApi = query<ListReply<ConfigEntry>>('/web-common/mobile/common/sysConfigQueryRest')
export const postWorkTypeApi = postAppealTypeApi
export const postComplaintConfigApi = postAppealTypeApi

export const postDispatchWorkOtherApi = query<StatusReply>('/web-cust/mobile/staff/workEventRestModify/dispatchWorkOther')
export const postComplaintSwitchOtherApi = query<StatusReply>('/web-cust/mobile/staff/workEventRestModify/switchOther')
export const postComplaintStartDealingApi = query<StatusReply>('/web-cust/mobile/staff/WorkEventHandle/startDealing')
export const postComplaintDoneDealingApi = query<StatusReply>('/web-cust/mobile/staff/WorkEventHandle/doneDealing')
export const postComplaintBatchCheckApi = multipart<StatusReply>('/web-cust/mobile/staff/WorkEventHandle/batchCheck')
