/*
 * Moves residents along a board by die rolls and hands out what lies on the cell they reach. A
 * roll spends a chance, advances the walker and then looks up the prize of the new step. One set
 * per world records what is gone, both goods on the board and offers in the sale, so residents
 * compete for them. The ranking sets fixed rivals beside the resident, until a control closes it,
 * gives the first prize and leaves notices for the winner.
 */
import {
  control, day, draw, drawings, ok, productPicture, refuse, residentOf, slice, stop, type Call, type Handlers, type Resident, type World,
} from '../core/index.ts'
import { couponPrize, prizeRecord } from '../state/campaign-prizes.ts'
import { campaign, playerOf, spendChance, type Task } from '../state/campaigns.ts'
import { setPrizeAddress, winOf, winPrize, type Address, type Prize } from '../state/prizes.ts'
import { rule, ruleText } from '../state/rules.ts'

// Labour Day: a board of prizes that a die leads along, goods for 0.1 yuan, and a ranking.

drawings('/images/labourDay', 'orange', {
  'banner.png': { layout: 'poster', text: '五一欢乐掷\n掷色子 · 赢金豆 · 步步有惊喜', motif: ['game-die', 'wrapped-gift', 'trophy'], size: [750, 600] },
  'share.png': { motif: 'game-die', size: [200, 200] },
  'tasks.png': { layout: 'sticker', text: '做任务', motif: 'spiral-calendar', size: [150, 160] },
  'ranking.png': { layout: 'sticker', text: '排行榜', motif: 'trophy', size: [150, 160] },
  'roll.png': { layout: 'goldButton', text: '掷色子', size: [326, 114] },
  'crest.png': { layout: 'sticker', motif: ['wrapped-gift', 'party-popper', 'game-die'], size: [419, 220] },
  'myPrizes.png': { layout: 'popup', text: '我的奖品', motif: ['wrapped-gift', 'trophy', 'game-die'], size: [662, 920] },
  'taskHead.png': { layout: 'banner', text: '做任务得次数\n每完成一次，多掷一次', motif: ['game-die', 'spiral-calendar'], size: [750, 200] },
  'snapUpFrame.png': { layout: 'frame', text: '0.1元抢好物', palette: 'red', size: [710, 380] },
  'snapUp.png': { layout: 'banner', text: '每晚20:00开抢\n好物只要0.1元\n立即抢购', motif: ['alarm-clock', 'shopping-bags'], palette: 'red', size: [638, 240] },
  'snapUpHead.png': { layout: 'banner', text: '限时抢购\n手快有，手慢无', motif: ['alarm-clock', 'shopping-bags'], palette: 'red', size: [750, 200] },
  'soldOut.png': { layout: 'badge', text: '已抢完', palette: 'grey' },
  'groupFrame.png': { layout: 'frame', text: '邻里拼团', palette: 'red', size: [710, 492] },
  'group.png': { layout: 'banner', text: '邻居一起买\n人越多，越划算', motif: ['watermelon', 'cherries', 'pineapple'], palette: 'green', size: [638, 240] },
  'productsTitle.png': { layout: 'title', text: '假日好物', motif: 'shopping-bags', size: [500, 110] },
})

/**
 * The remark is a JSON string that carries the type and a page address along with the task.
 */
const visit = (taskCode: string, taskName: string, type: string): Task =>
  ({ taskCode, taskName, description: '浏览页面，得1次机会', by: 'visit', most: 1, reward: 1, remark: JSON.stringify({ type, url: '/pages/index/index' }) })

const labourDay = campaign({
  code: 'TQ_QLJ_TOPIC240501',
  name: '五一欢乐掷',
  venue: { page: 'labourDay', slogan: '掷色子赢金豆', motif: 'game-die', palette: 'orange' },
  chances: 3,
  tasks: [
    visit('1', '逛禾品买买', '1'),
    visit('2', '逛禾邻旅行', '2'),
    visit('3', '逛禾客到家', '3'),
    { taskCode: '4', taskName: '商城下单', description: '任意下一单，得2次机会', by: 'order', most: 1, reward: 2 },
    { taskCode: '5', taskName: '邀请好友助力', description: '每位好友助力，得1次机会', by: 'help', most: 3, reward: 1 },
  ],
  rules: {
    掷色子: ['掷出几点就前进几格，停在哪一格就获得那一格的奖品，奖品领完即止。', '完成任务可获得更多次数。'],
    限时抢购: ['每晚20:00更新库存，抢到后凭优惠券以0.1元下单。'],
  },
})

// A second text under the campaign's code with "_1" added, so it is kept apart from the rules
// given above.
rule(`${labourDay.code}_1`, ruleText({
  如何得积分: ['每天前进格子数排在前10名的用户获得积分。', '活动截止前一天结束积分排名。'],
  如何领奖: ['总积分前三名获得实物金豆，可提前预留收件地址。'],
}))

/**
 * The image is a path without an origin; the handlers put the origin in front when they reply.
 */
const goods = (name: string, motif: string): Prize => ({ kind: 'goods', name, image: productPicture(motif) })

// The board.

const ROWS = 17
/** Row and column of every cell, both from 0, from the start to the end. */
const path = Array.from({ length: ROWS }, (_, up) => ROWS - 1 - up)
  .flatMap(row => [[0, 1, 2, 3, 4], [0], [4, 3, 2, 1, 0], [4]][row % 4].map(column => ({ row, column })))

/** They repeat along the path. Goods are there once on each of their cells. */
const cellPrizes = [
  undefined,
  couponPrize('5元购物券', 'shop', 5, 29),
  undefined,
  { kind: 'card', name: '视频会员月卡', image: productPicture('television') } as const,
  goods('无线耳机', 'headphone'),
  undefined,
  goods('水果礼盒', 'tangerine'),
  { ...couponPrize('30元出游券', 'travel', 30, 199), image: productPicture('luggage') },
  undefined,
  goods('柔软抱枕', 'teddy-bear'),
  { ...couponPrize('20元保洁券', 'home', 20, 99), image: productPicture('broom') },
]
/**
 * The list has 11 entries, so step 15 gives 15 % 11 = 4, the same headphones as step 4. Undefined
 * means an empty cell.
 */
const prizeAt = (step: number) => cellPrizes[step % cellPrizes.length]
const cellTypes = { coupon: 1, goods: 2, card: 3, points: 4 }
/**
 * Negative, so that they can't be mistaken for one of the cell types above.
 */
const [NO_PRIZE, GONE] = [-3, -4]

/** Steps of the path, and codes of goods on sale. */
const taken = slice('labour day prizes taken', () => new Set<number | string>([6, 'QG4']))

interface Walker {
  /**
   * Index into `path`, from 0 at the start to 52 at the end.
   */
  step: number
  /** Cells by day. */
  walked: Record<string, number>
  /** Where a prize of the ranking is to go. */
  reserved?: Omit<Address, 'company'>
  /**
   * Messages that wait for the resident. Asking for them empties the list, so they are delivered
   * once.
   */
  notices: Record<string, string>[]
}

const walkers = slice('labour day walkers', () => new Map<Resident, Walker>())

function walkerOf(world: World, person: Resident) {
  if (!walkers(world).has(person)) walkers(world).set(person, { step: 0, walked: {}, notices: [] })
  return walkers(world).get(person)!
}

/**
 * Finds the step that lies on a square of the grid, then its prize. Squares off the path get
 * nulls, which sets them apart from empty cells on it. Whether goods are already gone plays no
 * part here; that is decided on landing.
 */
function cellOf(origin: string, row: number, column: number) {
  const step = path.findIndex(cell => cell.row === row && cell.column === column)
  if (step < 0) return { prizeType: null, name: null, imgUrl: null }
  const prize = prizeAt(step)
  if (!prize) return { prizeType: NO_PRIZE, name: '谢谢参与', imgUrl: null }
  return { prizeType: cellTypes[prize.kind], name: prize.name, imgUrl: origin + prize.image }
}

const win = (call: Call, prize: Prize) => prizeRecord(call, winPrize(call.world, call.person, labourDay, prize))

/**
 * Goods are marked by step, not by name, so the headphones on step 4 and those on step 15 go
 * separately. Coupons and cards are never marked here and can be won again and again. Step 6
 * starts out as taken, so landing there gives GONE.
 */
function land(call: Call, step: number) {
  const prize = prizeAt(step)
  if (!prize) return { prizeType: NO_PRIZE }
  if (taken(call.world).has(step)) return { prizeType: GONE }
  if (prize.kind === 'goods') taken(call.world).add(step)
  return win(call, prize)
}

/**
 * Codes run from QG1 to QG4 by position. QG4, the teapot, is in the set of taken things from the
 * start, so one offer shows as sold out.
 */
const onSale = [['有机鸡蛋30枚', 'egg'], ['百花蜂蜜', 'honey-pot'], ['东北新米10斤', 'cooked-rice'], ['白瓷茶壶', 'teapot']]
  .map(([name, motif], at) => ({ prizeCode: `QG${at + 1}`, prize: { ...couponPrize(name, 'shop', 30, 0), image: productPicture(motif) } }))

// The ranking.

const LEADER_CELLS = 28
const rankingPrizes = [goods('足金金豆3克', 'crown'), goods('足金金豆2克', 'money-bag'), goods('足金金豆1克', 'coin')]
/**
 * Points fall by 35 from place to place, from 480 for the first to 165 for the tenth.
 */
const rivals = ['知夏', '老顾', '小满', '松果', '一诺', '平安', '青青', '阿澈', '南风', '米粒'].map((nickName, at) =>
  ({ ranking: at + 1, nickName, phoneNumber: `138****00${11 + at}`, portrait: `/public/app/images/portrait/${20011 + at}.png`, points: 480 - at * 35 }))

/**
 * Keeps the first three characters of the number and those from the eighth on, so an 11-digit
 * number shows its first three and last four digits.
 */
const entryOf = ({ nick_name, contact, head_portrait }: Resident) =>
  ({ nickName: nick_name, phoneNumber: `${contact.slice(0, 3)}****${contact.slice(7)}`, portrait: head_portrait })
/**
 * Swaps the portrait path for a full address and passes the other fields on. An empty portrait
 * stays empty and doesn't turn into the bare origin.
 */
const shown = <Entry extends { portrait: string }>(origin: string, { portrait, ...entry }: Entry) =>
  ({ ...entry, avatarImgUrl: portrait && origin + portrait })

/**
 * Empty until the ranking is closed; the result query takes a missing `first` as "not closed yet".
 */
const closing = slice<{ first?: Resident, recordId?: number }>('labour day ranking', () => ({}))

control('labour-day/close', { title: '结束五一积分排名', fields: { who: '第一名的手机号' } }, ({ world, text }) => {
  const first = residentOf(world, text('who'))
  if (!first) return stop(refuse('没有这个用户'), 400)
  // The prize has to be won first, because the address and the notice below both need its record
  // id.
  const { id: recordId, name } = winPrize(world, first, labourDay, rankingPrizes[0])
  Object.assign(closing(world), { first, recordId })
  const { reserved, notices } = walkerOf(world, first)
  if (reserved) setPrizeAddress(world, first, recordId, reserved)
  // In content3 the nulls come before the reserved address, so saved values replace them and a
  // winner without an address still gets all the fields.
  notices.push(
    { name: '恭喜您', content: '1', content2: '100' },
    { name: '荣获总榜冠军', content: name, content2: '一', content3: JSON.stringify({ recordId, address: null, name: null, phone: null, ...reserved }) },
  )
  return ok()
})

export default {
  'POST /riru-dare/240501/topicPage/queryLatticeGameConfig'({ world, person, origin }) {
    // The path counts from 0 and the reply from 1: the start, row 16 and column 0, is sent as
    // "17,1".
    const { row, column } = path[walkerOf(world, person).step]
    // Builds the whole grid of 17 rows by 5 columns, 85 squares, of which 53 lie on the path.
    const prizeInfo = Array.from({ length: ROWS }, (_, line) => [0, 1, 2, 3, 4].map(at => cellOf(origin, line, at)))
    return ok({ prizeInfo, coordinate: `${row + 1},${column + 1}` })
  },

  'POST /riru-dare/240501/topicPage/queryRaffleCount'({ world, person, now }) {
    const forwardCount = walkerOf(world, person).walked[day(now)] ?? 0
    return ok({ raffleCount: playerOf(world, person, labourDay).chances, forwardCount, poorForwardCount: Math.max(0, LEADER_CELLS - forwardCount) })
  },

  'POST /riru-dare/240501/topicPage/userRaffle'(call) {
    const { world, person, now } = call
    if (!spendChance(playerOf(world, person, labourDay))) return refuse('掷色子次数不足')
    const walker = walkerOf(world, person)
    const number = draw(world, [1, 2, 3, 4, 5, 6], String)
    // Stops the walker on the last cell. From step 50 a roll of 5 moves 2 steps, though the reply
    // still shows the 5. At step 52 nothing moves, and 52 % 11 = 8 is an empty cell, so further
    // rolls win nothing.
    const steps = Math.min(number, path.length - 1 - walker.step)
    walker.step += steps
    // Adds the steps really taken, not the number rolled, to the day's total.
    walker.walked[day(now)] = (walker.walked[day(now)] ?? 0) + steps
    return ok({ number, activityPrizeExchangeDetailResponse: land(call, walker.step) })
  },

  'POST /riru-dare/240501/topicPage/queryPopUpInfo': ({ world, person }) => ok(walkerOf(world, person).notices.splice(0)),

  'POST /riru-dare/240501/topicPage/querySnapUpGoods'({ world, origin }) {
    const snapUpGoodsInfo = onSale.map(({ prizeCode, prize: { name, image } }) =>
      ({ prizeCode, name, imgUrl: origin + image, isSnapUp: taken(world).has(prizeCode) ? 0 : 1 }))
    // Status 1 holds as long as a single offer is left; 4 means that all are taken.
    return ok({ snapUpStatus: snapUpGoodsInfo.some(one => one.isSnapUp) ? 1 : 4, snapUpGoodsInfo })
  },

  'POST /riru-dare/240501/topicPage/getSnapUpGoods'(call) {
    const offer = onSale.find(one => one.prizeCode === call.text('prizeCode'))
    if (!offer || taken(call.world).has(offer.prizeCode)) return refuse('手慢了，该商品已被抢完')
    const record = win(call, offer.prize)
    // One sale takes the offer away for the whole world, not just for this resident.
    taken(call.world).add(offer.prizeCode)
    return ok(record)
  },

  'POST /riru-dare/240501/topicPage/queryRankingPrizeInfo': ({ origin }) =>
    ok(rankingPrizes.map(({ name, image }) => ({ name, imgUrl: origin + image }))),

  'POST /riru-dare/240501/topicPage/queryIntegralRankingInfo'({ world, person, origin }) {
    const { step } = walkerOf(world, person)
    // The resident always stands below the ten rivals: step 0 gives place 10 + 53 - 0 = 63, and
    // the last step, 52, gives place 11. The points fit that, as 52 steps make 104, less than the
    // tenth rival's 165.
    return ok({
      top10CustomerInfo: rivals.map(rival => shown(origin, rival)),
      customerIntegralRankingInfo: shown(origin, { ...entryOf(person), ranking: rivals.length + path.length - step, points: step * 2 }),
    })
  },

  'POST /riru-dare/240501/topicPage/queryIntegralRankingResult'({ world, person, origin }) {
    const { first, recordId } = closing(world)
    if (!first) return refuse('积分排名尚未结束')
    const { name: receiveName, phone, address } = winOf(world, person, recordId)?.address ?? {}
    // The record id and the delivery details are added for the winner alone; others see the masked
    // entry.
    const own = first === person ? { recordId, receiveName, phone, address } : {}
    const winners = [{ ...entryOf(first), ...own }, ...rivals.slice(0, 2)]
    return ok(winners.map((winner, at) => ({ ...shown(origin, winner), imgUrl: origin + rankingPrizes[at].image })))
  },

  'POST /riru-dare/240501/topicPage/queryUserReservedAddress': ({ world, person }) => ok(walkerOf(world, person).reserved ?? null),

  'POST /riru-dare/240501/topicPage/addUserReservedAddress'({ world, person, text }) {
    // Replaces the whole address. It is copied to a prize when the ranking is closed, so it has to
    // be saved before that.
    walkerOf(world, person).reserved = { name: text('name'), phone: text('phone'), address: text('address') }
    return ok()
  },
} satisfies Handlers
