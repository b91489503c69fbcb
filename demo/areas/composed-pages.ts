/*
 * Serves two designed pages as data, block by block, and hands out the coupons shown on them.
 * Small helpers at the top wrap values in the shapes that blocks use, and the builders inside
 * templates combine them with links, pictures and partners' goods into blocks. Pages are built
 * anew on each request because their addresses depend on the origin. Claimed coupons are the only
 * state, kept per person under a key made of page and coupon.
 */
import { drawing, ok, refuse, type Drawing, type Fields, type Handlers, type PaletteName } from '../core/index.ts'
import { partnerLink } from '../state/campaign-products.ts'
import { giveCoupon, hasCoupon } from '../state/coupons.ts'
import { partners, type Partner } from '../state/partners.ts'

// Pages from the operator's page designer. The first has every block; the second has two that can't be drawn.

const picture = (name: string, look: Drawing) => drawing(`/images/diy/${name}.png`, look)
/**
 * The text's line breaks separate the lines of the banner.
 */
const banner = (name: string, text: string, palette: PaletteName, motif: Drawing['motif'], size: Drawing['size']) =>
  picture(name, { layout: 'banner', text, palette, motif, size })
/**
 * The baseline lies 8 below the middle, which centres letters of size 22 by eye: at a height of 36
 * it is 26. The text enters the markup as it stands, so it must not contain characters such as <
 * or &.
 */
const lettering = (name: string, text: string, [width, height]: [number, number], ground: string, ink: string) => picture(name, {
  size: [width, height],
  svg: `<rect width="${width}" height="${height}" rx="8" fill="${ground}"/><text x="50%" y="${height / 2 + 8}" fill="${ink}"
    font-family="sans-serif" font-size="22" font-weight="700" text-anchor="middle">${text}</text>`,
})

/**
 * Drawn once when the module loads. The values serve as paths, to which templates adds the origin.
 */
const pictures = {
  ground: picture('ground', {
    size: [750, 900],
    svg: `<linearGradient id="fade" x2="0" y2="1"><stop stop-color="#f5413f"/><stop offset=".5" stop-color="#ff9472"/>
      <stop offset="1" stop-color="#fff1e8"/></linearGradient><rect width="750" height="900" fill="url(#fade)"/>`,
  }),
  festival: banner('festival', '邻里好物节\n领券下单 好物到家\n去逛逛', 'sale', ['shopping-bags', 'wrapped-gift', 'coin'], [702, 330]),
  outing: banner('outing', '周末去看海\n三人成团立减50元\n去报名', 'summer', ['desert-island', 'luggage'], [702, 330]),
  fruit: picture('fruit', { layout: 'poster', text: '时令鲜果\n产地直发', palette: 'orange', motif: ['tangerine', 'grapes'], size: [351, 376] }),
  cleaning: banner('cleaning', '焕新大扫除\n99元起', 'teal', 'broom', [351, 188]),
  promise: banner('promise', '放心购\n服务保障', 'violet', 'sparkling-heart', [351, 188]),
  points: banner('points', '签到有礼\n天天领禾豆', 'pink', 'coin', [351, 170]),
  neighbours: banner('neighbours', '邻里圈子\n晒单聊好物', 'spring', 'tulip', [351, 170]),
  coupon: picture('coupon', { layout: 'sticker', motif: 'red-envelope', size: [40, 40] }),
  headlines: lettering('headlines', '禾邻头条', [130, 36], '#f5413f', '#fff'),
  tips: lettering('tips', '温馨提示', [130, 36], '#ff9a1f', '#fff'),
  hot: lettering('hot', '热卖', [64, 64], '#f5413f', '#fff0c2'),
  own: lettering('own', '自营', [60, 30], '#f5413f', '#fff'),
  delivered: lettering('delivered', '送货上门', [104, 30], '#ffece6', '#f5413f'),
}

/**
 * This and the next two helpers give the wrappers in which blocks hold their settings: a plain
 * value under val, a chosen variant under tabVal, and colours as a list of items.
 */
const val = (value: string | number) => ({ val: value })
const choice = (tabVal: number) => ({ tabVal })
const colour = (...items: string[]) => ({ color: items.map(item => ({ item })) })

/**
 * The background that blocks have in common. Without a bottom colour the top one is used twice,
 * which gives a flat ground; box(12, '#fff6dc', '#ffffff') runs between two colours. The padding
 * applies above and below alike.
 */
const box = (padding = 0, top = '#ffffff', bottom = top) =>
  ({ bgColor: colour(top, bottom), bgStyle: val(10), mbConfig: val(10), lrConfig: val(12), upConfig: val(padding), downConfig: val(padding) })
/**
 * One shared object for blocks without a ground of their own. Blocks spread it rather than change
 * it, which has to stay so.
 */
const clear = box(0, 'transparent')

/**
 * The tuples hold id, partner, amount and threshold. Amounts are in hundredths of a yuan: 1999
 * becomes a name ending in 19.99元券, and 500 one ending in 5元券.
 */
const coupons = ([
  [501, 'shop', 500, 0], [502, 'travel', 5000, 50000], [503, 'shop', 1999, 10000], [504, 'shop', 3000, 20000], [505, 'travel', 10000, 100000],
] as const).map(([id, partner, amount, threshold]) => ({ id, partner, amount, threshold, name: `${partners[partner].name}${amount / 100}元券` }))

/**
 * The page is part of the key, so the same coupon can be claimed once on each page: 'diy/1/501'
 * and 'diy/2/501' are separate claims. Claiming and listing must both use this function to agree.
 */
const couponKey = (topicId: string, id: number) => `diy/${topicId}/${id}`

/**
 * Returns the pages by their id. Both are built in full even though a request uses one of them.
 */
function templates(origin: string): Record<string, Fields> {
  // Blocks name a link's parts differently, so the builders below translate from this one shape.
  // An empty linkSource stands for a page of the app itself in the links here.
  const link = (value: string, linkSource = '', pageTitle = '') => ({ value, linkSource, pageTitle })
  type Link = ReturnType<typeof link>
  // The source is turned into text to match the linkSource of the other links.
  const toPartner = (partner: Partner, name: string) => link(partnerLink(origin, partner, name), String(partners[partner].source), name)
  const agreement = link(`${origin}/yhxy`, '4', '服务保障')
  const points = link('/page_integration/integral_paradise', '', '积分乐园')
  const circles = link('/page_ugc/ugc_home', '', '邻里圈子')
  const activities = link('/page_activity/myActivity', '', '园区活动')
  const [fruit, cleaning, outing] = [toPartner('shop', '水果礼盒'), toPartner('home', '日常保洁'), toPartner('travel', '海岛三日游')]

  // The headlines are the keys of items, so two equal ones would collapse into one, and they
  // appear in the order written. A link without a source gets type '5': activities has none and
  // becomes '5', while agreement keeps its '4'.
  const news = (direction: number, logo: string, items: Record<string, Link>) => ({
    name: 'news', ...box(), logoConfig: { url: origin + logo }, directionConfig: choice(direction), textPosition: choice(0),
    textColor: colour('#333333'),
    listConfig: {
      list: Object.entries(items)
        .map(([text, to]) => ({ chiild: [val(text), { type: to.linkSource || '5', linkTitle: to.pageTitle, val: to.value }] })),
    },
  })
  // In info the label comes first and the link second, so the order of the pair counts.
  const menus = (isMany: number, items: [icon: string, label: string, to: Link][]) => ({
    name: 'menus', ...box(12), isMany: choice(isMany), gridColumns: val(5), gridRows: val(1), navHigh: val(70),
    interval: val(5000), duration: val(500), contentStyle: val(14), titleColor: colour('#333333'),
    docConfig: choice(1), dotColor: colour('#f5413f'),
    menus: { list: items.map(([icon, label, to]) => ({ img: `${origin}/public/app/icons/${icon}-tile.svg`, status: true, info: [{ value: label }, to] })) },
  })
  // Takes the pictures in order, and style picks the arrangement. Page 1 uses style 3 with three
  // pictures and style 1 with two.
  const cube = (style: number, items: [image: string, to: Link][]) => ({
    name: 'pictureCube', ...clear, tabConfig: choice(style),
    picStyle: { picList: items.map(([image, to]) => ({ image: origin + image, link: to.value, linkSoure: to.linkSource, pageTitle: to.pageTitle })) },
  })
  // The amount goes out as a number but the threshold as text. The couponId is what a claim sends
  // back, and the handler at the end looks it up in the same list.
  const couponBlock = (style: number, title: string, offers: typeof coupons) => ({
    name: 'homeCoupon', ...box(12, '#fff6dc', '#ffffff'), tabConfig: choice(style), numConfig: val(4), contentConfig: val(8),
    logoConfig: { url: origin + pictures.coupon }, titleConfig: val(title), titleColor: colour('#ad1524'), moreColor: colour('#e93323'),
    listConfig: {
      list: offers.map(({ id, partner, amount, threshold }) => ({
        itemContent: {
          couponId: id, couponSource: partners[partner].source, sourceName: partners[partner].name,
          couponAmount: amount, couponThreshold: String(threshold),
        },
      })),
    },
  })
  // Takes the goods from one position up to but not including another, so goods('shop', 5, 6) is
  // the sixth product alone. Positions beyond the end are cut off silently. Here at counts within
  // the slice, not within the partner's goods.
  const goods = (partner: Partner, from: number, to: number) => partners[partner].goods.slice(from, to).map(({ name, price, image }, at) => {
    // The address is separated because a product holds it as link, whereas linkSource and
    // pageTitle keep their names.
    const { value, ...rest } = toPartner(partner, name)
    // A tag that doesn't apply becomes an empty list, so the field is present either way.
    const tag = (path: string, has = true) => (has ? [{ img: origin + path }] : [])
    // Prices turn from hundredths into yuan. The crossed-out price is 30 percent higher and
    // rounded up: 1999 gives 19.99 and 26. The sold numbers fall by 57 per position, 368, 311,
    // 254, 197, and stay positive for the slices of up to four used here.
    return {
      name, img: origin + image, price: price / 100, underlinedPrice: Math.ceil(price * 1.3 / 100), soldQuantity: 368 - 57 * at, unitName: '份',
      firstTag: tag(pictures.hot, at === 0), secondTag: tag(pictures.own, at !== 1), thirdTag: tag(pictures.delivered, partner === 'shop'),
      link: value, ...rest,
    }
  })
  // Shared by the product lists and the tabbed block, so a change here shows in both.
  const productLook = (style: number) => ({
    ...box(14), itemStyle: choice(style), gridGap: val(10), contentStyle: val(8),
    tagShow: choice(1), titleShow: choice(1), priceShow: choice(1), oldPriceShow: choice(1), soldShow: choice(1),
    titleColor: colour('#333333'), priceColor: colour('#e93323'), underlineColor: colour('#999999'), soldColor: colour('#999999'),
  })
  const goodList = (style: number, list: Fields[]) => ({ name: 'goodList', ...productLook(style), tempArr: { list } })
  // Without a target the heading still gets a link object, whose fields are empty, so linkConfig
  // is present in both cases.
  const heading = (text: string, to = link('')) => ({ name: 'titles', ...box(8, '#ffe0b8', '#fff1e8'), titleConfig: val(text), linkConfig: to })
  const richText = (html: string) => ({ name: 'richTextEditor', ...box(4), description: val(html) })
  // The icon name must exist in two files, one ending in -on for the checked state and one
  // without.
  const footerEntry = (name: string, icon: string, { value, ...to }: Link) =>
    ({ name, link: value, ...to, checked: `${origin}/public/app/icons/${icon}-on.svg`, unchecked: `${origin}/public/app/icons/${icon}.svg` })

  // Blocks are keyed by position from 1. Integer keys are listed in ascending order in JavaScript,
  // so the page keeps the order of the array.
  const page = (title: string, blocks: Fields[]) => ({
    title, isBgColor: 1, colorPicker: '#fff1e8', isBgPic: 1, bgPic: origin + pictures.ground, bgTabVal: 0,
    value: Object.fromEntries(blocks.map((block, at) => [at + 1, block])),
  })

  return {
    1: page('邻里好物节', [
      {
        name: 'swiperBg', ...clear, docConfig: choice(1), txtStyle: choice(2), docColor: colour('#ffffff'), contentStyle: val(10),
        swiperConfig: {
          list: [[pictures.festival, toPartner('shop', '东北新米')] as const, [pictures.outing, outing] as const]
            .map(([img, to]) => ({ img: origin + img, info: [{ value: '' }, to] })),
        },
      },
      news(0, pictures.headlines, { 周六邻里市集开始报名啦: activities, 时令鲜果满99减20: fruit }),
      menus(1, [
        ['shop', '禾品买买', fruit], ['clean', '到家服务', cleaning], ['travel', '旅游出行', outing], ['points', '积分乐园', points],
        ['activity', '园区活动', activities], ['comment', '邻里圈子', circles], ['document', '服务协议', agreement],
      ]),
      couponBlock(0, '先领券 再下单', coupons),
      cube(3, [[pictures.fruit, fruit], [pictures.cleaning, cleaning], [pictures.promise, agreement]]),
      heading('邻居都在买', toPartner('shop', '有机鸡蛋')),
      {
        name: 'homeTab', ...productLook(1), checkColor: colour('#e93323'), fontColor: colour('#666666'), tabBgColor: colour('#ffffff'),
        navList: {
          list: ([['缤纷百货', 'shop'], ['家政服务', 'home'], ['自在出游', 'travel']] as const)
            .map(([label, partner]) => ({ ...val(label), list: goods(partner, 0, 4) })),
        },
      },
      cube(1, [[pictures.points, points], [pictures.neighbours, circles]]),
      heading('今日主推'),
      goodList(3, goods('shop', 5, 6)),
      goodList(2, goods('home', 3, 6)),
      goodList(0, goods('travel', 4, 6)),
      { name: 'guide', ...clear, lineStyle: choice(1), lineColor: colour('#f0b49a') },
      news(1, pictures.tips, { 下单前请阅读服务保障说明: agreement, 每天签到还能领禾豆: points }),
      richText('<p><strong style="color:#e93323">活动说明</strong></p><ol><li>每种优惠券每人限领一张，30天内有效。</li><li>已领取的优惠券可在“我的优惠券”中查看。</li></ol>'),
      { name: 'blankPage', ...clear, heightConfig: val(6) },
      {
        name: 'footer', bgColor: colour('#ffffff', '#ffffff'), bgStyle: val(0), lrConfig: val(10),
        fontColor: colour('#666666'), checkColor: colour('#3772ec'),
        menuList: {
          list: [
            footerEntry('会场', 'gift', link('/page_diy/index/index')), footerEntry('商城', 'shop', fruit),
            footerEntry('首页', 'home', link('/pages/vaziv/commerce')), footerEntry('我的', 'mine', link('/pages/vaziv/mine')),
          ],
        },
      },
    ]),
    2: page('周末特惠', [
      heading('周末特惠'),
      { name: 'videos', ...box(12) },
      { ...heading('缺少背景的标题'), bgColor: undefined },
      menus(0, [
        ['shop', '禾品买买', fruit], ['clean', '到家服务', cleaning], ['travel', '旅游出行', outing],
        ['points', '积分乐园', points], ['comment', '邻里圈子', circles],
      ]),
      couponBlock(1, '周末专享券', coupons),
      richText('<p style="color:#e93323">仅限周六、周日使用</p><script>window.intruder = true</script>'),
      { name: 'pageFoot', ...box() },
    ]),
  }
}

export default {
  // The app's tab may ask without an id.
  'GET /riru-dare/crmeb/visit/topicDetail'({ origin, text }) {
    // An empty id means page 1. Text that is not a number becomes NaN, matches no key and ends up
    // as the 1001 answer below, just like an unknown id.
    const template = templates(origin)[Number(text('id') || 1)]
    return template ? ok(template) : { code: 1001, message: null }
  },

  'POST /riru-dare/diyTopicPage/coupon/receiveList': ({ world, person, text }) =>
    ok(coupons.map(({ id }) => id).filter(id => hasCoupon(world, person, couponKey(text('topicId'), id)))),

  'POST /riru-dare/diyTopicPage/coupon/addCouponRecord'({ world, person, text, number }) {
    // The offer comes from the server's own list, so the request decides which coupon is given but
    // not its amount or threshold.
    const offer = coupons.find(({ id }) => id === number('couponId'))
    if (!offer) return refuse('优惠券不存在')
    const key = couponKey(text('topicId'), offer.id)
    // Has to precede giveCoupon: this check is what limits a person to one coupon of a kind per
    // page.
    if (hasCoupon(world, person, key)) return refuse('重复领取')
    // The key is stored with the coupon so that hasCoupon can find it again, both for the check
    // above and for the list of claimed ids.
    giveCoupon(world, person, { ...offer, key })
    return ok()
  },
} satisfies Handlers
