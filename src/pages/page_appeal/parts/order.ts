import { postAppealDetailApi } from '@/api/appeal_api'
import { orderOf } from '@/utils/estate/work-event'
import { useStanding } from '@/utils/requests/use-loaded'
import { staffFields } from '@/utils/staff/staff-context'

export const useOrder = (work_id: string) => useStanding(async () => orderOf(await postAppealDetailApi({ ...staffFields(), work_id })))

/** What an order's `status_cd` says while something is left to do. */
export const states = { waiting: 1000, underWay: 1100 }

/** To the server a second start is the finish: one that was booked, but not heard of, must not become the next step. */
export const STATE_CHANGED = '工单状态已更新，请返回查看'
