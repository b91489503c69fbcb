import { query } from './calls'
import type { ListReply, ResultMsgReply, Texts, Values } from './replies'

/** `content` is the text of a plain notice, `content_main` that of a dynamic one (`proclamation_type` 4). */
export type Notice =
  & Values<'proclamation_id' | 'proclamation_type' | 'read_number' | 'read_people' | 'service_id' | 'status_cd'>
  & Texts<'proclamation_type_name' | 'title_name' | 'release_date' | 'create_date' | 'content' | 'content_main'>

export interface NoticeDetail extends ListReply<Notice> {
  commentList?: unknown[]
}

type NoticeReply<Data> = ResultMsgReply<string> & { data?: Data }

export const postMobileNoticeListApi = query<NoticeReply<ListReply<Notice>>>('/web-bus/mobile/noticeManage/mobileNoticeListQuery')
export const postNoticeDetailListApi = query<NoticeReply<NoticeDetail>>('/web-bus/mobile/noticeManage/mobileNoticeDetailListQuery')
export const postStaffNoticeListApi = query<NoticeReply<ListReply<Notice>>>('/web-bus/mobile/staff/noticeManage/staffNoticeListQuery')
export const postInsertReadPeopleApi = query('/web-bus/mobile/noticeManage/insertReadPeople')
/** `data` is the number of changed records: below 1, nothing has happened. */
export const postUpdateProclamationApi = query<NoticeReply<number>>('/web-bus/mobile/noticeManage/updateCustProclamation')
export const postDeleteNoticeCommentApi = query<NoticeReply<number>>('/web-bus/mobile/noticeManage/deleteCustProclamationComment')
