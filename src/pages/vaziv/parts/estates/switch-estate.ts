import { postSetServiceApi } from '@/api/location_api'
import { succeeded } from '@/config/verdict'
import { type Project, useStore } from '@/store'
import { moveToEstate, queryProfile } from '@/utils/account/sign-in'
import { tokenObj, updateVazivUserStorage } from '@/utils/common'
import { sendStep } from '@/utils/requests/busy'

/** Makes an estate the default on the server, and then the app's current one. Resolves with whether the server took it. */
export async function makeDefault(project: Project) {
  const { userInfo } = useStore()
  const { cust_id, service_id } = project
  const fields = { token: tokenObj(), phone: userInfo.phone, cust_id, service_id, old_service_id: userInfo.project?.service_id ?? 0 }
  const taken = await sendStep(() => postSetServiceApi(fields), { success: { state: 1000 }, refusal: () => '设置失败' })
  if (!taken || !useStore().accessToken) return false // the sign-in may have ended meanwhile
  moveToEstate(project)
  return true
}

/** A person has a profile in each estate: this takes over that of the current one. */
export async function loadUserInfo() {
  const reply = await queryProfile().catch(() => undefined) // the next page asks for it too
  if (!succeeded(reply, { statu: 'success' }) || !reply.datumList?.[0]) return
  const { cust_id, head_portrait = '', nick_name, sex_name = '', contact = '', email = '', cust_name = '' } = reply.datumList[0]
  updateVazivUserStorage({
    cust_id: reply.cust_id ?? cust_id ?? '',
    avatarUrl: head_portrait,
    nickname: nick_name || `游客${contact}`,
    sex_name,
    phone: contact,
    email,
    cust_name,
  })
}
