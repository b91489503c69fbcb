/*
 * Registers the pictures and the campaign, and answers the one request that banks the score of a
 * finished round. The registrations run once, when the module is loaded; gifts are priced in red
 * packets, which the endpoint adds to the player's points. A round is banked in a fixed order: the
 * score is checked, one of the player's gameKeys is used up, and then the points grow. The values
 * of the packets stand as text in two pictures and in the rules, so a change to them has to reach
 * all three.
 */
import { words } from '../core/drawing/words.ts'
import { drawings, ok, productPicture, refuse, type Handlers } from '../core/index.ts'
import { campaign, playing } from '../state/campaigns.ts'

// New Year's Eve: a game of falling red packets, and a shop in which employees spend them.

const SCORE_KEY = 'de300de300de300de30'
/**
 * The highest score that one round may bring: 79 is accepted and 80 refused. Two rounds at this
 * score make 158, which keeps the dearest gift, at 150, just within reach.
 */
const BEST_SCORE = 79

/**
 * The shapes lie around the origin, from -26 to 26 across and -34 to 34 down, so x and y give the
 * centre of the packet and the tilt of 12 degrees turns it on the spot.
 */
const packet = (x: number, y: number, fill: string) => `<g transform="translate(${x} ${y}) rotate(12)">
  <rect x="-26" y="-34" width="52" height="68" rx="8" fill="${fill}"/><path d="M-26-14q26 18 52 0" fill="none" stroke="#fff3cf" stroke-width="3"/>
  <circle cy="-4" r="10" fill="#fff3cf"/></g>`
/**
 * The fuse comes before the body, whose circle then covers its lower end. The place is fixed at x
 * 500, the third column of gameRule.png, above the caption drawn there.
 */
const bomb = '<path d="M500 78q2-16 18-14" fill="none" stroke="#c98a3a" stroke-width="4"/><circle cx="521" cy="63" r="7" fill="#ffb81f"/>'
  + '<circle cx="500" cy="106" r="31" fill="#262a3d"/><circle cx="489" cy="95" r="7" fill="#fff6"/>'

drawings('/images/NewYearEveActivities', 'festive', {
  'banner.png': { layout: 'poster', text: '除夕红包雨\n接红包 · 兑新春好礼', motif: ['red-envelope', 'dragon-face', 'firecracker'], size: [750, 736] },
  'gamebg.png': { layout: 'frame', size: [710, 274] },
  'gameRule.png': {
    size: [600, 214],
    svg: words(300, 38, '15秒内，点中落下的红包', 30, '#d5202a') + packet(100, 102, '#f5302f') + packet(300, 102, '#ffb81f') + bomb
      + words(100, 186, '小红包 +1') + words(300, 186, '大红包 +5') + words(500, 186, '炸弹 结束'),
  },
  'excTitle2.png': { layout: 'ribbon', text: '红包兑好礼', palette: 'orange', size: [658, 90] },
  'goodsTitle.png': { layout: 'ribbon', text: '新春好物', palette: 'orange', size: [658, 90] },
  'seckill.png': { size: [204, 48], svg: `<path d="M0 0h170q34 0 34 48H0z" fill="#eb4f44"/>${words(94, 33, '除夕特惠', 26, '#fff')}` },
  'shouqing.png': { layout: 'badge', text: '售罄', size: [128, 128] },
  'sad.png': { layout: 'sticker', motif: 'pleading-face' },
  'warn-text.png': { layout: 'title', text: '兑换成功\n填写地址后为您寄出', size: [603, 180] },
  'card-text.png': { layout: 'title', text: '兑换成功\n好礼已经到账', size: [603, 180] },
  'again.png': { layout: 'goldButton', text: '再想想', size: [260, 90] },
  'exchange.png': { layout: 'button', text: '确认兑换', size: [260, 90] },
  'address.png': { layout: 'button', text: '填写地址', size: [510, 90] },
  'tosee.png': { layout: 'button', text: '去看看', size: [510, 90] },
  'toauth.png': { layout: 'button', text: '前往认证', size: [510, 90] },
  'ok.png': { layout: 'button', text: '我知道了', size: [510, 90] },
})

// In red-num.png the scale applies to the position of the packet too: y 40 becomes 36, the middle
// of a picture 72 high.
drawings('/images/redRain', 'festive', {
  // Dark, so that red packets stand out.
  'bg.png': { layout: 'backdrop', palette: 'night' },
  'game-over.png': { layout: 'goldButton', text: '结束', size: [140, 76] },
  'funnel.png': { layout: 'sticker', motif: 'hourglass-not-done', size: [72, 80] },
  'red-num.png': {
    size: [148, 72],
    svg: `<rect x="20" y="10" width="128" height="52" rx="26" fill="#0006"/><g transform="scale(.9)">${packet(36, 40, '#f5302f')}</g>`,
  },
  'start-popup.png': { layout: 'popup', text: '红包雨来啦\n小红包+1，大红包+5\n小心别点到炸弹', motif: ['red-envelope', 'coin'], size: [630, 720] },
  'star.png': { layout: 'sticker', motif: 'star', size: [56, 56] },
  'reward.png': { layout: 'sticker', motif: ['red-envelope', 'coin', 'money-bag'], size: [480, 480] },
  'blowup.png': { layout: 'sticker', motif: 'collision' },
  'close.png': {
    size: [56, 56],
    svg: '<g fill="none" stroke="#fff" stroke-width="3" stroke-linecap="round">'
      + '<circle cx="28" cy="28" r="26"/><path d="m19 19 18 18m0-18L19 37"/></g>',
  },
})

// Coupon amounts are in hundredths of a yuan, so the 20 yuan coupon has 2000, while the price of a
// gift is a plain number of packets.
campaign({
  code: 'TQ_QLJ_TOPIC240209',
  name: '除夕红包雨',
  venue: { page: 'NewYearEve', slogan: '接红包兑好礼', motif: 'red-envelope', palette: 'night' },
  chances: 2,
  rules: {
    接红包: ['每人有2次游戏机会，每局约15秒。', '小红包计1个，大红包计5个；点到炸弹，本局立即结束，已接到的红包保留。'],
    兑好礼: ['完成员工认证后可用红包兑换礼品，每种限兑一份，兑完即止。', '实物礼品请填写收件信息，将在30个工作日内寄出。'],
  },
  gifts: [
    { id: 20901, kind: 'goods', name: '新春坚果礼盒', image: productPicture('chestnut', 'peanuts'), stock: 60, price: 20 },
    { id: 20902, kind: 'card', name: '视频会员月卡', image: productPicture('television', 'popcorn'), stock: 100, price: 10 },
    {
      id: 20903, kind: 'coupon', name: '20元保洁券', image: productPicture('broom', 'admission-tickets'), stock: 200, price: 5,
      coupon: { name: '20元保洁券', partner: 'home', amount: 2000, threshold: 9900 },
    },
    { id: 20904, kind: 'goods', name: '龙年毛绒公仔', image: productPicture('dragon'), stock: 0, price: 30 },
    { id: 20905, kind: 'goods', name: '智能运动手表', image: productPicture('watch'), stock: 3, price: 150 },
    { id: 20906, kind: 'goods', name: '手工水饺礼盒', image: productPicture('dumpling'), stock: 40, price: 45 },
  ],
})

export default {
  'POST /riru-dare/custRaffleGameIntegral/saveCustRaffleGameIntegral'(call) {
    const { player } = playing(call)
    const score = call.number('gameIntegralCount')
    // The range is written as a negated match so that NaN, which fails both comparisons, is
    // refused as well. This check stands before the pop below, so a refused score uses up no key.
    if (call.text('gameIntegralCountKey') !== SCORE_KEY || !(score >= 0 && score <= BEST_SCORE)) return refuse('成绩无效')
    // Each key pays for one score. Once the list is empty, pop gives undefined and a repeated save
    // is refused before any points are added.
    if (!player.gameKeys.pop()) return refuse('本局成绩已保存')
    player.points += score
    return ok()
  },
} satisfies Handlers
