import { json, query, type Sent, type SignedIn, suffix, upload } from './calls'
import type { ConfigEntry, DataListReply, ListReply, StatusReply, Texts, Values } from './replies'

// The records of work events: repairs, complaints and appeals. Each coded field has a twin that ends in `_name` with the
// text to show. `picture` and `log_picture` hold addresses joined by ";".

/** One reported matter. Staff split it into work orders. */
export interface WorkEvent
  extends Values<'event_id' | 'cust_id' | 'serv_id' | 'create_user' | 'status_cd' | 'appoint_person_liable'>,
  Texts<
    'event_type' | 'event_content' | 'work_content' | 'create_date' | 'picture' | 'channel' | 'channelName' | 'event_source'
    | 'cust_name' | 'link_man' | 'link_phone' | 'serv_name' | 'service_name' | 'service_date' | 'service_time'
    | 'appoint_person_liable_name' | 'status_name' | 'create_user_client'
  > {
  /** Only in what residents see. */
  workList?: Work[]
}

/** One work order. */
export interface Work
  extends Values<'work_id' | 'event_id' | 'serv_id' | 'status_cd' | 'person_liable' | 'maintain_money'>,
  Texts<
    'work_content' | 'bulletin_type' | 'bulletin_type_name' | 'work_type_parent' | 'work_type_name_parent' | 'work_type'
    | 'work_type_name' | 'emergency_degree' | 'emergency_degree_name' | 'responsible_party' | 'responsible_party_name'
    | 'person_liable_name' | 'service_date' | 'service_time' | 'need_visit' | 'need_visit_name' | 'note' | 'status_name'
    | 'create_date' | 'is_parent_work' | 'create_user_client' | 'duty_judge_name' | 'pay_method' | 'pay_method_name'
    | 'service_boundary_name' | 'staff_name' | 'head_portrait' | 'mob_no'
  > {
  workLogList?: WorkLog[]
  workEvaluate?: WorkEvaluate
}

/** A handling step; lists begin with the newest. Staff read `work_status_detail`, residents `event_status_detail`. */
export type WorkLog = Texts<'work_status_detail' | 'event_status_detail' | 'handle_date' | 'log_picture' | 'head_portrait'>

/** Charge and material, written when a handler starts; amounts in yuan. */
export type WorkMaintain =
  & Values<'maintain_money' | 'material_total_money'>
  & Texts<
    'maintain_mode' | 'maintain_mode_name' | 'pay_method' | 'pay_method_name' | 'maintain_material' | 'maintain_material_name'
    | 'material_type' | 'material_type_name' | 'next_service_date' | 'next_service_time' | 'begin_note'
  >

export type WorkEvaluate = Values<'evaluate_score'> & Texts<'note' | 'evaluate_item' | 'evaluate_item_name'>

/** A work event as staff see it. What was not written yet is missing. */
export interface WorkDetail extends Texts<'headPortraitUrl'> {
  work_event?: WorkEvent
  work?: Work
  work_log?: WorkLog[]
  work_maintain?: WorkMaintain
  work_evaluate?: WorkEvaluate
  /** The event's other work orders. */
  work_other?: Work[]
}

/** A row of the staff lists. */
export type WorkEventRow =
  & Values<'work_id' | 'event_id'>
  & Texts<
    'event_source' | 'work_title' | 'event_title' | 'work_content' | 'event_content' | 'create_user_name' | 'we_create_user_name'
    | 'create_date' | 'update_date' | 'handle_date' | 'emergency_degree' | 'bulletin_type_name' | 'channel_name'
  >

/** A person of the property staff whom a resident can ask for; `is_accept_order` is "1" while the person takes orders. */
export type PropertyPerson =
  & Values<'system_user_id' | 'is_accept_order' | 'tasks' | 'work_age'>
  & Texts<'staff_name' | 'head_portrait' | 'POSITION'>

export type EvaluateTag = Values<'code_id'> & Texts<'code_name' | 'name'>

export interface EvaluateInfo extends Values<'totalMoney'> {
  workList?: Work[]
  /** The tags on offer for one to five stars. */
  work_evaluate_item?: Partial<Record<`S${1 | 2 | 3 | 4 | 5}`, EvaluateTag[]>>
}

/** What a resident reports. `picture` holds addresses joined by ";". */
export type RepairReport = Sent<
  'event_type' | 'event_content' | 'picture' | 'link_man' | 'link_phone' | 'serv_id' | 'serv_name' | 'cust_name' | 'service_date'
  | 'service_time' | 'person_liable' | 'person_liable_name' | 'appoint_person_liable' | 'miniProgramFlag'
>

// Residents
export const postAddCustRepairApi = json<StatusReply, RepairReport & SignedIn>('/web-cust/v2/mobile/cust/workEventRestModify/addRepair')
export const postCustHouseAddressListApi =
  query<DataListReply<Values<'serv_id'> & Texts<'serv_name' | 'cust_name'>>>('/web-common/mobile/common/custAddressList')
export const postRepairPriceApi = json<DataListReply<Texts<'picture_path'>>>('/web-cust/v2/mobile/cust/workevent/getMaintianPriceTable')
export const postPeopleByYzApi = json<DataListReply<PropertyPerson>>('/web-cust/v2/mobile/cust/workevent/queryPeopleListByYz')
export const postYzRepairDetailByIdApi =
  query<{ work_event?: WorkEvent }>('/web-cust/mobile/cust/workevent/custWorkEventItemQueryBatchQuery')
export const postYzCheckedApi =
  query<StatusReply, SignedIn & Sent<'event_id' | 'work_id' | 'evaluate_channel'>>('/web-cust/mobile/cust/WorkEventHandle/updateWorkYs')
export const postYzEvaluateInfoApi = query<EvaluateInfo>('/web-cust/mobile/cust/workevent/exitScoreList')
export const postYzEvaluateApi = query<StatusReply, SignedIn & Sent<'pjData'>>('/web-cust/mobile/cust/WorkEventHandle/custCheckBatchPass')

// Staff
/** A photo of a handling step. `n` is the estate's id with the customer's right behind it. */
export const uploadWorkPictureApi = (file: Blob, n: string) =>
  upload<StatusReply & Texts<'imgUrl'>>('/web-cust/mobile/inspection/fileupload', { file, params: { n, d: 'inspection' } })
export const postServChargeApi = query('/web-cust/mobile/staff/workevent/getServCharge')
export const postButtonPri = query('/web-cust/mobile/staff/workevent/getButtonPri')
export const postNotify =
  query<DataListReply<Texts<'guarantee_project' | 'guarantee_time' | 'guarantee_duty'>>>('/web-cust/mobile/staff/workevent/queryDcbx')
export const postProjectInfo = query<DataListReply<Texts<'project_explain'>>>('/web-cust/mobile/staff/workevent/queryXmrh')
/** Takes a query string that the caller has encoded. */
export const postWorkListForServIdApi = suffix<DataListReply<Work>>('/web-cust/mobile/staff/workevent/queryWorkListForServId?')
export const postRepairRulesApi = query<ListReply<ConfigEntry & Texts<'code_notes'>>>('/web-common/mobile/common/sysConfigQueryRest')
