import { query, type Sent, type SignedIn } from './calls'
import type { ResultMsgReply, Texts, Values } from './replies'

export type HouseholdMember =
  Values<'rel_id' | 'cust_id' | 'rel_type' | 'lease_term_date'> & Texts<'cust_name' | 'contact' | 'sex_name'>

export interface HouseWithMembers extends Values<'serv_id' | 'rel_type' | 'default_serv' | 'build_id' | 'ext_obj_id'>, Texts<'serv_name'> {
  impowerDetail?: HouseholdMember[]
}

/** Somebody asks to be let into a household. */
export type HouseholdRequest =
  & Values<'household_cust_id' | 'apply_type' | 'apply_source' | 'privilege_id' | 'service_id' | 'serv_id' | 'vaziv_cust_id'>
  & Values<'lease_term_date'>
  & Texts<'household_cust_name' | 'household_cust_contact' | 'serv_name' | 'vaziv_cust_name' | 'vaziv_contact'>

export const postHouseImpowerListApi =
  query<ResultMsgReply<HouseWithMembers[]>>('/web-cust/mobile/cust/houseImpower/queryHouseImpowerListWithCust')
export const postHouseholdInfoApi = query<ResultMsgReply<HouseholdRequest[]>>('/web-cust/mobile/cust/houseImpower/queryHouseholdInfo')
export type NewMember =
  & Sent<'impower_cust_name' | 'impower_contact' | 'impower_sex' | 'impower_sex_name' | 'impower_rel_type' | 'serv_id'>
  & { lease_term_date?: string }

export type HouseholdAnswer =
  & Sent<
    'client_type' | 'household_privilege_id' | 'household_service_id' | 'household_serv_id' | 'household_serv_name' | 'vaziv_cust_name'
    | 'vaziv_cust_id' | 'vaziv_contact' | 'household_cust_id' | 'household_cust_name' | 'household_cust_contact' | 'household_apply_type'
    | 'household_apply_source' | 'household_status_cd' | 'household_approval_note'
  >
  & { lease_term_date?: string }

/** `result_code` "1100": that person has asked already, and `result_msg` is the request. */
export const postAddImpowerApi =
  query<ResultMsgReply<HouseholdRequest>, NewMember & SignedIn>('/web-cust/mobile/cust/houseImpower/addSubmit')
export const postHouseholdIdentitySubmitApi =
  query<ResultMsgReply<string>, HouseholdAnswer & SignedIn>('/web-cust/mobile/cust/houseImpower/identitySubmit')
export const postDeleteImpowerApi =
  query<ResultMsgReply<string>, SignedIn & Sent<'rel_id' | 'impower_cust_id' | 'obj_id'>>('/web-cust/mobile/cust/houseImpower/deleteImpower')
