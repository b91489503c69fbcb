/*
 * Fetches the roles and the colleagues for a staff search. The page's query decides which service
 * is asked for roles and whose identity goes with the search, so both calls need the same query.
 */
import { postWyPeopleApi } from '@/api/common_api'
import type { ConfigEntry } from '@/api/replies'
import { postStaffSysConfigApi, postStewardSysConfigApi } from '@/api/steward_api'
import { rowsOf } from '@/config/verdict'
import type { Query } from '@/shell/query'
import { staffFields } from '@/utils/staff/staff-context'

/** Inside the enterprise chat client, where the opener says who asks; elsewhere it is who works here. */
export const isInChat = (query: Query) => query.type === 'wechactqw'

export const everybody: ConfigEntry = { code_name: '全部', code_val: '-1' }

export async function rolesFor(query: Query) {
  const ask = isInChat(query) ? postStewardSysConfigApi : postStaffSysConfigApi
  return rowsOf(await ask({ column_name: 'position', table_name: 'work_staff' }))
}

function whoAsks(query: Query) {
  if (!isInChat(query)) return staffFields()
  const { system_user_name, system_user_code, system_user_id, service_id } = query
  return { system_user_name, system_user_code, system_user_id, service_id, pageSource: 'wecom', weComFlag: 'weCom' }
}

export async function colleagues(query: Query, filter: { position_cd?: string, name: string }, page: number, pageSize: number) {
  // Pages count from 1 and rows from 0: page 3 of 20 starts at row 40. The asker's fields are
  // spread last and win over a filter field of the same name.
  return rowsOf(await postWyPeopleApi({ startNum: (page - 1) * pageSize, pageSize, ...filter, ...whoAsks(query) }))
}
