/*
 * Gives a people picker its two halves in one shape from either source: `roles` to filter by and
 * `load` to fetch a page of people. For handlers both come from one request, so `roles` holds just
 * "全部" until `load` has succeeded once. For estate staff the positions have a request of their
 * own, and `load` leaves them alone.
 */
import { computed, shallowRef } from 'vue'
import { postSysConfigApi, postWyPeopleApi } from '@/api/common_api'
import { postQualityHandlePersonApi } from '@/api/quality_check_api'
import { accepted, rowsOf } from '@/config/verdict'
import type { Query } from '@/shell/query'
import { type Choice, workConfig } from '@/utils/estate/work-event'
import { useConfig } from '@/utils/requests/use-config'
import { staffContext } from '@/utils/staff/staff-context'
import type { Person } from './handlers'

/** What narrows the list; each is missing until it has been touched. */
interface Wanted {
  role?: Choice
  name?: string
}

/** The handlers that the server allows for a problem type. Their roles come with every page. */
export function useHandlers({ qualityCheckTypeCode, serviceId }: Query) {
  const everybody = { name: '全部', code: '' }
  const roles = shallowRef<Choice[]>([everybody])

  async function load({ role = everybody, name }: Wanted, pageNum: number, pageSize: number): Promise<Person[]> {
    const { result } = accepted(await postQualityHandlePersonApi({
      qualityCheckTypeCode, serviceId, tokenObj: staffContext().tokenObj, pageNum, pageSize, roleCode: role.code, fuzzyQuery: name,
    }), { code: 1000 })
    // Replaced rather than appended, so further pages bring no duplicates; a reply without
    // `roleInfo` leaves "全部" alone.
    roles.value = [everybody, ...(result?.roleInfo ?? []).map(({ roleName = '', roleCode = '' }) => ({ name: roleName, code: roleCode }))]
    return result?.staffInfo ?? []
  }

  return { roles, load }
}

/** The whole staff of an estate, by position. */
export function useEstateStaff({ serviceId }: Query) {
  // Everybody is "-1" in this request but an empty code in the handlers' one, so the two entries
  // can't be shared.
  const everybody = { name: '全部', code: '-1' }
  const positions = useConfig(async () => rowsOf(await postSysConfigApi(workConfig.position)))
  const roles = computed(() => [everybody, ...positions.entries().map(({ code_name = '', code_val = '' }) => ({ name: code_name, code: code_val }))])

  // Pages count from 1 and rows from 0: page 3 of 20 starts at row 40.
  const load = async ({ role = everybody, name = '' }: Wanted, page: number, pageSize: number): Promise<Person[]> =>
    rowsOf(await postWyPeopleApi({
      startNum: (page - 1) * pageSize, pageSize, position_cd: role.code, service_id: serviceId, name, tokenObj: staffContext().tokenObj,
    }))

  return { roles, load }
}
