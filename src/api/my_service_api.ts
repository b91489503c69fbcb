import { json, query } from './calls'
import type { DataListReply, ResultMsgReply, Texts, Values } from './replies'

/** How many requests of each kind a resident has made. */
export type RequestCounts =
  Values<'allRecords' | 'bsbxRecords' | 'yzkRecords' | 'fkyyRecords' | 'fxtRecords' | 'tsRecords' | 'kzfRecords'>

/** `type` is "tsbs" (a repair or a complaint, by `event_type`), "yzk", "fkyy", "fxt" or "kzf". */
export type DemandRow =
  Values<'id' | 'event_id' | 'event_type' | 'status_cd'> & Texts<'type' | 'title' | 'status_name' | 'create_date'>

export type CustWorkEventRow =
  Values<'id' | 'event_id' | 'status_cd'> & Texts<'event_content' | 'status_name' | 'create_date'>

/** `create_date` in milliseconds. */
export type CustReleaseRow = Values<'create_date'> & Texts<'release_title' | 'status_name'>

export const postAllSqRecordsApi = json<RequestCounts>('/web-cust/mobile/cust/new/workevent/queryAllSqRecords')
export const postCustAllDemandApi = json<DataListReply<DemandRow>>('/web-cust/mobile/cust/new/workevent/custAllDemand')
export const postCustWorkEventListApi =
  json<DataListReply<CustWorkEventRow>>('/web-cust/mobile/cust/new/workevent/workEventQueryList')
export const postCustReleaseBarListApi = query<ResultMsgReply<CustReleaseRow[]>>('/web-cust/mobile/cust/queryReleaseBarInfo')
export const postVazivApplyListApi = query<DataListReply<DemandRow>>('/web-cust/mobile/vacantRoomApplyByVaziv/getVazivApplyList')
