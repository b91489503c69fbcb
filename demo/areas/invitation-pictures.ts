/*
 * Sets up the pictures for invitations and shared activity pages while it is loaded; it exports no
 * routes. Small builders return SVG text or whole drawings: motif and words place single items,
 * and head, steps and withButton combine them into page-sized pictures. The calls below assign the
 * results to file names by folder, with a palette for the folder that entries can replace by their
 * own. Positions are fixed pixels that a page lays its own content over, so sizes and offsets
 * belong together.
 */
import { illustrate, type Illustration } from '../core/drawing/index.ts'
import { motifBody } from '../core/drawing/motifs.ts'
import { drawing, drawings, palettes, type Drawing, type Handlers, type Palette, type PaletteName } from '../core/index.ts'

// The invitation's poster, and the pages that shared links open.

const motif = (name: string, x: number, y: number, size: number) =>
  `<svg x="${x - size / 2}" y="${y}" width="${size}" height="${size}" viewBox="0 0 32 32">${motifBody(name)}</svg>`

/**
 * x is the middle of the text and y its baseline, whereas motif takes y as its top edge. The text
 * goes into the SVG unescaped, so it must not contain characters such as & or <.
 */
const words = (text: string, x: number, y: number, size: number, fill: string, weight = 400) =>
  `<text x="${x}" y="${y}" fill="${fill}" font-family="sans-serif" font-size="${size}" font-weight="${weight}" text-anchor="middle">${text}</text>`

/** A head whose motifs end at `foot`, and plain ground below it for what the page writes there. */
const head = (height: number, { light, main, accent }: Palette, [headline, line]: string[], top: number, foot: number): Drawing => {
  // The 180 leaves room for the two lines of text, whose baselines lie 80 and 145 below top, and
  // 320 is the upper limit. background.png has 660 - 130 - 180 = 350 and so gets 320, while
  // download_background.png gets 500 - 150 - 180 = 170. The gift takes the full size and the two
  // motifs beside it half, all ending at foot. Here top is the parameter, not the constant of that
  // name further down.
  const size = Math.min(foot - top - 180, 320)
  return {
    size: [750, height],
    svg: `<radialGradient id="glow"><stop stop-color="${light}"/><stop offset="1" stop-color="${main}"/></radialGradient>
      <rect width="750" height="${height}" fill="${main}"/><ellipse cx="375" cy="${(top + foot) / 2}" rx="520" ry="${(foot - top) * 0.8}" fill="url(#glow)"/>
      ${words(headline, 375, top + 80, 88, '#fff', 900)}${words(line, 375, top + 145, 34, accent, 700)}
      ${motif('party-popper', 375 - size * 0.72, foot - size / 2, size / 2)}${motif('coin', 375 + size * 0.72, foot - size / 2, size / 2)}
      ${motif('wrapped-gift', 375, foot - size, size)}`,
  }
}

/** Three steps side by side, each a motif with its words. */
const steps = (title: string, three: Record<string, string>, height = 340): Drawing => ({
  size: [690, height],
  svg: `<rect width="690" height="${height}" rx="24" fill="#fff"/><g transform="translate(0 ${(height - 340) / 2})">
    ${words(title, 345, 68, 34, '#333', 700)}
    <path d="m226 160 14 14-14 14m222-28 14 14-14 14" fill="none" stroke="#c2c2c2" stroke-width="5" stroke-linecap="round"/>
    ${Object.entries(three).map(([name, text], at) => motif(name, 123 + at * 222, 118, 110) + words(text, 123 + at * 222, 282, 27, '#666')).join('')}</g>`,
})

/** Below the bar that offers the app. */
const top = 176

/** A poster above plain ground, with the download's button drawn on it at `y`. The page lays only a link there. */
const withButton = (name: string, palette: PaletteName, poster: Illustration, height: number, y: number, below = ''): Drawing => ({
  size: [750, height],
  svg: `<rect width="750" height="${height}" fill="${palettes[palette].main}"/>${illustrate(name, { ...poster, palette })}
    <g transform="translate(195 ${y})">${illustrate('download', { layout: 'goldButton', text: '下载APP', palette, size: [360, 88] })}</g>${below}`,
})

/**
 * Just the soft shadow of a button: a pill with a small margin at the sides and top, in the same
 * 520 by 104 as the gold buttons it belongs with.
 */
const base: Drawing = { size: [520, 104], svg: '<rect x="4" y="8" width="512" height="96" rx="48" fill="#000" opacity=".15"/>' }
/**
 * The keys are motif names and the values the captions. Their order gives the file numbers:
 * cooked-rice becomes 0118item0.png and egg 0118item4.png, so inserting one in the middle
 * renumbers those after it.
 */
const goods = { 'cooked-rice': '东北新米', tangerine: '水果礼盒', 'teddy-bear': '柔软抱枕', teapot: '白瓷茶壶', egg: '有机鸡蛋', 'honey-pot': '百花蜂蜜' }

// Numbers in different entries depend on each other. In TeamUpBG.png the poster is 1040 high and
// the button starts at 1075, just below it. In activity0218bgc.png the poster ends at 800, the
// button covers 834 to 922, and the panel of steps covers 1046 to 1386 of 1448; its shift of 30
// centres 690 in 750. participate.png is 460 high, so steps moves its content down by (460 - 340)
// / 2 = 60. Entries with top keep their content below the bar.
drawings('/images/invite1', 'red', {
  'background.png': head(2739, palettes.blue, ['邀请好友', '好友注册 即得惊喜大礼包'], 130, 660),
  'download_background.png': head(1448, palettes.teal, ['下载注册', '得惊喜大礼包'], 150, 500),
  'button_base.png': base,
  'button_share.png': { layout: 'goldButton', text: '分享给好友', size: [520, 104] },
  'button_copy.png': { layout: 'goldButton', text: '复制邀请码', size: [520, 104] },
  'process.png': steps('三步邀请好友', { 'love-letter': '分享邀请码', 'mobile-phone': '好友注册填写', 'wrapped-gift': '领取大礼包' }),
  'download_process.png': steps('三步领取礼包', { clipboard: '复制邀请码', 'mobile-phone': '下载并注册', 'wrapped-gift': '填码领礼包' }),
  'tip.png': { size: [690, 140], svg: words('礼包仅限新用户领取，每人一次', 345, 70, 26, '#fff') },
  'TeamUpBG.png': withButton('TeamUpBG', 'red', {
    text: '双十一组队\n好友邀你一起赢大奖', motif: ['trophy', 'wrapped-gift', 'red-envelope'], size: [750, 1040],
  }, 1548, 1075),
  'participate.png': steps('参与方式', { 'mobile-phone': '下载并登录', handshake: '加入队伍', 'wrapped-gift': '一起抽奖' }, 460),
  'Participateintheactivitybottom.png': { text: '人多力量大\n组队成功 人人有奖', motif: 'party-popper', palette: 'orange', size: [690, 300] },
  'doubleDenierbgc.png': { text: '双旦狂欢\n帮好友集拼图 赢好礼', motif: ['christmas-tree', 'wrapped-gift', 'bell'], palette: 'festive', size: [750, 1940] },
  'doubleDenierBtn.png': { layout: 'button', palette: 'orange', size: [690, 110] },
  'activity0118banner.png': { text: '禾礼节\n帮好友助力 好礼免费领', motif: ['wrapped-gift', 'balloon', 'party-popper'], size: [750, 1088], top },
  '0118topbgc.png': {
    size: [690, 760], svg: '<rect x="4" y="4" width="682" height="752" rx="30" fill="#fff8ef" stroke="#ffe08a" stroke-width="8"/>',
  },
  '0118btn.png': { layout: 'button', palette: 'orange', size: [606, 91] },
  ...Object.fromEntries(Object.entries(goods).map(([name, text], at): [string, Drawing] =>
    [`0118item${at}.png`, { layout: 'product', text, motif: name, size: [205, 260] }])),
  'activity0218bgc.png': withButton('activity0218bgc', 'pink', {
    text: '禾礼节\n帮好友助力 一起抽好礼', motif: ['wrapped-gift', 'party-popper', 'coin'], size: [750, 800], top,
  }, 1448, 834, `<g transform="translate(30 1046)">${steps('怎样助力', { 'mobile-phone': '打开APP', handshake: '为好友助力', 'wrapped-gift': '一起抽好礼' }).svg}</g>`),
  'invite_lanternFestivalBanner.png': {
    text: '元宵喜乐会\n猜灯谜 · 赢好礼', motif: ['red-paper-lantern', 'full-moon'], palette: 'night', size: [750, 1080], top,
  },
  'newYearBgc.png': { layout: 'backdrop', text: '年货节\n好礼迎新春', palette: 'festive', size: [750, 1460], top },
  'newYeartitle.png': { layout: 'button', palette: 'orange', size: [600, 90] },
  'newYearMascot.png': { layout: 'sticker', motif: 'dragon', size: [496, 532] },
})

drawing('/images/invite/share_download.png', { motif: 'wrapped-gift', palette: 'blue', size: [200, 200] })
// Single drawings have no folder palette to fall back on, so this one and the one before name
// theirs.
drawing('/images/activity/0418/icon_invite_bg.png',
  { text: '禾礼节\n春日好礼 邀你来助力', motif: ['wrapped-gift', 'tulip'], palette: 'spring', size: [750, 1448] })

// In the bom picture the upper edge sags from y 60 at the sides to 150 in the middle, since a
// quadratic curve reaches half the depth of its control point. The path starts with that curve,
// which is about 779 long, so a dash of 780 followed by a gap of 2000 strokes the curve and leaves
// the sides and bottom without an outline. Changing the curve means changing the dash too.
drawings('/images/activity2', 'red', {
  'activity0318banner.png': { text: '红包膨胀\n帮好友助力 最高膨胀10倍', size: [750, 1299] },
  'activity0318banner-hongbao.png': { layout: 'sticker', motif: ['red-envelope', 'coin'], size: [560, 440] },
  'activity0318banner-bom.png': {
    size: [750, 437], svg: `<path d="M0 60q375 180 750 0v377H0z" fill="${palettes.red.main}" stroke="#ffe08a" stroke-width="6" stroke-dasharray="780 2000"/>`,
  },
  'activity0318shou.png': { layout: 'sticker', motif: 'backhand-index-pointing-left', size: [110, 110] },
})

// listbotbg.png is a flat strip in the deep tone of the same palette as the folder; if the
// folder's palette changes, the strip's has to be changed by hand.
drawings('/images/NewYearEveActivities', 'festive', {
  'inviteRedPacket.png': { text: '除夕抢红包\n好友邀你一起接红包雨', motif: ['red-envelope', 'firecracker', 'coin'], size: [750, 1984] },
  'listbotbg.png': { size: [750, 40], svg: `<rect width="750" height="40" fill="${palettes.festive.deep}"/>` },
})

// The button replaces the folder's spring palette with orange, as the buttons of the other
// activities do.
drawings('/images/springOuting', 'spring', {
  'springbanner.png': { text: '踏青节\n和好友一起打卡春天', motif: ['tent', 'kite', 'tulip'], size: [750, 1315] },
  'springBtn.png': { layout: 'button', palette: 'orange', size: [640, 109] },
})

/**
 * There is nothing to route, but the module still has to be loaded, because the calls above take
 * effect at that moment.
 */
export default {} satisfies Handlers
