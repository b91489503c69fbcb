/*
 * Serves the staff side of work orders: lists, details, and the steps that start, finish, close,
 * transfer or split an order. While loading, it also fills the shared configuration with the
 * options for work types, materials and closing reasons. Steps by the current handler go through
 * handledOrder, which checks status and handler before anything changes, and then moveWork applies
 * the new status. Statuses run from 1000 through 1100 to 1200, or from 1000 straight to 2000 on
 * closing.
 */
import { keepFile, okStatus, refuseStatus, stop, type Call, type Handlers } from '../core/index.ts'
import { debtsOf, inYuan, totalOf } from '../state/bills.ts'
import { configTable, configValues } from '../state/config-tables.ts'
import { splitRectification } from '../state/rectifications.ts'
import { moveWork, type RepairStatus, type Work } from '../state/repairs.ts'
import { addOrder, detailOf, handlerOf, listRow, orderOf, ordersIn, splitFields } from '../state/work-orders.ts'

// What staff do with any work order, a repair's or a complaint's.

configTable('work_10', 'bulletin_type', { 1: '户内维修', 2: '公区维修', 3: '投诉', 4: '报事' })
configTable('work_maintain_10', 'maintain_mode', { 1: '立即维修' })
configTable('work_maintain_10', 'maintain_material', { 1: '物业提供', 2: '业主自备' })

const closeReasons = {
  1: ['业主已自行解决', '业主取消维修', '多次联系不上业主', '重复报修'],
  2: ['现场核实无需维修', '已列入专项维修', '重复报修'],
}

// Codes join the type and the position from 1: the second reason of type 2 gets "22". Reordering
// the names therefore changes their codes.
for (const [code_type, names] of Object.entries(closeReasons)) {
  configValues.push(...names.map((code_name, at) =>
    ({ table_name: 'work_10', column_name: 'close_note', code_type, code_val: `${code_type}${at + 1}`, code_name })))
}

/** By group (1 indoors, 2 and 8 the public area, 3 reports), the first level with its second. */
const workTypes: Record<string, Record<string, string[]>> = {
  1: { 给排水: ['管道漏水', '下水堵塞', '洁具损坏'], 强弱电: ['灯具照明', '开关插座', '可视对讲'], 门窗五金: ['门锁', '窗户'], 其他户内: [] },
  2: { 公共设施: ['电梯', '道闸', '路灯'], 土建: ['路面', '外墙'] },
  8: { 园林绿化: ['修剪', '补种'] },
  3: { 环境卫生: [], 秩序维护: [], 邻里协调: [] },
}

// Turns the nested table into flat rows, where code_val2 holds the group and code_val1 links a row
// to its first-level type.
for (const [code_val2, types] of Object.entries(workTypes)) {
  const list = { table_name: 'work_10', column_name: 'work_type', code_val2 }
  for (const [at, [code_name, children]] of Object.entries(types).entries()) {
    // In group 1 the second type, 强弱电, becomes "102", and its third child, 可视对讲, becomes "10203".
    const parent = `${code_val2}0${at + 1}`
    // Material codes 1 to 4 repeat under each first-level type, so they are unique only together
    // with code_val1. Types without children get materials too. column_name must come after the
    // spread to replace work_type.
    configValues.push(
      { ...list, code_type: '1', code_val: parent, code_name },
      ...children.map((name, nth) => ({ ...list, code_type: '2', code_val: `${parent}0${nth + 1}`, code_name: name, code_val1: parent })),
      ...['五金配件', '管材管件', '电料', '辅材'].map((name, nth) =>
        ({ ...list, column_name: 'material_type', code_type: '2', code_val: String(nth + 1), code_name: name, code_val1: parent })),
    )
  }
}

/**
 * The third tab gathers three statuses. A tab that is not listed gives undefined, and ownOrders
 * then finds nothing.
 */
const tabs: Record<string, RepairStatus[] | undefined> = { 1: [1000], 2: [1100], 3: [1200, 1400, 2000] }

/**
 * Paging comes after the filter, so a page holds just orders of this event type and tab that the
 * caller is responsible for.
 */
const ownOrders = (call: Call) => call.page(ordersIn(call).filter(({ event, work }) => event.event_type === call.text('event_type')
  && work.person_liable === call.staff.system_user_id && tabs[call.text('status_cd')]?.includes(work.status_cd)))

const maintainFields = [
  'maintain_mode', 'maintain_mode_name', 'maintain_money', 'pay_method', 'pay_method_name', 'maintain_material', 'maintain_material_name',
  'material_type', 'material_type_name', 'material_total_money', 'begin_note',
]

/**
 * The maintain record is rebuilt whole, with null for empty fields. A missing or zero amount stops
 * there and leaves the payment fields on the order as they were.
 */
function keepCharge({ text, number }: Call, work: Work) {
  work.maintain = Object.fromEntries(maintainFields.map(name => [name, text(name) || null]))
  if (!number('maintain_money')) return
  Object.assign(work, { maintain_money: text('maintain_money'), pay_method: text('pay_method'), pay_method_name: text('pay_method_name') })
}

/** The order of a handling step, which only its handler may take. It keeps the classification that came with the step. */
function handledOrder(call: Call, ...statuses: RepairStatus[]) {
  const order = orderOf(call, statuses)
  // The throw ends the step before the caller changes anything. For a transfer this means the
  // check is against the handler before the change.
  if (order.work.person_liable !== call.staff.system_user_id) throw stop(refuseStatus('仅当前处理人可以操作'))
  // Only filled fields overwrite, so a later step that leaves one out keeps what an earlier step
  // noted.
  for (const name of ['responsible_party_name', 'service_boundary_name', 'duty_judge_name']) {
    if (call.text(name)) order.work.noted[name] = call.text(name)
  }
  return order
}

export default {
  'POST /web-cust/mobile/staff/workevent/workEventQueryList': call => ({ data: { dataList: ownOrders(call).map(listRow) } }),

  // The log of what somebody has handled has other names for the same things.
  'POST /web-cust/mobile/staff/workevent/staffWorkLogListQuery': call => ({
    data: {
      dataList: ownOrders(call).map(order => {
        // Renames two fields by taking them out of the row, so the old names do not appear beside
        // the new ones.
        const { event_title: work_title, event_content: work_content, ...row } = listRow(order)
        return { ...row, work_title, work_content, create_date: null, handle_date: order.work.workLogList[0].handle_date }
      }),
    },
  }),

  'POST /web-cust/mobile/staff/workevent/queryDetail': call => detailOf(orderOf(call)),

  'POST /web-cust/mobile/staff/workevent/getPayMethod': () =>
    ({ methodList: [{ code_val: '2', code_name: '现金' }, { code_val: '1', code_name: '线上支付' }] }),

  'POST /web-cust/mobile/staff/workevent/getServCharge'({ world, staff, number }) {
    // An estate the staff member does not serve counts as nothing owed, and zero is answered as an
    // empty text.
    const owed = staff.services.includes(number('service_id')) ? totalOf(debtsOf(world, number('serv_id'))) : 0
    return { charge: owed ? inYuan(owed) : '' }
  },

  // A repair is finished by the same request: its state tells which step is meant.
  'POST /web-cust/mobile/staff/WorkEventHandle/startDealing'(call) {
    // For an event of type 1, the first request moves 1000 to 1100 and the next moves 1100 to
    // 1200. Other types must stand at 1000 here and are finished by doneDealing.
    const finishes = orderOf(call).event.event_type === '1' && orderOf(call).work.status_cd === 1100
    const { event, work } = handledOrder(call, finishes ? 1100 : 1000)
    if (call.text('maintain_mode')) keepCharge(call, work)
    // Picture addresses arrive joined by commas and are kept joined by semicolons.
    const step = { note: call.text('begin_note'), picture: call.text('begin_picture').replaceAll(',', ';') }
    moveWork(call.world, event, work, finishes ? 1200 : 1100, step)
    return okStatus()
  },

  'POST /web-cust/mobile/staff/WorkEventHandle/closeWork'(call) {
    const { event, work } = handledOrder(call, 1000)
    const detail = `工单已关闭（${call.text('close_note_name')}）`
    moveWork(call.world, event, work, 2000, { detail, told: detail, note: call.text('note') })
    return okStatus()
  },

  'POST /web-cust/mobile/staff/WorkEventHandle/doneDealing'(call) {
    const { event, work } = handledOrder(call, 1100)
    moveWork(call.world, event, work, 1200, { note: call.text('end_note'), picture: call.text('end_picture') })
    return okStatus()
  },

  'POST /web-cust/mobile/staff/workEventRestModify/switchOther'(call) {
    // Commas are stripped before the lookup, so an id sent as "9001," still finds its staff
    // member.
    const handler = handlerOf(call.world, call.text('person_liable').replaceAll(',', ''))
    const { event, work } = handledOrder(call, 1000, 1100)
    work.person_liable = handler.system_user_id
    // The order goes back to 1000 even if work had begun, so the new handler starts afresh. by
    // names the person handing over, since person_liable has already changed.
    moveWork(call.world, event, work, 1000, { by: call.staff, detail: `转派给${handler.staff_name}`, note: call.text('note') })
    return okStatus()
  },

  'POST /web-cust/mobile/staff/workEventRestModify/dispatchWorkOther'(call) {
    // A complaint's work orders come one by one, a rectification order's as one text.
    if (typeof call.fields.allParam === 'string') return splitRectification(call)
    const { event, work } = orderOf(call, [1000, 1100])
    // The list's items are themselves JSON texts, one for each new order, hence the second parse.
    const groups = call.list<string>('allParam').map(text => JSON.parse(text))
    // Handlers are looked up before the first order is added, so a lookup that throws leaves no
    // half-finished split. Positions match groups, which addOrder relies on below.
    const handlers = groups.map(group => handlerOf(call.world, group.staffId))
    if (!groups.length) return refuseStatus('请至少填写一张工单')
    groups.forEach((group, at) => addOrder(call.world, event, handlers[at], splitFields(group)))
    // Passes the present status again, so the split is recorded without moving the original order
    // on.
    moveWork(call.world, event, work, work.status_cd, { by: call.staff, detail: `已分派给${handlers.map(one => one.staff_name).join('、')}` })
    return okStatus()
  },

  'POST /web-cust/mobile/inspection/fileupload': ({ world, files: [file], origin }) =>
    (file ? { status: 's', imgUrl: origin + keepFile(world, file) } : refuseStatus('没有收到文件')),
} satisfies Handlers
