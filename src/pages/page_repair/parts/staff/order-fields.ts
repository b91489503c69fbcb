/*
 * Holds the blank and default field sets that are spread over an order to reset a whole cell at
 * once, and turns a picked work type into such fields. Code and name stay together in each set, so
 * a reset leaves no name behind without its code.
 */
import { type Choice, sameCode, type WorkType } from '@/utils/estate/work-event'
import { dateFormat } from '@/utils/tool'

// What the steward's two forms, a new repair and a dispatch, have in common.

export const noWorkType = { work_type_parent: '', work_type_name_parent: '', work_type: '', work_type_name: '' }
export const noVisit = { service_date: '', service_time: '' }
export const noHandler = { person_liable: '', person_liable_name: '' }
export const byProperty = { responsible_party: '1', responsible_party_name: '物业' }

export type WorkTypeFields = typeof noWorkType

export const workTypeFields = (parent: Choice, child?: Choice): WorkTypeFields => ({
  work_type_parent: String(parent.code), work_type_name_parent: parent.name,
  work_type: String(child?.code ?? ''), work_type_name: child?.name ?? '',
})

export const workTypeText = (order: WorkTypeFields, between: string) =>
  [order.work_type_name_parent, order.work_type_name].filter(Boolean).join(between)

/** The order's work type, if it is a complete choice among `types`. */
export function workTypeAmong(types: WorkType[], order: WorkTypeFields) {
  // Codes are compared with `sameCode` because the order holds them as strings, whatever the list
  // has.
  const parent = types.find(({ code }) => sameCode(code, order.work_type_parent))
  const child = parent?.value.find(({ code }) => sameCode(code, order.work_type))
  // A parent with children needs a matching child, while one with an empty `value` is complete
  // alone. Names come from `types`, not from the order.
  return parent && (child || !parent.value.length) ? workTypeFields(parent, child) : undefined
}

/** "23:40-00:40" */
export const hourFrom = (now: Date) => [now, new Date(now.getTime() + 3_600_000)].map(time => dateFormat('HH:MM', time)).join('-')
