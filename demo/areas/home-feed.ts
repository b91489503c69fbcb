/*
 * Fills the home tab with a paged list of goods and a picture of three tiles that can be tapped.
 * Goods are not stored: goods computes a product from its index alone, so the same index gives the
 * same product on any page, and the shelf holds just their number. The tiles table feeds both the
 * drawing and the tap areas, which keeps the two aligned.
 */
import { control, drawing, ok, productPicture, slice, type Handlers } from '../core/index.ts'
import { motifBody } from '../core/drawing/motifs.ts'

// The home tab below its banners.

/** Motif, name, what is said of it, yuan. */
const wares: [string, string, string, number][] = [
  ['cooked-rice', '东北稻花香新米 5kg 当季现磨', '颗粒饱满 软糯回甘', 39.9],
  ['tangerine', '赣南蜜橘礼盒', '皮薄多汁 产地直发', 68],
  ['egg', '林间散养土鸡蛋 30枚', '当日捡蛋 破损包赔', 32],
  ['teapot', '德化白瓷茶壶 一壶四杯礼盒装', '手工烧制 送礼体面', 79],
  ['honey-pot', '秦岭百花蜂蜜 500g', '自然成熟 无添加', 58],
  ['strawberry', '丹东红颜草莓 2斤装', '清晨采摘 冷链到家', 49.9],
  ['potted-plant', '桌面绿植小盆栽', '好养耐阴 带盆发货', 19.9],
  ['glass-of-milk', '牧场鲜牛奶 250ml×12盒', '优质乳蛋白 每日配送', 45.8],
  ['roll-of-paper', '原生木浆卷纸 4层加厚 27卷整箱', '柔韧亲肤 不易破', 52.9],
  ['crab', '大闸蟹 8只装礼券', '膏满黄肥 鲜活到家', 268],
  ['bread', '全麦吐司面包', '零蔗糖 每日现烤', 16.8],
  ['teddy-bear', '毛绒小熊抱枕', '柔软亲肤 可机洗', 45],
  ['red-apple', '洛川红富士苹果 5斤', '脆甜多汁 果园直供', 36.8],
  ['lotion-bottle', '植萃保湿身体乳 400ml', '清爽不黏 全家可用', 59],
  ['ear-of-corn', '甜糯玉米 10根', '真空锁鲜 加热即食', 25.9],
  ['shrimp', '深海大虾 2kg 船冻锁鲜', '肉质紧实 只只分明', 118],
  ['cookie', '黄油曲奇礼盒', '酥松香浓 独立包装', 42],
  ['socks', '精梳棉中筒袜 5双', '吸汗透气 不勒脚', 29.9],
  ['grapes', '巨峰葡萄 3斤装', '果香浓郁 现摘现发', 39],
  ['chestnut', '迁西板栗仁 500g', '粉糯香甜 开袋即食', 22.8],
  ['umbrella', '晴雨两用折叠伞', '一键开合 抗风防晒', 35],
  ['peach', '水蜜桃 8个装', '软甜多汁 坏果包赔', 56],
  ['soap', '手工山茶皂 3块装', '温和洁净 泡沫细腻', 27],
]
/**
 * Kept in the order of wares, because goods looks up both by the same index.
 */
const pictures = wares.map(([motif]) => productPicture(motif))

/** The fourth is no longer sold. */
function goods(at: number, origin: string) {
  // Indexes beyond the table start over. With 23 wares, index 24 is the second ware again, the
  // tangerines at 68 yuan.
  const [, name, words, price] = wares[at % wares.length]
  // Each further round sells a bigger pack so that repeats differ. Index 24 gives 2 packs: price
  // 136, and market price 176.8 rounded up to 177.
  const packs = Math.floor(at / wares.length) + 1
  // The remainders leave out optional fields in a fixed pattern, so the page meets products with
  // and without them. toFixed clears the noise of decimal multiplication, and Number turns its
  // text back into a number. The sold figure lies between 86 and 985; index 24 gives 9096 % 900 +
  // 86 = 182.
  return {
    productName: packs > 1 ? `${name} ${packs}件装` : name,
    productImg: origin + pictures[at % wares.length],
    describe: words.split(' '),
    price: Number((price * packs).toFixed(1)),
    marketPrice: at % 3 === 2 ? null : Math.ceil(price * packs * 1.3),
    manjian_right: at % 5 === 0 ? '满99减20' : null,
    ranking_text: at % 4 === 1 ? null : `已售${(at * 379) % 900 + 86}`,
    detailUrl: at === 3 ? null : `${origin}/partner/shop/#/pages/goods?id=${at + 1}`,
  }
}

/**
 * The count has to be a whole number of 0 or more, since it becomes the length of an array. The
 * initial 46 is two full rounds of the 23 wares.
 */
const shelf = slice('selected goods', () => ({ count: 46 }))

control('home/goods', { title: '首页精选商品', fields: { count: '数量' } }, ({ world, number }) =>
  Object.assign(shelf(world), { count: number('count') }))

/** A box is left, top, width and height. */
const tiles = [
  { box: [0, 0, 339, 408], title: '禾礼节', words: '邻里好礼 天天抽', motif: 'wrapped-gift', colours: ['#ffe3dc', '#e2432e'] },
  { box: [351, 0, 339, 198], title: '周末去哪儿', words: '周边游 88元起', motif: 'beach-with-umbrella', colours: ['#d8ecff', '#2563d9'] },
  { box: [351, 210, 339, 198], title: '积分乐园', words: '签到领禾豆', motif: 'ferris-wheel', colours: ['#ffefc9', '#c46a00'] },
]

/**
 * The boxes fill the 690 by 408 picture with gaps of 12: 339 + 12 + 339 across, and 198 + 12 + 198
 * down on the right.
 */
const tilePicture = drawing('/images/home/tiles.png', {
  size: [690, 408],
  svg: tiles.map(({ box: [x, y, width, height], title, words, motif, colours: [tint, ink] }, at) => {
    // The upright tile gets a large motif low down, the wide ones a small motif at the right. Both
    // fit: 104 + 210 = 314 and 208 + 112 = 320, within the width of 339.
    const [size, left, top] = height > width ? [210, 104, 172] : [112, 208, 66]
    // The tiles share one SVG document, so the gradient's id includes the index; with equal ids
    // they would all refer to the same gradient.
    return `<g transform="translate(${x} ${y})" font-family="sans-serif" fill="${ink}">
      <linearGradient id="tile${at}" x2=".4" y2="1"><stop stop-color="${tint}"/><stop offset="1" stop-color="#fff"/></linearGradient>
      <rect width="${width}" height="${height}" rx="24" fill="url(#tile${at})"/>
      <circle cx="${left + size / 2}" cy="${top + size / 2}" r="${size * 0.56}" fill="${tint}" opacity=".7"/>
      <text x="26" y="58" font-size="33" font-weight="700">${title}</text><text x="26" y="96" font-size="23" opacity=".8">${words}</text>
      <rect x="26" y="118" width="108" height="42" rx="21"/><text x="80" y="147" font-size="22" fill="#fff" text-anchor="middle">去看看</text>
      <svg x="${left}" y="${top}" width="${size}" height="${size}" viewBox="0 0 32 32">${motifBody(motif)}</svg></g>`
  }).join(''),
})

/**
 * Matched to tiles by index, so the order here must follow the order there.
 */
const tileJumps = (origin: string) => [
  { jumpType: '2', h5PathType: '4', jumpAddr: `${origin}/tq-vaziv/#/page_activity_topic/activity0118?tovi_type=activity&subjectConfigId=1` },
  { jumpType: '2', h5PathType: '3', jumpAddr: `${origin}/partner/travel/index` },
  { jumpType: '1', h5PathType: null, jumpAddr: '/page_integration/integral_paradise' },
]

/**
 * The indexes are paged first, and goods then runs just for those on the page. In the tile route,
 * initHotWidth is the width of the picture in which the boxes are measured, so it must stay equal
 * to the 690 of tilePicture.
 */
export default {
  'POST /web-cust/mobile/querySelectedCommoditiesList': ({ world, page, origin }) =>
    ok(page([...Array(shelf(world).count).keys()]).map(at => goods(at, origin))),

  'POST /riru-dare/sysPorcelainModel/o2o/queryPorcelainModelNew': ({ origin }) => ok({
    porcelainModelId: 1,
    modelPicture: origin + tilePicture,
    sysPorcelainHotCustList: tiles.map(({ box: [hotLeft, hotTop, hotWidth, hotHeight], title }, at) =>
      ({ hotLeft, hotTop, hotWidth, hotHeight, initHotWidth: 690, hfiveTitle: title, smallProgramId: null, ...tileJumps(origin)[at] })),
  }),

  'POST /riru-dare/custAppLogo/getAppLogo': () => ok([]),
  'POST /riru-dare/crmeb/visit/saveActivityClickLog': () => ok(),
} satisfies Handlers
