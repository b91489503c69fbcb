import type { DemandRow } from '@/api/my_service_api'
import type { Address } from '@/shell/navigation'
import { sameCode } from '@/utils/estate/work-event'

const looks = {
  repair: '报事报修',
  complaint: '投诉',
  yzk: '业主卡',
  fkyy: '访客预约',
  fxt: '放行条',
  kzf: '空置房申请',
}

const isRepair = ({ type, event_type }: DemandRow) => type === 'tsbs' && sameCode(event_type, 1)

/** What a request is called, and the name of its picture. */
export function lookOf(demand: DemandRow) {
  const icon = (demand.type === 'tsbs' ? (isRepair(demand) ? 'repair' : 'complaint') : demand.type) as keyof typeof looks
  return { icon, name: looks[icon] }
}

/** The page that a request opens: its route and query. Complaints, release passes and vacant rooms have none. */
export function pageOf(demand: DemandRow): [route: Address, query: Record<string, unknown>] | undefined {
  const { type, id, event_id, status_cd } = demand
  if (type === 'yzk') return ['/page_vaziv_card/vaziv/vaziv_card_detail', { id }]
  if (type === 'fkyy') return ['/page_visitorAppointment/addvisitor_detail', { id }]
  if (!isRepair(demand)) return undefined
  // Accepted, and waiting for its evaluation.
  if (sameCode(status_cd, 1400)) return ['/page_repair/vaziv/repair_evaluate', { event_id, typeshow: true }]
  return ['/page_repair/vaziv/repair_detail', { id: id ?? event_id, typeshow: true }]
}
