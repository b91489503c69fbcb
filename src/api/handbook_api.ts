import { json, multipart } from './calls'
import type { ResultMsgReply, Texts, Values } from './replies'

export interface HandbookHouse extends Texts<'hourse_name'> {
  hourse_cust_list?: (Values<'rel_type' | 'sex'> & Texts<'cust_name' | 'lease_term_date' | 'contact'>)[]
}

export type HandbookHit = Values<'hourse_code' | 'cust_id'> & Texts<'hourse_name' | 'cust_name'>

/** A house or a customer whose fees can be asked for. */
export type BillingHit =
  Values<'ext_obj_id' | 'ext_obj_code' | 'nc_cust_id' | 'service_code'> & Texts<'serv_name' | 'cust_name'>

export const postHandbookHouseListApi =
  json<{ result?: HandbookHouse[], pageMap?: { totalRecord?: number } }>('/web-cust/mobile/steward/handbook')
export const postHandbookStewardListApi = json<{ result?: HandbookHit[] }>('/web-cust/mobile/steward/handbook')
export const postBuildOrCustListApi =
  multipart<ResultMsgReply<BillingHit[]>>('/web-cust/mobile/staff/billAcctCall/queryBuildOrCustList')
