/*
 * Draws the outing's pictures and runs its game: a person joins, lights sights by meeting
 * conditions, takes one gift per sight, then opens the box and claims its prize by phone code.
 * Whether a sight is lit is computed on each request from reported visits, helpers and orders, or
 * granted through a control. The traveller record holds only what cannot be derived, such as the
 * drawn prize. Gifts taken are read back from the person's wins. The position in the spots table
 * links task, gift code and picture, so its order must hold.
 */
import { illustrate } from '../core/drawing/index.ts'
import { words } from '../core/drawing/words.ts'
import {
  checkSmsCode, control, draw, drawing, drawings, ok, productPicture, refuse, residentOf, slice, smsCode, stop,
  type Call, type Drawing, type Handlers, type Resident, type World,
} from '../core/index.ts'
import { couponPrize } from '../state/campaign-prizes.ts'
import { partnerLink } from '../state/campaign-products.ts'
import { campaign, playerOf } from '../state/campaigns.ts'
import { houseRelations, IN_FORCE } from '../state/households.ts'
import { newOrdersOf, totalOf } from '../state/orders.ts'
import { winPrize, winsOf, type Prize } from '../state/prizes.ts'

// The spring outing: eight sights that tasks light up, and a treasure box behind them.

const chest = '<circle cx="85" cy="80" r="78" fill="#fff3a3" opacity=".55"/><g stroke="#8a3b12" stroke-width="4" stroke-linejoin="round">'
  + '<path d="M22 76h126v56H22z" fill="#c9671f"/><path d="M22 76V60q0-36 36-36h54q36 0 36 36v16z" fill="#ec8435"/>'
  + '<path d="M44 27h16v105H44zM110 27h16v105h-16z" fill="#ffd45e"/><rect x="72" y="62" width="26" height="32" rx="7" fill="#ffd45e"/></g>'
  + `<circle cx="85" cy="77" r="5" fill="#8a3b12"/><rect x="14" y="126" width="142" height="42" rx="21" fill="#eb4f44"/>${words(85, 156, '开启宝箱', 26, '#fff')}`

/**
 * Several motifs get a wide canvas of 419 by 220, while a single one leaves the size unset.
 */
const sticker = (...motif: string[]): Drawing => ({ layout: 'sticker', motif, size: motif.length > 1 ? [419, 220] : undefined })

drawings('/images/springOuting', 'spring', {
  'banner.png': { layout: 'poster', text: '春日踏青\n点亮八大景点\n最高赢5000元出行红包', motif: ['camping', 'kite', 'tulip'], size: [750, 1315] },
  'share.png': { motif: 'kite', size: [200, 200] },
  'start.png': { layout: 'goldButton', text: '立即参与', size: [460, 124] },
  'next.png': { layout: 'goldButton', text: '点亮下一站', size: [280, 88] },
  'treasureBox.png': { size: [170, 170], svg: chest },
  'myPrizes.png': { layout: 'popup', text: '我的奖品', motif: ['wrapped-gift', 'kite', 'tulip'], size: [662, 920] },
  'treasure.png': sticker('red-envelope', 'gem-stone', 'money-bag'),
  'verification.png': sticker('mobile-phone', 'wrapped-gift'),
  'flower.png': sticker('cherry-blossom'),
  'sad.png': sticker('pleading-face'),
  'smile.png': sticker('hugging-face'),
  'zanwu.png': sticker('basket'),
  'checkIn.png': sticker('spiral-calendar'),
  'browse.png': sticker('compass'),
  'invite.png': sticker('handshake'),
  'order.png': sticker('shopping-bags'),
  'points.png': sticker('coin'),
  'card.png': sticker('credit-card'),
  'video.png': sticker('television'),
  'coupon5.png': { layout: 'coupon', text: '¥5', palette: 'red', size: [200, 150] },
  'coupon10.png': { layout: 'coupon', text: '¥10', palette: 'red', size: [200, 150] },
})

/**
 * A row's position gives its picture number, so the eight rows must stay in step with the eight
 * entries of spots. Each row is a setting followed by its motifs.
 */
const sights: [Drawing['setting'], ...string[]][] = [
  ['sea', 'palm-tree', 'umbrella-on-ground'], ['park', 'mountain', 'canoe'], ['park', 'japanese-castle', 'blossom'], ['sea', 'lotus', 'swan'],
  ['park', 'house-with-garden', 'cherry-blossom'], ['night', 'red-paper-lantern', 'mountain-cableway'], ['park', 'castle', 'camel'],
  ['estate', 'japanese-castle', 'dragon'],
]
for (const [at, [setting, ...motif]] of sights.entries()) {
  drawing(`/images/springOuting/taskImg${at + 1}.png`, { setting, motif, size: [456, 260] })
  // The unlit picture is the same scene wrapped in a filter that keeps 12% of the colour, so the
  // two versions match in everything but saturation.
  const unlit = illustrate('sight', { setting, motif, size: [456, 260] })
  drawing(`/images/springOuting/disTaskImg${at + 1}.png`, {
    size: [456, 260],
    svg: `<filter id="unlit"><feColorMatrix type="saturate" values=".12"/></filter><g filter="url(#unlit)">${unlit}</g>`,
  })
}

/**
 * These tasks exist so that the page can report three visits through the shared completeTask
 * handler. They reward 0 chances, and their names are empty because the texts shown come from
 * spots.
 */
const outing = campaign({
  code: 'TQ_QLJ_TOPIC240325',
  name: '踏青节',
  venue: { page: 'springOuting', slogan: '点亮景点赢红包', motif: 'kite', palette: 'spring' },
  tasks: ['1', '2', '3'].map(taskCode => ({ taskCode, taskName: '', description: '', by: 'visit', most: 1, reward: 0 })),
  rules: {
    点亮景点: ['已认证房屋的业主、家属和租户可以参加。', '依次完成八个任务，每点亮一个景点可领取一份礼品。'],
    开启宝箱: ['点亮全部景点后可开启宝箱，100%中奖，最高5000元出行红包。', '红包需通过手机验证后领取。'],
  },
})

const helpers = (world: World, person: Resident) => playerOf(world, person, outing).helpers.length
/**
 * Order totals are in hundredths of a yuan, so the sum is divided once at the end: 19999 gives
 * 199.99, which does not reach the 200 yuan goal. No orders give 0.
 */
const orderedYuan = (world: World, person: Resident) => newOrdersOf(world, person, 'shop').reduce((sum, order) => sum + totalOf(order), 0) / 100

/**
 * A prize plus the codes the gift log returns: giftName tells the kinds of gift apart, and
 * giftMark holds a coupon's face value.
 */
type Reward = Prize & { giftName: string, giftMark?: number }
const points = (value: number): Reward => ({ giftName: 'QD', kind: 'points', points: value, name: `${value}禾豆`, image: productPicture('coin') })
const coupon = (worth: number): Reward => ({ giftName: 'YHQ', giftMark: worth, ...couponPrize(`${worth}元购物券`, 'shop', worth, 0) })
const card = (giftName: string, name: string): Reward => ({ giftName, kind: 'card', name, image: productPicture('credit-card') })

/**
 * Conditions are functions, so a new order or helper counts at the next request without anything
 * having to update the sights.
 */
type Done = (world: World, person: Resident) => boolean
const reported = (taskCode: string): Done => (world, person) => Boolean(playerOf(world, person, outing).done[taskCode])
/**
 * The goals share one count of friends and are not added up: five helpers meet the goals of 1, 3
 * and 5 together.
 */
const helpedBy = (friends: number): Done => (world, person) => helpers(world, person) >= friends

/**
 * The index decides the task code, gift code and picture, so moving a row would attach gifts
 * already taken to another sight. A first order of 200 yuan lights both order sights at once.
 */
const spots: [taskName: string, done: Done, reward: Reward][] = [
  ['在积分乐园完成今日签到', reported('1'), points(10)],
  ['逛一逛禾邻旅行', reported('2'), coupon(5)],
  ['看看国内热门线路', reported('3'), points(20)],
  ['邀请1位好友助力', helpedBy(1), coupon(10)],
  ['邀请3位好友助力', helpedBy(3), points(50)],
  ['邀请5位好友助力', helpedBy(5), card('DYK', '音乐会员月卡')],
  ['在禾品买买任意下一单', (world, person) => orderedYuan(world, person) > 0, points(100)],
  ['在禾品买买累计下单满200元', (world, person) => orderedYuan(world, person) >= 200, card('AQY', '视频会员季卡')],
]

/**
 * Exists only for people who have joined, which is how the handlers tell whether someone takes
 * part.
 */
interface Traveller {
  /** So many sights are lit without their tasks. */
  granted: number
  /** The sights whose lighting the person has been told of. */
  told: Set<number>
  /** The box's face value, once it is drawn. */
  drawn?: string
  /**
   * Set after the phone check succeeds. It follows drawn, so a box is unopened, then drawn, then
   * claimed.
   */
  claimed?: true
}

/**
 * The map is keyed by the resident object itself, not by an id, so lookups need that same object.
 */
const travellers = slice('spring travellers', () => new Map<Resident, Traveller>())
/**
 * Index 0 becomes TQ240325_1. The page receives this code and sends it back, and the win is stored
 * under it, which is how claimOf finds it.
 */
const giftCode = (at: number) => `TQ240325_${at + 1}`
const claimOf = (world: World, person: Resident, at: number) => winsOf(world, person, outing.code).find(win => win.key === giftCode(at))

/**
 * Throws a refusal for someone who has not joined, so callers can use the result without a check.
 * With granted at 3, indexes 0 to 2 are lit whatever their conditions say, and the rest depend on
 * their own.
 */
function travelling({ world, person }: Call) {
  const traveller = travellers(world).get(person)
  if (!traveller) throw stop(refuse('请先参与活动'))
  return { traveller, lit: spots.map(([, done], at) => at < traveller.granted || done(world, person)) }
}

control('spring-outing/light', { title: '直接点亮踏青景点', fields: { who: '手机号', spots: '景点数（1 到 8）' } }, ({ world, text, number }) => {
  const person = residentOf(world, text('who'))
  if (!person) return stop(refuse('没有这个用户'), 400)
  // The order of the spreads matters: an existing record replaces the empty told set, and granted
  // then replaces the old number. The told sights, the draw and the claim survive, and someone who
  // had not joined does so here.
  travellers(world).set(person, { told: new Set(), ...travellers(world).get(person), granted: number('spots') })
  return ok()
})

export default {
  'POST /riru-dare/240325/topicPage/initCustTaskLevel'({ world, person }) {
    // One house relation in force is enough, whichever house it is for.
    if (!houseRelations(world).some(one => one.cust_id === person.cust_id && one.state === IN_FORCE)) return refuse('请先完成房屋认证')
    // Joining again changes nothing, because a fresh record would wipe the draw and the claim.
    if (!travellers(world).has(person)) travellers(world).set(person, { granted: 0, told: new Set() })
    return ok()
  },

  'POST /riru-dare/240325/topicPage/queryTopicPageTaskInfo'(call) {
    const { world, person } = call
    // This check comes before travelling, which would refuse: someone who has not joined gets a
    // normal answer with status 0.
    if (!travellers(world).has(person)) return ok({ initCustStatus: 0, custTaskList: null })
    const { traveller: { told, drawn, claimed }, lit } = travelling(call)
    const custTaskList = spots.map(([taskName, , reward], at) => {
      // A lit sight is news just once. Reading the list therefore changes state: the first request
      // after the lighting returns taskPointStatus 1 and the next one 0.
      const isNews = lit[at] && !told.has(at)
      if (isNews) told.add(at)
      return {
        taskCode: String(at + 1), taskName, taskStatus: Number(lit[at]), taskPointStatus: Number(isNews), popType: 0,
        rewardReceiveStatus: claimOf(world, person, at) ? 1 : 0, rewardCode: giftCode(at), taskReward: reward.name,
      }
    })
    // The prize status is 0 before the box is opened, 1 once it is drawn and 2 once claimed, so
    // claimed has to be tested first.
    return ok({
      initCustStatus: 1, custTaskList, allTaskCompleteStatus: Number(lit.every(Boolean)),
      rafflePrizeReceiveStatus: claimed ? 2 : drawn ? 1 : 0, custRaffleActiveGiftLog: drawn ? { rafflePrizeName: drawn } : null,
    })
  },

  'POST /riru-dare/240325/topicPage/getActiveInviteCustCount': ({ world, person }) => ok(helpers(world, person)),
  'POST /riru-dare/240325/topicPage/getCustActiveOrderPrice': ({ world, person }) => ok(orderedYuan(world, person)),

  'POST /riru-dare/240325/topicPage/receiveActiveGift'(call) {
    const { world, person, text } = call
    const at = spots.findIndex((_, one) => giftCode(one) === text('giftCode'))
    // An unknown gift code gives index -1, whose entry in lit is undefined, so it is refused here
    // like an unlit sight and never reaches the lookup in spots.
    if (!travelling(call).lit[at]) return refuse('请先点亮该景点')
    if (claimOf(world, person, at)) return refuse('该奖励已领取')
    // The key marks this win as the gift of this sight. Without it claimOf would not find the win,
    // and the gift could be taken again.
    winPrize(world, person, outing, { ...spots[at][2], key: giftCode(at) })
    return ok()
  },

  'POST /riru-dare/240325/topicPage/queryCustReceiveGiftLog': ({ world, person, origin }) =>
    ok(spots.flatMap(([, , { giftName, giftMark = null, name }], at) => {
      const win = claimOf(world, person, at)
      // The AQY card leads to a shop link instead of a code. Other gifts show their card code, or
      // null where the win has none.
      const exchangeCodeCard = giftName === 'AQY' ? partnerLink(origin, 'shop', name) : win?.cardCode || null
      return win ? [{ giftName, giftMark, giftType: name, exchangeCodeCard }] : []
    })),

  'POST /riru-dare/240325/topicPage/userRaffle'(call) {
    const { traveller, lit } = travelling(call)
    if (!lit.every(Boolean)) return refuse('请先点亮全部景点')
    if (traveller.drawn) return refuse('您已开启过宝箱')
    // The result is stored on the traveller before it is answered, so the box opens once. It
    // becomes a win only after the phone check.
    traveller.drawn = draw(call.world, ['50', '100', '500', '5000'], String)
    return ok({ prizeName: traveller.drawn })
  },

  'POST /riru-dare/240325/topicPage/giftSmsSend'(call) {
    if (!travelling(call).traveller.drawn) return refuse('请先开启宝箱')
    // The purpose 'prize' must be the same here and in the check below for the code to match.
    smsCode(call.world, call.text('rafflePrizePhoneNumber'), 'prize')
    return ok()
  },

  'POST /riru-dare/240325/topicPage/checkAuthCodeReceiveRafflePrize'(call) {
    const { world, person, text } = call
    const { traveller } = travelling(call)
    if (!traveller.drawn || traveller.claimed) return refuse('没有可领取的奖品')
    if (!checkSmsCode(world, text('rafflePrizePhoneNumber'), 'prize', text('rafflePrizeAuthCode'))) return refuse('验证码错误或已过期')
    // Set after the code has been checked, so a wrong or expired code leaves the prize open for
    // another try.
    traveller.claimed = true
    const worth = Number(traveller.drawn)
    // The threshold lies just above the face value: a 50 yuan packet needs an order of 50.1 yuan.
    winPrize(world, person, outing, couponPrize(`${worth}元出行红包`, 'travel', worth, worth + 0.1))
    return ok({ rafflePrizeName: traveller.drawn })
  },
} satisfies Handlers
