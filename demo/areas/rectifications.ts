/*
 * Runs rectification orders for staff: creating them, listing and counting them, and moving them
 * from one handler to the next. Reads start from ordersOf, which combines the project in the
 * request with a query type and a stage mark. Moves go through take, which finds the order and
 * leaves the change to act. Refusals inside the helpers are thrown, so the handlers go on only
 * with a valid order or person.
 */
import { dateTime, day, ok, okData, refuse, staffMembers, staffOf, stop, type Call, type Handlers, type Staff } from '../core/index.ts'
import { outsidePage } from '../state/outside-page.ts'
import {
  act, createRectification, eventOf, problemTypes, rectificationsIn, typeOf, type Action, type Rectification, type Status,
} from '../state/rectifications.ts'
import { repairs } from '../state/repairs.ts'

const degrees: Record<string, string> = { SERIOUS: '严重', GENERAL: '一般', SLIGHT: '轻微' }
const sources: Record<string, string> = { HEAD: '总部检查', CITY: '平台/城市公司检查', PROJECT: '项目自检' }
/**
 * Object.entries turns these numeric keys into strings, so options sends the codes as "1" to "3".
 */
const parties = { 1: '物业', 2: '地产', 3: '外包单位' }

/** `node` heads the step log while an order waits. */
const stages: Record<Status, { name: string, mark: string, node?: string }> = {
  1000: { name: '待整改', mark: 'WAIT_SEND', node: '待派单' },
  1100: { name: '整改中', mark: 'DOING', node: '整改中' },
  1200: { name: '待确认', mark: 'DOING', node: '条线负责人待确认' },
  1300: { name: '待验收', mark: 'WAIT_CHECK', node: '提交人待验收' },
  2000: { name: '已关闭', mark: 'CLOSED' },
}

/**
 * An unknown type gives undefined, and the optional call in ordersOf then keeps no order at all.
 */
const queryTypes: Record<string, ((order: Rectification, staff: Staff) => boolean) | undefined> = {
  UNFINISHED: (order, staff) => order.handler === staff,
  // Finished means finished for this person, not closed: they took a step other than creating the
  // order, and it now waits for someone else or for nobody. If it comes back to them, it counts as
  // UNFINISHED again.
  FINISHED: (order, staff) => order.handler !== staff && order.steps.some(step => step.by === staff && step.node !== '创建'),
  CREATE: (order, staff) => order.creator === staff,
  ALL: () => true,
}

/**
 * An empty mark sets no limit. Marks are coarser than statuses: DOING covers both 1100 and 1200.
 */
const ordersOf = (call: Call, queryType: string, mark = '') => rectificationsIn(call, call.number('serviceId'))
  .filter(order => queryTypes[queryType]?.(order, call.staff) && (!mark || stages[order.status].mark === mark))

/**
 * An empty field lets each order pass: every string includes '', '' is in both lists, no day sorts
 * before '', and a missing end falls back to the order's own day. Days are compared as strings, so
 * the bounds need the format that day gives, and both bounds are inclusive.
 */
function found({ text }: Call, order: Rectification) {
  const created = day(order.created)
  return [order.description, order.creator.staff_name].some(words => words.includes(text('fuzzyQuery')))
    && ['', order.source].includes(text('sourceCode')) && ['', order.workType].includes(text('workType'))
    && created >= text('startTime') && created <= (text('endTime') || created)
}

/**
 * Looks among all orders of the project named in the request, so a workId without its serviceId is
 * not enough. It throws when nothing matches, which spares callers a check.
 */
function orderOf(call: Call) {
  const order = ordersOf(call, 'ALL').find(one => one.workId === call.number('workId'))
  if (!order) throw stop(refuse('没有找到这张整改单'))
  return order
}

/**
 * The next handler has to work for the project of the request. An unknown id and a person from
 * another project get the same refusal.
 */
function nextHandler({ world, text, number }: Call) {
  const handler = staffOf(world, text('nextHandleUserId'))
  if (!handler?.services.includes(number('serviceId'))) throw stop(refuse('没有找到这位处理人'))
  return handler
}

/**
 * Without a handler nobody is being waited for, so such an order is not overdue even past its
 * deadline.
 */
const overdue = (order: Rectification, now: Date) => (order.handler && now > order.deadline ? '是' : '否')

/**
 * Only the fields named here reach the answer; the rest of the order serves to derive values.
 * typeOf gives a pair, the type's name first and its default handler second.
 */
const facts = ({ workId, eventId, status, workType, description, addr, ...order }: Rectification) => ({
  workId, eventId, status, workType, description, addr,
  statusName: stages[status].name, workTypeName: typeOf(workType)?.[0], sourceName: sources[order.source],
  createTime: dateTime(order.created), timeLimit: dateTime(order.deadline), handleUserId: order.handler?.system_user_id ?? null,
})

/**
 * While someone has the order, a row for the pending step is put in front. It takes its time from
 * steps[0], so the log must not be empty and must have the latest step first. Status 2000 has no
 * node, so a closed order must not keep a handler.
 */
function stepsOf({ status, handler, steps }: Rectification) {
  const waiting = handler ? [{ node: stages[status].node!, by: handler, when: steps[0].when }] : []
  // The annotation allows next, description and picture to be read from the pending row, which
  // lacks them. A missing picture is sent as the string "null", because it is stringified like the
  // others.
  return [...waiting, ...steps].map(({ node, by, when, next, description, picture }: (typeof steps)[number]) => ({
    currentNode: node, handleTime: dateTime(when), handleUserName: by.staff_name, handleUserPositionName: by.POSITION,
    nextHandleUserName: next?.staff_name ?? null, nextHandleUserPositionName: next?.POSITION ?? null,
    description: description ?? null, picture: JSON.stringify(picture ?? null),
  }))
}

/**
 * Without next, the request names no successor and act gets undefined. For sending and
 * transferring, nextHandler runs before this call, so a wrong person is reported before a wrong
 * order.
 */
function take(call: Call, node: Action, next?: Staff) {
  act(orderOf(call), { node, next, by: call.staff, when: call.now, description: call.text('description'), picture: call.list('picture') })
  return okData(null)
}

/**
 * Anything but PASS, even a missing result, counts as a failed judgement.
 */
const passes = ({ text }: Call) => text('judgeResult') === 'PASS'
const options = (names: Record<string, string>) => Object.entries(names).map(([code, name]) => ({ name, code }))

/** The older web front end has a page for each stage of a work order. */
function workOrderPage({ world, staff, number }: Call) {
  // Limited to projects of this member of staff, so a work order from elsewhere looks the same as
  // one that does not exist.
  const event = repairs(world).find(one => staff.services.includes(one.service_id) && one.workList.some(work => work.work_id === number('work_id')))
  const work = event?.workList.find(one => one.work_id === number('work_id'))
  if (!event || !work) return outsidePage('工单详情', '没有找到这张工单', {})
  return outsidePage('工单详情', work.status_name, {
    类型: work.bulletin_type_name, 地点: event.serv_name, 内容: work.noted.note || work.work_content, 处理人: work.staff_name ?? '', 派单时间: work.create_date,
  })
}

/**
 * In getOptions the last part of the path decides what is filled: CREATE brings the degrees,
 * COMMON the responsible parties, and the other list is null. Problem types are sent either way.
 */
export default {
  'GET /web-cust/mobile/qualityCheck/getOptions/:kind': ({ text }) => okData({
    workType: Object.entries(problemTypes).map(([name, types]) => ({ name, value: Object.entries(types).map(([code, [name]]) => ({ name, code })) })),
    degree: text('kind') === 'CREATE' ? options(degrees) : null,
    responsibleParty: text('kind') === 'COMMON' ? options(parties) : null,
  }),

  'POST /web-cust/mobile/qualityCheck/createWork'(call) {
    const { world, staff, text, number, list } = call
    if (!staff.services.includes(number('serviceId'))) return refuse('您不在该项目任职')
    if (!typeOf(text('workType')) || !text('description')) return { ...refuse('创建失败'), data: { message: '请填写问题类型和问题描述' } }
    // nextHandler is evaluated before the order is created, so an invalid handler leaves no order
    // behind. The time limit falls back to one day.
    createRectification(world, {
      serviceId: number('serviceId'), workType: text('workType'), degree: text('degree'), source: text('source'), addr: text('addr'),
      description: text('description'), picture: list('picture'), days: number('timeLimit', 1), creator: staff, handler: nextHandler(call),
    })
    return okData(null)
  },

  'POST /web-cust/mobile/qualityCheck/getWorkCount'(call) {
    // The set merges the two statuses marked DOING; without it that mark would be listed twice,
    // each time with the full count. Five statuses give four marks.
    const byMark = (queryType: string) => [...new Set(Object.values(stages).map(stage => stage.mark))]
      .map(mark => ({ workCountMark: mark, count: ordersOf(call, queryType, mark).length }))
    const handle = ['UNFINISHED', 'FINISHED'].map(type => ({ workCountMark: type, count: ordersOf(call, type).length }))
    return okData({ handle, create: byMark('CREATE'), all: byMark('ALL') })
  },

  'POST /web-cust/mobile/qualityCheck/getWorks'(call) {
    // The filters come before paging, so that pages are full as long as orders remain.
    const orders = ordersOf(call, call.text('queryType'), call.text('statusMark')).filter(order => found(call, order))
    // The list spells this key isTimeOut, while the details use isTimeout.
    return okData(call.page(orders).map(order => ({ ...facts(order), isTimeOut: overdue(order, call.now) })))
  },

  'POST /web-cust/mobile/qualityCheck/getAppWorkDetails'(call) {
    const order = orderOf(call)
    return okData({
      workInfo: {
        ...facts(order), isTimeout: overdue(order, call.now), degreeName: degrees[order.degree], picture: JSON.stringify(order.picture ?? null),
        createUserName: order.creator.staff_name, positionName: order.creator.POSITION,
      },
      workSteps: stepsOf(order),
      subWorkList: eventOf(call.world, order)?.workList
        .map(work => ({ workId: work.work_id, type: work.bulletin_type_name, status: String(work.status_cd), statusName: work.status_name })) ?? null,
    })
  },

  'POST /web-cust/mobile/qualityCheck/assignWork': call => okData(call.number('count')),
  'POST /web-cust/mobile/qualityCheck/sendWork': call => take(call, '派单', nextHandler(call)),
  'POST /web-cust/mobile/qualityCheck/changeWork': call => take(call, '转单', nextHandler(call)),
  'POST /web-cust/mobile/qualityCheck/handleWork': call => take(call, '完成处理'),
  'POST /web-cust/mobile/qualityCheck/confirmWork': call => take(call, passes(call) ? '确认完成' : '重新整改'),
  'POST /web-cust/mobile/qualityCheck/checkWork': call => take(call, passes(call) ? '验收通过' : '验收不通过'),

  'POST /web-cust/mobile/optimization/qualityCheck/directProcessing'(call) {
    // The answer of take is dropped for the form this path uses; its refusals still get through
    // because they are thrown.
    take(call, '直接处理')
    return ok(null)
  },

  'POST /web-cust/mobile/optimization/qualityCheck/queryQualityCheckHandlePersonByQuestionType'(call) {
    const { world, text, number, page } = call
    const colleagues = staffMembers(world).filter(one => one.services.includes(number('serviceId')))
    // Codes follow the order in which positions first appear among the project's staff, so ROLE_2
    // can mean different roles in two projects. They are derived before the filters, which keeps
    // the list of roles complete and the codes steady during a search.
    const roleInfo = [...new Set(colleagues.map(one => one.POSITION))].map((roleName, at) => ({ roleName, roleCode: `ROLE_${at + 1}` }))
    // An empty or unknown code finds no role, and the search then covers all roles.
    const role = roleInfo.find(one => one.roleCode === text('roleCode'))
    const wanted = colleagues.filter(one => (!role || one.POSITION === role.roleName) && one.staff_name.includes(text('fuzzyQuery')))
    const staffInfo = page(wanted).map(one => ({
      id: String(one.system_user_id), name: one.staff_name, head_portrait: one.head_portrait || null, workAge: one.work_age,
      workNum: ordersOf(call, 'ALL').filter(order => order.handler === one).length,
      skillsLabel: { 维修工程师: '水暖、门窗', 电工: '强电、弱电' }[one.POSITION] ?? null,
    }))
    return ok({ roleInfo, staffInfo })
  },

  'POST /web-cust/mobile/optimization/qualityCheck/queryDefaultQualityCheckHandlePersonByQuestionType'({ world, text, number }) {
    // The second entry of a problem type names its default handler. If that person is unknown or
    // not on this project, the answer is null rather than a refusal.
    const handler = staffOf(world, typeOf(text('qualityCheckTypeCode'))?.[1])
    if (!handler?.services.includes(number('serviceId'))) return ok(null)
    return ok({ systemUserId: String(handler.system_user_id), staffName: handler.staff_name })
  },

  ...Object.fromEntries(['dcl', 'clz', 'dys', 'ysxx', 'ywc']
    .map(stage => [`GET /web-cust/mobile/staff/repair/repairAll_${stage}.html`, workOrderPage])),
} satisfies Handlers
