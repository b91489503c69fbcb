/*
 * Sets up the pictures, the prize pool and the coupon pack of one campaign, nearly all of it by
 * calls that run once at load. A drawn coupon reaches a person in two steps: the draw records a
 * win, and the gift pack then lets the coupon be claimed as long as there are more coupon wins
 * than claims. The constants for the campaign code and the coupon tie pool and pack together, so
 * both have to go on using them.
 */
import { words } from '../core/drawing/words.ts'
import { drawing, drawings, productPicture, type Handlers } from '../core/index.ts'
import { campaign, shareAndOrderTasks } from '../state/campaigns.ts'
import { giftPack, timesClaimed } from '../state/gift-packs.ts'
import { winsOf } from '../state/prizes.ts'

// The New Year goods festival: wishes at the fortune sticks, and two flash sales.

const stick = (angle: number, top: number) => `<g transform="rotate(${angle} 311 560)"><rect x="293" y="${top}" width="36" height="420" rx="16" fill="#f7dca4"
  stroke="#c98a3a" stroke-width="3"/><rect x="293" y="${top}" width="36" height="70" rx="16" fill="#e5202a"/></g>`

/**
 * The sticks are drawn first so that the pot hides their lower ends. They turn about (311, 560), a
 * point inside the pot, which makes them fan out from it. The upright one comes last and lies over
 * the others; with its top at 20 it also rises highest.
 */
const fortuneSticks = [[-19, 130], [19, 130], [-10, 90], [10, 100], [0, 20]].map(([angle, top]) => stick(angle, top)).join('')
  + '<path d="M176 310h270l-18 330q-117 44-234 0z" fill="#d5202a" stroke="#ffd97a" stroke-width="8" stroke-linejoin="round"/>'
  + '<rect x="162" y="292" width="298" height="44" rx="22" fill="#ffd97a"/>'
  + `<path d="m311 385 100 100-100 100-100-100z" fill="#ffd97a"/>${words(311, 516, '签', 88, '#a3121b')}`

/** A little temple with a window for the prize. */
const shrine = '<rect x="160" y="250" width="429" height="760" rx="36" fill="#d5202a" stroke="#ffd97a" stroke-width="8"/>'
  + '<path d="M70 210q130 10 170-90h269q40 100 170 90q-20 66-110 66H180q-90 0-110-66z"'
  + ' fill="#8c0d18" stroke="#ffd97a" stroke-width="8" stroke-linejoin="round"/>'
  + `<circle cx="375" cy="100" r="24" fill="#ffd97a"/>${words(375, 226, '上上签', 72, '#ffe9a8')}${words(375, 344, '恭喜获得', 42, '#ffe9a8')}`
  + '<rect x="198" y="373" width="353" height="440" rx="30" fill="#fff3d9"/>'

// The coins of newYearFigure1.png are listed as x, y and radius, and their square holes are two
// thirds of the radius wide: at radius 18 the hole is 12 wide and starts 6 to the left of and
// above the centre. The coupon popup writes its text into the shrine's window, and its ¥10 has to
// agree with the coupon's amount below.
drawings('/images/activity2', 'festive', {
  'newYearBanner.png': { layout: 'poster', text: '年货节\n许个新年愿 · 抽新春好礼', motif: ['dragon-face', 'red-envelope', 'tangerine'], size: [750, 1088] },
  'newYearFigure1.png': {
    size: [496, 532],
    svg: [[420, 330, 26], [452, 384, 18], [380, 392, 14]]
      .map(([x, y, r]) => `<circle cx="${x}" cy="${y}" r="${r}" fill="#ffd97a"/>
        <rect x="${x - r / 3}" y="${y - r / 3}" width="${r / 1.5}" height="${r / 1.5}" fill="#d5202a"/>`)
      .join(''),
  },
  'newYearFigure2.png': { layout: 'sticker', motif: 'firecracker', size: [132, 169] },
  'newYearShare.png': { motif: 'red-envelope', size: [200, 200] },
  'NewYearbtn.png': { layout: 'goldButton', size: [608, 92] },
  'NewYearItem1.png': { layout: 'popup', text: '新春好礼等你抽', motif: ['wrapped-gift', 'red-envelope', 'coin'], size: [710, 530] },
  'NewYearitem2.png': { layout: 'popup', text: '做任务 得许愿机会', motif: ['red-paper-lantern', 'sparkler', 'firecracker'], size: [710, 570] },
  'NewYearitem3.png': { layout: 'frame', size: [710, 750] },
  'newYearssq.png': { layout: 'badge', text: '签', size: [96, 96] },
  'newYearActivityBox.png': { layout: 'banner', text: '1月禾礼节', motif: ['wrapped-gift', 'teddy-bear'], palette: 'orange', size: [710, 328] },
  'newYeargotobtn.png': { layout: 'goldButton', text: '前往活动', size: [220, 72] },
  'qianzi.png': { size: [622, 679], svg: fortuneSticks },
  'newyearprizepop.png': { size: [749, 1132], svg: shrine },
  'newyearcouponpop.png': {
    size: [749, 1132],
    svg: `${shrine}${words(375, 590, '¥10', 140, '#d5202a')}${words(375, 680, '年货优惠券', 48, '#8a3b12')}${words(375, 750, '可在禾品买买使用', 26, '#a8765a')}`,
  },
  'newyearprizepopbtn.png': { layout: 'goldButton', text: '领取', size: [150, 150] },
})

/**
 * Each word is both a motif and the name of its picture file. The text has to begin and end with a
 * word, since a space at either end would yield an empty name when it is split.
 */
const onSale = `tangerine chestnut peanuts candy cookie dumpling cut-of-meat lobster fish cooked-rice honey-pot wine-glass teapot red-paper-lantern
  red-envelope cherries red-apple poultry-leg mushroom strawberry kiwi-fruit grapes pineapple glass-of-milk egg chocolate-bar shortcake hot-beverage
  pot-of-food shrimp crab bouquet potted-plant teddy-bear scarf socks luggage`
// Splitting on any run of white space also swallows the line breaks and the indentation in the
// list.
for (const motif of onSale.split(/\s+/)) drawing(`/images/activity2/seckill/${motif}.png`, { motif, size: [200, 200] })

/**
 * Serves as the campaign's code, the key of its pool and the code under which wins and claims are
 * looked up.
 */
const code = 'TQ_QLJ_TOPIC240122001'
/**
 * In hundredths of a yuan: 1000 is the 10 yuan of the name. The pool and the pack share this one
 * object, so what is drawn and what is claimed can't drift apart.
 */
const coupon = { name: '10元年货优惠券', amount: 1000, threshold: 5900 }

/**
 * The pool has its own blank, the entry of kind none. The coupon prize is marked inPack, and the
 * gift pack below offers that same coupon.
 */
const { name } = campaign({
  code,
  name: '年货节',
  venue: { page: 'NewYearShopping', slogan: '许愿抽好礼', motif: 'dragon-face', palette: 'festive' },
  chances: 2,
  tasks: shareAndOrderTasks(1),
  rules: {
    许愿抽奖: ['每人有2次许愿机会；好友打开您分享的链接，或在禾品买买任意下单，可各得1次。', '实物奖品请在“我的奖品”中填写收货地址，优惠券自动放入“我的优惠券”。'],
    限时秒杀: ['第一场1月22日至1月31日，第二场2月1日至2月17日，售完即止。'],
  },
  pools: {
    [code]: {
      prizes: [
        { kind: 'goods', name: '龙年毛绒公仔', image: productPicture('dragon') },
        { kind: 'coupon', name: coupon.name, image: productPicture('red-envelope', 'coin'), coupon, inPack: true },
        { kind: 'goods', name: '砂糖橘礼盒', image: productPicture('tangerine') },
        { kind: 'goods', name: '新春灯笼', image: productPicture('red-paper-lantern') },
        { kind: 'none', name: '谢谢参与', image: productPicture('four-leaf-clover') },
      ],
    },
  },
})

// One claim for each coupon that was drawn.
giftPack(code, {
  name,
  coupons: [coupon],
  most: Infinity,
  // With most at Infinity, this is the only limit set here. Undefined lets the claim go ahead:
  // after two coupon wins and one claim, 2 > 1 allows another, and after the second claim 2 > 2
  // fails and the text refuses it. Wins of goods don't count.
  refusal: (world, person) =>
    (winsOf(world, person, code).filter(win => win.kind === 'coupon').length > timesClaimed(world, person, code) ? undefined : '没有可领取的优惠券'),
})

export default {
  'POST /crmeb-admin/api/publicly/burial/subject/other': () => ({ code: 200 }),
} satisfies Handlers
