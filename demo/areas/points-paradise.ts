/*
 * Sells packs of coupons and draws at a prize machine for points, and answers the queries about
 * both. Loading the module registers pictures, gift packs, a raffle campaign and a rule text; the
 * handlers then work from the same constants. A pack is bought through claimGiftPack, and its
 * remaining stock is derived from what residents have claimed. A draw is charged by pay, which is
 * handed to the campaign and counts draws per world, person and day.
 */
import { day, drawing, drawings, ok, okData, refuse, residents, slice, type Call, type Drawing, type Handlers, type World } from '../core/index.ts'
import { rafflePrize, type PoolPrize } from '../state/campaign-prizes.ts'
import { campaign } from '../state/campaigns.ts'
import { couponsOf, EARLIER, type CouponOffer } from '../state/coupons.ts'
import { claimGiftPack, giftPack, timesClaimed } from '../state/gift-packs.ts'
import { spendPoints } from '../state/points.ts'
import { rule, ruleText } from '../state/rules.ts'

// What 禾豆 buy: packs of coupons, and draws at the egg machine.

const FOLDER = '/images/integration'

/**
 * Each circle is [x, y, radius]. The white is nearly transparent, so it only lightens whatever
 * colour lies below it.
 */
const bubbles = (...circles: number[][]) => circles.map(([x, y, r]) => `<circle cx="${x}" cy="${y}" r="${r}" fill="#fff" opacity=".13"/>`).join('')
/**
 * x2="0" y2="1" turns the gradient from the default left-to-right to top-to-bottom. A shape picks
 * it up through url(#id), so the id has to match and be unique within one picture.
 */
const fade = (id: string, from: string, to: string) =>
  `<linearGradient id="${id}" x2="0" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`

drawings(FOLDER, 'blue', {
  'bg.png': { size: [750, 1051], svg: bubbles([0, 260, 150], [760, 420, 190], [20, 860, 110], [700, 940, 70]) },
  'my_integratl_back.png': {
    size: [750, 941],
    svg: `${fade('sky', '#3772ec', '#f8f8f8')}<path d="M0 0h750v260H0z" fill="#3772ec"/><path d="M0 259h750v682H0z" fill="url(#sky)"/>
      ${bubbles([40, 30, 150], [700, 250, 120], [170, 220, 26])}`,
  },
  'machine.png': {
    size: [728, 942],
    svg: `${fade('case', '#ff9472', '#f5413f')}${fade('glass', '#f4fbff', '#bfe0ff')}
      <rect x="54" y="890" width="620" height="52" rx="26" fill="#ad1524"/>
      <path d="M62 240A220 220 0 0 1 282 20h164a220 220 0 0 1 220 220v280H62z" fill="#ff9472"/>
      <rect x="34" y="500" width="660" height="410" rx="56" fill="url(#case)"/>
      <path d="M88 240A194 194 0 0 1 282 46h164a194 194 0 0 1 194 194v190a54 54 0 0 1-54 54H142a54 54 0 0 1-54-54z"
        fill="url(#glass)" stroke="#ffe08a" stroke-width="10"/>
      <path d="M130 230a160 160 0 0 1 120-140" fill="none" stroke="#fff" stroke-width="18" stroke-linecap="round"/>
      <g fill="#ffe08a"><circle cx="96" cy="598" r="13"/><circle cx="144" cy="598" r="13"/><circle cx="584" cy="598" r="13"/><circle cx="632" cy="598" r="13"/></g>
      <path d="M62 866V752a66 66 0 0 1 132 0v114z" fill="#7d0f1b" stroke="#ffe08a" stroke-width="8" stroke-linejoin="round"/>
      <rect x="218" y="686" width="456" height="196" rx="24" fill="#ad1524" opacity=".55"/>`,
  },
  'machine-btn.png': { layout: 'goldButton', text: '20禾豆扭一次', palette: 'red', size: [338, 116] },
  'share_card.png': { layout: 'tile', text: '积分乐园', motif: 'coin', size: [300, 300] },
})

/**
 * The motif also names the file, so prizes with the same motif share one path: 10 and 50 points
 * both show coin.png.
 */
const sticker = (motif: string) => drawing(`${FOLDER}/${motif}.png`, { layout: 'sticker', motif, size: [168, 176] })

// Packs.

const pack = (price: number, stock: number, palette: Drawing['palette'], caption: string, ...coupons: CouponOffer[]) => ({
  code: `POINTS${price}`, price, stock, coupons,
  picture: drawing(`${FOLDER}/pack-${price}.png`, { layout: 'tile', text: caption, motif: 'red-envelope', palette, size: [120, 140] }),
})

/**
 * Coupon amounts are in hundredths of a yuan, so 3元 is written 300. The price becomes part of the
 * code and of the picture's path (30 gives POINTS30 and pack-30.png), so no two packs may have the
 * same price. The pack with stock 0 shows as sold out from the start.
 */
const packs = [
  pack(30, 200, 'orange', '买买券', { name: '禾品买买3元券', amount: 300, threshold: 2900 }, { name: '生鲜1.5元券', amount: 150 }),
  pack(60, 120, 'green', '到家券', { name: '到家保洁10元券', amount: 1000, threshold: 9900, partner: 'home' }),
  pack(200, 50, 'blue', '旅行券', { name: '禾邻旅行30元券', amount: 3000, threshold: 29_900, partner: 'travel' }),
  pack(80, 0, 'violet', '清洗券', { name: '家电清洗15元券', amount: 1500, threshold: 12_900, partner: 'home' }),
]

/**
 * No running stock is stored. The initial number is reduced by the claims of each resident: with
 * 50 in stock and two residents who claimed 2 and 1, 47 are left.
 */
const left = (world: World, { code, stock }: typeof packs[number]) =>
  residents(world).reduce((rest, person) => rest - timesClaimed(world, person, code), stock)

// The refusal is a function because stock depends on the world and on the moment of the claim; a
// value worked out here would be frozen at loading.
for (const one of packs) {
  giftPack(one.code, {
    name: '兑换禾穗专属券包', coupons: one.coupons, points: one.price, most: 2, refusal: world => (left(world, one) > 0 ? undefined : '该券包已领完'),
  })
}

// Draws.

const RAFFLE = 'Integral0001'
/**
 * The rule text below takes both numbers from here, but the price on the machine's button is drawn
 * as fixed text and has to be changed along with PRICE.
 */
const [PRICE, DRAWS_A_DAY] = [20, 5]

/**
 * The factor 100 brings yuan to the unit of the packs: coupon(5) has an amount of 500.
 */
const coupon = (yuan: number): PoolPrize => ({
  kind: 'coupon', name: `${yuan}元优惠券`, coupon: { name: `${yuan}元优惠券`, amount: yuan * 100 },
  image: drawing(`${FOLDER}/coupon-${yuan}.png`, { layout: 'coupon', text: `${yuan}元\n优惠券`, palette: 'red', size: [393, 123] }),
})
const points = (value: number): PoolPrize => ({ kind: 'points', name: `${value}禾豆`, points: value, image: sticker('coin') })
const goods = (name: string, motif: string): PoolPrize => ({ kind: 'goods', name, image: sticker(motif) })
const blank: PoolPrize = { kind: 'none', name: '谢谢参与', image: sticker('four-leaf-clover') }

/**
 * One map per world, from the key made by today to the number of draws.
 */
const draws = slice('egg machine draws', () => new Map<string, number>())
/**
 * With the day in the key, a new day starts at zero without any reset.
 */
const today = ({ person, now }: Call) => `${person.cust_id} ${day(now)}`
const drawsMade = (call: Call) => draws(call.world).get(today(call)) ?? 0

/**
 * Returns the text of a refusal, or undefined once the draw is paid. The limit is tested before
 * points are spent, so a refused draw costs nothing, and the count rises only after the payment
 * succeeded. With a limit of 5, the fifth draw sees 4 and passes; the sixth sees 5 and is refused.
 */
function pay(call: Call) {
  if (drawsMade(call) >= DRAWS_A_DAY) return '今日抽奖次数已用完'
  if (!spendPoints(call.world, call.person, PRICE, '扭蛋抽奖')) return '您的禾豆不足'
  draws(call.world).set(today(call), drawsMade(call) + 1)
  return undefined
}

campaign({
  code: RAFFLE,
  name: '扭蛋奖励',
  pools: { [RAFFLE]: { pay, prizes: [coupon(5), points(10), coupon(2), points(50), goods('帆布袋', 'handbag'), blank] } },
})

rule('integral_park', `<p>用禾豆扭一扭，优惠券和禾豆等您来拿。</p>${ruleText({
  参与方式: [`每次抽奖消耗 ${PRICE} 禾豆。`, `每人每天最多抽 ${DRAWS_A_DAY} 次。`],
  奖品发放: ['优惠券发放至“我的优惠券”，禾豆即时到账。', '实物奖品请到物业服务中心领取。'],
})}`)

// The grid lottery only shows its cells.

drawing('/images/lottery/start.png', { layout: 'sticker', motif: 'backhand-index-pointing-up', size: [96, 96] })
/**
 * Built with the helpers of the real pool but kept out of it, so changing a cell does not change
 * what a draw can win.
 */
const cells = [
  points(10), goods('帆布袋', 'handbag'), goods('雨伞', 'umbrella'), goods('茶具', 'teapot'),
  blank, points(50), goods('绿植', 'potted-plant'), goods('10元优惠券', 'admission-tickets'),
]

export default {
  'POST /riru-dare/mobile/giftPackage/queryIntegralGiftPackage': ({ world, person, origin }) => ok(packs.map(one => ({
    giftPackCode: one.code, giftPackType: 3, integralNumbers: one.price, inventoryNumbers: left(world, one),
    receivingCount1: timesClaimed(world, person, one.code), exchangeImage: origin + one.picture,
  }))),

  'POST /riru-dare/mobile/giftPackage/exchangeIntegralGiftPackageByCode'({ world, person, text }) {
    // A refusal comes back as text and success as an empty result, so the stock check registered
    // with the pack needs no repeat here.
    const refusal = claimGiftPack(world, person, text('giftPackCode'))
    return refusal ? refuse(refusal) : ok()
  },

  'POST /riru-dare/mobile/subjectBurialPoint/queryRaffleCount': call => ok(drawsMade(call)),

  'POST /riru-dare/mobile/subjectBurialPoint/queryCouponReceiveRecord'({ world, person, page }) {
    // Coupons marked EARLIER are dropped before paging, so that total counts the same coupons that
    // the pages list.
    const all = couponsOf(world, person).filter(({ key }) => key !== EARLIER)
    return ok({ list: page(all).map(({ name, amount }) => ({ couponName: name, couponAmount: amount })), total: all.length })
  },

  'POST /raffle-admin/api/admin/platform/raffle/config/list': call =>
    okData({ list: [{ prizeRuleInfo: cells.map(cell => rafflePrize(call, cell)) }], total: 1 }),
} satisfies Handlers
