import type { StaffPerson } from '@/api/common_api'
import type { QualityHandlers } from '@/api/quality_check_api'
import { navigateTo } from '@/shell/navigation'
import type { QueryValues } from '@/shell/query'

/** A row of the chooser: a handler of a problem type, or a member of the estate's staff. Each service has its own names. */
export type Person = NonNullable<QualityHandlers['staffInfo']>[number] & StaffPerson

export const idOf = (person: Person) => String(person.id ?? person.system_user_id)

/** `getValue` gets at least one person, and nothing where the chooser is left by its back arrow. */
export function choosePeople(query: QueryValues, currentSelectArr: Person[], getValue: (chosen: Person[]) => unknown) {
  navigateTo('/page_quality_inspection/person_list', { ...query, currentSelectArr }, { getValue })
}
