import { refuseStatus, staffOf, stop, type Call, type Fields, type Staff, type World } from '../core/index.ts'
import { moveWork, repairs, type Repair, type RepairStatus, type Work } from './repairs.ts'

// The work events as staff see them: order by order.

export interface Order {
  event: Repair
  work: Work
}

/** The orders of the estate that a request names, if the member of staff works for it. */
export const ordersIn = ({ world, staff, number }: Call): Order[] => repairs(world)
  .filter(event => event.service_id === number('service_id') && staff.services.includes(event.service_id))
  .flatMap(event => event.workList.map(work => ({ event, work })))

/** The order that a request names. With `statuses`, it must stand in one of them. */
export function orderOf(call: Call, statuses?: RepairStatus[], id: unknown = call.text('work_id')) {
  const order = ordersIn(call).find(({ work }) => work.work_id === Number(id))
  if (!order) throw stop(refuseStatus('没有找到这张工单'))
  if (statuses && !statuses.includes(order.work.status_cd)) throw stop(refuseStatus(`该工单${order.work.status_name}，请勿重复操作`))
  return order
}

export function handlerOf(world: World, id: unknown) {
  const handler = staffOf(world, id)
  if (!handler) throw stop(refuseStatus('没有找到这位处理人'))
  return handler
}

const urgencies: Record<string, string> = { 1: '非常紧急', 3: '紧急', 4: '一般' }

/** What staff have noted of an order. One that the demo has dispatched by itself is an ordinary one of a general type. */
function notesOf({ noted, bulletin_type }: Work): Fields {
  const { emergency_degree = '4' } = noted
  const [work_type_parent, work_type_name_parent] = { 1: ['104', '其他户内'], 2: ['201', '公共设施'] }[bulletin_type] ?? []
  return { work_type_parent, work_type_name_parent, ...noted, emergency_degree, emergency_degree_name: urgencies[emergency_degree] }
}

export const listRow = ({ event, work }: Order) => ({
  ...notesOf(work),
  work_id: work.work_id,
  event_id: event.event_id,
  event_title: `【${work.bulletin_type_name}】${event.serv_name}`,
  event_content: work.work_content,
  work_content: work.work_content,
  bulletin_type_name: work.bulletin_type_name,
  create_date: event.create_date,
  update_date: work.workLogList[0].handle_date,
  channel_name: event.channelName,
})

const workRecord = (work: Work) => ({
  ...notesOf(work), ...work, person_liable_name: work.staff_name ?? null,
  noted: undefined, workLogList: undefined, audit: undefined, maintain: undefined,
})

export const detailOf = ({ event: { workList, ...event }, work }: Order) => ({
  work_event: event,
  work: { ...workRecord(work), serv_id: event.serv_id },
  work_maintain: work.maintain ?? null,
  work_log: work.workLogList,
  work_other: workList.filter(other => other !== work).map(workRecord),
  work_evaluate: work.workEvaluate ?? null,
  work_audit: work.audit ?? null,
  headPortraitUrl: '/public/app/images/common/headportrait.png',
})

/** An entry of a split's `allParam`, as `addOrder` takes it. Each form numbers the urgencies in its own way: their names agree. */
export const splitFields = (entry: Fields): Fields => ({
  bulletin_type: entry.bulType, bulletin_type_name: entry.bulTypeName, need_visit: entry.needVisit, note: entry.note,
  emergency_degree: Object.keys(urgencies).find(code => urgencies[code] === entry.emergencyDegreeName),
  responsible_party_name: entry.responsiblePartyName,
  work_type_parent: entry.workType, work_type_name_parent: entry.workTypeName, work_type: entry.workTypeId, work_type_name: entry.workTypeIdName,
})

/** One more order under an event, waiting for its handler. */
export function addOrder(world: World, event: Repair, handler: Staff, { bulletin_type, bulletin_type_name, need_visit, ...noted }: Fields) {
  const work: Work = {
    work_id: world.newId(), event_id: event.event_id, work_content: event.event_content, person_liable: handler.system_user_id,
    bulletin_type, bulletin_type_name, need_visit, noted,
    create_date: '', status_cd: 1000, status_name: '', maintain_money: '', pay_method: '', pay_method_name: '', workLogList: [],
  }
  event.workList.push(work)
  moveWork(world, event, work, 1000, { note: noted.note })
  return work
}
