/*
 * Runs a festival in which a resident picks one gift, gathers helpers for it and claims it once
 * enough have come. Each resident has one progress record, made on first use and changed in place
 * by the handlers. Choosing a gift notes how many helpers there already were, and later queries
 * count friends from that mark. A claim needs a chosen gift with enough friends, and it stores the
 * gift's id, which stops the same gift from being chosen again.
 */
import { drawing, drawings, ok, refuse, slice, type Call, type Handlers, type Resident, type World } from '../core/index.ts'
import { partnerLink } from '../state/campaign-products.ts'
import { campaign, playerOf } from '../state/campaigns.ts'
import { giftPack, timesClaimed } from '../state/gift-packs.ts'

// January's gift festival: friends help to get a gift.

drawings('/images/activity2', 'red', {
  'activity0118banner.png': { layout: 'poster', text: '1月禾礼节\n邀好友助力 · 0.1元带走好礼', motif: ['wrapped-gift', 'teddy-bear'], size: [750, 1088] },
  'activity0118share.png': { motif: 'wrapped-gift', size: [200, 200] },
  'activity0118title1.png': { layout: 'title', text: '好友助力领好礼', size: [600, 104] },
  'activity0118title2.png': { layout: 'title', text: '新年优惠券', size: [600, 104] },
  'activity0118title3.png': { layout: 'title', text: '精选好物', size: [600, 104] },
  '0118topimg.png': { layout: 'ribbon', text: '选一件心仪的礼品', size: [520, 80] },
  '0118topimg1.png': { layout: 'ribbon', text: '邀请好友为我助力', size: [520, 80] },
  'activity0118btn.png': { layout: 'button', text: '选择礼品', size: [440, 96] },
  'activity0118btn2.png': { layout: 'button', text: '邀请好友助力', size: [440, 96] },
  'activity0118btn3.png': { layout: 'button', text: '领取礼品', size: [440, 96] },
  'activity0118btn4.png': { layout: 'button', text: '重新选择', size: [440, 96] },
  'photo_top.png': {
    size: [80, 80],
    svg: '<circle cx="40" cy="40" r="40" fill="#ffe3cf"/><path d="M26 40h28M40 26v28" stroke="#f5884f" stroke-width="5" stroke-linecap="round"/>',
  },
  'activity0118coupon.png': { layout: 'coupon', size: [646, 168] },
  'activity0118coupon2.png': { layout: 'coupon', palette: 'grey', size: [646, 168] },
  'activity0118coupon1.png': {
    size: [315, 168],
    svg: '<rect width="315" height="168" rx="16" fill="#ffe9d2"/><circle cx="200" cy="20" r="70" fill="#fff5"/>',
  },
  'activity0118yuan.png': {
    size: [36, 36],
    svg: '<circle cx="18" cy="18" r="18" fill="#eb4f44"/><text x="18" y="26" font-size="22" text-anchor="middle" fill="#fff">元</text>',
  },
  'activity0118laba.png': { layout: 'sticker', motif: 'megaphone', size: [140, 140] },
  '0118prizeBgc.png': { layout: 'frame', size: [560, 640] },
  '0118prizeTop.png': { layout: 'sticker', motif: ['wrapped-gift', 'party-popper', 'confetti-ball'], size: [400, 200] },
  '0118prizetitle.png': { layout: 'ribbon', text: '恭喜获得', size: [400, 80] },
})

/**
 * Ids follow the position in the list, from 11801 to 11806, so reordering the rows would change
 * what the ids kept in `claimed` refer to. The third value is the number of friends the gift
 * needs.
 */
const gifts = ([
  ['teddy-bear', '柔软抱枕', 1], ['honey-pot', '百花蜂蜜', 2], ['cooked-rice', '东北新米', 3],
  ['tangerine', '水果礼盒', 6], ['teapot', '白瓷茶壶', 10], ['luggage', '旅行箱', 20],
] as const).map(([motif, name, friends], at) => ({
  id: 11801 + at, name, friends, image: drawing(`/images/activity2/gift-${motif}.png`, { layout: 'tile', motif, text: name, palette: 'orange', size: [205, 260] }),
}))

const MOST_GIFTS = 3

interface Progress {
  gift?: typeof gifts[number]
  /** Friends who helped before the gift was chosen don't count for it. */
  helpersBefore: number
  /**
   * Ids of the gifts already claimed. They outlast a change of gift, so the limit of three covers
   * the whole campaign.
   */
  claimed: number[]
}

const progress = slice('gift progress', () => new Map<Resident, Progress>())

/**
 * Hands out the live record, so what a caller changes on it stays. The map is keyed by the
 * resident object itself, not by an id.
 */
function progressOf(world: World, person: Resident) {
  if (!progress(world).has(person)) progress(world).set(person, { helpersBefore: 0, claimed: [] })
  return progress(world).get(person)!
}

/**
 * Coupon amounts and thresholds are in hundredths of a yuan: 1000 with a threshold of 10000 takes
 * 10 yuan off 100.
 */
const january = campaign({
  code: 'TQ_QLJ_TOPIC240118001',
  name: '1月禾礼节',
  venue: { page: 'activity0118', slogan: '好友助力领好礼', motif: 'wrapped-gift', palette: 'red' },
  ruleType: 'helijie0118',
  rules: {
    好友助力: ['选择一件礼品，邀请好友助力，达到人数即可<strong>0.1元</strong>购得。', '每位好友只可助力一次，不能为自己助力。', '重新选择礼品后，已有的助力人数将清空。', '活动期间每人最多可完成3种礼品助力。'],
    优惠券: ['每种优惠券每人限领一张，领取后30天内有效。', '已领取的优惠券可在“我的优惠券”中查看。'],
  },
  coupons: [
    { id: 118001, name: '满100减10券', amount: 1000, threshold: 10000 },
    { id: 118002, name: '满200减30券', amount: 3000, threshold: 20000 },
    { id: 118003, name: '到家满100减20券', amount: 2000, threshold: 10000, partner: 'home' },
    { id: 118004, name: '旅行满500减50券', amount: 5000, threshold: 50000, partner: 'travel' },
  ],
  // Gives a reason while the inviter has no gift chosen, and undefined once there is one for the
  // help to count towards.
  refusesHelp: (world, inviter) => (progressOf(world, inviter).gift ? undefined : '未有绑定商品信息'),
})

giftPack(january.code, { name: january.name, coupons: [{ name: '5元无门槛优惠券', amount: 500 }] })

function standing({ world, person }: Call) {
  const own = progressOf(world, person)
  const { helpers } = playerOf(world, person, january)
  // Counts by position, so it relies on new helpers joining at the end. With 2 helpers when the
  // gift was chosen and 7 now, slice(2) leaves the 5 that count.
  return { own, helpers, friends: helpers.slice(own.helpersBefore) }
}

export default {
  'POST /riru-dare/topicPage/queryTopicPageProductList': call => ok(gifts.map(({ id, image, friends }) => ({
    productId: id, productImgUrl: call.origin + image, exchangeQuantity: friends, status: standing(call).own.claimed.includes(id) ? 1 : 0,
  }))),

  'POST /riru-dare/topicPage/queryTopicPageProductExchangeInfo'(call) {
    const { own: { gift, claimed }, friends } = standing(call)
    if (!gift) return refuse('未有绑定商品信息')
    // Extra friends give 0, not a negative number. For the gift that needs 6, 5 friends leave 1
    // missing and 8 leave none.
    const missing = Math.max(0, gift.friends - friends.length)
    // The claim is tested first in isExchange, because a claimed gift has no friends missing
    // either: 2 is claimed, 0 is short of friends, 1 is ready.
    return ok({
      isExchange: claimed.includes(gift.id) ? 2 : missing ? 0 : 1,
      needInvitationQuantity: gift.friends,
      alreadyInvitationQuantity: friends.length,
      stillNeedInvitationQuantity: missing,
      productImgUrl: call.origin + gift.image,
      productUrl: partnerLink(call.origin, 'shop', gift.name),
      productSource: '1',
      exchangeInfoList: friends.map(friend => ({
        inviteeName: friend.nick_name || null, headerUrl: `${call.origin}/public/app/images/portrait/${friend.cust_id}.png`,
      })),
    })
  },

  'POST /riru-dare/topicPage/selectProduct'(call) {
    const { own, helpers } = standing(call)
    const gift = gifts.find(one => one.id === call.number('productId'))
    if (!gift || own.claimed.includes(gift.id)) return refuse('该礼品不可选择')
    if (own.claimed.length >= MOST_GIFTS) return refuse('每人最多可完成3种礼品助力')
    // Both fields change together, so the count starts again from 0 with the new choice, even when
    // the same unclaimed gift is picked twice.
    Object.assign(own, { gift, helpersBefore: helpers.length })
    return ok()
  },

  'POST /riru-dare/topicPage/updateProduct'(call) {
    // The old helpersBefore may stay: without a gift the queries refuse, and the next choice
    // overwrites it.
    standing(call).own.gift = undefined
    return ok()
  },

  'POST /riru-dare/topicPage/exchangeProduct'(call) {
    const { own: { gift, claimed }, friends } = standing(call)
    if (!gift || friends.length < gift.friends) return refuse('助力人数不足')
    if (claimed.includes(gift.id)) return refuse('该礼品已领取')
    // The gift stays selected after the claim, which is why the check above is needed to refuse a
    // second one.
    claimed.push(gift.id)
    return ok()
  },

  'POST /riru-dare/topicPage/queryCouponInfo': ({ world, person }) =>
    ok({ couponInfo01: { count: timesClaimed(world, person, january.code) }, couponInfo02: january.coupons!.map(one => one.id) }),
} satisfies Handlers
