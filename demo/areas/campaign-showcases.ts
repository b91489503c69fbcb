/*
 * Declares its pictures, campaigns and venue while the module loads, then exports the handlers
 * that list and hand out city vouchers. The specialties table is the root of the voucher part: its
 * keys become shop areas in the campaign and entries in the voucher list, so both follow its
 * order. A voucher counts as received when the person owns a coupon with the voucher's key. Both
 * handlers ask this through recordsOf, so no second record of claims has to be kept in step.
 */
import { palettes } from '../core/drawing/palettes.ts'
import { words } from '../core/drawing/words.ts'
import { drawings, ok, productPicture, refuse, type Call, type Handlers } from '../core/index.ts'
import { partnerLink, type Area } from '../state/campaign-products.ts'
import { campaign, venue } from '../state/campaigns.ts'
import { couponsOf, giveCoupon } from '../state/coupons.ts'

// The pages that hand out coupons and show products in rows.

drawings('/images/ThematicActivities', 'autumn', {
  'top.png': { layout: 'poster', text: '金秋禾礼节\n好物好务 · 领券立减20元', motif: ['wrapped-gift', 'shopping-bags', 'broom'], size: [750, 611] },
  'discount.png': { layout: 'sticker', motif: 'admission-tickets', size: [52, 52] },
})

// Coupon amounts and thresholds are in hundredths of a yuan: 2000 against 10000 is 20 yuan off an
// order of 100, which matches the slogan.
campaign({
  code: 'TQTQJ1018001',
  name: '金秋禾礼节',
  venue: { page: 'index_two', slogan: '领券立减20元', motif: 'maple-leaf', palette: 'autumn' },
  coupons: [
    { id: 'MJ11299', name: '零售好物券', amount: 2000, threshold: 10000 },
    { id: '65', name: '到家好务券', amount: 2000, threshold: 10000, partner: 'home' },
  ],
})

// Coupon ids may be strings or numbers, and the shared claim handler compares them as text. The
// travel id lies above 2^53, where only even integers are exact, so it keeps its digits when
// turned into text.
campaign({
  code: 'TQGNJ1218001',
  name: '12月禾礼节',
  venue: { page: 'activity1218', slogan: '暖冬好券领不停', motif: 'snowman', palette: 'winter' },
  ruleType: 'TQLJ1218',
  rules: { 优惠券: ['三种优惠券每人各限领一张，领完即止。', '已领取的优惠券可在“我的优惠券”中查看。'], 拼团: ['拼团商品可与优惠券同时使用。'] },
  coupons: [
    { id: 'MJ11320', name: '满69减10券', amount: 1000, threshold: 6900 },
    { id: 88, name: '到家满79减10券', amount: 1000, threshold: 7900, partner: 'home' },
    { id: 17655092110016562, name: '旅行满100减15券', amount: 1500, threshold: 10000, partner: 'travel' },
  ],
})

// "一城一品" has no record: it shows the areas of March's campaign.
venue({ page: 'oneCity_oneProduct', name: '一城一品', slogan: '寻味家乡好物', motif: 'sheaf-of-rice', palette: 'green' })

/**
 * Each triple is a house's left edge, width and height, with the walls standing on y = 600. The
 * first one, 70, 110, 120, has walls from y 480 down to 600, and its roof reaches 24 past each
 * side, from x 46 to 204. The window is 40 wide and centred.
 */
const town = [[70, 110, 120], [196, 90, 170], [300, 150, 220], [466, 96, 150], [576, 116, 110]].map(([x, width, height]) => `
  <rect x="${x}" y="${600 - height}" width="${width}" height="${height}" fill="#fffaf0"/>
  <path d="M${x - 24} ${602 - height}q26-8 40-40h${width - 32}q14 32 40 40z" fill="#3f6b5c"/>
  <rect x="${x + width / 2 - 20}" y="${626 - height}" width="40" height="40" rx="20" fill="#f08a3c"/>`).join('')

// Shapes are painted in order, so the town must come after the hills and before the field, whose
// curved upper edge hides the feet of the houses.
drawings('/images/oneCity', 'spring', {
  'top.png': {
    size: [750, 1412],
    svg: `<linearGradient id="day" x2="0" y2="1"><stop stop-color="#9fe0d4"/><stop offset=".4" stop-color="#fdf3cf"/></linearGradient>
      <linearGradient id="field" x2="0" y2="1"><stop stop-color="#8fd08a"/><stop offset="1" stop-color="#fdf3cf"/></linearGradient>
      <path d="M0 0h750v1412H0z" fill="url(#day)"/><circle cx="620" cy="350" r="70" fill="#ffc15e"/>
      <path d="M0 450q110-200 250-20 130-170 270 0 120-90 230-30v260H0z" fill="#7cc7a4"/>${town}
      <path d="M0 590q375-50 750 0v500H0z" fill="url(#field)"/>
      ${words(375, 180, '一城一品', 128, '#1b7a52')}${words(375, 256, '一方水土 · 一味好物', 36, '#1b7a52')}`,
  },
  'bottom.png': {
    size: [750, 211],
    svg: `<path d="M0 160q190-70 375-10t375-20v81H0z" fill="#b9dfa0"/>${words(375, 90, '— 把家乡的味道带回家 —', 28, '#1b7a52')}`,
  },
})

/**
 * The order fixes the file names made below: spring becomes bgc1.png and teal bgc6.png. The const
 * assertion keeps each entry a literal palette name instead of a plain string.
 */
const boxes = ['spring', 'orange', 'summer', 'pink', 'gold', 'teal'] as const

drawings('/images/subShopping', 'spring', {
  'banner.png': { layout: 'poster', text: '一城一品\n优惠专场 · 专属代金券', motif: ['basket', 'peach', 'crab'], size: [750, 760] },
  'share.png': { motif: 'basket', size: [200, 200] },
  'coupon.png': { layout: 'coupon', text: '¥5\n点击领取专属券', palette: 'red', size: [710, 190] },
  'couponItem.png': { layout: 'coupon', palette: 'red', size: [702, 150] },
  'popBgc.png': { layout: 'banner', text: '专属优惠券\n每座城市一张，张张立减5元', motif: 'admission-tickets', palette: 'orange', size: [750, 200] },
  'getCouponBox.png': { layout: 'popup', text: '领取成功', motif: ['red-envelope', 'coin'], palette: 'red', size: [600, 760] },
  'bottom.png': { size: [750, 200], svg: `<path d="M0 120q190-90 375-10t375-30v60q-375 120-750 20z" fill="${palettes.spring.light}" opacity=".4"/>` },
  ...Object.fromEntries(boxes.map((palette, at) => [`bgc${at + 1}.png`, { layout: 'frame', palette, size: [710, 560] }])),
})

/**
 * Prices here are whole yuan. The order of the cities matters, because voucher ids are numbered by
 * position: a city inserted before the end would shift the ids of those after it.
 */
const specialties: Record<string, [motif: string, name: string, yuan: number][]> = {
  北京: [['poultry-leg', '挂炉烤鸭礼盒', 128], ['peach', '平谷大桃', 59], ['chestnut', '怀柔板栗', 29], ['moon-cake', '京八件点心', 68]],
  佛山: [['custard', '顺德双皮奶', 36], ['cookie', '盲公饼', 25], ['fish', '豆豉鲮鱼', 42], ['teapot', '石湾陶壶', 158]],
  福州: [['teacup-without-handle', '茉莉花茶', 88], ['oden', '手打鱼丸', 39], ['tangerine', '福橘', 32], ['dumpling', '肉燕', 45]],
  深圳: [['oyster', '沙井蚝', 99], ['mango', '南山鲜果', 66], ['ear-of-corn', '光明甜玉米', 26], ['glass-of-milk', '光明鲜奶', 48]],
  沈阳: [['cooked-rice', '清水大米', 56], ['dumpling', '老边饺子', 38], ['red-apple', '寒富苹果', 35], ['grapes', '永乐葡萄', 49]],
  天津: [['pretzel', '十八街麻花', 33], ['crab', '七里海河蟹', 168], ['chestnut', '糖炒栗子', 28], ['sheaf-of-rice', '小站稻', 62]],
}

/**
 * Turns each city into one shop area. Prices change unit on the way, so the 128 yuan duck is
 * stored as 12800.
 */
const cities = campaign({
  code: 'TQ_QLJ_TOPIC240331',
  name: '一城一品专场',
  venue: { page: 'subShopping', slogan: '专属代金券', motif: 'basket', palette: 'spring' },
  rules: { 代金券: ['每座城市的5元代金券每人限领一张，可逐张领取，也可一键领取。', '领取后15天内有效，可用于禾品买买商城下单。'] },
  areas: Object.entries(specialties).map(([city, goods]): Area => ({
    name: `${city}好物馆`, partner: 'shop', goods: goods.map(([motif, name, yuan]) => ({ name, price: yuan * 100, image: productPicture(motif) })),
  })),
})

/**
 * Ids run from 33101 for the first city to 33106 for the sixth. The key is built from the campaign
 * code and the city instead of the id, and it is what ties an owned coupon to its voucher.
 */
const vouchers = Object.keys(specialties).map((city, at) => ({ id: String(33101 + at), name: `${city}馆代金券`, key: `${cities.code}/${city}` }))

/**
 * The id returned is that of the person's own coupon, not that of the voucher, while the shown
 * name comes from the voucher. The list is empty if nothing was claimed.
 */
const recordsOf = ({ world, person, origin }: Call, { key, name }: typeof vouchers[number]) => couponsOf(world, person)
  .filter(coupon => coupon.key === key)
  .map(({ id }) => ({ id, prizeName: name, jumpUrl: partnerLink(origin, 'shop', name) }))

export default {
  'POST /riru-dare/240331/topicPage/receivedCouponList': call => ok(vouchers.map(voucher => {
    // The number of records doubles as the status: 0 before a claim, and 1 after it, since the
    // batch handler skips vouchers already owned.
    const recordList = recordsOf(call, voucher)
    return { id: voucher.id, name: voucher.name, receivedStatus: recordList.length, recordList }
  })),

  'POST /riru-dare/240331/topicPage/receiveCouponBatch'(call) {
    // Wrapping and flattening accepts a single id as well as a list. A missing field turns into
    // the text "undefined", which matches no voucher.
    const ids = [call.fields.prizeIdList].flat().map(String)
    // Starting from the vouchers and not from the ids drops unknown ids and counts repeated ones
    // once. Owned vouchers are left out without failing the rest: asked for 33101 and 33102 with
    // the first one owned, only 33102 is given.
    const open = vouchers.filter(voucher => ids.includes(voucher.id) && !recordsOf(call, voucher).length)
    if (!open.length) return refuse('没有可领取的优惠券')
    // 500 is the 5 yuan of the rules, and the 15 days are theirs too.
    for (const { name, key } of open) giveCoupon(call.world, call.person, { name, key, amount: 500, days: 15 })
    // The coupons are looked up again after the giving, because the answer needs their own ids.
    return ok(open.flatMap(voucher => recordsOf(call, voucher)))
  },
} satisfies Handlers
