/*
 * Lets a person pick four wishes, raise the odds by daily tasks and then draw from the wishes
 * mixed with blanks. The state of each person is a Wisher, made on first use and changed in place
 * by the handlers: choosing wishes resets the odds, complete adds to them and queues a piece of
 * news, and userRaffle reads both wishes and odds. Chances to draw are kept apart, in the
 * campaign's player, and come from the start allowance and from friends' help. The themes near the
 * top feed both the pictures and the campaign's areas.
 */
import { motifBody } from '../core/drawing/motifs.ts'
import { words } from '../core/drawing/words.ts'
import { day, draw, drawings, ok, palettes, productPicture, refuse, slice, type Call, type Drawing, type Handlers } from '../core/index.ts'
import { couponPrize, prizeRecord } from '../state/campaign-prizes.ts'
import { partnerLink } from '../state/campaign-products.ts'
import { campaign, playerOf, spendChance, taskRows } from '../state/campaigns.ts'
import { newOrdersOf, totalOf, type Order } from '../state/orders.ts'
import { partners, type Partner } from '../state/partners.ts'
import { winPrize, winsOf, type Prize } from '../state/prizes.ts'

// April's gift festival: four wishes, tasks that raise the odds, and a scratch card.

const goods = (motif: string, name: string, price: number) => ({ name, price, image: productPicture(motif) })
const snacks = [goods('popcorn', '焦糖爆米花', 1590), goods('cookie', '黄油曲奇', 2990), goods('peanuts', '每日坚果', 4990), goods('candy', '水果软糖', 1290)]
/**
 * Taken from the shop's goods by position, so reordering that list changes what is offered here.
 */
const staples = [partners.shop.goods[0], partners.shop.goods[4], goods('steaming-bowl', '手工挂面', 1990), goods('olive', '初榨橄榄油', 8900)]

/**
 * The order counts: it gives the numbers of the shop_tile and shop_popup_bg pictures and the place
 * of each signpost along the road.
 */
const themes = [
  { name: '超好吃零食铺', partner: 'shop', goods: snacks, slogan: '追剧解馋 一站囤齐', motif: ['popcorn', 'cookie', 'candy'], palette: 'orange' },
  { name: '家居清洁洗刷刷', partner: 'home', goods: partners.home.goods, slogan: '春日大扫除', motif: ['broom', 'bubbles', 'sponge'], palette: 'teal' },
  { name: '世界这么大，我想看一下', partner: 'travel', goods: partners.travel.goods, slogan: '趁春光 去远方', motif: ['desert-island', 'luggage'], palette: 'green' },
  { name: '米面粮油少不了', partner: 'shop', goods: staples, slogan: '一日三餐 好好吃饭', motif: ['cooked-rice', 'sheaf-of-rice'], palette: 'red' },
] satisfies (Drawing & Record<string, unknown> & { partner: Partner })[]

/**
 * Drawn twice in shop_bg.png, once as a wide faint band and once as a dashed line along its
 * middle.
 */
const road = 'M590 320C150 300 130 600 500 596S170 900 590 886 60 1190 420 1180'
const signpost = ({ slogan, motif }: typeof themes[number], at: number) => {
  // There are four places, one for each theme; a fifth theme would find none, and taking x and y
  // from undefined would throw.
  const [x, y] = [[200, 330], [170, 620], [200, 910], [145, 1210]][at]
  // The last motif of the theme is shown, such as the candy for the snacks. At scale 4 a motif 32
  // units wide covers 128, so moving it by 64 centres it on x, and it ends just above the label.
  return `<g transform="translate(${x - 64} ${y - 130}) scale(4)">${motifBody(motif.at(-1)!)}</g>`
    + `<rect x="${x - 130}" y="${y + 8}" width="260" height="56" rx="28" fill="#fff"/>${words(x, y + 45, slogan, 25, '#0b62ad')}`
}

const sticker = (motif: string | string[], size?: Drawing['size']): Drawing => ({ layout: 'sticker', motif, size })
/**
 * File names count from 1, not 0: the first look becomes icon_task1.png.
 */
const numbered = (name: string, looks: Drawing[]) => Object.fromEntries(looks.map((look, at) => [`${name}${at + 1}.png`, look]))

drawings('/images/activity/0418', { ...palettes.summer, trim: ['kite', 'cherry-blossom', 'wrapped-gift', 'balloon'] }, {
  'banner.png': { layout: 'backdrop', text: '心愿刮刮乐\n4月禾礼节 · 免费刮大奖', size: [750, 1614] },
  'icon_share1.png': { motif: 'wrapped-gift', size: [200, 200] },
  'icon_marker.png': sticker('wrapped-gift', [96, 62]),
  'icon_odds.png': sticker('rocket'),
  'icon_finger.png': sticker('backhand-index-pointing-up'),
  'icon_invite.png': sticker('handshake'),
  'tip_wish.png': sticker('wrapped-gift'),
  'tip_none.png': sticker('pleading-face'),
  'tip_crest.png': sticker(['party-popper', 'wrapped-gift', 'balloon'], [420, 200]),
  'my_prizes.png': { layout: 'popup', text: '我的奖品', motif: ['wrapped-gift', 'kite', 'balloon'], palette: 'orange', size: [662, 920] },
  'task_head.png': { layout: 'banner', text: '做任务 提高中奖概率', motif: 'rocket', palette: 'orange', size: [750, 200] },
  'share_head.png': { layout: 'banner', text: '做任务 获得刮卡机会', motif: 'handshake', palette: 'orange', size: [750, 200] },
  'shop_title.png': { layout: 'title', text: '春日好物街', motif: 'tulip' },
  'shop_bg.png': {
    size: [750, 1479],
    svg: `<g fill="none" stroke="#fff" stroke-linecap="round"><path d="${road}" stroke-width="70" opacity=".22"/>
      <path d="${road}" stroke-width="5" stroke-dasharray="18 22" opacity=".8"/></g>${themes.map(signpost).join('')}`,
  },
  ...numbered('icon_task', ['eyes', 'shopping-bags', 'shopping-cart', 'package', 'coin', 'money-bag'].map(motif => sticker(motif))),
  ...numbered('shop_tile', themes.map(({ name, motif, palette }) => ({ layout: 'tile', text: name, motif, palette, size: [262, 256] }))),
  ...numbered('shop_popup_bg', themes.map(({ name, slogan, motif, palette }) =>
    ({ layout: 'banner', text: `${name}\n${slogan}`, motif, palette, size: [750, 200] }))),
})

/**
 * One chance at the start and one for each of at most two helpers make three cards in all, as the
 * rules tell the person.
 */
const record = campaign({
  code: 'TQ_QLJ_TOPIC240418',
  name: '心愿刮刮乐',
  venue: { page: 'activity0418', slogan: '免费刮大奖', motif: 'shooting-star', palette: 'summer' },
  chances: 1,
  tasks: [{ taskCode: 'HD0001', taskName: '邀请助力', description: '邀请好友参与活动', by: 'help', most: 2, reward: 1 }],
  areas: themes,
  rules: {
    心愿刮刮乐: ['先选四种心愿奖品，再刮卡抽奖；奖品只会从您的心愿中产生。', '每人有1次刮卡机会，好友助力最多可再得2次。'],
    中奖概率: ['完成任务可提高中奖概率，中奖两次后不再提高；重选奖品会清空已提高的概率。'],
  },
})

const posted = (motif: string, name: string): Prize => ({ kind: 'goods', name, image: productPicture(motif) })
const card = (motif: string, name: string): Prize => ({ kind: 'card', name, image: productPicture(motif) })

/**
 * Ids are built from group and position: the first group runs from 4100 to 4107, and the tent,
 * second in the other group, is 4201 with type 2. Inserting a prize shifts the ids after it, and a
 * group of more than 100 would run into the next.
 */
const wishable = [
  [
    couponPrize('10元购物券', 'shop', 10, 59),
    { ...couponPrize('20元家政券', 'home', 20, 99), image: productPicture('broom') },
    { ...couponPrize('50元旅行券', 'travel', 50, 299), image: productPicture('luggage') },
    posted('roll-of-paper', '柔韧卷纸'), posted('umbrella', '晴雨伞'), posted('kite', '春日风筝'), posted('potted-plant', '桌面绿植'), card('television', '视频月卡'),
  ],
  [posted('headphone', '蓝牙耳机'), posted('tent', '露营帐篷'), posted('teapot', '白瓷茶具'), posted('bicycle', '折叠单车')],
].flatMap((prizes, group) => prizes.map((prize, at) => ({ id: 4100 + group * 100 + at, type: group + 1, prize })))

type Wish = typeof wishable[number]

/**
 * The initialProbability is only for display; userRaffle draws by the person's odds and doesn't
 * read it.
 */
const wishView = (origin: string, { id, type, prize }: Wish) => ({
  id, type, name: prize.name, detailPrizeName: `${prize.name}（1份）`, imgUrl: origin + prize.image, initialProbability: type === 1 ? 20 : 5,
  prizeType: { coupon: 1, goods: 2, card: 3, points: 4 }[prize.kind],
})

/**
 * The totals are in hundredths, the result in yuan, so that it can be compared with the 200 and
 * 500 of the tasks. No orders give 0.
 */
const spent = (orders: Order[]) => orders.reduce((sum, order) => sum + totalOf(order), 0) / 100

/** One without `met` is done by a visit. */
const oddsTasks = ([
  { taskName: '浏览页面', description: '成功浏览禾邻旅行页面', odds: 10 },
  ...[1, 2, 3].map(count =>
    ({ taskName: `下单${count}单`, description: `本日累计下单 ${count}单`, odds: 10, met: (orders: Order[]) => orders.length >= count })),
  ...[[200, 50], [500, 90]].map(([yuan, odds]) =>
    ({ taskName: `下单满${yuan}元`, description: `本日累计下单金额满${yuan}元`, odds, met: (orders: Order[]) => spent(orders) >= yuan })),
] as { taskName: string, description: string, odds: number, met?(orders: Order[]): boolean }[]).map((task, at) => ({ ...task, taskCode: `GL000${at + 1}` }))

/**
 * The codes follow the order of the list, from GL0001 for the visit to GL0006 for 500 yuan. Since
 * doneOn is keyed by them, reordering the tasks would mix up what was done today.
 */
type OddsTask = typeof oddsTasks[number]

interface Wisher {
  /**
   * Empty until the person has chosen, then exactly four.
   */
  wishes: Wish[]
  /**
   * From 0 to 100. Choosing wishes again sets it back to 0 but leaves doneOn as it is, so tasks
   * done today can't raise it again until tomorrow. A draw leaves it unchanged.
   */
  odds: number
  /** The day on which each task was last done. */
  doneOn: Record<string, string>
  /** Gains that the person hasn't been told of yet. */
  news: { content2: string, content: string }[]
}

const wishers = slice('wishers', () => new Map<number, Wisher>())

/**
 * Returns the stored object itself, so callers change the person's state by assigning to it.
 */
function wisherOf({ world, person }: Call) {
  if (!wishers(world).has(person.cust_id)) wishers(world).set(person.cust_id, { wishes: [], odds: 0, doneOn: {}, news: [] })
  return wishers(world).get(person.cust_id)!
}

/**
 * Blanks aren't recorded as wins, so this counts real prizes only.
 */
const victoriesOf = ({ world, person }: Call) => winsOf(world, person, record.code).length
/**
 * Comparing days makes every task open again on the next day without any reset; a task never done
 * has no entry and so doesn't match.
 */
const isDone = (call: Call, { taskCode }: OddsTask) => wisherOf(call).doneOn[taskCode] === day(call.now)

function complete(call: Call, task: OddsTask) {
  // Keeps a repeated visit or order query from adding the odds twice in one day.
  if (isDone(call, task)) return
  const wisher = wisherOf(call)
  // Marked before the check on wins, so that after two prizes a task still shows as done although
  // it brings neither odds nor news.
  wisher.doneOn[task.taskCode] = day(call.now)
  if (victoriesOf(call) >= 2) return
  // The tasks add up to 180 in a day, hence the cap: 60 plus 90 gives 100.
  wisher.odds = Math.min(100, wisher.odds + task.odds)
  // Waits here until queryPopUpInfo, which empties the list as it returns it, so each gain is told
  // once.
  wisher.news.push({ content2: `${task.taskName}成功`, content: String(task.odds) })
}

function taskView(call: Call, task: OddsTask) {
  const { taskCode, taskName, description, odds, met } = task
  // Tasks met by orders lead to the shop, the visit to the travel pages that its description
  // names.
  const partner = met ? 'shop' : 'travel'
  // The remark is JSON inside a string, so the page has to parse it separately from the answer.
  const remark = JSON.stringify({ type: String(partners[partner].source), url: partnerLink(call.origin, partner, partners[partner].goods[0].name) })
  return { taskCode, taskName, description, remark, rewardFrequency: odds, quantitativeRestriction: 1, quantityCompleted: Number(isDone(call, task)) }
}

export default {
  'POST /riru-dare/240418/topicPage/queryActivityExchangePrizeConfig': ({ origin }) =>
    ok(Object.fromEntries([1, 2].map(type => [type, wishable.filter(wish => wish.type === type).map(wish => wishView(origin, wish))]))),

  'POST /riru-dare/240418/topicPage/queryWishPrize'(call) {
    const { wishes, odds } = wisherOf(call)
    return ok({
      raffleProbability: odds, raffleCount: playerOf(call.world, call.person, record).chances, victoriesCount: victoriesOf(call),
      wishPrizeList: wishes.map(wish => wishView(call.origin, wish)),
    })
  },

  'POST /riru-dare/240418/topicPage/setupWishPrize'(call) {
    // Duplicates are dropped and unknown ids match nothing, so both shorten the list: 4100, 4100,
    // 4101 and 4102 leave three wishes, which the next line refuses.
    const wishes = [...new Set(call.list('prizeIdList').map(Number))].flatMap(id => wishable.filter(wish => wish.id === id))
    // Exactly four wishes, of which at most two may come from the second, more valuable looking
    // group of type 2.
    if (wishes.length !== 4 || wishes.filter(wish => wish.type === 2).length > 2) return refuse('心愿奖品不符合要求')
    Object.assign(wisherOf(call), { wishes, odds: 0 })
    return ok()
  },

  'POST /riru-dare/240418/topicPage/queryTopicPageTaskInfo': call => ok({
    shareTaskInfoList: taskRows(playerOf(call.world, call.person, record), record.tasks),
    chanceTaskInfoList: oddsTasks.map(task => taskView(call, task)),
  }),

  'POST /riru-dare/240418/topicPage/completeViewingPageTask'(call) {
    const task = oddsTasks.find(one => one.taskCode === call.text('taskCode'))
    if (!task) return refuse('任务不存在')
    // An order task named here is answered with ok but not completed; only queryOrderTaskResult
    // can do that.
    if (!task.met) complete(call, task)
    return ok()
  },

  'POST /riru-dare/240418/topicPage/queryOrderTaskResult'(call) {
    const today = newOrdersOf(call.world, call.person).filter(order => day(order.time) === day(call.now))
    // One query may complete several tasks: three orders today worth 250 yuan in all meet the
    // three count tasks and the 200 yuan one, adding 10 + 10 + 10 + 50 = 80. The visit has no met
    // and is passed over.
    for (const task of oddsTasks) if (task.met?.(today)) complete(call, task)
    return ok()
  },

  'POST /riru-dare/240418/topicPage/queryPopUpInfo': call => ok(wisherOf(call).news.splice(0)),

  'POST /riru-dare/240418/topicPage/userRaffle'(call) {
    const { world, person } = call
    const { wishes, odds } = wisherOf(call)
    // Stands before spendChance, so that a person without wishes doesn't lose a chance.
    if (!wishes.length) return refuse('请先选择心愿奖品')
    if (!spendChance(playerOf(world, person, record))) return refuse('刮奖次数不足')
    // The better the odds, the fewer blanks lie among the four wishes.
    const blanks = Array<undefined>(Math.max(1, 4 - Math.floor(odds / 25))).fill(undefined)
    // Odds of 0 put four blanks beside the four wishes, 50 puts two, and 100 still leaves one. The
    // fill above is needed because map skips the holes of a new Array, and reading prize from a
    // hole would throw.
    const { prize } = draw(world, [...wishes, ...blanks.map(prize => ({ prize }))], one => one.prize?.name ?? '未中奖')
    // Only a real prize is recorded as a win. The name comes after the spread so that it replaces
    // any name in the record.
    return ok(prize ? { ...prizeRecord(call, winPrize(world, person, record, prize)), name: prize.name } : { name: '未中奖' })
  },
} satisfies Handlers
