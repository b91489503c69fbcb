import type { WorkEvent } from '@/api/repair_api'
import type { ConfigEntry } from '@/api/replies'
import { type DispatchGroup, type WorkType, workTypesOf } from '@/utils/estate/work-event'
import { byProperty, hourFrom, noHandler, noVisit, noWorkType, workTypeAmong, workTypeText } from './order-fields'

/** The cells that only some work orders have. */
export function groupCells({ bulletin_type: kind, responsible_party }: DispatchGroup) {
  const party = kind === '1' || kind === '2'
  const ours = responsible_party === '1'
  return { party, visit: kind === '1' && ours, worker: !party || ours }
}

/** A report takes the first level of the public area's work types. */
export const dispatchTypes = (entries: ConfigEntry[], kind: string): WorkType[] =>
  (kind === '4' ? workTypesOf(entries, '2').map(type => ({ ...type, value: [] })) : workTypesOf(entries, kind))

/** The group with nothing in it that its cells don't show. A visit begins as the day and hour that the resident of `event` asked for. */
export function settledGroup(group: DispatchGroup, entries: ConfigEntry[], event: WorkEvent, now = new Date()): DispatchGroup {
  const cells = groupCells(group)
  const type = workTypeAmong(dispatchTypes(entries, group.bulletin_type), group) ?? noWorkType
  const visit = cells.visit
    ? { service_date: group.service_date || (event.service_date ?? ''), service_time: group.service_time || event.service_time || hourFrom(now) }
    : noVisit
  return {
    ...group, ...type, ...visit, ...(!cells.party && byProperty), ...(!cells.worker && noHandler),
    time: visit.service_date, orderType: workTypeText(type, '❯'),
  }
}

/** What keeps a group from being sent, in the words to say; empty when it is ready. */
export function faultOf(group: DispatchGroup) {
  if (!group.work_type_parent) return '请选择工单类型'
  if (groupCells(group).worker && !group.person_liable_name) return '请选择处理人'
  return group.note ? '' : '请填写补充说明'
}
