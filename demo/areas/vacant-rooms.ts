/*
 * Lets staff go through applications for relief on the fees of vacant homes: list them, open one
 * and decide it. Each lookup goes through `tasksOf`, so a task outside the caller's estates looks
 * as if it didn't exist. A decision changes the task itself, which moves it from type 0 to type 1
 * in later lists.
 */
import { day, daysLater, okStatus, refuseStatus, type Call, type Handlers } from '../core/index.ts'
import { inYuan } from '../state/bills.ts'
import { outsidePage } from '../state/outside-page.ts'
import { vacancies } from '../state/vacancies.ts'

const MONTHS = 6
const FEN_PER_SQUARE_METRE = 280
const RELIEF_RATE = 30

/**
 * The estate must be both the one asked for and among the caller's `services`.
 */
const tasksOf = ({ world, staff, number }: Call) =>
  vacancies(world).filter(({ house }) => house.service_id === number('service_id') && staff.services.includes(house.service_id))

const named = (call: Call) => tasksOf(call).find(one => one.room_apply_id === call.number('room_apply_id'))

export default {
  'POST /web-cust/mobile/staff/examine/checkRoleCommonMethod': () => ({ status: 's', roleIds: '12,33' }),
  'GET /older-web/stewardLists': ({ fields }) => outsidePage('旧版网页', '管家清单', fields),

  'POST /web-cust/mobile/staff/examine/getExamineTaskList'(call) {
    const tasks = tasksOf(call).filter(one => one.type === call.text('type'))
    const rows = call.page(tasks).map(({ house, ...task }) => ({ ...task, rel_type: 1, serv_name: house.serv_name, cust_name: house.cust_name }))
    // The total counts the tasks before paging, so the client can tell whether more pages follow.
    // An empty page is sent as null, not as an empty list.
    return { totleRows: tasks.length, examineTaskList: rows.length ? rows : null }
  },

  'POST /assumed/vacancyDetail'(call) {
    const task = named(call)
    if (!task) return refuseStatus('申请不存在')
    const { serv_name, cust_name, contact, area } = task.house
    const applied = new Date(task.create_date)
    // Amounts are whole fen until `inYuan` writes them out. For 100 square metres, 100 * 280 * 6 =
    // 168000 is due, 30 percent or 50400 is relieved, and 117600 is left. The period shown counts
    // each month as 30 days.
    const due = Math.round(area * FEN_PER_SQUARE_METRE * MONTHS)
    const relief = Math.round((due * RELIEF_RATE) / 100)
    return okStatus({
      oper_type: task.oper_type, serv_name, period: `${day(applied)} 至 ${day(daysLater(applied, MONTHS * 30))}`,
      cust_name, cust_phone: contact, cust_card: '3301**********0026',
      consignor_name: '宋明远', consignor_phone: '13800000021', consignor_card: '3301**********1137',
      relief_rate: RELIEF_RATE, due_amount: inYuan(due), relief_amount: inYuan(relief), expected_amount: inYuan(due - relief),
    })
  },

  'POST /assumed/decideVacancy'(call) {
    const task = named(call)
    const oper_type = call.text('oper_type')
    // Also catches a task that wasn't found, since its type is then undefined. A decided task is
    // type 1 and can't be decided again.
    if (task?.type !== '0') return refuseStatus('该申请已处理')
    // Any decision other than 1 needs a reason, and one of blanks alone doesn't count.
    if (oper_type !== '1' && !call.text('reason').trim()) return refuseStatus('请输入驳回理由')
    Object.assign(task, { type: '1', stage: 0, oper_type })
    return okStatus()
  },
} satisfies Handlers
