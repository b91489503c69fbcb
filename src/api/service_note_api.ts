import { query } from './calls'
import type { DataListReply, Texts, Values } from './replies'

/** `serv_name` is the house, `finish_time` reads "2024-05-15 15:30", and `is_flag` is 1 for a marked note. */
export type ServiceNote = Values<'memo_id' | 'is_flag'> & Texts<'serv_name' | 'finish_time' | 'note'>

export const postMemoListApi = query<DataListReply<ServiceNote>>('/web-cust/mobile/staff/memoListService/querymemoList')
