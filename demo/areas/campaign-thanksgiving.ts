/*
 * Registers the wheel campaign with its pictures and prizes, builds two coupon packs priced in
 * points, and answers the request for a first-order turn. The wheel's turns come from the starting
 * chance, from orders through the everyOrder task, and from firstOrder, which the handler advances
 * itself. The packs are registered through giftPack, apart from the campaign record.
 */
import { times } from '../core/drawing/canvas.ts'
import { words } from '../core/drawing/words.ts'
import { drawing, drawings, ok, productPicture, type Handlers } from '../core/index.ts'
import { couponPrize } from '../state/campaign-prizes.ts'
import { advanceTask, campaign, everyOrder, playerOf, type Task } from '../state/campaigns.ts'
import { giftPack } from '../state/gift-packs.ts'
import { newOrdersOf, ordersOf } from '../state/orders.ts'
import { partners } from '../state/partners.ts'

// Thanksgiving: orders earn turns of a wheel, and 禾豆 buy two packs of coupons.

const bulb = (at: number) => `<circle cx="285" cy="19" r="8" fill="${at % 2 ? '#fff' : '#ffd97a'}" transform="rotate(${at * 15} 285 285)"/>`

// The rim's 24 bulbs are turned 15 degrees apart, which closes the circle of 360. Their colours
// alternate, and the even number keeps two alike from meeting where it closes.
drawings('/images/ThanksgivingDay', 'autumn', {
  'stage.png': { layout: 'backdrop', text: '感恩节幸运大转盘\n下单转好礼 · 禾豆换券包', size: [750, 1080], top: 136 },
  'rim.png': { size: [570, 570], svg: `<circle cx="285" cy="285" r="282" fill="#c53a1b" stroke="#ffe9a8" stroke-width="6"/>${times(24, bulb)}` },
  'start.png': {
    size: [135, 153],
    svg: '<circle cx="67.5" cy="85" r="66" fill="#ffdea0"/><path d="M67.5 0 90 40H45z" fill="#e5402a"/>'
      + `<circle cx="67.5" cy="85" r="55" fill="#e5402a"/>${words(67.5, 98, '抽奖', 36, '#fff')}`,
  },
  'points.png': { layout: 'sticker', motif: 'coin' },
  'crest.png': { layout: 'sticker', motif: ['turkey', 'pie', 'maple-leaf'], size: [420, 200] },
  'noExchange.png': { layout: 'sticker', motif: 'pleading-face' },
  'travel1.png': { layout: 'sticker', motif: 'tent' },
  'travel2.png': { layout: 'sticker', motif: 'desert-island' },
})

/**
 * The const assertion keeps kind a literal type. As plain string it would not fit a prize, since
 * the function declares no return type.
 */
const beans = (points: number) => ({ kind: 'points' as const, name: `${points}禾豆`, points, image: productPicture('coin') })

/**
 * The doubled backslash in some prize names leaves a backslash and an n in the text, not a line
 * break. Where an image follows a spread couponPrize, it replaces the coupon's own, so the order
 * there matters.
 */
const record = campaign({
  code: 'TQGNJ1123001',
  name: '感恩节',
  venue: { page: 'ThanksgivingDay', slogan: '下单转好礼', motif: 'turkey', palette: 'autumn' },
  chances: 1,
  tasks: [everyOrder],
  ruleType: 'thanksgiving_rule',
  rules: {
    幸运转盘: ['每人有1次抽奖机会，活动期间每下一单再得1次。', '奖品可在“中奖记录”查看，禾豆与优惠券即时到账。'],
    禾豆兑券包: ['两款券包每人各可兑换一次，兑换后禾豆不予退还。'],
  },
  pools: {
    Integral0004: {
      prizes: [
        couponPrize('旅行券\\n30元', 'travel', 30, 199),
        beans(10),
        { kind: 'goods', name: '南瓜派\\n礼盒', image: productPicture('pie') },
        { ...couponPrize('购物券\\n10元', 'shop', 10, 59), image: productPicture('shopping-bags') },
        { kind: 'none', name: '谢谢参与', image: productPicture('four-leaf-clover') },
        beans(50),
        { ...couponPrize('家政券\\n20元', 'home', 20, 99), image: productPicture('broom') },
        { kind: 'goods', name: '暖冬围巾', image: productPicture('scarf') },
      ],
    },
  },
})

/** The worth and the threshold of the three coupons, in yuan. */
function pack(number: string, points: number, terms: [number, number][]) {
  // Terms are matched by position to shop, travel and home, so each pack needs three pairs in that
  // order. Yuan become hundredths here: [5, 39] gives amount 500 and threshold 3900.
  const coupons = (['shop', 'travel', 'home'] as const).map((partner, at) =>
    ({ name: `${partners[partner].name}感恩券`, partner, amount: terms[at][0] * 100, threshold: terms[at][1] * 100 }))
  // Printed on the picture as the pack's worth: 5 + 20 + 10 shows 35 for the first pack.
  const total = terms.reduce((sum, [worth]) => sum + worth, 0)
  const image = drawing(`/images/ThanksgivingDay/pack${number}.png`, { layout: 'coupon', text: `¥${total}\n感恩惊喜券包`, palette: 'red', size: [500, 250] })
  giftPack(`23ThanksgivingGiftPackage${number}`, { name: '感恩节券包', points, coupons, image })
}
// The number ends both the picture's name and the pack's id, and the second argument is the price
// in points.
pack('01', 50, [[5, 39], [20, 199], [10, 99]])
pack('02', 100, [[12, 79], [50, 399], [25, 159]])

/**
 * Left out of the campaign's tasks on purpose of access: the shared completeTask handler searches
 * only those, so a page cannot report this visit task itself.
 */
const firstOrder: Task = { taskCode: 'THANKS', taskName: '首单感恩礼', description: '', by: 'visit', most: 1, reward: 1 }

export default {
  // One more turn for whoever has placed their very first order during the campaign.
  'POST /riru-dare/custRaffleCount/addThacksGivingRaffleCount'({ world, guest }) {
    const placed = guest ? newOrdersOf(world, guest).length : 0
    // Equal counts mean that no order is older than the new ones: 2 new of 2 in all earns the
    // turn, 2 of 3 does not. The test for a non-zero count is needed because 0 equals 0 for
    // someone without orders.
    if (guest && placed && placed === ordersOf(world, guest).length) advanceTask(playerOf(world, guest, record), firstOrder)
    return ok()
  },
} satisfies Handlers
