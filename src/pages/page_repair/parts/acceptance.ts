import type { Work, WorkEvent } from '@/api/repair_api'
import { sameCode } from '@/utils/estate/work-event'

/** Who reported a repair accepts it, once it waits for that. */
export const canAccept = ({ status_name, create_user }: WorkEvent, custId: unknown) =>
  status_name === '待验收' && Boolean(create_user) && sameCode(create_user, custId)

/** A charge has to be paid first, unless it is paid by the way "2". */
export const isUnpaid = ({ maintain_money, pay_method }: Work) => Number(maintain_money || 0) !== 0 && !sameCode(pay_method, 2)

/** Cash is settled with the handler and needs no line. */
export const showsCharge = ({ pay_method_name }: Work) => Boolean(pay_method_name) && pay_method_name !== '现金'

export const isDispatched = ({ status_name }: Work) => Boolean(status_name) && status_name !== '待派单'
