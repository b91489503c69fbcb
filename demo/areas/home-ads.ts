/*
 * Supplies the home tab's advertisements, its popup and the welcome coupons for new customers.
 * Pictures are drawn once on loading, while the records are built per request, because their
 * addresses need the origin of that request. The two advertise calls register builders under a
 * position code, and the routes cover the popup and the coupons. Controls change the popup's
 * status and mark a resident as new.
 */
import {
  control, drawing, estateOf, ok, palettes, refuse, residentOf, slice, type Drawing, type Handlers, type PaletteName,
} from '../core/index.ts'
import { motifBody } from '../core/drawing/motifs.ts'
import { advertise } from '../state/ads.ts'
import { giftCouponRecord, giveCoupon, hasCoupon } from '../state/coupons.ts'
import { outsidePage } from '../state/outside-page.ts'

// What the operator advertises on the home tab: banners, the floating picture and the popups.

const campaign = (origin: string, page = 'activity0118') => `${origin}/tq-vaziv/#/page_activity_topic/${page}?tovi_type=activity&subjectConfigId=1`

/**
 * For targets that are web pages. Banners that open a page inside the app give gotoCd 30 and
 * appLinkUrl instead, as market does.
 */
const link = (h5LinkUrl: string, bannerJumpPositionCd: string | null = null) => ({ gotoCd: '40', h5LinkUrl, bannerJumpPositionCd })

/**
 * Draws the banner's two pictures at once and returns a function that completes the record when
 * the origin is known. leadsTo is a function for the same reason. The first line of text doubles
 * as the title.
 */
function banner(adId: number, text: string, palette: PaletteName, motif: Drawing['motif'], leadsTo: (origin: string) => object) {
  const { main } = palettes[palette]
  const picture = drawing(`/images/home/banner_${adId}.png`, { layout: 'banner', text, palette, motif, size: [690, 330] })
  // The ground is a plain square in the palette's main colour, the same value that is sent as
  // pictureColour, so the two always match.
  const ground = drawing(`/images/home/ground_${adId}.png`, { svg: `<rect width="96" height="96" fill="${main}"/>` })
  // What leadsTo returns is spread last, so a key it shares with the record would win.
  return (origin: string) => ({
    adId, adTitle: text.split('\n')[0], adLocationName: '首页轮播',
    bannerImgUrl1: origin + picture, belowPhoto: origin + ground, pictureColour: main, ...leadsTo(origin),
  })
}

const gifts = banner(1001, '禾礼节\n邻里好礼 天天抽\n立即参与', 'blue', ['wrapped-gift', 'balloon', 'party-popper'], origin => link(campaign(origin)))
const market = banner(1002, '周末邻里市集\n手作 · 美食 · 亲子游戏\n去报名', 'green', ['circus-tent', 'tulip', 'basket'],
  () => ({ gotoCd: '30', appLinkUrl: '/page_activity/myActivity' }))
const fruit = banner(1003, '时令鲜果到家\n产地直发 满99减20\n去逛逛', 'orange', ['tangerine', 'grapes', 'strawberry'],
  origin => link(`${origin}/partner/shop/#/pages/fruit`, '10'))
const survey = banner(1004, '服务满意度调查\n您的建议 我们用心听\n填问卷', 'violet', ['clipboard', 'sparkling-heart'],
  origin => link(`${origin}/web-extend/mobile/html/ques/quesList.html`))
const festival = banner(1006, '禾邻生活节\n天天抽奖 会场齐聚\n去抽奖', 'festive', ['red-envelope', 'shopping-bags', 'coin'],
  origin => link(campaign(origin, 'index')))
const composed = banner(1007, '邻里好物节\n领券下单 好物到家\n去领券', 'sale', ['shopping-bags', 'wrapped-gift', 'coin'],
  origin => link(`${origin}/tq-vaziv/#/page_diy/index/index?tovi_type=activity&id=1`))
const cleaning = banner(1005, '焕新大扫除\n日常保洁 99元起\n去预约', 'teal', ['broom', 'bubbles', 'soap'],
  origin => link(`${origin}/partner/home/index`, '30'))

// Scope 562 gets four banners and other values get six. The order of the array is the order in
// which they are sent.
advertise('10', ({ number, origin }) =>
  (number('adReleaseScopeCd') === 562 ? [cleaning, gifts, festival, survey] : [gifts, market, fruit, festival, composed, survey])
    .map(ad => ad(origin)))

/**
 * The picture is 68 by 68. The envelope, drawn on a 32-unit grid, is scaled to 40 and placed at x
 * 14, so it is centred on 34 like the circle and the label.
 */
const floating = drawing('/images/home/float.png', {
  size: [68, 68],
  svg: `<circle cx="34" cy="32" r="30" fill="#fff1d6" stroke="#ffd27a" stroke-width="2"/>
    <svg x="14" y="7" width="40" height="40" viewBox="0 0 32 32">${motifBody('red-envelope')}</svg>
    <rect x="3" y="47" width="62" height="20" rx="10" fill="#f5413f" stroke="#fff" stroke-width="1.5"/>
    <text x="34" y="61.5" fill="#fff" font-family="sans-serif" font-size="12" font-weight="700" text-anchor="middle">邀请有礼</text>`,
})

advertise('40', ({ origin }) => [{
  adId: 4001, adTitle: '邀请好友得礼包', adLocationName: '首页悬浮', suspensionImgUrl: origin + floating, gotoCd: '30', appLinkUrl: '/page_invite/invite_user',
}])

const poster = drawing('/images/home/popup.png', {
  layout: 'poster', text: '禾礼节\n邻里好礼 天天抽', palette: 'red', motif: ['wrapped-gift', 'red-envelope', 'party-popper'], size: [600, 900],
})

const popup = slice('home popup', () => ({ popupStatus: 1 }))

// Object.assign changes the stored object itself, so the popup route sees the new status on its
// next call.
control('home/popup', { title: '首页弹窗', fields: { status: '1 显示，0 不显示' } }, ({ world, number }) =>
  Object.assign(popup(world), { popupStatus: number('status') }))

// A newly registered account is one already.
control('home/new-customer', { title: '设为新用户（首页送礼包）', fields: { who: '手机号' } }, ({ world, text }) => {
  const person = residentOf(world, text('who'))
  if (!person) return refuse('没有这个用户')
  person.newCust = '1'
  return ok()
})

/** Amounts are in fen. */
const giftBag = [
  { name: '好物立减券', amount: 1000, threshold: 0, partner: 'shop' },
  { name: '到家保洁券', amount: 2000, threshold: 9900, partner: 'home' },
  { name: '周边游礼券', amount: 5000, threshold: 30000, partner: 'travel' },
] as const

/**
 * The popup's details are sent even when its status is 0, so it is for the page to obey
 * popupStatus. A service id that estateOf does not know gives null instead.
 */
export default {
  'POST /riru-dare/popup/config/mobile/info': ({ world, number, origin }) => ok(estateOf(world, number('serviceId'))
    ? { ...popup(world), custPopupPicture: origin + poster, custPopupTitle: '禾礼节', custPopupJumpUrl: campaign(origin) }
    : null),

  'POST /riru-dare/mobile/coupon/receiveCoupon'({ world, person }) {
    // The three coupons are given under one key, and this check on that key makes a repeated call
    // return an empty list instead of a second set.
    if (hasCoupon(world, person, 'welcome')) return ok([])
    // Amounts pass on in fen: the cleaning coupon takes 2000 fen, or 20 yuan, off an order from
    // 9900 fen, or 99 yuan.
    return ok(giftBag.map(offer => giftCouponRecord(giveCoupon(world, person, { ...offer, key: 'welcome' }))))
  },

  'GET /web-extend/mobile/html/ques/quesList.html': ({ fields }) =>
    outsidePage('服务满意度调查', '问卷准备中', fields, '<p>感谢您的关注，问卷发布后会在消息中心通知您。</p>'),
} satisfies Handlers
