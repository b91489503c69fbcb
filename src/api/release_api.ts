/*
 * Lists release passes, fetches one by its id and sends the decision on it.
 */
import { multipart, query, type Sent, type SignedIn } from './calls'
import type { ResultMsgReply, Texts, Values } from './replies'

/** A release pass. `apply_note` is markup; every address in `picture` is followed by ",". */
export type ReleasePass =
  & Values<'release_id' | 'cust_id' | 'status_cd' | 'is_arrears'>
  & Texts<
    'release_title' | 'cust_name' | 'cust_contact' | 'apply_release_name' | 'apply_release_date' | 'contact' | 'apply_note'
    | 'picture' | 'status_name'
  >

export const postReleasePassList = query<ResultMsgReply<ReleasePass[]>>('/web-cust/mobile/staff/queryReleaseBarInfo')
/**
 * Even one pass comes as a list. On a failure `result_msg` is a string instead, so check the
 * verdict before taking the first entry.
 */
export const getReleasePassDetail = query<ResultMsgReply<ReleasePass[]>>('/web-cust/mobile/staff/queryReleaseBarInfoById')
type ReleaseDecision =
  & SignedIn
  & Sent<'release_id' | 'status_cd' | 'is_arrears' | 'contact' | 'apply_release_name' | 'apply_release_id'>
  & Texts<'release_note'>

/**
 * `result_msg` is text on success too; only `result_code` tells the outcomes apart.
 */
export const postUpdateReleaseBarApi = multipart<ResultMsgReply<string>, ReleaseDecision>('/web-cust/mobile/staff/updateReleaseBar')
