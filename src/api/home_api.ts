import type { Project } from '@/store'
import { json, query } from './calls'
import type { StaffMenuEntry } from './login_api'
import type { ResultMsgReply, Texts } from './replies'

export const postNoticeListApi = json('/web-extend/advertAndNotice/queryAdvertAndNoticeList')
export const postTemplateListApi = json('/web-extend/wechatApplet/getTempLateList')
export const postCheckTokenApi = json('/web-extend/advertAndNotice/checkToken')
export const postWyHomeApi = json<ResultMsgReply<string> & { menus?: StaffMenuEntry[] }>('/web-common/common/staff/home')
export const postManagerPhoneApi = query<{ datumList?: Texts<'mob_no'>[] }>('/web-cust/mobile/datum/qry_my_butler_list')
export const postProjectListApi = json<{ result?: { body?: Project[] } }>('/web-cust/mobile/getEsmpServiceList')
