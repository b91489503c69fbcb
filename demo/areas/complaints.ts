/*
 * Serves the staff's screens for complaints: lists by tab, acceptance checks and audits. A
 * complaint is a work order whose event_type is '2', so addRepair creates it and moveWork changes
 * its status, as shared functions for work orders. One list goes by that status, the other by
 * whether work.audit is set, and an audit leaves the status as it is.
 */
import { control, okStatus, residentOf, refuseStatus, type Call, type Handlers } from '../core/index.ts'
import { configTable } from '../state/config-tables.ts'
import { addRepair, moveWork, type RepairStatus, type Work } from '../state/repairs.ts'
import { listRow, orderOf, ordersIn } from '../state/work-orders.ts'

configTable('work_10', 'service_boundary', { 1: '物业管理', 2: '地产质量', 3: '市政配套', 4: '邻里纠纷' })
configTable('work_10', 'duty_judge', { 1: '管理责任', 2: '服务责任', 3: '第三方责任', 4: '无责任' })
configTable('work_10', 'complaint_source', { 1: '业主APP', 2: '服务热线', 3: '前台来访', 4: '政府转办' })
configTable('work_10', 'service_scene', { 1: '环境卫生', 2: '秩序维护', 3: '设施维修', 4: '客户服务' })
configTable('work_10', 'service_experience', { 1: '响应不及时', 2: '态度不佳', 3: '处理不彻底' })
configTable('work_10', 'nature_judge', { 1: '有效投诉', 2: '无效投诉' })
configTable('work_10', 'degree_judge', { 1: '一般', 2: '重要', 3: '重大' })

control('complaint/add', { title: '业主 13800000001 投诉', fields: { content: '内容' } }, ({ world, text }) => {
  const event_content = text('content') || '楼道里堆放的杂物一直没有人清理'
  // Needs the resident with this phone to exist in the world. The new event's first work order
  // supplies the id.
  const [{ work_id }] = addRepair(world, residentOf(world, '13800000001')!, { event_type: '2', event_content }).workList
  return { work_id }
})

/**
 * An unknown tab gives undefined, which equals no status in this table, so such a request doesn't
 * fall back to another tab.
 */
const tabs: Record<string, RepairStatus | undefined> = { dcl: 1000, clz: 1100, dys: 1200, dpj: 1400, ywc: 2000 }

/**
 * Filters before paging, so that a page is filled with complaints alone.
 */
const complaints = (call: Call, fits: (work: Work) => boolean) =>
  ({ data: { dataList: call.page(ordersIn(call).filter(({ event, work }) => event.event_type === '2' && fits(work))).map(listRow) } })

export default {
  'POST /web-cust/mobile/staff/workevent/headWorkQueryAll': call => complaints(call, work => work.status_cd === tabs[call.text('tabType')]),

  'POST /web-cust/mobile/staff/workevent/tsShQuery': call => complaints(call, work => call.text('tabType') === (work.audit ? 'ysh' : 'dsh')),

  'POST /web-cust/mobile/staff/WorkEventHandle/batchCheck'(call) {
    // Looks up the whole batch before the loop below moves the first order.
    const orders = call.text('work_ids').split(',').map(id => orderOf(call, [1200], id))
    for (const { event, work } of orders) {
      // A result of 1 moves the work on from 1200 to 1400. Other results send it back to 1100,
      // with the note recorded.
      if (call.number('check_result') === 1) moveWork(call.world, event, work, 1400, { by: call.staff })
      else moveWork(call.world, event, work, 1100, { by: call.staff, detail: '验收不通过', note: call.text('note') })
    }
    return okStatus()
  },

  'POST /web-cust/mobile/staff/WorkEventHandle/auditComplaint'(call) {
    const { work } = orderOf(call)
    // An audit is given once. Setting it also moves the complaint from the dsh tab to the ysh tab
    // of the list above.
    if (work.audit) return refuseStatus('该投诉已审核')
    work.audit = call.record('audit')
    return okStatus()
  },
} satisfies Handlers
