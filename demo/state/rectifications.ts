/*
 * Keeps the rectification orders and moves them between members of staff. An order comes from
 * `reported`, and from then on `act` changes its status and handler by the table `actions`, noting
 * a step each time. The seeds go through the same `act`, so they obey the same rules as live
 * orders. An order can also be split into work orders, which hang on an event in the list of
 * `repairs`; `eventId` is the link between the two.
 */
import {
  type Call, dateTime, daysLater, estateOf, type Fields, HOUR, okStatus, photo, refuse, refuseStatus, slice, type Staff, staffOf, stop, type World,
} from '../core/index.ts'
import { repairs, statusNames, type Repair } from './repairs.ts'
import { addOrder, handlerOf, splitFields } from './work-orders.ts'

// Quality problems that staff have found, on their way from hand to hand.

/** By first level, each problem type with its name and the account of its default handler. */
export const problemTypes: Record<string, Record<string, [name: string, handler?: string]>> = {
  工程维护: { PAVING: ['路面破损', 'repairer'], LIGHTING: ['照明故障', 'electrician'], LEAK: ['渗水漏水', 'repairer'] },
  环境卫生: { LITTER: ['垃圾堆放', 'steward'], GREENERY: ['绿化缺株'] },
  秩序安全: { FIRE: ['消防隐患', 'guard'], PARKING: ['车辆乱停', 'guard'] },
}

/**
 * Searches the codes across all first levels: "LEAK" gives ['渗水漏水', 'repairer']. The result is
 * undefined for an unknown code, and its handler is missing for a type without a default, such as
 * GREENERY.
 */
export const typeOf = (code: string) => Object.values(problemTypes).flatMap(Object.entries).find(([one]) => one === code)?.[1]

/**
 * As `actions` uses them: 1000 waits to be assigned, 1100 is with the worker, 1200 awaits the
 * dispatcher, 1300 awaits the creator, 2000 is closed. The usual way is upwards; 重新整改 and 验收不通过
 * lead back to 1100.
 */
export type Status = '1000' | '1100' | '1200' | '1300' | '2000'

/**
 * `node` is the name of an action, or 创建 for the first step.
 */
interface Step {
  node: string
  by: Staff
  when: Date
  /** Whom the order was handed to. */
  next?: Staff
  description?: string
  picture?: string[]
}

/**
 * `eventId` is given out with the order, but the event itself is added to `repairs` only at the
 * first split, so `eventOf` may find nothing.
 */
export interface Rectification {
  workId: number
  eventId: number
  serviceId: number
  workType: string
  degree: string
  source: string
  addr: string
  description: string
  picture?: string[]
  created: Date
  deadline: Date
  status: Status
  creator: Staff
  /** Whose turn it is; nobody's once the order is closed. */
  handler?: Staff
  /** Who confirms the work, and who does it. */
  dispatcher?: Staff
  worker?: Staff
  /** Newest first. */
  steps: Step[]
}

/**
 * A key that is left out keeps its value on the order, while one that is present with undefined
 * clears it. 验收通过 empties `handler` that way.
 */
type Change = Pick<Rectification, 'status' | 'handler' | 'dispatcher' | 'worker'>

/**
 * Leaves `dispatcher` alone, so the repeated work returns to the same person for confirmation.
 */
const redo = ({ worker }: Rectification): Change => ({ status: '1100', handler: worker })

/** For each action, the status that it starts from and what it makes of an order. */
const actions = {
  派单: ['1000', (_, { by, next }) => ({ status: '1100', handler: next, worker: next, dispatcher: by })],
  直接处理: ['1000', (_, { by }) => ({ status: '1200', handler: by, worker: by, dispatcher: by })],
  转单: ['1100', (_, { next }) => ({ status: '1100', handler: next, worker: next })],
  完成处理: ['1100', order => ({ status: '1200', handler: order.dispatcher })],
  重新整改: ['1200', redo],
  确认完成: ['1200', order => ({ status: '1300', handler: order.creator })],
  验收不通过: ['1300', redo],
  验收通过: ['1300', () => ({ status: '2000', handler: undefined })],
} satisfies Record<string, [Status, (order: Rectification, step: Step) => Change]>

export type Action = keyof typeof actions

/** Takes an order one step further, or ends the request with the reason why this person can't. */
export function act(order: Rectification, step: Step & { node: Action }) {
  // Both checks come before any change, so a refused step leaves the order as it was.
  const [from, change] = actions[step.node]
  if (order.status !== from) throw stop(refuse('该整改单已被处理，请返回刷新'))
  // Compares the objects themselves, so `by` must be the very staff object that the order holds,
  // not a copy with the same account.
  if (order.handler !== step.by) throw stop(refuse('仅当前处理人可以操作'))
  // `change` reads the order as it was before this step: 完成处理 takes the handler from the
  // `dispatcher` stored when the order was assigned.
  Object.assign(order, change(order, step))
  order.steps.unshift(step)
}

type Report = Omit<Rectification, 'status' | 'steps' | 'deadline'> & { days: number }

/**
 * Starts an order at 1000 with its creation as the first step. The report has to name a `handler`,
 * or `act` would refuse everyone.
 */
const reported = ({ days, ...report }: Report): Rectification =>
  ({ ...report, status: '1000', deadline: daysLater(report.created, days), steps: [{ node: '创建', by: report.creator, when: report.created }] })

/** The event that holds the work orders split off an order. */
export const eventOf = (world: World, order: Rectification) => repairs(world).find(event => event.event_id === order.eventId)

/**
 * Dresses the order up as a repair event, so that work orders can hang on it. No resident is
 * behind it, hence the zeros and the empty name; the creator serves as contact.
 */
function addEvent(world: World, { eventId, serviceId, addr, description, picture, creator }: Rectification) {
  const event: Repair = {
    event_id: eventId, event_type: '1', event_content: description, picture: picture?.join(';') ?? null, create_date: dateTime(world.now),
    service_id: serviceId, serv_id: 0, serv_name: addr, cust_id: 0, cust_name: '', link_man: creator.staff_name, link_phone: creator.mob_no,
    service_date: null, service_time: null, appoint_person_liable: '', appoint_person_liable_name: '', create_user: creator.system_user_id,
    channelName: '品质整改', status_cd: 900, status_name: statusNames[900], workList: [],
  }
  // From here on `eventOf` finds the event, so a later split adds to it instead of making another.
  repairs(world).unshift(event)
  return event
}

/** A work order has one handler: of several, the first. */
function split(world: World, order: Rectification, entries: Fields[]) {
  // Handlers are looked up for all entries first: should `handlerOf` throw for one, neither an
  // event nor a work order has been added yet. A `staffId` of "a,b" gives "a".
  const handlers = entries.map(entry => handlerOf(world, String(entry.staffId).split(',')[0]))
  const event = eventOf(world, order) ?? addEvent(world, order)
  entries.forEach((entry, at) => addOrder(world, event, handlers[at], splitFields(entry)))
}

/**
 * Types without an entry, such as LEAK, leave the order without pictures.
 */
const scenes: Record<string, string[]> = {
  PAVING: [photo('estate', ['brick', 'hole'], [600, 600]), photo('park', ['construction'], [600, 600])],
  LIGHTING: [photo('night', ['light-bulb'], [600, 600])],
  LITTER: [photo('estate', ['wastebasket'], [600, 600])],
  FIRE: [photo('room', ['fire-extinguisher', 'door'], [600, 600]), photo('room', ['bicycle'], [600, 600])],
}

/** The usual road of an order; a seed has gone its first steps. */
const road: [Action, string][] = [
  ['派单', '请尽快到现场处理，完成后拍照反馈。'], ['完成处理', '已整改到位，现场已清理。'], ['确认完成', '现场复核无误。'], ['验收通过', '符合标准，同意关闭。'],
]

/**
 * `steps` says how much of `road` is behind an order, and so its status: 0 gives 1000, 1 gives
 * 1100, 2 gives 1200, 3 gives 1300 and 4 gives 2000. The worker comes in with the first step, so a
 * row with 0 steps doesn't use it. Rows also matter by position: ids derive from it, and the
 * second row is the one that gets split.
 */
const seeds: [daysAgo: number, steps: number, type: string, source: string, creator: string, worker: string, place: string, words: string][] = [
  [0, 0, 'PAVING', 'CITY', 'steward', 'repairer', '南门人行道', '地砖松动翘起五六块，雨天积水，老人和孩子容易绊倒。'],
  [4, 1, 'FIRE', 'HEAD', 'manager', 'steward', '2幢1单元楼梯间', '楼梯间堆放纸箱和自行车，灭火器压力不足，防火门关不严。'],
  [2, 2, 'LIGHTING', 'PROJECT', 'steward', 'electrician', '中心花园东侧', '三盏庭院灯不亮，夜间步道没有照明。'],
  [1, 1, 'LEAK', 'PROJECT', 'steward', 'repairer', '地下车库 B1 坡道', '顶板伸缩缝渗水，坡道湿滑。'],
  [3, 3, 'PARKING', 'CITY', 'manager', 'guard', '3幢北侧', '私家车占用消防登高面，地面标线已经看不清。'],
  [1, 0, 'GREENERY', 'PROJECT', 'guard', 'repairer', '儿童游乐区旁', '绿篱缺株约三米，黄土裸露。'],
  [6, 4, 'LITTER', 'HEAD', 'steward', 'guard', '1幢垃圾投放点', '装修垃圾没有袋装，堆在桶外超过一天。'],
  [9, 4, 'LIGHTING', 'CITY', 'steward', 'electrician', '1幢电梯厅', '感应灯反应迟钝，灯罩里有虫尸。'],
  [13, 4, 'PAVING', 'PROJECT', 'steward', 'repairer', '东门车行道', '井盖周边沥青下沉，过车有异响。'],
  [18, 4, 'FIRE', 'HEAD', 'steward', 'guard', '消防控制室', '值班记录缺少两天的签名。'],
  [24, 4, 'PARKING', 'PROJECT', 'steward', 'guard', '2幢门厅', '电动车停进门厅，挡住了无障碍坡道。'],
  [45, 4, 'LEAK', 'CITY', 'steward', 'repairer', '水泵房', '二号泵的阀门滴漏，地面有锈迹。'],
]

function seed(world: World, [daysAgo, steps, workType, source, by, worker, place, description]: (typeof seeds)[number], at: number) {
  const creator = staffOf(world, by)!
  // The part that grows with `at` keeps orders of the same day apart: row 0 lies one hour further
  // back, row 7 two hours.
  const created = new Date(daysLater(world.now, -daysAgo).getTime() - (1 + at / 7) * HOUR)
  const order = reported({
    workId: 7001 + at, eventId: 8001 + at, serviceId: 561, workType, source, description, created, creator, handler: creator, days: 3,
    degree: workType === 'FIRE' ? 'SERIOUS' : 'GENERAL', addr: `${estateOf(world, 561)!.service_name} ${place}`, picture: scenes[workType],
  })
  // Steps follow at intervals of 2.3 hours from the creation. A row of today should therefore have
  // none: created one hour ago, its first step would lie 1.3 hours ahead of `world.now`.
  // `order.handler` is read afresh each time, so it is whoever the previous step handed the order
  // to; it is emptied only by the fourth and last.
  for (const [nth, [node, note]] of road.slice(0, steps).entries()) {
    act(order, {
      node, by: order.handler!, when: new Date(created.getTime() + (nth + 1) * 2.3 * HOUR), description: `<p>${note}</p>`,
      next: node === '派单' ? staffOf(world, worker) : undefined,
      picture: node === '完成处理' ? [photo('estate', ['construction-worker'], [600, 600])] : undefined,
    })
  }
  return order
}

const rectifications = slice('rectifications', world => {
  const orders = seeds.map((one, at) => seed(world, one, at))
  // Touches `repairs` but not this slice, which is still being built. Splitting leaves the order
  // at its status, here 1100.
  split(world, orders[1], [{
    staffId: 'repairer', bulType: '2', bulTypeName: '公区维修', needVisit: '2', emergencyDegreeName: '紧急', note: '更换防火门的闭门器',
    workType: '201', workTypeName: '公共设施',
  }])
  return orders
})

/**
 * Where the order lands in the list doesn't matter, as `rectificationsIn` sorts a filtered copy by
 * creation time.
 */
export function createRectification(world: World, report: Omit<Report, 'workId' | 'eventId' | 'created'>) {
  rectifications(world).push(reported({ ...report, workId: world.newId(), eventId: world.newId(), created: world.now }))
}

/** The orders of an estate, newest first, if the member of staff works for it. */
export const rectificationsIn = ({ world, staff }: Call, serviceId: number) => rectifications(world)
  .filter(order => order.serviceId === serviceId && staff.services.includes(serviceId))
  .sort((one, other) => other.created.getTime() - one.created.getTime())

/** Answers a split. The order itself stays where it is. */
export function splitRectification(call: Call) {
  // Looks only among orders that this member of staff may see, so one from an estate they don't
  // work for is answered as not found.
  const order = rectificationsIn(call, call.number('service_id')).find(one => one.workId === call.number('work_id'))
  if (!order) return refuseStatus('没有找到这张整改单')
  // Also turns down closed orders, as these have no handler. The status itself isn't asked for:
  // the current handler can split at any earlier stage.
  if (order.handler !== call.staff) return refuseStatus('仅当前处理人可以操作')
  // Without this, an empty list would still make `split` add an event, one with no work orders.
  if (!call.list('allParam').length) return refuseStatus('请至少填写一张工单')
  split(call.world, order, call.list('allParam'))
  return okStatus()
}
