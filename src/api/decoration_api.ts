import { type Fields, json, multipart, post, type Sent, type SignedIn, upload } from './calls'
import type { RenovationNotice } from './decoration_notice_api'
import type { ConfigEntry, ResultMsgReply, Texts, Values } from './replies'

type Id = string | number

export type PatrolRoom = Values<'serv_code' | 'declare_id' | 'status_cd'> & Texts<'room_num'>

export interface PatrolBuilding extends Texts<'build_name'> {
  roomList?: PatrolRoom[]
}

export interface RoomStates extends Values<'not_started' | 'decoration' | 'need_rectify'> {
  list?: PatrolBuilding[]
}

/** `content_no` tells a system item's code from the inspector's own texts and from what a draft kept unchecked. */
export interface DecorationContent {
  content: string
  content_no: string | number
}

export interface PatrolForm
  extends Values<'draft_flag' | 'inspection'>,
  Texts<'renovation_status' | 'renovation_type' | 'inspection_content' | 'modify_content' | 'pic_url' | 'serv_name'> {
  inspectionPointsList?: ConfigEntry[]
  systemRenovationContentList?: ConfigEntry[]
  renovationContentList?: DecorationContent[]
  renovationStatusList?: ConfigEntry[]
  allRoomList?: (Values<'serv_code'> & Texts<'serv_name'>)[]
}

/** A patrol as it is saved, but for the token. A draft is told from a submitted one by `status_cd` "-1" alone. */
export interface DecorationPatrolRecord {
  service_id: string
  serv_code: string
  inspection: number | ''
  renovation_status: string
  inspection_content: string
  pic_url: string
  modify_content: string
  status_cd: string | null
  patrol_id: string
  declare_id: string
  renovationContentList: DecorationContent[]
}

export type PatrolDraft = Values<'patrol_id' | 'serv_code' | 'declare_id'> & Texts<'serv_name' | 'create_date'>
export type PatrolRecord = Values<'patrol_id'> & Texts<'code_name' | 'status_cd' | 'patrol_time' | 'inspection_content'>

export interface PatrolRecords
  extends Texts<
    'serv_name' | 'liabler_name' | 'liabler_contact' | 'renovation_begin_date' | 'renovation_end_date' | 'renovation_mode'
    | 'renovation_type'
  > {
  patrolRecordList?: PatrolRecord[]
  auditStatusList?: (ConfigEntry & Values<'default'>)[]
}

export type PatrolReview = Texts<'modify_status' | 'staff_name' | 'role_name' | 'modity_time' | 'modify_result' | 'pic_url'>

export interface PatrolRecordDetail
  extends Texts<'serv_name' | 'renovation_status' | 'inspection' | 'inspection_content' | 'pic_url' | 'modify_content'> {
  patrolModifyRecordList?: PatrolReview[]
}

export type ViolationNotice =
  & Values<'notice_id' | 'serv_code'>
  & Texts<'serv_name' | 'create_date' | 'audit_status' | 'refuse_content' | 'pdf_file_url' | 'staff_name' | 'audit_result'>

interface ReviewList extends ResultMsgReply<string>, Values<'Total'> {
  list?: ViolationNotice[]
}

export interface ViolationLetter
  extends ResultMsgReply<string>,
  Texts<'serv_name' | 'violations' | 'pic_url' | 'rule_content' | 'modify_end_date' | 'modify_content'> {
  violationAuditLog?: Texts<'audit_result' | 'create_date' | 'refuse_content'>[]
}

const business = '/web-cust/mobile/staff/renovationBusiness/'

/** Callers hand the token over URI-encoded, and the request layer encodes every value: it must not go out encoded twice. */
const ask = <Reply>(operation: string, fields: Fields & { tokenObj: string }) =>
  post<Reply>(business + operation, {}, { params: { ...fields, tokenObj: decodeURIComponent(fields.tokenObj) } })

export const postRenovationRoomStatusApi = (service_id: Id, tokenObj: string) =>
  ask<RoomStates>('renovationRoomStatus', { service_id, tokenObj })
export const postPatrolBuildApi = (service_id: Id, tokenObj: string) =>
  ask<{ list?: PatrolBuilding[] }>('decorationPatrolBuild', { service_id, tokenObj })
export const postDecorationPatrolApi = (service_id: Id, tokenObj: string, declare_id: Id, patrol_id: Id, draft_flag: Id) =>
  ask<PatrolForm>('decorationPatrol', { service_id, tokenObj, declare_id, patrol_id, draft_flag })
export const postVerifyHouseStatusApi = (renovation_status: Id, declare_id: Id, tokenObj: string) =>
  ask<ResultMsgReply<string>>('verifyHouseStatus', { renovation_status, declare_id, tokenObj })
export const postSavePatrolApi = json<ResultMsgReply<string>, DecorationPatrolRecord & { tokenObj: string }>(`${business}savePatrol`)
export const postPatrolDraftListApi = (service_id: Id, tokenObj: string) =>
  ask<{ patrolList?: PatrolDraft[] }>('draftList', { service_id, tokenObj })
export const postPatrolRecordListApi = (service_id: Id, tokenObj: string, serv_code: Id, declare_id: Id, status_cd: Id) =>
  ask<PatrolRecords>('patrolRecordList', { service_id, tokenObj, serv_code, declare_id, status_cd })
export const postUnrectifiedPatrolListApi = (service_id: Id, tokenObj: string, serv_code: Id, declare_id: Id) =>
  ask<Texts<'serv_name'> & { patrolRecordList?: PatrolRecord[] }>(
    'unrectifiedPatrolRecordList', { service_id, tokenObj, serv_code, declare_id })
export const postPatrolRecordDetailApi = (service_id: Id, tokenObj: string, serv_code: Id, patrol_id: Id, declare_id: Id) =>
  ask<PatrolRecordDetail>('patrolRecordDetail', { service_id, tokenObj, serv_code, patrol_id, declare_id })
export const postSavePatrolModifyRecordApi = json<ResultMsgReply<string>, SignedIn & Sent<
  'serv_code' | 'patrol_id' | 'declare_id' | 'modify_status' | 'pic_url' | 'modify_result'
>>(`${business}savePatrolModifyRecord`)

export const postViolationNoticeListApi = (service_id: Id, tokenObj: string, audit_status: Id, order_by: string, serv_name: string) =>
  ask<{ violationNoticeList?: ViolationNotice[] } & Values<'exisitFlag'>>(
    'queryViolationNoticeList', { service_id, tokenObj, audit_status, order_by, serv_name })
export const postToBeReviewedListApi = multipart<ReviewList>(`${business}queryToBeReviewedList`)
export const postReviewedListApi = multipart<ReviewList>(`${business}queryReviewedList`)
export const postReviewedDetailApi = multipart<ViolationLetter>(`${business}queryReviewedDetail`)

/** What residents get by `postRenovationDetailApi`; here the token comes plain. */
export const postRenovationDetailByQueryApi = (service_id: Id, tokenObj: string) =>
  post<RenovationNotice>('/web-cust/mobile/cust/renovationNotice/renovationDetail', {}, { params: { service_id, tokenObj } })

/** `random` tells two pictures of one estate apart. */
export const uploadRenovationFileApi = (file: Blob, service_id: Id, random: string, address: string) =>
  upload<Texts<'status' | 'imgUrl' | 'msg'>>(
    `${business}fileupload`, { file, params: { n: `${service_id}${random}`, d: 'decoration', address } })
