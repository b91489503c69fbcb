import { isOffered } from '@/utils/estate/visit-times'
import type { Choice, WorkType } from '@/utils/estate/work-event'
import type { Person } from './handlers'

export const MAX_ROWS = 5

export const bulletinTypeList = [{ name: '户内维修', code: '1' }, { name: '公区维修', code: '2' }, { name: '报事', code: '4' }]
export const levelsList = [{ name: '非常紧急', code: '1' }, { name: '紧急', code: '2' }, { name: '一般', code: '3' }]

/** One work order that is to be split off, as it has been filled in. */
export interface SplitRow {
  urgency: Choice
  kind: Choice
  /** Without one of its own, a row has the first of the handling parties. */
  party?: Choice
  type?: WorkType
  subtype?: Choice
  /** `text` is what its cell shows, `slot` reads "08:00-09:00". */
  visit?: { date: string, slot: string, text: string }
  handlers: Person[]
  revisit: boolean
  note: string
}

export const newRow = (): SplitRow => ({ urgency: levelsList[0], kind: bulletinTypeList[0], handlers: [], revisit: true, note: '' })

/** Only an indoor repair has a visit time, and it is always followed by a return visit. */
export const isIndoor = (kind: Choice) => kind.code === '1'

export const handlerNames = (row: SplitRow) => row.handlers.map(person => person.staff_name).join(',')

/** What keeps the rows from being sent, in the words to say; empty when they are ready. */
export function faultOf(rows: SplitRow[]) {
  const row = rows.find(({ type, handlers }) => !type || !handlers.length)
  if (!row) return ''
  return row.type ? '请选择处理人' : '请选择工单类型'
}

/** Whether its visit was chosen for an hour that has passed meanwhile. */
export const isLate = ({ kind, visit }: SplitRow) => isIndoor(kind) && visit !== undefined && !isOffered(visit.date, visit.slot)

/** An entry of `allParam`. The server reads the fields in this order. */
export function sentFields(row: SplitRow, firstParty?: Choice) {
  const { urgency, kind, party = firstParty, type, subtype, revisit, note } = row
  const visit = isIndoor(kind) ? row.visit : undefined
  const [serviceTimeB = '', serviceTimeE = ''] = visit?.slot.split('-') ?? []
  return {
    workTypeName: type?.name ?? '', workType: String(type?.code ?? ''),
    workTypeIdName: subtype?.name ?? '', workTypeId: String(subtype?.code ?? ''),
    emergencyDegree: urgency.code, emergencyDegreeName: urgency.name,
    note,
    staffId: row.handlers.map(person => person.system_user_id).join(','), staffName: handlerNames(row),
    bulType: kind.code, bulTypeName: kind.name,
    responsibleParty: party?.code ?? '', responsiblePartyName: party?.name ?? '',
    needVisit: revisit ? '1' : '2', needVisitName: revisit ? '是' : '否',
    serviceDate: visit?.date ?? '', serviceTimeB, serviceTimeE,
  }
}
