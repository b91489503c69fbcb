import { postProjectListApi } from '@/api/home_api'
import { postQueryHouse } from '@/api/house_api'
import { postSetServiceApi } from '@/api/location_api'
import type { Fields } from '@/config/request'
import { toast } from '@/shell/feedback'
import { type Project, useStore } from '@/store'
import { moveToEstate } from '@/utils/account/sign-in'
import { tokenObj } from '@/utils/common'
import { useSending } from '@/utils/requests/busy'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { estateFields } from '@/utils/requests/resident-fields'

/**
 * The requests of a house authentication. Each resolves with whether it went well, and says so where it didn't. What the
 * server has taken is remembered: another try goes on with the step that failed.
 */
export function useApplication() {
  const store = useStore()
  const { busy, run, step } = useSending([], { notice: '加载中...' })
  const failure = NETWORK_FAILURE
  const onRefused = () => toast(failure)
  let taken = ''
  let unheard = ''
  let estate: Project | undefined

  async function apply(fields: Fields) {
    const application = JSON.stringify(fields)
    // A newcomer who has an estate by now was heard, though the reply got lost: to apply again would be refused.
    if (application === unheard && !Number(store.project.service_id)) {
      estate = await defaultEstate()
      if (Number(estate?.service_id)) taken = application
    }
    if (application === taken) return true
    const reply = await step(
      () => postQueryHouse({ ...fields, apply_source: '1', type: 8, ...estateFields() }),
      { success: ({ code }) => ['1000', '0000'].includes(String(code)), refusal: '请求失败', onUnheard: () => (unheard = application) },
    )
    if (!reply) return false
    taken = application
    estate = undefined
    return true
  }

  async function defaultEstate() {
    const reply = await step(() => postProjectListApi({ token: tokenObj() }), {
      success: ({ result }) => Boolean(result?.body?.length), failure, onRefused,
    })
    const estates = reply?.result?.body
    return estates?.find(one => String(one.def_service) === '1') ?? estates?.[0]
  }

  /** For somebody who had no estate until now. */
  async function enterEstate() {
    estate ??= await defaultEstate()
    if (!estate) return false
    const fields = { token: tokenObj(), phone: store.userInfo.phone || estate.contact, cust_id: estate.cust_id, service_id: estate.service_id }
    if (!await step(() => postSetServiceApi(fields), { success: { state: '1000' }, failure, onRefused })) return false
    if (!store.accessToken) return false // who turned back meanwhile is signed out
    moveToEstate(estate)
    return true
  }

  return { busy, run, apply, enterEstate }
}
