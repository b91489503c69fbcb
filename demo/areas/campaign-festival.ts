/*
 * Sets up the festival lottery while the module loads and serves the hall page that links to the
 * campaigns and the partners' shops. One list of prizes feeds both the draw and the display, so
 * the two cannot drift apart. A draw that wins another turn does not add it at once: it is noted
 * in `owed`, and the page claims it with a separate call. The hall's links are put together anew
 * for each request, from the venues known by then.
 */
import { day, drawing, drawings, ok, refuse, slice, type Handlers } from '../core/index.ts'
import { drawFrom, rafflePrize, type PoolPrize } from '../state/campaign-prizes.ts'
import { partnerLink, productModules } from '../state/campaign-products.ts'
import { campaign, playerOf, venue, venues } from '../state/campaigns.ts'
import type { Partner } from '../state/partners.ts'
import { allWinsOf, festivalLottery } from '../state/prizes.ts'
import { ruleText } from '../state/rules.ts'

// The festival page: its lottery, and the hall from which every other campaign is reached.

drawings('/images/festival', 'festive', {
  'banner.png': { layout: 'poster', text: '禾邻生活节\n天天抽好礼 · 逛会场享优惠', motif: ['wrapped-gift', 'red-envelope', 'shopping-bags'], size: [750, 620] },
  'start.png': { layout: 'goldButton', text: '开始\n抽奖', size: [196, 196] },
  'rule.png': { layout: 'sticker', motif: 'scroll', size: [72, 72] },
  'record.png': { layout: 'sticker', motif: 'trophy', size: [72, 72] },
  'win.png': { layout: 'banner', text: '恭喜中奖', motif: 'party-popper', size: [580, 240] },
  'miss.png': { layout: 'banner', text: '谢谢参与', motif: 'pleading-face', palette: 'orange', size: [580, 240] },
})

/**
 * The picture's path depends on the motif alone, so every prize needs a motif of its own; two with
 * the same one would share a file.
 */
const cell = (name: string, motif: string) =>
  ({ name, image: drawing(`/images/festival/prize-${motif}.png`, { layout: 'sticker', text: name, motif, palette: 'festive', size: [180, 180] }) })

/**
 * Amounts are given in yuan and stored in hundredths: 10 off 59 becomes 1,000 and 5,900.
 */
const coupon = (name: string, motif: string, partner: Partner, yuan: number, threshold: number): PoolPrize =>
  ({ ...cell(name, motif), kind: 'coupon', coupon: { name, partner, amount: yuan * 100, threshold: threshold * 100 } })

/**
 * The page receives the prizes in this order, so moving a row moves it there as well.
 */
const prizes: PoolPrize[] = [
  coupon('10元购物券', 'red-envelope', 'shop', 10, 59),
  { ...cell('白瓷茶壶', 'teapot'), kind: 'goods' },
  coupon('20元保洁券', 'broom', 'home', 20, 99),
  { ...cell('再抽一次', 'four-leaf-clover'), kind: 'again' },
  { ...cell('谢谢参与', 'smiling-face-with-smiling-eyes'), kind: 'none' },
  coupon('50元旅行券', 'desert-island', 'travel', 50, 500),
  { ...cell('水果礼盒', 'tangerine'), kind: 'goods' },
  coupon('5元购物券', 'coin', 'shop', 5, 29),
]

const { code } = festivalLottery
/**
 * The two chances are also promised in the rule text below, so the numbers have to change
 * together.
 */
const festival = campaign({ ...festivalLottery, chances: 2, pools: { [code]: { prizes } } })

const ruleContent = ruleText({
  抽奖规则: ['每位用户有2次抽奖机会，抽中“再抽一次”可多得1次。', '优惠券自动放入“我的优惠券”，30天内有效。', '抽中的奖品可在“中奖记录”中查看。'],
})

/** Draws that were won, and that the page has yet to ask for. */
const owed = slice('extra draws', () => new Map<number, number>())

// The pages that have no campaign on the server.
venue({ page: 'MotherSDayHome', name: '母亲节', slogan: '把爱带回家', motif: 'tulip', palette: 'spring' })
venue({ page: 'MotherSDayIndex', name: '感恩母亲', slogan: '写给妈妈的话', motif: 'love-letter', palette: 'red' })
venue({ page: 'dial', name: '转盘抽奖', slogan: '敬请期待', motif: 'ferris-wheel', palette: 'violet' })
venue({ page: 'activity_conference', name: '合作商大会', slogan: '邀您报名', motif: 'handshake', palette: 'blue' })

const hallCard = (name: string, slogan: string, motif: string, palette: 'orange' | 'blue' | 'green' | 'violet') => ({
  name, picture: drawing(`/images/festival/hall-${motif}.png`, { layout: 'banner', text: `${name}\n${slogan}`, motif, palette, size: [330, 170] }),
})

/**
 * `kind` goes out as the `venueLinkSourceType` of the card, and `name` is used for the card as
 * well as for the partner's link.
 */
const partnerVenues = [
  { ...hallCard('零售分会场', '邻居都在买', 'shopping-cart', 'orange'), partner: 'shop', kind: '2' },
  { ...hallCard('到家分会场', '师傅上门', 'broom', 'blue'), partner: 'home', kind: '1' },
  { ...hallCard('文旅分会场', '周末去看山海', 'camping', 'green'), partner: 'travel', kind: '3' },
] as const
const miniProgram = hallCard('美居分会场', '小程序里逛', 'couch-and-lamp', 'violet')

function hall(origin: string) {
  // The pictures were registered at load time, when no origin was known, so their paths are
  // completed here. The source type is '4' unless a card brings its own, and `appId` stays null
  // except for the mini program.
  const card = ({ name, picture }: { name: string, picture: string }, venueLink: string, venueLinkSourceType = '4', appId: string | null = null) =>
    ({ activityVenueConfigTitle: name, venueButtonPicture: origin + picture, venueLink, venueLinkSourceType, appId })
  return [
    ...venues.map(one => card(one, `${origin}/tq-vaziv/#/page_activity_topic/${one.page}?tovi_type=activity&subjectConfigId=1`)),
    ...partnerVenues.map(one => card(one, partnerLink(origin, one.partner, one.name), one.kind)),
    card(miniProgram, 'pages/index/index', '4', 'gh_meiju'),
  ]
}

export default {
  'POST /riru-dare/crmeb/activityThematic/queryConferenceHallArea': ({ origin }) => ok({ subjectVenueConfigList: hall(origin) }),

  'POST /riru-dare/crmeb/activityThematic/queryHotSellingArea'({ origin }) {
    // The middle module is skipped, and the first and third fill the two lists. `toReversed`
    // returns a copy, so the module's own list keeps its order.
    const [shop, , travel] = productModules(origin).map(module => module.subjectProductConfigList.toReversed())
    return ok({ subjectProductConfigList1: shop, subjectProductConfigList2: travel })
  },

  'POST /riru-dare/mobile/raffle/accessActivationSubject': ({ world, guest }) =>
    ok({ raffleCount: guest ? playerOf(world, guest, festival).chances : 0 }),

  'POST /riru-dare/mobile/raffle/qryRaffleConfigList': call => ok({ prizeList: prizes.map(prize => rafflePrize(call, prize)), ruleContent }),

  'POST /riru-dare/mobile/raffle/custRaffle'(call) {
    const { world, person: { cust_id } } = call
    const result = drawFrom(call, code)
    // Type 7 adds one owed draw. Several can pile up before the page claims them, and each claim
    // takes one off.
    if (result.prizeType === 7) owed(world).set(cust_id, (owed(world).get(cust_id) ?? 0) + 1)
    return ok(result)
  },

  'POST /riru-dare/mobile/raffle/raffleTimeCountAdd'({ world, person }) {
    const won = owed(world).get(person.cust_id)
    // Refuses both a person who never won an extra draw and one whose count is back at 0.
    if (!won) return refuse('没有可增加的抽奖机会')
    owed(world).set(person.cust_id, won - 1)
    // The prefix form answers with the count after the increase: a player with 0 chances left sees
    // 1.
    return ok({ raffleCount: ++playerOf(world, person, festival).chances })
  },

  'POST /riru-dare/mobile/raffle/myRafflePrizeList'(call) {
    // Wins from other campaigns are left out before paging, so `total` counts all festival wins
    // while `list` holds just the requested page.
    const wins = allWinsOf(call.world, call.person).filter(win => win.campaign.code === code)
    return ok({ list: call.page(wins).map(win => ({ prizeName: win.name, endTime: day(win.endTime) })), total: wins.length })
  },
} satisfies Handlers
