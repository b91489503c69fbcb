/*
 * Sets up the February campaign while the module loads and serves a ladder of three orders beside
 * its slot machine. The ladder is kept for each resident: joining notes how many orders they had,
 * `querySpecialOrderResults` counts anew and grants the teapot, and `queryUserOrderCount` reports
 * what that count left behind. The page therefore has to ask for the results first to see fresh
 * numbers. An address can be given once the gift exists.
 */
import { words } from '../core/drawing/words.ts'
import { drawing, drawings, ok, productPicture, refuse, slice, type Handlers, type Resident } from '../core/index.ts'
import { couponPrize } from '../state/campaign-prizes.ts'
import { campaign, shareAndOrderTasks } from '../state/campaigns.ts'
import { newOrdersOf } from '../state/orders.ts'
import { setPrizeAddress, winPrize, type Prize, type Win } from '../state/prizes.ts'

// February's gift festival: a slot machine, and a gift for three orders.

const bulbs = (y: number) => Array.from({ length: 15 }, (_, at) =>
  `<circle cx="${75 + at * 40}" cy="${y}" r="7" fill="${at % 2 ? '#fff' : '#ffd97a'}"/>`).join('')

/**
 * The 15 bulbs run from x 75 to 75 + 14 * 40 = 635, centred on 355 like the window behind them.
 * Their rows at 111 and 377 lie just inside its upper and lower edge.
 */
const cabinet = '<rect x="4" y="34" width="702" height="680" rx="64" fill="#c4161f" stroke="#ffd97a" stroke-width="8"/>'
  + `<rect x="175" y="4" width="360" height="76" rx="38" fill="#ffd97a"/>${words(355, 57, '幸运摇摇乐', 42, '#ad1524')}`
  + `<rect x="44" y="92" width="622" height="304" rx="36" fill="#7d0b14"/>${bulbs(111)}${bulbs(377)}`
  + '<rect x="175" y="418" width="360" height="60" rx="30" fill="#7d0b14"/>'
  + '<rect x="4" y="738" width="702" height="293" rx="36" fill="#fff6e6" stroke="#ffd97a" stroke-width="8"/>'
  + words(355, 786, '— 奖池一览 —', 28, '#eb4f44')

drawings('/images/activity2', 'red', {
  'activity0218banner.png': { layout: 'backdrop', text: '2月禾礼节\n开年免费抽大奖 · 下单更有好礼', size: [750, 1293] },
  'activity0218share.png': { motif: 'slot-machine', size: [200, 200] },
  'icon_game_bg.png': { size: [710, 1035], svg: cabinet },
  '0218gamebtn.png': { layout: 'goldButton', text: '开始抽奖', size: [400, 149] },
  '0218gamebtn-active.png': { layout: 'button', text: '好运转起来', size: [400, 149] },
  '0218couponbgc.png': { layout: 'coupon', size: [162, 164] },
  'tasts_bg.png': { layout: 'frame', size: [710, 490] },
  'icon_gift.png': { layout: 'sticker', motif: 'wrapped-gift', size: [96, 96] },
  'supply_tasts.png': { layout: 'frame', size: [710, 540] },
  'supply_detail.png': { layout: 'banner', text: '三单好礼\n白瓷茶壶，包邮到家', motif: 'teapot', palette: 'orange', size: [710, 446] },
  '0218tips.png': {
    size: [196, 64],
    svg: `<path d="M14 6h156q14 0 14 14v4l12 8-12 8v4q0 14-14 14H14Q0 58 0 44V20Q0 6 14 6" fill="#ffd97a"/>${words(92, 40, '再下一单即可领取', 19, '#8a3b12')}`,
  },
  '0218myprizelistbgc.png': { layout: 'popup', text: '我的奖品', motif: ['wrapped-gift', 'trophy', 'red-envelope'], size: [662, 920] },
  'lanternFestivalprizetop.png': { layout: 'sticker', motif: ['wrapped-gift', 'red-envelope', 'party-popper'], size: [419, 220] },
  'lanternFestivalxiao.png': { layout: 'sticker', motif: 'partying-face' },
})

// The ladder's five states: not joined, joined, and one to three orders.
for (const [state, orders] of [0, 0, 1, 2, 3].entries()) {
  // Draws one step of the ladder, counted from 0, out of a block, its label and a medal above it.
  const step = (at: number) => {
    // Each step is 34 higher than the last and 196 further right, which leaves a gap of 12 between
    // blocks 184 wide. The third has x 490 and top 62, so it is 141 high. With two orders, steps 0
    // and 1 are done.
    const [x, top, done] = [98 + at * 196, 130 - at * 34, at < orders]
    return `<rect x="${x - 92}" y="${top}" width="184" height="${203 - top}" rx="14" fill="${done ? '#f5613f' : '#ffdcb8'}"/>`
      + words(x, 178, `第${at + 1}单`, 30, done ? '#fff' : '#a8765a')
      + `<circle cx="${x}" cy="${top - 32}" r="27" fill="${done ? '#ffd97a' : '#fff'}" stroke="#ffc15e" stroke-width="4"/>`
      + words(x, top - 21, done ? '✓' : at === 2 ? '礼' : String(at + 1), 30, '#d5202a')
  }
  // The files count from 1 while the states count from 0. The first two pictures look alike, as
  // both stand for no orders, but the page still gets one for each state.
  drawing(`/images/activity2/0218state${state + 1}.png`, { size: [588, 203], svg: [0, 1, 2].map(step).join('') })
}

/**
 * Names both the campaign and its one prize pool.
 */
const code = 'TQ_QLJ_TOPIC240218'

/**
 * The result is kept because the ladder's gift is granted in the name of this campaign. The 3
 * handed to the tasks has to agree with the limit that the rules promise.
 */
const february = campaign({
  code,
  name: '2月禾礼节',
  venue: { page: 'activity0218', slogan: '开年免费抽大奖', motif: 'slot-machine', palette: 'violet' },
  tasks: shareAndOrderTasks(3),
  rules: {
    幸运摇摇乐: ['分享给好友或在禾品买买下单，每次可得1次抽奖机会，各限3次。', '三个图案相同即为中奖；实物奖品请在“我的奖品”中填写收货地址。'],
    连下三单: ['点击“我要试试”后完成的订单计入进度，满三单可领取好礼一份。'],
  },
  pools: {
    [code]: {
      prizes: [
        { kind: 'goods', name: '无线耳机', image: productPicture('headphone') },
        couponPrize('5元购物券', 'shop', 5, 29),
        { kind: 'goods', name: '水果礼盒', image: productPicture('tangerine') },
        couponPrize('20元购物券', 'shop', 20, 99),
        { kind: 'goods', name: '柔软抱枕', image: productPicture('teddy-bear') },
        { kind: 'none', name: '谢谢参与', image: productPicture('four-leaf-clover') },
      ],
    },
  },
})

interface Ladder {
  id: number
  /** Orders from before the person joined don't count. */
  ordersBefore: number
  /**
   * As of the last `querySpecialOrderResults`. It is not capped, so it may exceed three.
   */
  orderQuantity: number
  /** The step that the person was told of last. */
  told: number
  /** From the last step on. */
  gift?: Win
}

const STEPS = 3
/**
 * Not part of the pool above: the slot machine cannot draw it, and the ladder grants it directly.
 */
const teapot: Prize = { kind: 'goods', name: '白瓷茶壶', image: productPicture('teapot') }
const ladders = slice('order ladders', () => new Map<Resident, Ladder>())

export default {
  'POST /riru-dare/240218/topicPage/userRegistration'({ world, person }) {
    // Joining again would set a new starting count and lose the progress and the gift, so it is
    // refused.
    if (ladders(world).has(person)) return refuse('您已参加过该活动')
    ladders(world).set(person, { id: world.newId(), ordersBefore: newOrdersOf(world, person).length, orderQuantity: 0, told: 0 })
    return ok()
  },

  'POST /riru-dare/240218/topicPage/querySpecialOrderResults'({ world, person }) {
    const ladder = ladders(world).get(person)
    if (!ladder) return ok()
    // With 4 orders before joining and 6 now, the ladder stands at 2.
    ladder.orderQuantity = newOrdersOf(world, person).length - ladder.ordersBefore
    // `??=` grants the gift once: when it exists, `winPrize` is not called again, however often
    // the page asks.
    if (ladder.orderQuantity >= STEPS) ladder.gift ??= winPrize(world, person, february, teapot)
    return ok()
  },

  'POST /riru-dare/240218/topicPage/queryUserOrderCount'({ world, person }) {
    const ladder = ladders(world).get(person)
    if (!ladder) return ok(null)
    // `told` has to be read before the field is overwritten below, as the comparison needs the old
    // value.
    const { id, orderQuantity, told, gift } = ladder
    // Without a gift or an address the three fields are null, so the page gets the same shape
    // either way.
    const { name = null, phone = null, address = null } = gift?.address ?? {}
    // Capped so that orders after the third bring no more news. Going from 1 to 2 orders gives 2 >
    // 1, a notification; asking again gives 2 > 2, none.
    ladder.told = Math.min(orderQuantity, STEPS)
    return ok({ id, orderQuantity, isNotifications: ladder.told > told, name, phone, address })
  },

  'POST /riru-dare/240218/topicPage/userAddAddress'({ world, person, text }) {
    const to = { name: text('name'), phone: text('phone'), address: text('address') }
    // The gift's id is undefined for someone who has not joined or not reached the third order.
    return setPrizeAddress(world, person, ladders(world).get(person)?.gift?.id, to) ? ok() : refuse('完成三单后才可领取')
  },
} satisfies Handlers
