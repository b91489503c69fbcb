import type { WorkDetail, WorkEvent } from '@/api/repair_api'
import type { ConfigEntry } from '@/api/replies'
import { answered, Refusal, wordsOf } from '@/config/verdict'
import { sameId } from '@/utils/text/same-id'

// The codes of work events: repairs, complaints and appeals. Their records are typed in api/repair_api. A code travels as
// a number or as text, and a field that ends in `_name` brings its text: show that one where the server sends it.

export const sameCode = (one: unknown, other: unknown) => one != null && sameId(one, other)

/** For loading: an order's detail. It comes without a verdict. */
export function orderOf<Detail extends WorkDetail>(reply?: Detail) {
  const detail = answered(reply)
  const { work, work_event } = detail
  if (!work || !work_event) throw new Refusal(wordsOf(detail))
  return { ...detail, work, work_event }
}

/** `key` names the tab of the staff lists. A fifth status, 1400, waits for the resident's evaluation. */
export const workEventStatus = [
  { code: 900, name: '待派单', key: 'dpd' },
  { code: 1000, name: '待处理', key: 'dcl' },
  { code: 1100, name: '处理中', key: 'clz' },
  { code: 1200, name: '待验收', key: 'dys' },
  { code: 2000, name: '已完成', key: 'ywc' },
]

/** `emergency_degree`. Lists mark the urgent ones. */
export const urgencies = [
  { code: '4', name: '一般', urgent: false },
  { code: '3', name: '紧急', urgent: true },
  { code: '1', name: '非常紧急', urgent: true },
]

/** `responsible_party` */
export const parties = [
  { code: '1', name: '物业' },
  { code: '2', name: '地产' },
  { code: '3', name: '无法处理' },
]

/** `need_visit`: whether somebody calls the resident afterwards. */
export const revisits = [
  { code: '1', name: '是' },
  { code: '2', name: '否' },
]

/** The server's configuration lists that feed the pickers; each is the query of one. */
export const workConfig = {
  bulletinType: { table_name: 'work_10', column_name: 'bulletin_type' },
  workType: { table_name: 'work_10', column_name: 'work_type' },
  materialType: { table_name: 'work_10', column_name: 'material_type' },
  serviceBoundary: { table_name: 'work_10', column_name: 'service_boundary' },
  dutyJudge: { table_name: 'work_10', column_name: 'duty_judge' },
  closeNote: { table_name: 'work_10', column_name: 'close_note' },
  maintainMaterial: { table_name: 'work_maintain_10', column_name: 'maintain_material' },
  timeLimit: { table_name: 'work_event_10', column_name: 'minute_cd1000' },
  position: { table_name: 'work_staff', column_name: 'position' },
}

/** What a picker offers. */
export interface Choice {
  code: string
  name: string
}

const choiceOf = ({ code_val = '', code_name = '' }: ConfigEntry): Choice => ({ code: code_val, name: code_name })

/** One list out of a reply that holds several. */
export const choicesOf = (entries: ConfigEntry[], list: ConfigEntry) =>
  entries.filter(one => one.table_name === list.table_name && one.column_name === list.column_name).map(choiceOf)

/** The kinds of request that a dispatch offers: "户内维修", "公区维修" and "报事". */
export const dispatchKinds = (entries: ConfigEntry[]) => entries.map(choiceOf).filter(({ code }) => ['1', '2', '4'].includes(String(code)))

/** A work type of the first level, with its second level as `mz-popup-list` takes it. Without one it is a complete choice. */
export interface WorkType extends Choice {
  value: Choice[]
}

/** By kind of request, the groups (`code_val2`) of its work types. */
const workTypeGroups: Record<string, string[] | undefined> = { 1: ['1'], 2: ['2', '8'] }

/** The work types that belong to a kind of request (`bulletin_type`). Only repairs have two levels. */
export function workTypesOf(entries: ConfigEntry[], kind: string | number): WorkType[] {
  const repairGroups = workTypeGroups[kind]
  const level = (type: number) =>
    entries.filter(one => sameCode(one.code_type, type) && (repairGroups ?? ['3']).includes(String(one.code_val2)))
  const children = repairGroups ? level(2) : []
  return level(1).map(parent => ({ ...choiceOf(parent), value: children.filter(one => sameCode(one.code_val1, parent.code_val)).map(choiceOf) }))
}

/** The pictures of a record: addresses joined by ";", maybe with one at the end. */
export const pictureList = (text?: string | number) => String(text ?? '').split(';').filter(Boolean)

/** What staff make of an event: one work order. The server takes the fields in this order, all of them text. */
export interface DispatchGroup {
  work_content: string
  emergency_degree: string
  emergency_degree_name: string
  bulletin_type: string
  bulletin_type_name: string
  responsible_party: string
  responsible_party_name: string
  work_type_parent: string
  work_type_name_parent: string
  work_type: string
  work_type_name: string
  service_date: string
  service_time: string
  person_liable: string
  person_liable_name: string
  need_visit: string
  need_visit_name: string
  note: string
  /** The visit date and the work type as the page shows them. */
  time: string
  orderType: string
}

/** A work order as the dispatch of an event begins: an indoor repair by the property company. */
export function newDispatchGroup({ work_content, event_content, service_date = '', service_time = '' }: WorkEvent): DispatchGroup {
  return {
    work_content: work_content || event_content || '',
    emergency_degree: '1', emergency_degree_name: '非常紧急',
    bulletin_type: '1', bulletin_type_name: '户内维修',
    responsible_party: '1', responsible_party_name: '物业',
    work_type_parent: '', work_type_name_parent: '',
    work_type: '', work_type_name: '',
    service_date, service_time,
    person_liable: '', person_liable_name: '',
    need_visit: '1', need_visit_name: '是',
    note: '', time: service_date, orderType: '',
  }
}

/** The `allParam` of a dispatch. */
export const dispatchText = (groups: DispatchGroup[]) => (groups.length ? JSON.stringify(groups) : '')
