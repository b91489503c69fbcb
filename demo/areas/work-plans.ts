/*
 * Runs work plans from start through progress reports to acceptance. Plans are built from seeds by
 * newPlan and read through plansIn, which limits them to the requested estate and the caller's
 * own. Steps that change a plan go through planAt, which ends the request when the plan's status
 * does not allow them. A report marked as the last part hands the plan to its acceptors, who
 * finish it or send it back.
 */
import { control, day, daysLater, photo, slice, stop, type Call, type Handlers, type World } from '../core/index.ts'

/**
 * 1 is not started, 2 in progress, 3 waiting for acceptance and 4 accepted. A rejection leads from
 * 3 back to 2.
 */
type Status = 1 | 2 | 3 | 4

/**
 * These names drive both the Entry type and the copying in insertWPPlanSchedule, so a field added
 * here is also taken from the client.
 */
const entryFields = ['finish_describe', 'finish_time', 'picture_url', 'attachment_url', 'attachment_name', 'is_last_part', 'statuc_cd'] as const
type Entry = Partial<Record<(typeof entryFields)[number], string>> & { plan_schedule_id: number }

const typeNames: Record<string, string> = { 10: '日常工作', 20: '月度计划', 30: '专项整改', 40: '社区活动' }
const [steward, manager] = [9001, 9005]

interface Seed {
  name: string
  type: string
  status: Status
  /** Days since its begin. */
  age: number
  steps: string[]
  /** What was reported, oldest first, each with the motifs of its photos. */
  reports?: [text: string, ...motifs: string[]][]
  acceptors?: number[]
}

const seeds: Seed[] = [
  { name: '消防器材全面检查', type: '30', status: 1, age: 0, steps: ['核对各楼层灭火器的压力和有效期', '测试消火栓和应急照明', '登记并更换不合格器材'] },
  { name: '本月业主满意度走访', type: '20', status: 1, age: 1, steps: ['每幢走访不少于十户', '汇总意见，三日内答复'] },
  { name: '周末邻里市集筹备', type: '40', status: 1, age: -3, steps: ['确定摊位和场地', '发布报名通知', '安排当天的秩序维护'] },
  {
    name: '地下车库照明节能改造', type: '30', status: 2, age: 9, steps: ['分区更换感应灯管', '施工期间做好车辆引导'],
    reports: [['已清点灯具，共 216 盏。'], ['B1 东区更换完成，感应正常。', 'light-bulb', 'ladder']],
  },
  { name: '楼道堆物清理', type: '10', status: 2, age: 4, steps: ['张贴告知书', '到期后集中清运'] },
  {
    name: '中心花园补种', type: '20', status: 3, age: 16, steps: ['清除枯死苗木', '补种并浇透定根水'],
    reports: [['枯苗已清除，土壤已翻整。', 'broom'], ['补种完成，共 120 株。', 'tulip', 'deciduous-tree', 'seedling']],
  },
  {
    name: '电梯年检配合', type: '10', status: 3, age: 20, steps: ['提前通知停梯时间', '张贴新的检验标志'],
    reports: [['六部电梯全部通过年检。', 'elevator']], acceptors: [manager],
  },
  { name: '生活水箱清洗消毒', type: '20', status: 4, age: 40, steps: ['清洗水箱', '公示水质检测报告'], reports: [['清洗完毕，水质检测合格。', 'droplet']] },
]

/**
 * Photos are made once at load, as one comma-joined text per report. A report without motifs gets
 * '', a seed without reports an empty list.
 */
const seeded = seeds.map(seed =>
  ({ ...seed, pictures: seed.reports?.map(([, ...motifs]) => motifs.map(motif => photo('estate', motif, [600, 600])).join(',')) ?? [] }))

type Seeded = (typeof seeded)[number]

/**
 * Age shifts the whole plan: 9 means it began nine days ago and ends in 12, -3 that it begins in
 * three days and ends in 24. Reports fall every three days after the start, so at age 16 they are
 * 13 and 10 days old. Only the final report of a plan past status 2 is the last part. reverse puts
 * the newest first.
 */
const newPlan = (world: World, { name, type, status, age, steps, reports = [], pictures, acceptors = [steward, manager] }: Seeded) => ({
  status,
  acceptors,
  service_id: 561,
  record: {
    work_plan_id: world.newId(), work_plan_name: name, plan_type: type, plan_type_name: typeNames[type],
    plan_begin_time: day(daysLater(world.now, -age)), plan_end_time: day(daysLater(world.now, 21 - age)),
    plan_describe: `<p><b>工作要求</b></p><ol>${steps.map(step => `<li>${step}</li>`).join('')}</ol>`,
  },
  /** Newest first. */
  entries: reports.map(([finish_describe], at): Entry => ({
    plan_schedule_id: world.newId(), finish_describe, finish_time: day(daysLater(world.now, 3 * (at + 1) - age)), picture_url: pictures[at],
    is_last_part: status > 2 && at === reports.length - 1 ? '1' : '0', statuc_cd: '1000',
  })).reverse(),
})

type Plan = ReturnType<typeof newPlan>

const plans = slice('work plans', world => seeded.map(seed => newPlan(world, seed)))

control('plan/add', { title: '新增一项待处理的工作计划', fields: { name: '名称' } }, ({ world, text }) => {
  // Borrows the first seed's type, steps and status 1 under a new name. Adding at the front is
  // what lets the next line read the id from index 0.
  plans(world).unshift(newPlan(world, { ...seeded[0], name: text('name') || '微型消防站物资盘点' }))
  return { work_plan_id: plans(world)[0].record.work_plan_id }
})

const plansIn = ({ world, staff, number }: Call) =>
  plans(world).filter(plan => plan.service_id === number('service_id') && staff.services.includes(plan.service_id))
const named = (call: Call) => plansIn(call).find(plan => plan.record.work_plan_id === call.number('work_plan_id'))
const row = ({ record, status }: Plan) => ({ ...record, plan_schedule_status: String(status) })

const [written, nothingWritten] = [{ success: 1 }, { success: 0 }]

/** The plan of a step, which must stand in one of these statuses. */
function planAt(call: Call, ...statuses: Status[]) {
  // A plan outside the caller's estates is treated like one in the wrong status: both end with
  // success 0.
  const plan = named(call)
  if (!plan || !statuses.includes(plan.status)) throw stop(nothingWritten)
  return plan
}

function list(call: Call) {
  // Serves the page and the counts alike. The counts cover the four statuses whichever was asked
  // for, and are taken before paging.
  const having = (status: number) => plansIn(call).filter(plan => plan.status === status)
  return {
    wpList: call.page(having(call.number('plan_schedule_status'))).map(row),
    wpListCount: [Object.fromEntries([1, 2, 3, 4].map(status => [`plan_schedule_status_count_${status}`, having(status).length]))],
  }
}

/** While this last part stands first, still to be sent, the app lets people report. */
const invitation = ({ record, status, entries }: Plan): Entry[] => (status !== 2 || entries.some(one => one.is_last_part === '1')
  ? []
  : [{ plan_schedule_id: 0, finish_describe: '全部完成后提交', finish_time: record.plan_end_time, is_last_part: '1', statuc_cd: '' }])

function detail(call: Call) {
  const plan = named(call)
  if (!plan) return { wpList: [] }
  const isPri = plan.acceptors.includes(call.staff.system_user_id) ? '1' : '0'
  // The invitation is made up for this reply and never stored in entries; it goes first because
  // the app looks there.
  return { isPri, wpList: [row(plan)], wpScheduleList: [...invitation(plan), ...plan.entries] }
}

export default {
  'POST /web-cust/mobile/staff/wpPlanScheduleManageRest/wpList': list,
  'POST /web-cust/mobile/staff/wpPlanScheduleManageRest/wpApprovalList': call => (call.text('newType') ? detail(call) : list(call)),

  'POST /web-cust/mobile/staff/wpPlanScheduleManageRest/updateWPPlanSchedule'(call) {
    planAt(call, 1).status = 2
    return written
  },

  'POST /web-cust/mobile/staff/wpPlanScheduleManageRest/insertWPPlanSchedule'(call) {
    // An id means rewriting an existing report, allowed from status 2 on; 0 or a missing id means
    // a new report, allowed only while the plan is in progress.
    const id = call.number('new_plan_schedule_id')
    const plan = id ? planAt(call, 2, 3, 4) : planAt(call, 2)
    // The empty entry goes to the front so that the next line can take it as entries[0] and fill
    // it like an existing one.
    if (!id) plan.entries.unshift({ plan_schedule_id: call.world.newId() })
    const entry = id ? plan.entries.find(one => one.plan_schedule_id === id) : plan.entries[0]
    // A last part already handed in can be rewritten only after a rejection has marked it 2000.
    if (!entry || (id && entry.is_last_part === '1' && entry.statuc_cd !== '2000')) return nothingWritten // a colleague's stands there by now
    // Fields that were not sent become '', so a rewrite replaces the whole report.
    for (const name of entryFields) entry[name] = call.text(name)
    // Handing in the last part moves the plan on to acceptance; rewriting reports at status 3 or 4
    // leaves the status alone.
    if (entry.is_last_part === '1' && plan.status === 2) plan.status = 3
    return written
  },

  'POST /web-cust/mobile/staff/wpPlanScheduleManageRest/updateWPPlanScheduleApproval'(call) {
    const plan = planAt(call, 3)
    if (!plan.acceptors.includes(call.staff.system_user_id)) return nothingWritten
    // Any value other than 4 counts as a rejection and reopens the plan.
    plan.status = call.number('plan_schedule_status') === 4 ? 4 : 2
    // Marking the rejected last part lets insertWPPlanSchedule accept its rewrite, which brings
    // the plan back to status 3. Without the mark the plan would stay stuck, as invitation offers
    // no new last part while one exists.
    for (const entry of plan.entries) if (plan.status === 2 && entry.is_last_part === '1') entry.statuc_cd = '2000'
    return written
  },
} satisfies Handlers
