import { postProjectListApi } from '@/api/home_api'
import { postSetServiceApi } from '@/api/location_api'
import { useStore } from '@/store'
import { moveToEstate } from '@/utils/account/sign-in'
import { tokenObj } from '@/utils/common'
import { sendStep } from '@/utils/requests/busy'

const quiet = { failure: '', refusal: () => '' }

/**
 * For somebody who had no estate until now. Resolves with the estate that they are in by then. One with the id 0 is none: their
 * application waits. Nothing where the server has named none at all, or a request failed.
 */
export async function enterEstate() {
  const reply = await sendStep(() => postProjectListApi({ token: tokenObj() }), { success: ({ result }) => Boolean(result?.body?.length), ...quiet })
  const estates = reply?.result?.body ?? []
  const estate = estates.find(one => String(one.def_service) === '1') ?? estates[0]
  if (!Number(estate?.service_id)) return estate
  const fields = {
    token: tokenObj(), phone: useStore().userInfo.phone || estate.contact, cust_id: estate.cust_id, service_id: estate.service_id,
  }
  if (!await sendStep(() => postSetServiceApi(fields), { success: { state: '1000' }, ...quiet })) return undefined
  moveToEstate(estate)
  return estate
}
