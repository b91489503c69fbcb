import {
  dateTime, daysLater, type Fields, HOUR, houseOf, houses, photo, type Resident, residentOf, slice, type Staff, staffMembers, staffOf, type World,
} from '../core/index.ts'

export const statusNames = {
  900: '待派单', 1000: '待处理', 1100: '处理中', 1200: '待验收', 1400: '待评价', 2000: '已完成',
} as const
export type RepairStatus = keyof typeof statusNames
export const statuses = Object.keys(statusNames).map(Number) as RepairStatus[]

export interface Work {
  work_id: number
  event_id: number
  work_content: string
  create_date: string
  status_cd: RepairStatus
  status_name: string
  need_visit: string
  /** Yuan; '' where nothing is charged. */
  maintain_money: string
  /** Residents accept at once what is paid by "2". */
  pay_method: string
  pay_method_name: string
  person_liable: number | ''
  staff_name?: string
  head_portrait?: string
  mob_no?: string
  bulletin_type: string
  bulletin_type_name: string
  /** What staff have noted of it while dispatching and handling, under the names of their replies. */
  noted: Fields
  /** Charge and material of an indoor repair, from its start on. */
  maintain?: Fields
  /** A complaint's, once it has been audited. */
  audit?: Fields
  /** Newest first. Residents read `event_status_detail`, staff `work_status_detail`. */
  workLogList: { event_status_detail: string, work_status_detail: string, handle_date: string, log_picture?: string, head_portrait?: string }[]
  workEvaluate?: { evaluate_score: number, note: string, evaluate_item: string, evaluate_item_name: string }
}

/** A work event: a repair (`event_type` "1") or a complaint ("2"), as residents get it. */
export interface Repair {
  event_id: number
  event_type: '1' | '2'
  event_content: string
  /** Addresses joined by ";". */
  picture: string | null
  create_date: string
  service_id: number
  serv_id: number
  serv_name: string
  cust_id: number
  cust_name: string
  link_man: string
  link_phone: string
  service_date: string | null
  service_time: string | null
  appoint_person_liable: string
  appoint_person_liable_name: string
  create_user: number
  /** How it came in, as staff read it. */
  channelName: string
  status_cd: RepairStatus
  status_name: string
  workList: Work[]
}

const said: Record<RepairStatus, (handler: Staff) => string> = {
  900: () => '已收到您的报事，正在为您安排',
  1000: handler => `已派单给${handler.POSITION}${handler.staff_name}`,
  1100: handler => `${handler.staff_name}已上门，正在处理`,
  1200: () => '处理完成，请您验收',
  1400: () => '您已验收，期待您的评价',
  2000: () => '感谢您的评价，本次服务已完成',
}

const done: Record<RepairStatus, (handler: Staff) => string> = {
  900: () => '住户已提交，等待派单',
  1000: handler => `已派单给${handler.staff_name}`,
  1100: handler => `${handler.staff_name}开始处理`,
  1200: handler => `${handler.staff_name}处理完成，等待验收`,
  1400: () => '验收通过，等待住户评价',
  2000: () => '住户已评价，工单完成',
}

/** How a step stands in the progress, where the usual words for its status don't do. */
interface Step {
  when?: Date
  by?: Staff
  detail?: string
  /** The same for the resident. */
  told?: string
  note?: string
  /** Addresses joined by ";". */
  picture?: string
}

/** Moves one work order to a status; its event is as far as the slowest of its orders. From the dispatch on a handler is named. */
export function moveWork(world: World, repair: Repair, work: Work, status_cd: RepairStatus, step: Step = {}) {
  const usual = repair.event_type === '2' ? 'steward' : 'repairer'
  const handler = staffOf(world, work.person_liable || repair.appoint_person_liable || usual) ?? staffMembers(world)[0]
  const { system_user_id: person_liable, staff_name, head_portrait, mob_no } = handler
  const { when = world.now, by = handler, detail = done[status_cd](by), told = said[status_cd](handler), note, picture } = step
  Object.assign(work, { status_cd, status_name: statusNames[status_cd] }, status_cd > 900 && { person_liable, staff_name, head_portrait, mob_no })
  if (status_cd === 1000) work.create_date = dateTime(when)
  work.workLogList.unshift({
    event_status_detail: told,
    work_status_detail: note ? `${detail}：${note}` : detail,
    handle_date: dateTime(when),
    log_picture: picture || undefined,
    head_portrait: status_cd > 900 && status_cd < 2000 ? by.head_portrait : undefined,
  })
  repair.status_cd = Math.min(...repair.workList.map(one => one.status_cd)) as RepairStatus
  repair.status_name = statusNames[repair.status_cd]
}

/** Moves a repair and all its work orders to a status. */
export function moveRepair(world: World, repair: Repair, status_cd: RepairStatus, when = world.now) {
  for (const work of repair.workList) moveWork(world, repair, work, status_cd, { when })
}

/** Who reports; a guest has no number. */
type Reporter = Pick<Resident, 'cust_id' | 'cust_name' | 'contact'>

function newRepair(world: World, person: Reporter, fields: Fields, when = world.now, steward?: Staff): Repair {
  const text = (name: string) => String(fields[name] ?? '')
  const house = houseOf(world, fields.serv_id) ?? houses(world)[0]
  const event_id = world.newId()
  const begun = { create_date: dateTime(when), status_cd: 900, status_name: statusNames[900] } as const
  const repair: Repair = {
    event_id,
    event_type: fields.event_type === '2' ? '2' : '1',
    event_content: text('event_content'),
    picture: text('picture') || null,
    service_id: house.service_id,
    serv_id: house.serv_id,
    serv_name: house.serv_name,
    cust_id: person.cust_id,
    cust_name: person.cust_name || text('link_man'),
    link_man: text('link_man') || person.cust_name,
    link_phone: text('link_phone') || person.contact,
    service_date: text('service_date') || null,
    service_time: text('service_time') || null,
    appoint_person_liable: text('person_liable') || text('appoint_person_liable'),
    appoint_person_liable_name: text('person_liable_name'),
    create_user: person.cust_id,
    channelName: steward ? '管家代报' : text('channelName') || '业主APP',
    ...begun,
    workList: [{
      work_id: world.newId(),
      event_id,
      work_content: text('event_content'),
      need_visit: '1',
      maintain_money: text('maintain_money'),
      pay_method: text('pay_method'),
      pay_method_name: text('pay_method_name'),
      person_liable: '',
      bulletin_type: fields.event_type === '2' ? '3' : '1',
      bulletin_type_name: fields.event_type === '2' ? '投诉' : '户内维修',
      noted: {},
      workLogList: [],
      ...begun,
    }],
  }
  moveWork(world, repair, repair.workList[0], 900, { when, detail: steward && `${steward.staff_name}已代住户提交，等待派单` })
  return repair
}

/** Adds what a resident reports, or a steward for them, from the fields of the report. A complaint goes straight to the steward. */
export function addRepair(world: World, person: Reporter, fields: Fields, steward?: Staff) {
  const repair = newRepair(world, person, fields, world.now, steward)
  if (repair.event_type === '2') moveRepair(world, repair, 1000)
  repairs(world).unshift(repair)
  return repair
}

const online = { pay_method: '1', pay_method_name: '线上支付' }
const pictures = (...names: string[]) => ({ picture: names.map(name => `/public/app/images/repair/${name}.png`).join(';') })
const complaint = (...motifs: string[]) => ({ event_type: '2', picture: motifs.map(motif => photo('estate', motif, [600, 600])).join(';') })
const forSteward = (emergency_degree: string, order?: Partial<Work>) =>
  ({ person_liable: 9001, person_liable_name: '何嘉宁', order: { noted: { emergency_degree }, ...order } })
const bracket = {
  maintain_mode_name: '立即维修', maintain_money: '80', ...online, maintain_material_name: '物业提供', material_type_name: '五金配件',
  material_total_money: '35', begin_note: '更换膨胀螺栓并加固支架',
}
const outdoors = { bulletin_type: '2', bulletin_type_name: '公区维修' }

/** What the newest evaluation of a scanned code says: two work events were made of it. */
export const scannedWords = '花园东侧的步道积了很多落叶，雨后很滑。'
export const scannedPictures = [photo('park', 'fallen-leaf'), photo('park', 'broom')]
const scanned = { ...forSteward('3', outdoors), picture: scannedPictures.join(';'), channelName: '扫码评价' }

/** `more` holds further fields of the report, and under `order` those of its work order. */
const seeds: [person: number, house: number, daysAgo: number, status: RepairStatus, content: string, more?: Fields][] = [
  [20001, 561101, 0, 900, '厨房水槽下面的软管接头一直在滴水，放了个盆接着，一小时能接半盆，麻烦尽快来看看。', pictures('sink', 'basin')],
  [20001, 561101, 1, 1000, '客厅吊灯闪烁，换了灯泡还是一样，怀疑是开关接触不良'],
  [20001, 561206, 2, 1100, '主卧空调外机支架松动，大风天有异响', { maintain_money: '80', ...online, order: { maintain: bracket } }],
  [20001, 561101, 3, 1200, '卫生间地漏返味，洗澡时下水很慢'],
  [20001, 561101, 4, 1200, '入户门锁舌卡顿，需要用力才能关上', { maintain_money: '120', ...online }],
  [20001, 561206, 5, 1400, '阳台推拉门的滑轮坏了，推起来很费劲'],
  [20001, 561101, 8, 2000, '1单元电梯厅的感应灯不亮，晚上回家看不清路'],
  [20001, 561101, 11, 2000, '可视对讲听不到声音，访客按铃后只能看到画面'],
  [20001, 561206, 14, 2000, '次卧窗户密封条老化，下雨时会渗水进来', pictures('window')],
  [20001, 561101, 18, 2000, '热水器水压不足，厨房有热水，卫生间几乎没有'],
  [20001, 561101, 21, 2000, '墙面插座没有电，同一排的其他插座正常'],
  [20001, 561206, 27, 2000, '马桶水箱一直进水，停不下来'],
  [20001, 561101, 33, 2000, '儿童房的门把手脱落'],
  [20001, 561101, 41, 2000, '厨房油烟机的止逆阀关不严，会闻到别家的油烟'],
  [20001, 561101, 50, 2000, '地下车库 B1-037 车位上方滴水，车顶有水渍'],
  [20001, 561101, 63, 2000, '信报箱的锁打不开，钥匙转不动'],
  [20001, 562103, 1, 1000, '露台排水口被落叶堵住了'],
  [20001, 561101, 6, 1100, '隔壁单元装修，中午十二点还在用电钻，影响老人休息', complaint()],
  [20001, 561101, 29, 2000, '快递柜占用了消防通道，请协调移走', complaint()],
  [20011, 561201, 1, 1000, '2幢门口的垃圾桶连续三天没有及时清运，气味很大，还招来了流浪猫狗。', complaint('wastebasket', 'cat', 'dog')],
  [20012, 561102, 2, 1000, '电动车停在单元门厅里充电，向门岗反映过两次都没人管', complaint('motor-scooter')],
  [20013, 561103, 3, 1000, '广场舞的音响晚上九点半以后还在放，孩子没法睡觉', complaint()],
  [20011, 561104, 4, 1200, '有住户在中心花园遛狗不牵绳，吓到了小朋友', complaint('dog')],
  [20012, 561105, 5, 1200, '地下车库入口的道闸经常失灵，早高峰要排很久的队', complaint()],
  [20013, 561303, 7, 1200, '3幢电梯轿厢一周没有打扫', complaint()],
  [20011, 561301, 10, 1400, '夜间门岗无人值守，外卖车随意进出', complaint()],
  [20011, 561201, 1, 1000, '卫生间角阀爆裂，已经关了总阀，家里现在没法用水。', { ...forSteward('1'), ...pictures('sink', 'basin') }],
  [20012, 561102, 2, 1000, '中心花园东侧有两盏路灯不亮，老人晚上散步不安全', forSteward('3', outdoors)],
  [20013, 561103, 3, 1000, '书房的纱窗脱轨，想请师傅装回去', forSteward('4')],
  [20011, 561104, 4, 1100, '儿童游乐区的秋千链条磨损严重', forSteward('3', outdoors)],
  [20012, 561105, 9, 2000, '厨房下水管堵塞，水槽积水', forSteward('4')],
  [20011, 561201, 24, 2000, '洗手盆的龙头关不紧，一直滴水', forSteward('4')],
  [20001, 561101, 6, 1000, `园区绿化养护现场整改：${scannedWords}`, scanned],
  [20001, 561101, 6, 1000, `园区绿化养护复查回访：${scannedWords}`, scanned],
  [20002, 561206, 0, 900, '厨房燃气报警器每隔几分钟响一声，屏幕显示低电量'],
  [20002, 561206, 12, 2000, '卫生间的浴霸有两个灯不亮'],
]

/** Today's were reported an hour ago, all others in the morning of their day. */
function reportedAt(now: Date, daysAgo: number) {
  if (!daysAgo) return now.getTime() - HOUR
  return daysLater(now, -daysAgo).setHours(9, (daysAgo * 13) % 60, 0)
}

function seedRepair(world: World, [person, serv_id, daysAgo, status, event_content, more]: (typeof seeds)[number]) {
  const reported = reportedAt(world.now, daysAgo)
  const repair = newRepair(world, residentOf(world, person)!, { serv_id, event_content, ...more }, new Date(reported))
  const [work] = repair.workList
  Object.assign(work, structuredClone(more?.order))
  const steps = statuses.filter(one => one > 900 && one <= status)
  steps.forEach((step, at) => moveRepair(world, repair, step, new Date(reported + (at + 1) * 1.4 * HOUR)))
  if (status === 2000) {
    work.workEvaluate = { evaluate_score: 5, note: '师傅准时上门，活儿干得仔细。', evaluate_item: '', evaluate_item_name: '' }
    if (repair.event_type === '2') work.audit = { duty_judge_name: '管理责任', degree_judge_name: '一般', note: '已按期整改。' }
  }
  return repair
}

/** The work events of a world, newest first. */
export const repairs = slice<Repair[]>('repairs', world => seeds
  .map(seed => seedRepair(world, seed))
  .sort((one, other) => other.create_date.localeCompare(one.create_date)))
