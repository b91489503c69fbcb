/*
 * Follows a repair from the resident's side: viewing it, accepting the work, rating it and looking
 * up prices. A handler first gets the repair through repairOf or the stricter waitingRepair, which
 * throw refusals, and then moves its status with moveRepair. Acceptance leads from 1200 to 1400
 * and rating from 1400 to 2000; a control can push a repair forward in place of staff. Price
 * pictures are drawn once, at loading.
 */
import { control, drawing, drawings, okStatus, refuseStatus, relations, stop, type Call, type Handlers } from '../core/index.ts'
import { moveRepair, repairs, statuses, statusNames, type RepairStatus } from '../state/repairs.ts'

/** The repair that a request names. The people of its house may see it. */
function repairOf({ world, person, number }: Call, id: unknown = number('event_id')) {
  const repair = repairs(world).find(one => one.event_id === Number(id))
  // The reporter sees the repair even without a tie to the house; others need a relation to that
  // house in state 1.
  const sees = repair && (repair.create_user === person.cust_id
    || relations(world).some(one => one.cust_id === person.cust_id && one.serv_id === repair.serv_id && one.state === 1))
  // A repair that does not exist and one that is hidden get the same answer.
  if (!sees) throw stop(refuseStatus('没有找到这条报事'))
  return repair
}

/** The same for what only the reporter may do, and only while the repair waits for it. */
function waitingRepair(call: Call, status: RepairStatus, id?: unknown) {
  const repair = repairOf(call, id)
  if (repair.create_user !== call.person.cust_id) throw stop(refuseStatus('仅报事人本人可以操作'))
  // Stops a second tap on the same button: after the first, the status has moved on.
  if (repair.status_cd !== status) throw stop(refuseStatus(`该报事${repair.status_name}，请勿重复操作`))
  return repair
}

const nextFields = { event_id: '编号（空为最新）', status: '状态（空为下一步）' }

control('repair/next', { title: '推进报修，例如到“待验收”', fields: nextFields }, ({ world, text }) => {
  const id = text('event_id')
  // Without an id, the first repair of event type 1 is taken.
  const repair = repairs(world).find(one => (id ? String(one.event_id) === id : one.event_type === '1'))
  if (!repair) throw stop(refuseStatus('没有这条报事'), 404)
  // Without a wanted status, the first one above the current status is taken, so statuses must be
  // in ascending order.
  const wanted = statuses.find(one => (text('status') ? statusNames[one] === text('status') : one > repair.status_cd))
  // Moves go forward only. An unknown name, the current status and an earlier one are all refused.
  if (!wanted || wanted <= repair.status_cd) throw stop(refuseStatus(`该报事已是“${repair.status_name}”`), 409)
  // Step by step, so that the progress tells of each.
  for (const status of statuses) if (status > repair.status_cd && status <= wanted) moveRepair(world, repair, status)
  // The first work order is read without a check, so the repair must have at least one by now.
  const { event_id, workList: [{ work_id }], event_content, status_name } = repair
  return { event_id, work_id, event_content, status_name }
})

/**
 * The row gives the stars, from one to five. The third tag of the last row gets code 5 * 100 + 2 =
 * 502 and the name 5星-态度亲切-维修, listed under S5.
 */
const praise = [
  ['迟迟未上门', '态度冷淡', '问题没解决'],
  ['上门不准时', '沟通不畅', '收尾不干净'],
  ['基本解决', '速度一般', '仍需改进'],
  ['服务热情', '处理及时', '讲解清楚'],
  ['准时上门', '技术专业', '态度亲切', '收尾整洁', '耐心细致'],
]

/** Tags for one to five stars. The app shows what stands between the two "-". */
const evaluateTags = Object.fromEntries(praise.map((names, at) =>
  [`S${at + 1}`, names.map((name, tag) => ({ code_id: (at + 1) * 100 + tag, code_name: `${at + 1}星-${name}-维修` }))]))

/**
 * One rating as the app sends it, for one work order. The ids are unknown because they may come as
 * text or number; they are converted before comparing.
 */
interface Evaluation {
  event_id: unknown
  work_id?: unknown
  evaluate_score: number
  evaluate_item: string
  evaluate_item_name: string
  note: string
}

drawings('/images/repair', 'blue', {
  'evaluate_logo.png': { layout: 'sticker', motif: ['clipboard', 'hammer-and-wrench', 'glowing-star'], size: [200, 160] },
  'sink.png': { setting: 'room', motif: ['shower', 'wrench', 'droplet'], size: [600, 600] },
  'basin.png': { setting: 'room', motif: ['bucket', 'sponge', 'droplet'], size: [600, 600] },
  'window.png': { setting: 'room', motif: ['window', 'sweat-droplets'], size: [600, 600] },
})

const priceTables = {
  水电维修: {
    更换水龙头: '40 元/个', 更换角阀: '30 元/个', 疏通地漏: '60 元/次', 疏通马桶: '80 元/次', 更换开关插座: '20 元/个', 检修线路: '80 元/小时',
  },
  门窗五金: { 更换锁芯: '60 元/把', 更换门窗滑轮: '50 元/扇', 更换密封条: '15 元/米', 安装窗帘杆: '50 元/根' },
}

/**
 * Draws one picture per table and keeps its address. The position of a table gives the file its
 * number, so the first is price1.png.
 */
const pricePictures = Object.entries(priceTables).map(([title, prices], table) => {
  const path = `/images/repair/price${table + 1}.png`
  const rows = Object.entries(prices).map(([work, price], at) => `<g transform="translate(0 ${140 + at * 80})">
    <rect width="750" height="80" fill="${at % 2 ? '#fff' : '#f3f6fd'}"/>
    <text x="50" y="50">${work}</text><text x="700" y="50" text-anchor="end">${price}</text></g>`)
  // Rows start at 140 and take 80 each, which leaves 40 below the last: four rows give 180 + 320 =
  // 500.
  const height = 180 + rows.length * 80
  drawing(path, {
    size: [750, height],
    svg: `<rect width="750" height="${height}" fill="#fff"/><g font-family="system-ui, PingFang SC, sans-serif" font-size="30" fill="#333">
      <text x="375" y="88" font-size="38" font-weight="600" text-anchor="middle">${title}</text>${rows.join('')}</g>`,
  })
  // The drawing is registered under the plain path, while the app is given the one with the
  // prefix.
  return `/public/app${path}`
})

export default {
  'POST /web-cust/mobile/cust/workevent/custWorkEventItemQueryBatchQuery': call => ({ work_event: repairOf(call) }),

  'POST /web-cust/mobile/cust/WorkEventHandle/updateWorkYs'(call) {
    moveRepair(call.world, waitingRepair(call, 1200), 1400)
    return okStatus()
  },

  'POST /web-cust/mobile/cust/workevent/exitScoreList'(call) {
    const { workList } = repairOf(call)
    return {
      workList,
      work_evaluate_item: evaluateTags,
      totalMoney: workList.reduce((sum, work) => sum + Number(work.maintain_money), 0),
    }
  },

  'POST /web-cust/mobile/cust/WorkEventHandle/custCheckBatchPass'(call) {
    const evaluations = call.list<Evaluation>('pjData')
    // The first rating names the repair for the whole batch. With an empty list the id is
    // undefined, so the default in repairOf applies and event_id is read from the request.
    const repair = waitingRepair(call, 1400, evaluations[0]?.event_id)
    for (const { work_id, evaluate_score, evaluate_item, evaluate_item_name, note } of evaluations) {
      // A rating whose work order is not part of this repair is skipped.
      const work = repair.workList.find(one => one.work_id === Number(work_id))
      if (work) work.workEvaluate = { evaluate_score, evaluate_item, evaluate_item_name, note }
    }
    // Closing comes after the ratings are stored, and it makes waitingRepair refuse a second
    // submission.
    moveRepair(call.world, repair, 2000)
    return okStatus()
  },

  'POST /web-cust/v2/mobile/cust/workevent/getMaintianPriceTable': () => ({ data: { dataList: [{ picture_path: pricePictures.join(';') }] } }),
} satisfies Handlers
