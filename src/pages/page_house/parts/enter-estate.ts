import { postProjectListApi } from '@/api/home_api'
import { postSetServiceApi } from '@/api/location_api'
import { useStore } from '@/store'
import { moveToEstate } from '@/utils/account/sign-in'
import { tokenObj } from '@/utils/common'
import { sendStep } from '@/utils/requests/busy'

const quiet = { failure: '', refusal: () => '' }

/** For somebody who had no estate until now. Resolves with whether they have one, and are in it. */
export async function enterEstate() {
  const reply = await sendStep(() => postProjectListApi({ token: tokenObj() }), { success: ({ result }) => Boolean(result?.body?.length), ...quiet })
  const estates = reply?.result?.body ?? []
  const estate = estates.find(one => String(one.def_service) === '1') ?? estates[0]
  if (!Number(estate?.service_id)) return false
  const fields = {
    token: tokenObj(), phone: useStore().userInfo.phone || estate.contact, cust_id: estate.cust_id, service_id: estate.service_id,
  }
  if (!await sendStep(() => postSetServiceApi(fields), { success: { state: '1000' }, ...quiet })) return false
  moveToEstate(estate)
  return true
}
