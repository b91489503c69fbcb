import { postStaffVisitorListApi } from '@/api/visitor_api'
import { rowsOf } from '@/config/verdict'
import { useStore } from '@/store'
import { tokenObj } from '@/utils/common'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { useLoaded } from '@/utils/requests/use-loaded'

export const signedInStaff = () => ({ tokenObj: tokenObj(), service_id: useStore().project.service_id })

/** An estate's appointments. The service knows no pages: one reply is the whole list. `ss` keeps it out of caches. */
export const useVisitors = (fields: () => object) =>
  useLoaded(async () => rowsOf(await postStaffVisitorListApi({ ...fields(), ss: Math.random() })), NETWORK_FAILURE)
