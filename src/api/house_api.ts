import { query, type Sent, type SignedIn } from './calls'
import type { DataListReply, ListReply, Texts, Values } from './replies'

export type EstateBuilding = Values<'build_id'> & Texts<'build_name'>
export type EstateRoom = Values<'hourse_id'> & Texts<'hourse_name'>

/** The person's relation to a house; `rel_type` once it is approved, `apply_type` before. */
export type HouseRelation =
  Values<'rel_type' | 'apply_type' | 'default_serv' | 'rel_id' | 'ext_obj_id' | 'cust_id'> & Texts<'serv_name'>

export const postBuildListByServiceId = query<DataListReply<EstateBuilding> & ListReply<EstateBuilding>>('/web-common/common/buildList')
export const postHouseListByBuildId = query<DataListReply<EstateRoom> & ListReply<EstateRoom>>('/web-common/common/hourseList')
/** `type` chooses: the lists, another default house, the end of a relation, a visitor's entry into an estate, an application. */
type HouseQuery = SignedIn & Sent<'type'> & (
  | Sent<'startNum' | 'pageSize' | 'cache_cust_id'> & Values<'state'>
  | Sent<'rel_id'>
  | Sent<'rel_id' | 'obj_id' | 'impower_cust_id'>
  | Sent<'inp_service_id' | 'inp_rel_type' | 'apply_source'>
  | Sent<'inp_area_id' | 'inp_service_id' | 'inp_build_id' | 'inp_hourse_id' | 'inp_contact' | 'inp_rel_type' | 'apply_source'>
)

/** Success is `code` "0000". */
export const postQueryHouse =
  query<{ code?: number | string, result_msg?: string } & ListReply<HouseRelation>, HouseQuery>('/web-cust/mobile/cust/queryMyHouse')
