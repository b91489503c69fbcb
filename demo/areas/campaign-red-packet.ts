/*
 * Runs a red packet whose value isn't stored while it grows but worked out afresh from the visit
 * task, the helpers and their orders. Opening the packet creates its entry, each later query
 * compares the level with the one last told, and claiming freezes the level and gives a coupon of
 * that amount. All handlers share the packets map and levelOf, so a change to the steps there
 * reaches the page, the helpers' answers and the claim at once. The amounts are also written out
 * in the campaign's rules.
 */
import { control, drawings, ok, refuse, residentOf, residents, slice, stop, type Handlers, type Resident, type World } from '../core/index.ts'
import { partnerAreas } from '../state/campaign-products.ts'
import { campaign, helpFriend, inviterOf, playerOf, shareCodeOf } from '../state/campaigns.ts'
import { giveCoupon } from '../state/coupons.ts'
import { newOrdersOf } from '../state/orders.ts'
import { partners } from '../state/partners.ts'

// March's red packet: it grows with every task, until it is claimed.

const shade = (id: string, from: string, to: string) =>
  `<linearGradient id="${id}" x2="0" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`
/**
 * The pictures refer to these gradients by id, so each svg that uses them, or a coin, has to
 * include this text itself.
 */
const paints = shade('red', '#ff5a3c', '#d81e26') + shade('note', '#fffef7', '#ffe6b8') + shade('gold', '#fff3b8', '#f6b12c')

/**
 * Drawn at radius 50 and scaled, strokes included: radius 34 gives a scale of 0.68.
 */
const coin = (x: number, y: number, r: number) => `<g transform="translate(${x} ${y}) scale(${r / 50})"><circle r="50" fill="url(#gold)"/>
  <g fill="none" stroke="#d9821e" stroke-width="4"><circle r="39"/><path d="M0-20 20 0 0 20-20 0z" fill="#d81e26"/></g></g>`

/**
 * The order makes the depth: back, note, then the front pocket, which hides the note's lower edge
 * at y 628.
 */
const openPacket = `${paints}<rect x="10" y="210" width="600" height="540" rx="48" fill="#a8121c"/>
  <rect x="56" y="28" width="508" height="600" rx="32" fill="url(#note)"/>
  <rect x="70" y="42" width="480" height="580" rx="22" fill="none" stroke="#f6c56b" stroke-width="2"/>
  <path d="M10 480q300 130 600 0v222a48 48 0 0 1-48 48H58a48 48 0 0 1-48-48z" fill="url(#red)"/>
  <path d="M10 480q300 130 600 0" fill="none" stroke="#ffd97a" stroke-width="8"/>${coin(44, 190, 34)}${coin(584, 110, 26)}`

/**
 * The flap's curve is lowest at 250 + 150 / 2 = 325, which is where the large coin sits as a
 * clasp.
 */
const closedPacket = `${paints}<rect x="56" y="20" width="508" height="730" rx="48" fill="url(#red)" stroke="#ffd97a" stroke-width="5"/>
  <path d="M56 250V68a48 48 0 0 1 48-48h412a48 48 0 0 1 48 48v182q-254 150-508 0z" fill="#ff7048" stroke="#ffd97a" stroke-width="6"/>
  ${coin(310, 322, 92)}${coin(40, 420, 34)}${coin(586, 150, 28)}`

/**
 * The cast keeps size a pair; without it the literal would widen to number[].
 */
const foot = (colour: string, rim: string) => ({
  size: [750, 437] as [number, number],
  svg: `${shade('foot', colour, '#f5413f')}<path d="M0 6q375 130 750 0v431H0z" fill="url(#foot)"/>
    <path d="M0 6q375 130 750 0" fill="none" stroke="${rim}" stroke-width="10"/>`,
})

drawings('/images/activity2', 'red', {
  '0318banner.png': { layout: 'backdrop', size: [750, 1299] },
  '0318share.png': { motif: 'red-envelope', size: [200, 200] },
  '0318packetClosed.png': { size: [620, 760], svg: closedPacket },
  '0318packetOpen.png': { size: [620, 760], svg: openPacket },
  '0318popup.png': { size: [620, 760], svg: openPacket },
  '0318foot.png': foot('#c4141f', '#ffd97a'),
  '0318footGrey.png': foot('#a08f90', '#e9e4e4'),
  '0318hand.png': { layout: 'sticker', motif: 'backhand-index-pointing-up' },
  '0318ingot.png': {
    size: [150, 110],
    svg: `${paints}<g fill="url(#gold)" stroke="#d9821e" stroke-width="3"><ellipse cx="75" cy="44" rx="36" ry="34"/>
      <path d="M5 32q70 50 140 0c-2 44-26 70-70 70S7 76 5 32z"/></g>`,
  },
})

/**
 * Task code 1 is the key that levelOf looks up in done. The visit has reward 0 because what it
 * brings is the higher level.
 */
const march = campaign({
  code: 'TQ_QLJ_TOPIC240318',
  name: '3月禾礼节',
  venue: { page: 'activity0318', slogan: '红包膨胀10倍', motif: 'red-envelope', palette: 'red' },
  rules: {
    红包膨胀: ['领取3元红包后，浏览好物优选专区可膨胀至8元。', '累计邀请2位好友可膨胀至10元，5位至18元；再有1位好友下单，即可膨胀至30元。'],
    领取使用: ['红包可随时领取，领取后不能继续膨胀。', '红包放入“我的优惠券”，15天内有效。'],
  },
  tasks: [{ taskCode: '1', taskName: '浏览好物优选专区', description: '', by: 'visit', most: 1, reward: 0 }],
  // The page "一城一品" shows the areas of this code too, and one more than the waterfall's tabs do.
  areas: [
    ...partnerAreas,
    { name: '产地直供', partner: 'shop', plain: true, goods: partners.shop.goods.map(one => ({ ...one, name: `产地直供${one.name}` })) },
  ],
  // This reads packets, a const declared further down, which works because the function is called
  // only after the module has loaded. Calling it while campaign runs would throw.
  refusesHelp: (world, inviter) => (packets(world).get(inviter)?.claimed ? '好友已领取红包，无需助力' : undefined),
})

interface Packet {
  /** The level that the person has been told of. */
  seen: number
  /**
   * Once true, levelOf returns seen and ignores helpers and orders.
   */
  claimed: boolean
}

/**
 * Keyed by the resident object itself. A person without an entry hasn't opened the packet yet.
 */
const packets = slice('red packets', () => new Map<Resident, Packet>())

/** In yuan; 0 while the packet is closed. */
function levelOf(world: World, person: Resident) {
  const packet = packets(world).get(person)
  // A claimed packet keeps the level stored at the claim, so a friend's later order can't change
  // it.
  if (!packet || packet.claimed) return packet?.seen ?? 0
  const { done, helpers } = playerOf(world, person, march)
  // The visit comes first: without it even five helpers leave the packet at 3.
  if (!done['1']) return 3
  // Up to one helper gives 8, two to four give 10.
  if (helpers.length < 5) return helpers.length < 2 ? 8 : 10
  // From five helpers on it is 18, and a new order by any one of the helpers, not just the latest,
  // makes it 30.
  return helpers.some(friend => newOrdersOf(world, friend).length) ? 30 : 18
}

control('red-packet/helpers', { title: '请邻居为膨胀红包助力', fields: { who: '手机号', count: '人数' } }, ({ world, text, number }) => {
  const person = residentOf(world, text('who'))
  if (!person) return stop(refuse('没有这个用户'), 400)
  const { helpers } = playerOf(world, person, march)
  // From the end of the list, which leaves the accounts that people sign in with free to help by hand.
  const neighbours = residents(world).filter(one => one !== person && !helpers.includes(one)).reverse()
  // A count beyond the number of neighbours simply takes them all. The answer below reads the
  // helpers fetched before this loop, so it relies on helpFriend adding to that same list.
  for (const friend of neighbours.slice(0, number('count'))) helpFriend(world, friend, march, shareCodeOf(person))
  return ok(helpers.length)
})

export default {
  'POST /riru-dare/240318/topicPage/queryTopicPageTaskInfo'({ world, person }) {
    const [packet, level] = [packets(world).get(person), levelOf(world, person)]
    // Has to be compared before seen is updated on the next line. With seen at 3 and the visit
    // done, the first query gives level 8 and status 1, the second 8 and status 0.
    const risen = packet && level > packet.seen
    if (packet) packet.seen = level
    return ok({ custLevelPrice: level, custReceiveStatus: packet?.claimed ? 1 : 0, taskPointStatus: risen ? 1 : 0 })
  },

  'POST /riru-dare/240318/topicPage/initCustTaskLevel'({ world, person }) {
    // An existing entry is left alone; replacing it would reopen a packet that has been claimed.
    if (!packets(world).has(person)) packets(world).set(person, { seen: 3, claimed: false })
    return ok(levelOf(world, person))
  },

  'POST /riru-dare/240318/topicPage/getActiveInviteCustCount': ({ world, person }) => ok(playerOf(world, person, march).helpers.length),

  'POST /riru-dare/240318/topicPage/userSharing'({ world, person, text }) {
    const inviter = inviterOf(world, text('shareCode'))
    // Has to be read before the help is counted. The fifth helper finds the inviter at 10 and gets
    // 1; the sixth finds 18 and gets 2. Read afterwards, the fifth would get 2 as well.
    const lacksOnlyAnOrder = inviter && levelOf(world, inviter) === 18
    const refusal = helpFriend(world, person, march, text('shareCode'))
    return refusal ? refuse(refusal) : ok(lacksOnlyAnOrder ? 2 : 1)
  },

  'POST /riru-dare/240318/topicPage/receiveActiveGift'({ world, person, number }) {
    const [packet, level] = [packets(world).get(person), levelOf(world, person)]
    if (!packet || packet.claimed) return refuse('没有可领取的红包')
    // The page sends the amount it shows. If the packet has grown since, the claim is refused, so
    // nobody settles for the smaller sum by accident.
    if (number('receiveGiftPrice') !== level) return refuse('红包已膨胀，请重新进入活动后领取')
    // Storing the level along with the flag is what freezes it for levelOf.
    Object.assign(packet, { seen: level, claimed: true })
    // Amounts are in hundredths of a yuan: level 30 gives 3000, with a threshold of 3010.
    giveCoupon(world, person, { name: `${level}元现金红包`, amount: level * 100, threshold: level * 100 + 10, days: 15 })
    return ok()
  },
} satisfies Handlers
