/*
 * Runs the evaluation of services through QR codes posted around an estate. A code leads to a
 * `Point`, whose status, standards and responsible people the page asks for before it posts an
 * evaluation. Evaluations live in a list per world, newest first, and start unhandled; the control
 * can split one into two repair events, whose ids it then carries. Residents read back their own
 * evaluations, and through those ids the work done on each event.
 */
import QRCode from 'qrcode'
import {
  control, dateTime, daysLater, exhibit, houses, htmlPage, okMsg, plain, refuse, refuseMsg, residentOf, slice, staffOf, stop,
  type Call, type Handlers, type World,
} from '../core/index.ts'
import { addRepair, moveRepair, repairs, scannedPictures, scannedWords } from '../state/repairs.ts'

interface Point {
  two_dimensional_code_id: number
  service_id: number
  paste_location: string
  evaluate_title: string
  /** By what is looked at. */
  standards: Record<string, string>
  /**
   * A withdrawn point stays in the list, so its code can still be shown and tried. The status
   * check and the posting of an evaluation treat it like an unknown one, and the list of paste
   * locations leaves it out.
   */
  withdrawn?: true
}

/**
 * One object shared by several points, so an edit here changes the standards of each of them. Each
 * key becomes a row's `focus_point`.
 */
const cleaning = {
  地面: '每日清扫两次\n无垃圾、无积水、无明显污渍',
  电梯轿厢: '每日擦拭一次\n按键每日消毒\n镜面无手印',
}

const points: Point[] = [
  { two_dimensional_code_id: 1, service_id: 561, paste_location: '1幢一楼大堂', evaluate_title: '大堂保洁服务', standards: cleaning },
  {
    two_dimensional_code_id: 2, service_id: 561, paste_location: '南门门岗', evaluate_title: '门岗秩序服务',
    standards: { 值守: '24小时有人在岗\n着装整齐，主动问好', 出入管理: '访客核实后放行\n大件物品凭放行条出门' },
  },
  {
    two_dimensional_code_id: 3, service_id: 561, paste_location: '中心花园', evaluate_title: '园区绿化养护',
    standards: { 草坪: '每月修剪，无大片枯黄', 步道: '落叶当日清理' },
  },
  { two_dimensional_code_id: 4, service_id: 561, paste_location: '原售楼处', evaluate_title: '接待服务', standards: cleaning, withdrawn: true },
  { two_dimensional_code_id: 5, service_id: 562, paste_location: '会所前厅', evaluate_title: '会所保洁服务', standards: cleaning },
]

const pointOf = ({ number }: Call) => points.find(one => one.two_dimensional_code_id === number('two_dimensional_code_id'))

const postedCodes = ({ origin }: Call) => points.map(({ two_dimensional_code_id, service_id, paste_location, withdrawn }) => ({
  name: paste_location + (withdrawn ? '（已失效）' : ''),
  link: `${origin}/tq-vaziv/#/page_evaluate/evaluate?two_dimensional_code_id=${two_dimensional_code_id}&service_id=${service_id}&oper_channels=custApp`,
}))

// The label is the point's name from the fixed list above; the link is escaped because its query
// holds ampersands.
exhibit('张贴的评价二维码', async call => (await Promise.all(postedCodes(call).map(async ({ name, link }) =>
  `<figure><img src="${await QRCode.toDataURL(link, { margin: 2 })}" alt=""><figcaption><a href="${plain(link)}">${name}</a></figcaption></figure>`))).join(''))

interface Evaluation {
  evaluate_inst_id: number
  service_id: number
  /**
   * Null when the evaluation was sent without a user; such an entry appears in no resident's own
   * list.
   */
  create_user: number | null
  create_date: string
  evaluate_title: string
  evaluate_label_note: string
  upload_img_url: string
  /**
   * -1 means no grade was given, which is also what a newly posted evaluation holds.
   */
  grade: number
  suggest: string | null
  is_callback: number
  cust_name: string
  phone_number: string
  /**
   * 10 is open and the one state the control will split; 30 is set together with `eventIds`. The
   * older seeded entries have 20.
   */
  status_cd: 10 | 20 | 30
  /**
   * Empty until the split. The detail endpoint sends one row per id, so two ids give two rows that
   * differ in `event_id`, and an empty list still gives one row, with `event_id` null.
   */
  eventIds: number[]
}

/**
 * `fields` is spread last, so a caller can replace any default, including the date and the status
 * that seeding needs to set.
 */
function newEvaluation(world: World, { service_id, evaluate_title }: Point, fields: Partial<Evaluation>): Evaluation {
  return {
    evaluate_inst_id: world.newId(), service_id, evaluate_title, create_user: null, create_date: dateTime(world.now),
    evaluate_label_note: '', upload_img_url: '', grade: -1, suggest: null, is_callback: 0, cust_name: '', phone_number: '',
    status_cd: 10, eventIds: [], ...fields,
  }
}

/** Makes two work events of an evaluation; both wait among the steward's orders. */
function split(world: World, evaluation: Evaluation) {
  const { cust_name, phone_number } = evaluation
  // Without a known resident the events are filed under customer 0, with the name and phone from
  // the form. `chaiWork` compares the customer too, so it finds such events only for a caller
  // whose own id is 0.
  const person = residentOf(world, evaluation.create_user) ?? { cust_id: 0, cust_name, contact: phone_number }
  // An event must belong to a house, while an evaluation knows just its estate, so the first house
  // there is used. An estate with evaluations therefore needs at least one house.
  const house = houses(world).find(one => one.service_id === evaluation.service_id)!
  evaluation.status_cd = 30
  evaluation.eventIds = ['现场整改', '复查回访'].map(task => {
    // The text ends with the evaluation's own words, and the seeding of `evaluations` relies on
    // that ending to find events again. Pictures are joined by commas here but by semicolons in a
    // repair, hence the replacement.
    const event = addRepair(world, person, {
      serv_id: house.serv_id, event_content: `${evaluation.evaluate_title}${task}：${evaluation.evaluate_label_note}`,
      picture: evaluation.upload_img_url.replaceAll(',', ';'), link_man: cust_name, link_phone: phone_number, channelName: '扫码评价',
      person_liable: staffOf(world, 'steward')!.system_user_id,
    })
    moveRepair(world, event, 1000)
    return event.event_id
  })
}

/**
 * `point` is an index into `points`, not a code id: 2 picks the third entry, whose id is 3.
 * Reordering `points` would move the seeds to other places.
 */
const seeds: [point: number, grade: number, words: string, more?: Partial<Evaluation>][] = [
  [2, 3, scannedWords, {
    upload_img_url: scannedPictures.join(','), is_callback: 1, cust_name: '周雨禾', phone_number: '13800000001',
  }],
  [1, 5, '夜班师傅帮我把行李送到了楼下，非常感谢！'],
  [2, 4, '草坪修剪得很整齐。', { suggest: '希望能多种一些开花的植物。' }],
  [1, -1, '早高峰放行很快。'],
]

/** Newest first. */
const evaluations = slice('scan evaluations', world => Array.from({ length: 12 }, (_, at) => {
  // The four seeds repeat over the twelve entries, so entry 5 uses seed 1.
  const [point, grade, evaluate_label_note, more] = seeds[at % seeds.length]
  // Dates step back six days at a time, from 6 days ago for the first entry to 72 for the last,
  // which keeps the list newest first. The first two entries start as open, the rest with 20.
  const evaluation = newEvaluation(world, points[point], {
    create_user: 20001, create_date: dateTime(daysLater(world.now, -6 - at * 6)), grade, evaluate_label_note, status_cd: at > 1 ? 20 : 10, ...more,
  })
  // Only the newest entry is tied to repairs that already exist, matched by the closing words. If
  // there are any, it takes their ids and counts as split; otherwise it stays open and the control
  // can split it.
  const events = repairs(world).filter(one => at === 0 && one.event_content.endsWith(scannedWords))
  if (events.length) Object.assign(evaluation, { status_cd: 30, eventIds: events.map(one => one.event_id) })
  return evaluation
}))

control('evaluate/split', { title: '把扫码评价拆成两张工单', fields: { id: '编号，留空为最新一条' } }, ({ world, number }) => {
  // An id of 0 matches whichever entry comes first, so the newest open evaluation is taken. A
  // given id matches only while that evaluation is still open, so none is split twice.
  const evaluation = evaluations(world).find(one => one.status_cd === 10 && [0, one.evaluate_inst_id].includes(number('id')))
  if (!evaluation) throw stop(refuse('没有未处理的评价'), 404)
  split(world, evaluation)
  return { evaluate_inst_id: evaluation.evaluate_inst_id }
})

/**
 * Both the list and the detail go through this filter, so an id that belongs to another resident
 * or estate gives an empty result rather than an error.
 */
const ownEvaluations = ({ world, person, number }: Call) =>
  evaluations(world).filter(one => one.create_user === person.cust_id && one.service_id === number('service_id'))

export default {
  /** For the scanner's stand-in. */
  'GET /posted-codes': postedCodes,

  'GET /web-bus/mobile/quesQrCodeInfoController/getQrCodeStatus'(call) {
    const point = pointOf(call)
    return { qrStatus: point && !point.withdrawn ? 1000 : 1100 }
  },

  'POST /web-bus/mobile/quesQrCodeInfoController/getServiceStandardsInfo'(call) {
    // An unknown code falls back to an empty object and so to an empty list. A withdrawn point
    // still shows its standards.
    const { evaluate_title, standards = {} } = pointOf(call) ?? {}
    return Object.entries(standards).map(([focus_point, service_standards_content]) => ({ evaluate_title, focus_point, service_standards_content }))
  },

  'POST /web-bus/mobile/quesQrCodeInfoController/getPointPersonInfo': call =>
    Object.entries(pointOf(call) ? { 责任人: 'repairer', 监督人: 'steward' } : {}).map(([person_type, account]) => {
      const { staff_name, mob_no } = staffOf(call.world, account)!
      return { person_type, staff_name, mob_no }
    }),

  'POST /web-extend/mobile/scanEvaluate/addScanEvaluateInster'(call) {
    const { world, text, number } = call
    const point = pointOf(call)
    // Checked again on posting, since a client can post without asking for the status first.
    if (!point || point.withdrawn) return refuseMsg('二维码已失效')
    // 0 becomes null, so that an evaluation without a user is never compared as customer 0.
    const create_user = number('create_user') || null
    // Added at the front, because the control takes the first open entry as the newest.
    evaluations(world).unshift(newEvaluation(world, point, {
      create_user, evaluate_label_note: text('evaluate_label_note'), upload_img_url: text('upload_img_url'),
      is_callback: number('is_callback'), cust_name: text('cust_name'), phone_number: text('phone_number'),
    }))
    return { ...okMsg('success'), oper_channels: text('oper_channels'), service_id: point.service_id, create_user }
  },

  'GET /web-extend/mobile/html/scanQr/result.html': () =>
    htmlPage('感谢您的评价', '<p class="quiet">我们已经收到，会尽快处理。</p>', 'body { padding-top: 120px; text-align: center }'),

  'POST /web-extend/MyScanEvaluateController/initMyScanEvaluate': call => call
    .page(ownEvaluations(call).filter(one => [one.evaluate_title, one.evaluate_label_note].some(words => words.includes(call.text('particiPation')))))
    .map(({ evaluate_inst_id, evaluate_title, grade, create_date, status_cd }) =>
      ({ evaluate_inst_id, evaluate_title, grade, create_date, status_cd })),

  'POST /web-extend/MyScanEvaluateController/initEvaluate': call => ownEvaluations(call)
    .filter(one => one.evaluate_inst_id === call.number('evaluate_inst_id'))
    .flatMap(({ eventIds, ...evaluation }) => (eventIds.length ? eventIds : [null]).map(event_id => ({ ...evaluation, event_id }))),

  'POST /web-extend/MyScanEvaluateController/chaiWork': ({ world, person, number }) => repairs(world)
    .filter(one => one.event_id === number('event_id') && one.cust_id === person.cust_id)
    .flatMap(event => event.workList.map(({ work_content, workLogList }) => ({ work_content, work_log: workLogList }))),

  'POST /web-extend/scanEvaluate/queryPasteLocation': ({ number }) => points
    .filter(one => one.service_id === number('service_id') && !one.withdrawn)
    .map(({ two_dimensional_code_id, paste_location }) => ({ two_dimensional_code_id, paste_location })),
} satisfies Handlers
