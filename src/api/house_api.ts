import { query } from './calls'
import type { DataListReply, ListReply, Texts, Values } from './replies'

export type EstateBuilding = Values<'build_id'> & Texts<'build_name'>
export type EstateRoom = Values<'hourse_id'> & Texts<'hourse_name'>

/** The person's relation to a house; `rel_type` once it is approved, `apply_type` before. */
export type HouseRelation =
  Values<'rel_type' | 'apply_type' | 'default_serv' | 'rel_id' | 'ext_obj_id' | 'cust_id'> & Texts<'serv_name'>

export const postBuildListByServiceId = query<DataListReply<EstateBuilding> & ListReply<EstateBuilding>>('/web-common/common/buildList')
export const postHouseListByBuildId = query<DataListReply<EstateRoom> & ListReply<EstateRoom>>('/web-common/common/hourseList')
/** Success is `code` "0000"; `type` chooses between the lists and what is done to a house. */
export const postQueryHouse =
  query<{ code?: number | string, result_msg?: string } & ListReply<HouseRelation>>('/web-cust/mobile/cust/queryMyHouse')
