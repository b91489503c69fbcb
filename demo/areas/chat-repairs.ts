/*
 * Lets a steward list, inspect, dispatch and file repairs, and supplies the choices for the forms.
 * A repair event carries a list of work orders, the first of which is there from the beginning.
 * Dispatching fills in that order, assigns it and moves it on, and each further form adds an order
 * of its own. Routes that act on an existing event look it up among the repairs of the steward's
 * estates. Refusals deep inside a helper are thrown through `stop`, so the routes need no check of
 * their own.
 */
import { estateOf, houseOf, okStatus, refuseStatus, residentOf, staffOf, stop, type Call, type Fields, type Handlers } from '../core/index.ts'
import { debtsOf, inYuan, totalOf } from '../state/bills.ts'
import { contactOf, housesOf } from '../state/chat.ts'
import { type ConfigValue, configValues } from '../state/config-tables.ts'
import { addRepair, moveWork, repairs, type Repair, type Work } from '../state/repairs.ts'
import { servedBuildings, servedHouses } from '../state/steward-houses.ts'
import { addOrder, detailOf, listRow } from '../state/work-orders.ts'

// The repairs of the chat's customer: a steward lists, dispatches and files them.

/** A customer's houses may lie in several estates, while the requests name only one. */
const servedRepairs = ({ world, staff }: Call) => repairs(world).filter(one => one.event_type === '1' && staff.services.includes(one.service_id))

/**
 * Throws the refusal, so callers can rely on getting an event. One from an estate the steward does
 * not serve, or of another event type, is treated like an unknown id.
 */
function eventOf(call: Call) {
  const event = servedRepairs(call).find(one => one.event_id === call.number('event_id'))
  if (!event) throw stop(refuseStatus('没有找到这条报事'))
  return event
}

const notedFields = [
  'emergency_degree', 'emergency_degree_name', 'responsible_party', 'responsible_party_name', 'work_type_parent', 'work_type_name_parent',
  'work_type', 'work_type_name', 'service_date', 'service_time', 'note',
]

/**
 * An empty work content keeps the text the order already has, but the three other fields are
 * overwritten even when the form lacks them. `noted` is built anew each time, with null for what
 * was left empty, so nothing from an earlier form survives in it.
 */
function describe(work: Work, fields: Fields) {
  const { bulletin_type, bulletin_type_name, need_visit, work_content } = fields
  Object.assign(work, { bulletin_type, bulletin_type_name, need_visit, work_content: work_content || work.work_content })
  work.noted = Object.fromEntries(notedFields.map(name => [name, fields[name] || null]))
}

/** Work for the developer, and work that nobody can do, stays with the steward. */
const handlerFor = ({ world, staff }: Call, fields: Fields) => staffOf(world, fields.person_liable) ?? staff

/**
 * Deals with the first order alone and does not store the form's details, so callers run
 * `describe` first. The assignee is set before the move, so that moveWork meets the order with its
 * new handler.
 */
function handOver(call: Call, event: Repair, fields: Fields) {
  const [work] = event.workList
  work.person_liable = handlerFor(call, fields).system_user_id
  moveWork(call.world, event, work, 1000, { note: fields.note })
}

/**
 * Gives fixed choices the shape of config rows: key 5 with the name 建议 would become code_val '5'
 * and code_name 建议 under the given column.
 */
const entries = (column_name: string, names: Record<string, string>) =>
  Object.entries(names).map(([code_val, code_name]) => ({ column_name, code_val, code_name }))

const column = (name: string) => configValues.filter(one => one.table_name === 'work_10' && one.column_name === name)
/**
 * Top-level work types, which name their group in code_val2.
 */
const firstLevel = (...groups: string[]) => column('work_type').filter(one => one.code_type === '1' && groups.includes(one.code_val2!))
/**
 * Maps the code of each parent to the types that point to it through code_val1. A parent without
 * any gets an empty list.
 */
const secondLevels = (parents: ConfigValue[]) =>
  Object.fromEntries(parents.map(({ code_val }) => [code_val, column('work_type').filter(one => one.code_val1 === code_val)]))

export default {
  'POST /web-cust/mobile/steward/workevent/stewardWorkEventListQuery'(call) {
    // Several houses come as one text, so '11,12' becomes 11 and 12. An empty text becomes the
    // single number 0, not an empty list.
    const houses = call.text('serv_id').split(',').map(Number)
    // Gives one row for each order, not for each event: an event with three orders can appear
    // three times, or under different statuses. An order at 1400 is found under 2000 and not under
    // 1400.
    const orders = servedRepairs(call)
      .filter(event => houses.includes(event.serv_id))
      .flatMap(event => event.workList.map(work => ({ event, work })))
      // For staff the work is done while the resident has yet to rate it.
      .filter(({ work }) => (work.status_cd === 1400 ? 2000 : work.status_cd) === call.number('status_cd'))
    // An order still at 900 is sent without its id, which makes the detail route answer with the
    // event alone.
    const dataList = call.page(orders).map(order => ({
      ...listRow(order), event_source: '1', create_user_name: order.event.cust_name,
      work_id: order.work.status_cd === 900 ? null : order.work.work_id,
    }))
    return { data: { dataList } }
  },

  'POST /web-cust/mobile/steward/workevent/queryDetail'(call) {
    const event = eventOf(call)
    const work = event.workList.find(one => one.work_id === call.number('work_id'))
    // Without a matching order only the event part is returned. The first order serves merely to
    // build it.
    return work ? detailOf({ event, work }) : { work_event: detailOf({ event, work: event.workList[0] }).work_event }
  },

  'POST /web-cust/mobile/steward/workevent/getButtonPri': ({ staff }) =>
    ({ dataList: ['管家', '项目经理'].includes(staff.POSITION) ? [{ privilege_code: '800114001' }, { privilege_code: '800114002' }] : [] }),

  'POST /web-cust/mobile/steward/workevent/getServCharge'({ world, staff, number }) {
    const house = houseOf(world, number('serv_id'))
    // An unknown house, or one outside the steward's estates, counts as owing nothing.
    const owed = house && staff.services.includes(house.service_id) ? totalOf(debtsOf(world, house.serv_id)) : 0
    // A debt of 0 is sent as the number 0 and does not go through inYuan.
    return { charge: owed && inYuan(owed) }
  },

  'POST /web-cust/mobile/steward/workEventRestModify/paidanBatch'(call) {
    const event = eventOf(call)
    const [first, ...others] = call.list<Fields>('allParam')
    // Only an event still at 900 can be dispatched. Without this a repeated request would add the
    // further orders once more.
    if (event.status_cd !== 900) return refuseStatus('该报事已派单，请勿重复操作')
    // Checked before anything is written, so an empty list leaves the event untouched.
    if (!first) return refuseStatus('请至少填写一张工单')
    describe(event.workList[0], first)
    handOver(call, event, first)
    // The first form went into the order that already existed, so three forms lead to two new
    // orders here. Each has its own handler, or the steward if the named one is not found.
    for (const group of others) describe(addOrder(call.world, event, handlerFor(call, group), group), group)
    return okStatus()
  },

  'GET /web-wechat/user/getStewardInnerCustServices': call => ({
    code: 1000,
    data: [...new Set(housesOf(call, contactOf(call).person).map(one => one.house.service_id))]
      .map(serviceId => ({ serviceId, serviceName: estateOf(call.world, serviceId)!.service_name })),
  }),

  'POST /web-cust/mobile/steward/workevent/getStaffRepairConfigs': () => ({
    bulletin_type: [...column('bulletin_type'), ...entries('bulletin_type', { 5: '咨询(需要跟进)', 6: '建议', 7: '表扬', 8: '便民服务' })],
    work_type1_h: firstLevel('1'), work_type_h: secondLevels(firstLevel('1')),
    work_type1_g: firstLevel('2', '8'), work_type_g: secondLevels(firstLevel('2', '8')),
    work_type1_b: firstLevel('3'),
    workParams: [
      ...entries('emergency_degree', { 1: '非常紧急', 3: '紧急', 4: '一般' }),
      ...entries('responsible_party', { 1: '物业', 2: '地产', 3: '无法处理' }),
    ],
  }),

  'POST /web-cust/mobile/steward/workevent/getStaffRepairBH': call =>
    ({ buildList: servedBuildings(call).map(({ build_id, build_name }) => ({ build_id, build_name })) }),

  'POST /web-cust/mobile/steward/workevent/getStaffRepairBHHourse': call => ({
    hourseList: servedHouses(call).filter(one => one.build_id === call.number('build_id'))
      .map(({ serv_id, hourse_name, cust_id, cust_name, contact }) =>
        ({ serv_id, hourse_name, cust_id: cust_id || null, cust_name: cust_name || null, contact: contact || null })),
  }),

  'POST /web-cust/mobile/steward/workEventRestModify/addRepair'(call) {
    const { world, staff, fields } = call
    const person = residentOf(world, fields.cust_id)
    // An unknown house is looked up as estate 0 and so gets the same refusal as one the steward
    // does not serve.
    if (!staff.services.includes(houseOf(world, fields.serv_id)?.service_id ?? 0)) return refuseStatus('请选择房号')
    if (!person) return refuseStatus('该房产尚无住户')
    const event = addRepair(world, person, fields, staff)
    describe(event.workList[0], fields)
    // Status 1000 dispatches the repair in the same request. With any other value the event stays
    // as addRepair left it, with the details filled in.
    if (call.number('status_cd') === 1000) handOver(call, event, fields)
    return okStatus()
  },
} satisfies Handlers
