import { postProjectListApi } from '@/api/home_api'
import { postSetServiceApi } from '@/api/location_api'
import { succeeded } from '@/config/verdict'
import { useStore } from '@/store'
import { moveToEstate } from '@/utils/account/sign-in'
import { tokenObj } from '@/utils/common'

/** For somebody who had no estate until now. Resolves with whether they have one, and are in it. */
export async function enterEstate() {
  const store = useStore()
  const estates = (await postProjectListApi({ token: tokenObj() }))?.result?.body ?? []
  const estate = estates.find(one => String(one.def_service) === '1') ?? estates[0]
  if (!Number(estate?.service_id)) return false
  const fields = { token: tokenObj(), phone: store.userInfo.phone || estate.contact, cust_id: estate.cust_id, service_id: estate.service_id }
  if (!succeeded(await postSetServiceApi(fields), { state: '1000' }) || !store.accessToken) return false // who turned back is signed out
  moveToEstate(estate)
  return true
}
