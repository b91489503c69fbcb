import { postSetServiceApi } from '@/api/location_api'
import { type Project, useStore } from '@/store'
import { tokenObj } from '@/utils/common'
import { sendStep } from '@/utils/requests/busy'

/** Makes an estate the default on the server. Resolves with something only if that took it. */
export function makeDefault({ cust_id, service_id }: Project) {
  const { userInfo } = useStore()
  const fields = { token: tokenObj(), phone: userInfo.phone, cust_id, service_id, old_service_id: userInfo.project?.service_id ?? 0 }
  return sendStep(() => postSetServiceApi(fields), { success: { state: 1000 }, refusal: () => '设置失败' })
}
