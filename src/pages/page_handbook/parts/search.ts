/*
 * Searches by house or by customer in two services, the handbook and the billing, and brings their
 * different replies to one form: a name to show and the keys for the next page's query. The flag
 * `byHouse` decides both which field is searched and which name a hit shows.
 */
import { type BillingHit, type HandbookHit, postBuildOrCustListApi, postHandbookStewardListApi } from '@/api/handbook_api'
import { accepted, answered } from '@/config/verdict'
import type { QueryValues } from '@/shell/query'
import { staffContext, staffFields } from '@/utils/staff/staff-context'

export const menuList = ['房产名称', '客户名称']

/**
 * An unknown or missing name falls back to the first field, so the result is one of the menu's
 * entries.
 */
export const fieldOf = (name?: string) => menuList.find(one => one === name) ?? menuList[0]

/** What the list is narrowed to: in its query, or in the answer of the search. */
export interface Narrowing {
  currentNameParams?: string
  searchText?: string
  type?: string
  code?: string | number
}

export function handbookFields() {
  const { tokenObj: token, serviceId: service_id } = staffContext()
  return { token, service_id }
}

export interface Hit {
  name: string
  /** What tells the next page which one it is. */
  keys: QueryValues
}

export async function searchHandbook(text: string, byHouse: boolean): Promise<Hit[]> {
  const field = byHouse ? { type: 1, hourse_name: text } : { type: 2, cust_name: text }
  const { result = [] } = answered(await postHandbookStewardListApi({ ...handbookFields(), method: 'stewardQueryList', ...field }))
  // House code and customer id both travel as `code`; only the kind of search tells which one it
  // is.
  const hitOf = ({ hourse_name = '', hourse_code, cust_name = '', cust_id }: HandbookHit) =>
    (byHouse ? { name: hourse_name, keys: { code: hourse_code } } : { name: cust_name, keys: { code: cust_id } })
  return result.map(hitOf)
}

/** The houses and customers whom a steward can remind of their fees. */
export async function searchBilling(text: string, byHouse: boolean): Promise<Hit[]> {
  const field = byHouse ? { search_type: '1', serv_name: text } : { search_type: '2', cust_name: text }
  // One request asks for up to 500 hits from the start, and no further page is fetched.
  const fields = { ...staffFields(), startNum: 0, pageSize: 500, build_id: -1, build_code: -1, ...field }
  const { result_msg } = accepted(await postBuildOrCustListApi(fields), { result_code: '1000' })
  const hitOf = ({ serv_name = '', cust_name = '', ext_obj_id, ext_obj_code, nc_cust_id, service_code }: BillingHit) =>
    ({ name: byHouse ? serv_name : cust_name, keys: { house_id: ext_obj_id, house_code: ext_obj_code, nc_cust_id, service_code } })
  // A `result_msg` that is no list counts as no hits.
  return Array.isArray(result_msg) ? result_msg.map(hitOf) : []
}
