import { postStaffVisitorListApi } from '@/api/visitor_api'
import { rowsOf } from '@/config/verdict'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { useLoaded } from '@/utils/requests/use-loaded'

/** An estate's appointments. The service knows no pages: one reply is the whole list. `ss` keeps it out of caches. */
export const useVisitors = (fields: () => object) =>
  useLoaded(async () => rowsOf(await postStaffVisitorListApi({ ...fields(), ss: Math.random() })), NETWORK_FAILURE)
