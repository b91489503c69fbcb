import { query, type Sent } from './calls'
import type { Texts, Values } from './replies'

export type Message =
  & Values<'message_id' | 'service_id' | 'read_status' | 'receiver' | 'message_receiver_id'>
  & Texts<'message_title' | 'message_coment' | 'send_date' | 'go_page_code' | 'go_page_url'>

/** `unReadFlag` "1": there are unread messages. */
export const postQueryinformList =
  query<{ memoList?: Message[] } & Values<'unReadFlag'>>('/web-cust/mobile/informListService/queryinformList')
/** Success is `result` "success". */
export const postAllInformReadApi =
  query<Texts<'result'>, Sent<'service_id' | 'token' | 'reqType'>>('/web-cust/mobile/informListService/queryinformList')
/** The message is the first of the list. */
export const postInformDetailApi = query<{ memoone?: Message[] }>('/web-cust/mobile/informListService/queryinformone')
