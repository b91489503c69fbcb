/*
 * Lets residents draw the four pieces of a golden egg, then open the egg for one prize. An egg
 * goes through three states: it starts at 0, the handler that checks for a full set raises it to
 * 1, and paying for the final pool moves it to 2. Drawing a piece costs a chance, while opening
 * costs the egg's readiness instead. Inviting a friend gives both sides one more chance.
 */
import {
  control, draw, drawing, ok, productPicture, refuse, residentOf, residents, slice, type Handlers, type Resident, type World,
} from '../core/index.ts'
import { couponPrize, drawFrom, rafflePrize, winningRecord } from '../state/campaign-prizes.ts'
import { campaign, everyOrder, helpFriend, playerOf, shareCodeOf, spendChance } from '../state/campaigns.ts'
import { winsOf, type Prize } from '../state/prizes.ts'

// The double festival: four pieces make a golden egg, and the egg holds a prize.

const FINAL = 'DoubleFestivalJigsaw0002'

drawing('/images/doubleDenier/share.png', { motif: ['christmas-tree', 'wrapped-gift'], palette: 'festive', size: [200, 200] })

/** A piece's card shows the app's own picture of that quarter. */
const piecePicture = (origin: string, index: number) => `${origin}/static/images/doubleDenier/debris${index}.svg`

const goods = (motif: string, name: string, worth: number) => ({ kind: 'goods' as const, name, worth, image: productPicture(motif) })
const gifts = [goods('hot-beverage', '新年马克杯', 1990), goods('scarf', '羊毛围巾', 8900), goods('teddy-bear', '圣诞小熊', 5900), goods('cookie', '姜饼礼盒', 3990)]
const prizes: Prize[] = [...gifts, {
  ...couponPrize('50元旅行券', 'travel', 50, 299),
  image: drawing('/images/doubleDenier/coupon.png', { layout: 'coupon', text: '¥50\n禾邻旅行券', palette: 'festive', size: [500, 180] }),
}]

interface Egg {
  /** How often each piece was drawn. */
  counts: number[]
  /**
   * 0 while the egg isn't ready, 1 when it can be opened, 2 once it has been opened.
   */
  status: 0 | 1 | 2
}

const eggs = slice('golden eggs', () => new Map<number, Egg>())
/**
 * One queue for the whole world, not per resident: whoever draws next takes its first piece.
 */
const comingPieces = slice<number[]>('coming pieces', () => [])

function eggOf(world: World, { cust_id }: Resident) {
  if (!eggs(world).has(cust_id)) eggs(world).set(cust_id, { counts: [0, 0, 0, 0], status: 0 })
  return eggs(world).get(cust_id)!
}

control('jigsaw/pieces', { title: '指定接下来抽到的金蛋碎片', fields: { pieces: '1至4，如 1,1,2' } }, ({ world, text }) => {
  // Replaces the contents of the same array, since the slice hands out that array again later.
  // "1,1,2" becomes [1, 1, 2]; other characters are skipped, and text without a digit from 1 to 4
  // empties the queue.
  comingPieces(world).splice(0, Infinity, ...(text('pieces').match(/[1-4]/g) ?? []).map(Number))
  return ok(comingPieces(world))
})

const record = campaign({
  code: 'TQSDJ1222001',
  name: '双旦集卡',
  venue: { page: 'doubleDenier', slogan: '集金蛋赢豪礼', motif: 'christmas-tree', palette: 'night' },
  chances: 4,
  tasks: [everyOrder],
  areas: [{ name: '双旦豪礼', partner: 'shop', goods: gifts.map(({ name, worth, image }) => ({ name, price: worth, image })) }],
  rules: {
    集卡: ['每人有4次抽卡机会；每下一单再得1次，好友通过您的链接参加，双方各得1次。'],
    开金蛋: ['集齐四块碎片即可打开金蛋，100%中奖，每人一次。'],
  },
  pools: {
    [FINAL]: {
      prizes,
      // Returns a message when the egg can't be opened, and undefined when it could be paid for.
      // The status moves on at once, so a second attempt is told that the egg was opened already.
      pay({ world, person }) {
        const egg = eggOf(world, person)
        if (egg.status !== 1) return egg.status ? '您已经开过金蛋啦' : '请先集齐金蛋碎片'
        egg.status = 2
        return undefined
      },
    },
  },
})

/**
 * Matched with `prizes` by position, so this list must not grow longer than that one.
 */
const earlierWinners = [['沈知夏', '13800000011'], ['顾长林', '13800000012'], ['梁小满', '13800000013'], ['何川', '13900000027'], ['苏晚晴', '13700000054']]

export default {
  'POST /riru-dare/mobile/jigsaw/mobile/info'({ world, guest, origin }) {
    // A visitor without an account gets an empty list, and no egg is stored for them.
    const { counts, status } = guest ? eggOf(world, guest) : { counts: [], status: 0 }
    // The piece number is set before pieces with a count of 0 drop out. Counts of [2, 0, 1, 0]
    // give piece 3 once, then piece 1 twice.
    const pieces = counts.map((count, at) => ({ jigsawDebrisIndex: at + 1, jigsawImgUrl: piecePicture(origin, at + 1), jigsawDebrisCount: count }))
    return ok({ jigsawStatus: status, custRaffleJigsawList: pieces.filter(piece => piece.jigsawDebrisCount).reverse() })
  },

  // Left to itself the demo is kind: it draws a piece that is missing.
  'POST /riru-dare/mobile/subjectBurialPoint/userRaffleDoubleFestivalJigsaw'({ world, person, origin }) {
    const { counts } = eggOf(world, person)
    const missing = [1, 2, 3, 4].filter(index => !counts[index - 1])
    // Comes before the chance is spent, so a full set costs nothing more.
    if (!missing.length) return refuse('您已集齐金蛋')
    if (!spendChance(playerOf(world, person, record))) return refuse('抽卡次数不足')
    // A queued piece wins over the kind draw and may be a duplicate. Without a queue, the four
    // starting chances are enough for a full set.
    const index = comingPieces(world).shift() ?? draw(world, missing, String)
    counts[index - 1]++
    return ok({ image: piecePicture(origin, index) })
  },

  'POST /riru-dare/custRaffleCount/saveCustRaffleCountOneTime'({ world, person }) {
    const egg = eggOf(world, person)
    if (egg.counts.includes(0)) return refuse('请先集齐金蛋碎片')
    // Changes 0 only, so asking again can't turn an opened egg from 2 back to 1.
    egg.status ||= 1
    return ok()
  },

  'POST /riru-dare/mobile/subjectBurialPoint/userRaffleDoubleFestival'(call) {
    const { image, prizeName, amount, tips } = drawFrom(call, FINAL)
    return ok({ image, prizeName, amount, tips })
  },

  'POST /riru-dare/mobile/subjectBurialPoint/queryRaffleWinningRecordAll'(call) {
    const { world, text } = call
    const recent = residents(world).flatMap(person =>
      winsOf(world, person, text('raffleConfigCode'))
        .map(win => ({ ...winningRecord(call, win), userName: person.cust_name, userId: person.contact })))
    const earlier = earlierWinners.map(([userName, userId], at) => ({ userName, userId, prizeRuleInfo: [rafflePrize(call, prizes[at])] }))
    // Wins from this world come before the fixed ones, and the total counts both, not just the
    // page that is sent.
    const winners = [...recent, ...earlier]
    return ok({ list: call.page(winners), total: winners.length })
  },

  'POST /riru-dare/custRaffleCount/generateInvitionLink': ({ person }) =>
    ok(`/tq-vaziv/#/page_invite/invite_doubleDenier?invitionCustPhone=${person.contact}`),

  'POST /riru-dare/custRaffleCount/addCustInvationOtherJigsawCount'({ world, person, text }) {
    const inviter = residentOf(world, text('customerId'))
    if (!inviter) return refuse('邀请链接已失效', 9010)
    // Must come before the chances are added, so that a refused invitation leaves both counts as
    // they were.
    const refusal = helpFriend(world, person, record, shareCodeOf(inviter))
    if (refusal) return refuse(refusal, 9010)
    for (const one of [inviter, person]) playerOf(world, one, record).chances++
    return ok()
  },
} satisfies Handlers
