/*
 * Runs the membership: what each level looks like, its benefits and coupon packs, and the growth
 * that raises a person's level. On loading, the table of levels produces the card images, the
 * packs and their registration, so those steps depend on their order. Requests combine these fixed
 * tables with the person's growth. Growth for partner orders is credited when the app reports
 * completed tasks, and a shared set of order ids keeps an order from counting twice.
 */
import { drawing, okData, ok, slice, type Handlers } from '../core/index.ts'
import { giftPack, timesClaimed, type GiftPack } from '../state/gift-packs.ts'
import { addGrowth, growthRecordsOf, levelOf, thresholds } from '../state/growth.ts'
import { newOrdersOf } from '../state/orders.ts'
import type { Partner } from '../state/partners.ts'
import { completePartnerTasks, pointsTaskRows } from '../state/points-tasks.ts'
import { rule, ruleText } from '../state/rules.ts'

/**
 * The position gives the level, from 1 to 5, so the order of the entries matters. The cards, packs
 * and gift ids below are all derived from this list.
 */
const levels = [
  { name: '萌芽', from: '#eef0f4', to: '#c3c7d3', ink: '#4e536a' },
  { name: '青苗', from: '#f7ebdd', to: '#dbbd9d', ink: '#775d43' },
  { name: '抽穗', from: '#e8f0fd', to: '#aec3e8', ink: '#304469' },
  { name: '金穗', from: '#fff3d6', to: '#edc578', ink: '#905f0c' },
  { name: '丰收', from: '#efedff', to: '#b8b4ee', ink: '#48488d' },
].map((look, at) => ({ ...look, level: at + 1 }))

type Level = typeof levels[number]

/** A level's card: its name at the top left, an ear of grain that grows with the level, and room for the page's words. */
function card(file: string, { level, name, from, to, ink }: Level, size: [number, number], note = '') {
  const [width, height] = size
  // Each grain sits 30 units below the one before, and the level sets how many there are: level 3
  // draws them at 0, 30 and 60.
  const grain = (at: number) => `<path transform="translate(0 ${at * 30})" d="M0 0C-34-4-44-24-44-44-16-42 0-26 0 0 0-26 16-42 44-44 44-24 34-4 0 0z"/>`
  const words = (y: number, fontSize: number, text: string) =>
    `<text x="32" y="${y}" font-size="${fontSize}" font-weight="700" font-family="system-ui, PingFang SC, sans-serif" fill="${ink}">${text}</text>`
  // The result is a path without an origin, such as `/images/member/club-v3.png`; handlers put the
  // origin in front.
  return drawing(`/images/member/${file}-v${level}.png`, {
    size,
    svg: `<linearGradient id="face" x2="1" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>
      <rect width="${width}" height="${height}" fill="url(#face)"/>
      <circle cx="${width - 150}" cy="${height * 0.4}" r="${height * 0.62}" fill="#fff" opacity=".28"/>
      <g transform="translate(${width - 210} 92) rotate(20)" fill="${ink}" opacity=".14">
        ${Array.from({ length: level }, (_, at) => grain(at)).join('')}<path d="M-3 0h6v${height}h-6zM0-16C-20-36-14-58 0-74 14-58 20-36 0-16z"/>
      </g>
      ${words(74, 44, `V${level} ${name}会员`)}${words(height - 40, 28, note)}`,
  })
}

const icon = (motif: string) => drawing(`/images/member/${motif}.png`, { layout: 'sticker', motif, size: [96, 96] })

/**
 * `from` is the lowest level that enjoys the benefit, and higher levels keep it. Level 2 therefore
 * shows three: both entries from 1 and the one from 2.
 */
const equities = [
  { from: 1, name: '禾穗券包', remark: '等级专属礼券', icon: icon('sheaf-of-rice') },
  { from: 1, name: '禾豆兑换', remark: '好物随心换', icon: icon('wrapped-gift') },
  { from: 2, name: '生日礼遇', remark: '生日当天领券', icon: icon('birthday-cake') },
  { from: 3, name: '活动优先', remark: '园区活动先报名', icon: icon('admission-tickets') },
  { from: 4, name: '上门保养', remark: '每年一次免费', icon: icon('hammer-and-wrench') },
  { from: 5, name: '专属管家', remark: '一对一服务', icon: icon('crown') },
]

const cards = levels.map(level => ({
  level: level.level,
  backgroundImg: card('club', level, [690, 220]),
  icon: card('level', level, [590, 268]),
}))
// Called only to register the images; the returned paths are not kept.
for (const level of levels) card('bag', level, [600, 260], '禾穗专属券包 · 每级可领一次')

drawing('/images/common/mine_accessory.png', { icon: 'next', tone: 'grey' })
drawing('/images/member/ticket-bg.png', { layout: 'backdrop', palette: 'night', size: [750, 650] })
drawing('/images/member/birthday-bg.png', {
  layout: 'poster', palette: 'pink', text: '生日快乐\n禾邻陪您过生日', motif: ['birthday-cake', 'balloon', 'wrapped-gift'], size: [750, 900],
})

// The levels' packs have the ids 1 to 5.
const BIRTHDAY = 6
/**
 * Values grow with the level, but not all thresholds do. Level 3 gets 1500 off 15000, 2150 off
 * 10000 for home services, and 6000 off 90000 for travel.
 */
const packs = new Map<number, GiftPack>(levels.map(({ level }) => [level, {
  name: `V${level}禾穗专属券包`,
  coupons: [
    { name: '禾品买买通用券', amount: 500 * level, threshold: 5000 * level },
    { name: '到家服务立减券', amount: 500 + 550 * level, threshold: 10_000, partner: 'home' },
    { name: '禾邻旅行出游券', amount: 2000 * level, threshold: 30_000 * level, partner: 'travel' },
  ],
  // Returns the reason for a refusal, or undefined once the person has reached the pack's level.
  // Higher levels may still take the packs of lower ones.
  refusal: (_, person) => (levelOf(person) < level ? '您还未达到该等级' : undefined),
}]))
packs.set(BIRTHDAY, {
  name: '禾穗生日礼券',
  coupons: [
    { name: '生日蛋糕券', amount: 3000, threshold: 12_800 },
    { name: '生日鲜花券', amount: 1500, threshold: 6800 },
    { name: '全屋保洁券', amount: 2000, threshold: 10_000, partner: 'home' },
  ],
  // Gives a reason whoever asks, unlike the level packs.
  refusal: () => '生日当天自动发放',
})
const codeOf = (id: number) => `MEMBER${id}`
// Runs after the birthday pack has joined the map, or that one would stay unregistered. The codes
// run from MEMBER1 to MEMBER6.
for (const [id, pack] of packs) giftPack(codeOf(id), pack)

/**
 * `partner` ties a task to orders placed there; a task without one gets a null `privilegePath`.
 * `taskName` doubles as the key by which the app reports a task, so renaming one here alone would
 * stop its growth.
 */
const tasks: { taskName: string, taskValue: number, description: string, icon: string, url: string, partner?: Partner }[] = [
  { taskName: '禾品买买下单', taskValue: 100, description: '每完成一笔订单即可获得', icon: icon('shopping-cart'), url: '/pages/index/index', partner: 'shop' },
  { taskName: '到家服务下单', taskValue: 150, description: '预约保洁、清洗等上门服务', icon: icon('broom'), url: '/pages/index/index', partner: 'home' },
  { taskName: '旅游出行下单', taskValue: 200, description: '预订门票、酒店或线路', icon: icon('luggage'), url: '/pages/index/index', partner: 'travel' },
  { taskName: '报事报修', taskValue: 10, description: '发现问题，随手告诉管家', icon: icon('memo'), url: '/page_repair/vaziv/new_repair_add' },
]
/**
 * Ids of orders that have already given growth. Reports can be repeated, and this set makes the
 * repeats harmless.
 */
const creditedOrders = slice('orders credited with growth', () => new Set<number>())

rule('member_area', ruleText({
  会员等级: [
    `会员分为 V1 至 V5 五个等级，成长值分别达到 ${thresholds.join('、')} 时自动升级。`,
    '等级越高，可享受的<strong>专属权益</strong>越多。',
  ],
  如何获得成长值: ['缴纳物业费、评价维修服务、参加园区活动。', '在禾品买买、到家服务或旅游出行下单；订单退款时扣回相应成长值。'],
  会员权益: ['每达到一个等级，可领取一次该等级的禾穗专属券包。', '填写生日信息后，生日当天发放生日礼券。'],
}))

/**
 * In the level cards, `thresholds` counts from 0 and levels from 1, so `thresholds[level]` is the
 * growth needed for the next level: the card of level 2 reads the third threshold. The shortfall
 * never drops below zero, and the top level has null. `isUnLock` is 1 for levels still above the
 * person's own and 0 for those reached.
 */
export default {
  'GET /riru-dare/crmeb/visit/getUserExpLevelCardInfos': ({ person, origin }) => okData({
    userLevel: { level: levelOf(person), expValue: person.growth },
    experienceLevelList: cards.map(({ level, backgroundImg, icon: face }) => ({
      level,
      backgroundImg: origin + backgroundImg,
      icon: origin + face,
      needExpUpGrades: level < thresholds.length ? Math.max(0, thresholds[level] - person.growth) : null,
      isUnLock: level > levelOf(person) ? 1 : 0,
      equityList: equities.filter(({ from }) => from <= level).map(({ name, remark, icon: path }) => ({ name, remark, icon: origin + path })),
    })),
  }),

  'POST /riru-dare/crmeb/visit/getExperienceDetailList'({ world, person, number }) {
    // The sign moves into `isAdd`: -100 goes out as 100 with `isAdd` false.
    const all = growthRecordsOf(world, person).map(({ taskName, amount }) => ({ taskName, isAdd: amount > 0, expValue: Math.abs(amount) }))
    // Pages count from 1: page 2 with a limit of 20 ends at 40 and takes entries 20 to 39. `total`
    // counts all records, not just the page.
    const end = number('page', 1) * number('limit', 20)
    return okData({ list: all.slice(end - number('limit', 20), end), total: all.length })
  },

  // `parentTask` 1 asks for the tasks that give growth, 0 for those that give points.
  'GET /riru-dare/crmeb/visit/getUserPointsOrExpTaskList': ({ world, person, number, origin }) => okData(number('parentTask') !== 1
    ? pointsTaskRows(world, person, origin)
    : tasks.map(({ partner, ...task }, at) =>
        ({ ...task, id: 101 + at, icon: origin + task.icon, privilegePath: partner ? `${origin}/partner/${partner}/` : null }))),

  'POST /riru-dare/crmeb/task/thirdTaskComplete'({ world, person, list }) {
    // The same reported list is used twice: the task codes go to the points tasks here, the names
    // and types to growth below.
    completePartnerTasks(world, person, list<{ taskCode: string }>().map(({ taskCode }) => taskCode))
    const reported = list<{ taskName: string, type: number }>().filter(({ type }) => type === 1).map(({ taskName }) => taskName)
    for (const order of newOrdersOf(world, person)) {
      // An order counts only if the report names the task of its partner. One reported name covers
      // several orders: two new shop orders give 100 each.
      const task = tasks.find(({ partner, taskName }) => partner === order.partner && reported.includes(taskName))
      // An order without a reported task is passed over unmarked, so it isn't taken for one that
      // has already been credited.
      if (!task || creditedOrders(world).has(order.id)) continue
      creditedOrders(world).add(order.id)
      addGrowth(world, person, task.taskValue, task.taskName)
    }
    return ok()
  },

  'GET /riru-dare/crmeb/visit/getUserGiftIds': ({ number }) => okData(number('type') === 2 ? [BIRTHDAY] : levels.map(({ level }) => level)),

  'POST /riru-dare/mobile/giftPackage/queryGiftPackageByIdList': ({ world, person, list }) =>
    ok(list<number>('giftPackIdList').filter(id => packs.has(id)).map(id => ({
      giftPackCode: codeOf(id),
      giftPackType: id === BIRTHDAY ? 2 : 1,
      receivingCount1: timesClaimed(world, person, codeOf(id)),
      couponConfigList: packs.get(id)!.coupons
        .map(({ name, amount, threshold }) => ({ couponName: name, couponAmount: amount, couponThreshold: threshold })),
    }))),
} satisfies Handlers
