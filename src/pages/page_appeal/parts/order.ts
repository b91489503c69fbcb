import { postAppealDetailApi } from '@/api/appeal_api'
import { Refusal } from '@/config/verdict'
import { orderOf, sameCode } from '@/utils/estate/work-event'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { staffFields } from '@/utils/staff/staff-context'

export const askOrder = async (work_id: string) => orderOf(await postAppealDetailApi({ ...staffFields(), work_id }))

/** What an order's `status_cd` says while something is left to do. */
export const states = { waiting: 1000, underWay: 1100 }

/** Call it before a start or a finish. To the server they are one request: a second start would be the finish. */
export async function expectState(work_id: string, state: number) {
  const order = await askOrder(work_id).catch(() => undefined)
  if (!order) throw new Refusal(NETWORK_FAILURE) // nothing has been sent yet
  if (!sameCode(order.work.status_cd, state)) throw new Refusal('工单状态已更新，请返回查看')
}
