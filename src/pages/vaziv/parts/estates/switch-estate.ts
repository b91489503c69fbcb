import { postSetServiceApi } from '@/api/location_api'
import type { LivePage } from '@/shell/page'
import { type Project, useStore } from '@/store'
import { moveToEstate } from '@/utils/account/sign-in'
import { tokenObj } from '@/utils/common'
import { sendStep } from '@/utils/requests/busy'

/**
 * Makes an estate the default on the server, and then the app's current one. Resolves with whether it is. Whoever has left `page`
 * meanwhile stays in the estate that the open pages are about.
 */
export async function makeDefault(project: Project, page?: LivePage) {
  const { userInfo } = useStore()
  const { cust_id, service_id } = project
  const fields = { token: tokenObj(), phone: userInfo.phone, cust_id, service_id, old_service_id: userInfo.project?.service_id ?? 0 }
  const taken = await sendStep(() => postSetServiceApi(fields), { success: { state: 1000 }, refusal: () => '设置失败' })
  if (!taken || page?.ended) return false
  moveToEstate(project)
  return true
}
