import { day, slice, type Resident, type World } from '../core/index.ts'
import type { Partner } from './partners.ts'
import { earnPoints } from './points.ts'

// The tasks that give 禾豆, each once a day.

type Row = [taskCode: string, taskValue: number, taskName: string, description: string, url: string, partner?: Partner]

const rows: Row[] = [
  ['QD00001', 1, '每日访问', '打开首页即可', '/pages/vaziv/commerce'],
  ['QD00003', 5, '报事报修', '提交一次报事报修', '/page_repair/vaziv/new_repair_add'],
  ['QD00004', 5, '查看公告', '阅读一篇小区公告', '/page_announcement/notice_list'],
  ['QD00006', 3, '逛逛禾品买买', '看看邻居都在买什么', '/pages/index/index', 'shop'],
  ['QD00008', 3, '逛逛禾客到家', '保洁、清洗，上门服务', '/pages/index/index', 'home'],
  ['QD00010', 3, '逛逛禾邻旅行', '找个周末的好去处', '/pages/index/index', 'travel'],
  ['QD00011', 5, '邀请访客', '为访客生成通行码', '/page_visitorAppointment/addvisitor_ppointment'],
  ['QD00013', 5, '意见反馈', '告诉我们哪里可以更好', '/pages/base_info/feed_back_add'],
  ['QD00014', 1, '查看消息', '阅读一条消息通知', '/page_msg/msg_center'],
  ['QD00015', 5, '更换头像', '让邻居一眼认出您', '/pages/vaziv/mine'],
  ['QD00016', 5, '修改昵称', '取一个喜欢的名字', '/pages/base_info/person_info'],
  ['QD00017', 5, '审核住户', '处理家人或租客的申请', '/page_household/house_impower_list'],
  ['QD00018', 10, '评价服务', '评价一次已完成的维修', '/page_myService/myService'],
]

export const pointsTasks = rows.map(([taskCode, taskValue, taskName, description, url, partner], at) =>
  ({ id: at + 1, taskCode, taskValue, taskName, description, url, partner }))

/** Those of campaigns, numbered from 1: each is reported, and then collected, once. */
export const campaignTasks: { id: number, taskCode: string, taskValue: number, taskName: string, description: string }[] = []

type Step = 'visit' | 'complete' | 'collect'

const keyOf = (world: World, custId: number, step: Step, what: string) =>
  [campaignTasks.some(task => task.taskCode === what) ? 'ever' : day(world.now), custId, step, what].join()

// The owner has seen the home tab today already.
const steps = slice('steps of tasks', world => new Set([keyOf(world, 20001, 'complete', 'QD00001')]))

export const hasGone = (world: World, person: Resident, step: Step, what: string) => steps(world).has(keyOf(world, person.cust_id, step, what))

/** Returns false where the person has gone this step today already. `what` is a task's code, or the partner that is visited. */
export function go(world: World, person: Resident, step: Step, what: string) {
  const isNew = !hasGone(world, person, step, what)
  steps(world).add(keyOf(world, person.cust_id, step, what))
  return isNew
}

/** Returns the points that it has paid, or -1. */
export function completeTask(world: World, person: Resident, taskCode: string) {
  const task = pointsTasks.find(one => one.taskCode === taskCode)
  if (!task || !go(world, person, 'complete', taskCode)) return -1
  earnPoints(world, person, task.taskValue, task.taskName)
  return task.taskValue
}

/** Pays those of the reported tasks whose partner's page the person has opened today. */
export function completePartnerTasks(world: World, person: Resident, reported: string[]) {
  for (const { taskCode, partner } of pointsTasks)
    if (partner && reported.includes(taskCode) && hasGone(world, person, 'visit', partner)) completeTask(world, person, taskCode)
}

export const pointsTaskRows = (world: World, person: Resident, origin: string) => pointsTasks.map(({ partner, ...task }) => ({
  ...task,
  isComplete: hasGone(world, person, 'complete', task.taskCode),
  privilegeName: partner ? task.taskName : null,
  privilegePath: partner ? `${origin}/partner/${partner}/` : null,
}))
