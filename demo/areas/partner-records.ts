/*
 * Shows residents what they hold at the partners and from campaigns: coupons, fee vouchers, orders
 * and prizes. Each list route reads the person's records from the state modules, filters and pages
 * them where the page needs it, and puts them into the shape the app expects, with amounts divided
 * from cents into yuan and times written as text. An order's record links to the order page served
 * here, and the prize pages share `allWinsOf` for their campaign filter and their list. Loading
 * the module also draws two banners and registers them as advertisements.
 */
import { dateTime, drawing, ok, okBus, residentOf, type Call, type Handlers } from '../core/index.ts'
import { advertise } from '../state/ads.ts'
import { inYuan } from '../state/bills.ts'
import { prizeRecord } from '../state/campaign-prizes.ts'
import { partnerLink } from '../state/campaign-products.ts'
import { campaigns } from '../state/campaigns.ts'
import { couponsOf, couponState, feeVouchersOf } from '../state/coupons.ts'
import { ordersOf, totalOf, type Order, type OrderStatus } from '../state/orders.ts'
import { outsidePage } from '../state/outside-page.ts'
import { partnerOf, partners, type Partner } from '../state/partners.ts'
import { allWinsOf, type Win } from '../state/prizes.ts'

// What a resident holds: coupons, the fee voucher, orders at the partners, and prizes.

const canUse = { used: '1', usable: '2', expired: '3' }

/** Travel has a status of its own for all orders. */
const statusMaps: Record<Partner, Record<string, OrderStatus | '全部订单'>> = {
  shop: { 0: '待付款', 1: '待发货', 2: '待收货', 3: '已完成', 10: '已取消' },
  travel: { '-1': '全部订单', 0: '待付款', 1: '待使用', 3: '已完成' },
  home: { 0: '待付款', 1: '待服务', 3: '已完成', 10: '已取消' },
}

/**
 * Several goods become one title, joined by the Chinese enumeration comma.
 */
const titleOf = (order: Order) => order.goods.map(({ name }) => name).join('、')

/**
 * The link carries only the order's id; the page behind it also wants a `uid` in the address to
 * know the buyer.
 */
const orderRecord = ({ origin }: Call, order: Order) => ({
  goodsTitle: titleOf(order),
  orderStatus: order.status,
  link: `${origin}/outside/order?id=${order.id}`,
  goodsList: order.goods.map(({ name, image, num, price }) => ({ name, goodsImage: origin + image, num, price: inYuan(price) })),
})

/**
 * Flattens a win into a row of the prize list. The `exchangeType` sent out is not the one from
 * `prizeRecord`: it is '1' when there is something to redeem with, '0' for a card without it, and
 * null otherwise.
 */
function wonPrize(call: Call, win: Win) {
  const { imgUrl, source, jumpUrl, exchangeType, exchangeCode } = prizeRecord(call, win)
  // One field serves two purposes: the code when the prize has an exchange type, else the address
  // to jump to.
  const redeemCode = exchangeType ? exchangeCode : jumpUrl
  return {
    prizeCode: String(win.id), name: win.name, image: imgUrl, subjectName: win.campaign.name, address: win.address,
    time: dateTime(win.time), startTime: null, endTime: dateTime(win.endTime),
    virtually: win.kind === 'goods' ? '0' : '1',
    exchangeType: redeemCode ? '1' : win.kind === 'card' ? '0' : null,
    source: String(source), redeemCode,
  }
}

/**
 * `drawing` gives back the path of the picture, so the advertisement below can put the origin in
 * front of it.
 */
const harvest = drawing('/images/ad/prizes_fruit.png', {
  text: '中奖不忘囤好物\n时令鲜果 产地直发\n去逛逛', motif: ['tangerine', 'grapes'], palette: 'orange', size: [702, 200],
})
const paradise = drawing('/images/ad/prizes_points.png', {
  text: '天天签到领禾豆\n扭蛋机里有惊喜\n去签到', motif: ['coin', 'wrapped-gift'], palette: 'violet', size: [702, 200],
})

// Built from the call because picture and shop addresses need its origin; the second entry leads
// to a page inside the app and has no web link.
advertise('70', ({ origin }) => [
  { adId: 7001, adTitle: '时令鲜果', winningRecordUrl: origin + harvest, gotoCd: '40', bannerJumpPositionCd: '10', h5LinkUrl: `${origin}/partner/shop/` },
  { adId: 7002, adTitle: '积分乐园', winningRecordUrl: origin + paradise, gotoCd: '30', appLinkUrl: '/page_integration/integral_paradise' },
])

export default {
  'POST /riru-dare/mobile/coupon/myCouponList': ({ world, person, text, page, origin }) =>
    ok(page(couponsOf(world, person, partnerOf(text('source')))).map(coupon => ({
      couponSource: String(partners[coupon.partner].source), couponName: coupon.name, endTime: coupon.endDay,
      discount: String(coupon.amount / 100), couponThreshold: String(coupon.threshold / 100),
      canUse: canUse[couponState(world, coupon)], link: partnerLink(origin, coupon.partner, coupon.name),
    }))),

  'POST /web-cust/mobile/deductionVoucher/cust/queryMyDeductList': ({ world, person }) => okBus({
    dataList: feeVouchersOf(world, person)
      .map(({ code, amount, used }) => ({ voucher_code: code, voucher_amount: amount / 100, STATUS: used ? '已使用' : '未使用' })),
  }),

  'POST /riru-dare/thiredOrder/mobile/queryMyThiredOrderListNew'(call) {
    // An unknown or absent source counts as the shop, so there is a status map in any case.
    const partner = partnerOf(call.text('source')) ?? 'shop'
    const statusMap = statusMaps[partner]
    // The same number can mean different things: 1 is 待发货 at the shop and 待使用 for travel. A number
    // that the map lacks, or none at all, shows all orders.
    const wanted = statusMap[call.text('orderStatus')] ?? '全部订单'
    const orders = ordersOf(call.world, call.person, partner).filter(({ status }) => wanted === '全部订单' || status === wanted)
    // The map goes out with the list, so the client gets the names that belong to the numbers of
    // this partner.
    return ok({ statusMap, list: call.page(orders).map(order => orderRecord(call, order)) })
  },

  'GET /outside/order'({ world, text, number }) {
    const buyer = residentOf(world, text('uid'))
    // Searches only the buyer's own orders, so an id that belongs to somebody else ends in the
    // same answer as a missing `uid`.
    const order = buyer && ordersOf(world, buyer).find(({ id }) => id === number('id'))
    if (!order) return outsidePage('订单详情', '请先登录', { 订单号: text('id') })
    return outsidePage(partners[order.partner].name, order.status, {
      商品: titleOf(order), 金额: `¥${inYuan(totalOf(order))}`, 下单时间: dateTime(order.time), 账号: buyer.contact,
    })
  },

  'POST /riru-dare/mobile/subjectBurialPoint/subjectList'({ world, person }) {
    // Campaigns the person has won in come first, so that they can be picked even when `campaigns`
    // does not contain them.
    const known = [...allWinsOf(world, person).map(win => win.campaign), ...campaigns]
    // The map keeps one entry for each code. A repeated code stays at its first place but takes
    // the later name, here the one from `campaigns`.
    return ok([...new Map(known.map(({ code, name }) => [code, { code, name }])).values()])
  },

  'POST /riru-dare/mobile/subjectBurialPoint/byCodeAndUserId'(call) {
    const code = call.text('raffleConfigCode')
    const wins = allWinsOf(call.world, call.person).filter(win => !code || win.campaign.code === code)
    // `total` counts the wins after the filter and before paging.
    return ok({ list: call.page(wins).map(win => wonPrize(call, win)), total: wins.length })
  },
} satisfies Handlers
