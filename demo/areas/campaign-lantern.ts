/*
 * Draws the pictures of a lantern festival and runs its riddle game. Much of the code builds SVG
 * text from shared fragments, which are then registered under the file names of the images. In the
 * game, an answer uses up a game key, and a right one earns a point. Points are then spent in the
 * lottery, whose pool takes one for a draw, or on the gifts, which carry their prices in the
 * campaign record.
 */
import { words } from '../core/drawing/words.ts'
import { control, drawing, drawings, ok, productPicture, refuse, slice, type Handlers } from '../core/index.ts'
import type { PoolPrize } from '../state/campaign-prizes.ts'
import { campaign, playerOf, playing, type CampaignRecord, type Task } from '../state/campaigns.ts'
import type { Partner } from '../state/partners.ts'

// The lantern festival: riddles earn points, which a shop and a lottery take.

const GOLD = '#ffd97a'

/**
 * The shapes refer to these gradients by id, so a drawing that uses url(#silk) or url(#paper) has
 * to include this text.
 */
const paints = `<radialGradient id="silk" cy=".45"><stop stop-color="#ffb056"/><stop offset=".55" stop-color="#f8452f"/>
  <stop offset="1" stop-color="#c4141f"/></radialGradient>
  <radialGradient id="paper"><stop stop-color="#fffdf2"/><stop offset="1" stop-color="#ffedc4"/></radialGradient>`

/**
 * Hangs from the point (x, y): a knot and five threads that fan out. A thread starts half its
 * offset from the centre and drifts by the other half, so the outer ones end 12 to either side.
 * They stop 4 short of y + length; for the round lantern that is 396 + 112 - 4 = 504, inside its
 * height of 511.
 */
const tassel = (x: number, y: number, length: number) => `<circle cx="${x}" cy="${y + 10}" r="11" fill="${GOLD}"/>`
  + [-12, -6, 0, 6, 12].map(aside => `<path d="M${x + aside / 2} ${y + 22}l${aside / 2} ${length - 26}" stroke="#ff5a3c" stroke-width="5"/>`).join('')

/**
 * Later shapes cover earlier ones, so the order runs from cord and tassel to body, ribs, paper and
 * character. The paper is a square around the origin, turned by 45 degrees and then moved to the
 * centre of the body.
 */
const roundLantern = `${paints}<path d="M200 0v70" stroke="${GOLD}" stroke-width="5"/>${tassel(200, 396, 112)}
  <rect x="130" y="60" width="140" height="336" rx="14" fill="#f6b73c"/><ellipse cx="200" cy="228" rx="176" ry="146" fill="url(#silk)"/>
  ${[70, 130].map(rx => `<ellipse cx="200" cy="228" rx="${rx}" ry="145" fill="none" stroke="${GOLD}" stroke-width="3" opacity=".6"/>`).join('')}
  <rect x="-64" y="-64" width="128" height="128" rx="18" fill="url(#paper)" stroke="#f6b73c" stroke-width="6" transform="translate(200 228) rotate(45)"/>
  ${words(200, 258, '谜', 84, '#c4141f')}`

/** A tall lantern with a paper pane to write on. */
function paperLantern(width: number, caption: string) {
  // Everything is drawn around x = 0 and moved to the middle, so one drawing serves both widths.
  // The body is 640 wide, which leaves 6 on either side in the narrower picture of 652.
  return `${paints}<g transform="translate(${width / 2})">${tassel(0, 1000, 90)}
    <rect x="-150" y="86" width="300" height="916" rx="24" fill="#f6b73c"/>
    <rect x="-320" y="126" width="640" height="838" rx="170" fill="url(#silk)"/>
    <rect x="-276" y="250" width="552" height="668" rx="90" fill="url(#paper)" stroke="${GOLD}" stroke-width="8"/>
    ${words(0, 212, caption, 56, '#fff3cf')}</g>`
}

/**
 * A thin wedge that ends in a diamond. Closing the wedge returns the pen to its start, so the next
 * move counts from the left edge: at width 120 the wedge ends at 106 and the diamond spans 108 to
 * 120.
 */
const ornament = (width: number, fill: string) =>
  ({ size: [width, 12] as [number, number], svg: `<path d="M0 6l${width - 14}-2v4zm${width - 12} 0l6-6 6 6-6 6z" fill="${fill}"/>` })

/**
 * Eleven bulbs for each side of the lottery board, 50 apart. Their fixed coordinates lie on the
 * rim between the outer and the inner rectangle of the stage below, so the two must change
 * together. Even positions are gold, odd ones white.
 */
const bulbs = Array.from({ length: 11 }, (_, at) => [[125 + at * 50, 483], [89, 520 + at * 50], [661, 520 + at * 50], [125 + at * 50, 1061]]
  .map(([x, y]) => `<circle cx="${x}" cy="${y}" r="7" fill="${at % 2 ? '#fff' : GOLD}"/>`).join('')).join('')
/**
 * Multiplying and taking the remainder scatters the stars without chance, so the picture comes out
 * the same each time. Star 4 lands at x = 772 % 750 = 22 and y = 1268.
 */
const stars = Array.from({ length: 40 }, (_, at) => `<circle cx="${at * 193 % 750}" cy="${at * 317 % 1290}" r="${1.5 + at % 3}" fill="#fff8"/>`).join('')

/**
 * The two small lanterns are the round one at 0.36 of its size. Each hangs on an extra cord as
 * long as the shift applied to the lantern, 460 or 560, so that the cord meets the one in its
 * drawing.
 */
const lotteryStage = `<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#5b4bc4"/><stop offset=".7" stop-color="#1f2064"/></linearGradient>
  <path d="M0 0h750v1316H0z" fill="url(#sky)"/>${stars}
  <circle cx="375" cy="330" r="280" fill="#fff3cf" opacity=".12"/><circle cx="375" cy="330" r="236" fill="#ffefb8"/>
  <g transform="translate(46 0) scale(.36)"><path d="M200 0v460" stroke="${GOLD}" stroke-width="5"/><g transform="translate(0 460)">${roundLantern}</g></g>
  <g transform="translate(560 0) scale(.36)"><path d="M200 0v560" stroke="${GOLD}" stroke-width="5"/><g transform="translate(0 560)">${roundLantern}</g></g>
  ${words(375, 310, '灯谜抽奖', 88, '#c4141f')}${words(375, 384, '1个灯谜值抽1次', 34)}
  <rect x="66" y="460" width="618" height="690" rx="52" fill="#e0302c" stroke="${GOLD}" stroke-width="6"/>
  <rect x="102" y="496" width="546" height="551" rx="18" fill="#a3161c"/>${bulbs}`

const heading = (text: string) => `<path d="M130 78h490l-22 30 22 30H130l22-30z" fill="#a3161c"/>
  <rect x="180" y="58" width="390" height="88" rx="44" fill="#e8352e" stroke="${GOLD}" stroke-width="5"/>${words(375, 118, text, 44, '#fff3cf')}`

/**
 * The position gives the number in the file name, from task1 to task5, in the same order as the
 * campaign's tasks below.
 */
const icons = ['love-letter', 'shopping-cart', 'shopping-bags', 'broom', 'luggage']

drawings('/images/activity2', 'night', {
  'lanternFestivalBgc.png': { layout: 'poster', text: '元宵喜乐会\n猜灯谜 · 赢好礼', motif: ['rabbit', 'red-paper-lantern', 'full-moon'], size: [750, 988] },
  'lanternFestivalshare.png': { motif: 'red-paper-lantern', size: [200, 200] },
  'lanternFestivalTop.png': { size: [750, 324], svg: words(375, 140, '点亮花灯 猜灯谜', 56, '#fff3cf') },
  'lanternFestivalcard.png': { size: [400, 511], svg: roundLantern },
  'changline.png': ornament(120, GOLD),
  'line.png': ornament(58, '#e89a3c'),
  'lanternFestivalTitle1.png': { size: [750, 204], svg: heading('灯谜兑好礼') },
  'lanternFestivalTitle2.png': { size: [750, 204], svg: heading('做任务得机会') },
  'lanternFestivalitembgc.png': { layout: 'wash', palette: 'gold', size: [710, 1200] },
  'lanternFestivalBtn.png': { layout: 'banner', text: '以小博大\n1个灯谜值抽1次\n去抽奖', motif: ['wrapped-gift', 'red-envelope'], size: [642, 226] },
  'lanternFestivalitem.png': {
    size: [306, 400],
    svg: '<path d="M3 286h300v64a24 24 0 0 1-24 24H27a24 24 0 0 1-24-24zM146 4h112a45 45 0 0 1 45 44H176a30 30 0 0 1-30-30z" fill="#c9202a"/>'
      + '<path d="M3 49A45 45 0 0 1 48 4h210a45 45 0 0 1 45 45v301a24 24 0 0 1-24 24H27a24 24 0 0 1-24-24z"'
      + ' fill="none" stroke="#f6b73c" stroke-width="5"/>',
  },
  'sellout.png': { layout: 'badge', text: '售罄', palette: 'grey', size: [212, 212] },
  'lanternFestivalpole.png': {
    size: [32, 345],
    svg: `<path d="M16 0v345" stroke="${GOLD}" stroke-width="6"/><circle cx="16" cy="316" r="15" fill="#f8452f"/>`,
  },
  'lanternFestivalfront.png': { size: [761, 1090], svg: paperLantern(761, '猜灯谜') },
  'lanternFestivalrear.png': { size: [652, 1090], svg: paperLantern(652, '谜底') },
  'lanternFestivalPopBtn.png': { layout: 'button', text: '提交答案', palette: 'festive', size: [473, 91] },
  'lanternFestivalprizetop.png': { layout: 'sticker', motif: ['wrapped-gift', 'red-paper-lantern', 'rabbit'], size: [419, 240] },
  'lanternFestivalLotterybgc.png': { size: [750, 1316], svg: lotteryStage },
  'lanternFestivalLotteryBtn.png': { layout: 'goldButton', text: '开始\n抽奖', palette: 'festive', size: [168, 168] },
  ...Object.fromEntries(icons.map((motif, at) => [`lanternFestivaltask${at + 1}.png`, { layout: 'badge', motif, palette: 'festive' }])),
})

const riddles = [
  ['一口咬掉牛尾巴', '打一字', '告'],
  ['白白身子圆溜溜，正月十五水里游', '打一食品', '汤圆'],
  ['千条线，万条线，掉到水里看不见', '打一自然现象', '雨'],
  ['麻屋子，红帐子，里面住个白胖子', '打一食物', '花生'],
  ['有时像圆盘，有时像小船', '打一天体', '月亮'],
  ['画时圆，写时方，冬时短，夏时长', '打一字', '日'],
  ['兄弟七八个，围着柱子坐', '打一蔬菜', '大蒜'],
  ['最长的一天', '打一成语', '度日如年'],
].map(([question, notes, solution], at) => ({ id: at + 1, question, notes, solution }))

/** They come in turn, so that nobody gets the same one twice running. */
const next = slice('next riddle', () => ({ at: 0 }))

control('riddle', { title: '指定下一个灯谜', fields: { solution: riddles.map(one => one.solution).join('、') } }, ({ world, text }) => {
  // Text that matches no solution gives -1, which becomes 0, the first riddle. Naming the third
  // solution sets 2, so riddle 3 is asked next and riddle 4 after it.
  next(world).at = Math.max(0, riddles.findIndex(one => one.solution === text('solution')))
  return riddles[next(world).at]
})

const cell = (name: string, motif: string) => ({ name, image: drawing(`/images/activity2/lantern-${motif}.png`, { layout: 'sticker', motif }) })
/**
 * Takes whole yuan and stores hundredths: 5 becomes an amount of 500.
 */
const voucher = (name: string, partner: Partner, yuan: number) => ({ kind: 'coupon', coupon: { name, partner, amount: yuan * 100 } }) as const
/**
 * Joins the picture of a lottery cell with the coupon that it pays out; both carry the same name.
 */
const coupon = (name: string, motif: string, partner: Partner, yuan: number): PoolPrize => ({ ...cell(name, motif), ...voucher(name, partner, yuan) })

const visit = (taskCode: string, place: string): Task =>
  ({ taskCode, taskName: `逛${place}`, description: `浏览${place}首页`, by: 'visit', most: 1, reward: 1 })

/**
 * The type is written out because `pay` refers to `lantern` inside its own initializer, where
 * inferring it could go round in a circle. At run time that is fine as long as `pay` is called
 * after the constant is set.
 */
const lantern: CampaignRecord = campaign({
  code: 'TQ_QLJ_TOPIC240222',
  name: '元宵喜乐会',
  venue: { page: 'lanternFestival', slogan: '猜灯谜赢好礼', motif: 'red-paper-lantern', palette: 'night' },
  chances: 3,
  rules: {
    猜灯谜: ['每人每天有3次机会，每提交一次答案消耗1次。', '每猜中一个灯谜，获得1个灯谜值；完成任务可获得更多机会。'],
    兑好礼: ['灯谜值可兑换礼品，每种限兑一份，兑完即止。', '也可以参与抽奖，每次消耗1个灯谜值。'],
  },
  tasks: [
    { taskCode: 'HD0001', taskName: '分享好友', description: '好友打开链接即完成', by: 'help', most: 3, reward: 1 },
    { taskCode: 'HD0002', taskName: '商城下单', description: '任意下一单即完成', by: 'order', most: 1, reward: 3 },
    visit('HD0003', '禾品买买'), visit('HD0004', '禾客到家'), visit('HD0005', '禾邻旅行'),
  ],
  gifts: [
    { id: 22201, kind: 'goods', name: '手提兔子灯', image: productPicture('red-paper-lantern', 'rabbit'), stock: 200, price: 1 },
    {
      id: 22202, name: '10元购物券', stock: 500, price: 1, ...voucher('10元购物券', 'shop', 10),
      image: productPicture('admission-tickets', 'shopping-bags'),
    },
    { id: 22203, kind: 'card', name: '视频会员月卡', image: productPicture('television', 'popcorn'), stock: 100, price: 2 },
    { id: 22204, kind: 'goods', name: '黑芝麻汤圆礼盒', image: productPicture('bowl-with-spoon', 'dango'), stock: 60, price: 5 },
    { id: 22205, kind: 'goods', name: '白瓷茶具套装', image: productPicture('teapot', 'teacup-without-handle'), stock: 8, price: 12 },
    { id: 22206, kind: 'goods', name: '玉兔毛绒公仔', image: productPicture('rabbit-face'), stock: 0, price: 3 },
  ],
  pools: {
    TQ_YXJ_GAME_DM_RAFFLE: {
      prizes: [
        coupon('5元购物券', 'red-envelope', 'shop', 5),
        { ...cell('20禾豆', 'coin'), kind: 'points', points: 20 },
        coupon('20元保洁券', 'broom', 'home', 20),
        { ...cell('谢谢参与', 'rabbit-face'), kind: 'none' },
        coupon('50元旅行券', 'desert-island', 'travel', 50),
        { ...cell('100禾豆', 'money-bag'), kind: 'points', points: 100 },
        coupon('15元购物券', 'shopping-bags', 'shop', 15),
        coupon('30元清洗券', 'bubbles', 'home', 30),
      ],
      // A draw costs a point, not a chance. With none left the message comes back and nothing
      // changes, so the points don't fall below 0 here.
      pay({ world, person }) {
        const player = playerOf(world, person, lantern)
        if (player.points < 1) return '灯谜值不足'
        player.points--
        return undefined
      },
    },
  },
})

export default {
  'POST /riru-dare/lanternRiddles/question'({ world }) {
    // The counter itself keeps growing and the remainder wraps it: after index 7, a count of 8
    // gives riddle 1 again. It is shared by the whole world, so two residents who ask in turn get
    // neighbouring riddles.
    const { id, question, notes } = riddles[next(world).at++ % riddles.length]
    return ok({ lanternRiddlesId: id, lanternRiddlesQuestion: question, lanternRiddlesQuestionNotes: notes })
  },

  'POST /riru-dare/lanternRiddles/checkCustAnswer'(call) {
    const { player } = playing(call)
    const riddle = riddles.find(one => one.id === call.number('lanternRiddlesId'))
    const key = player.gameKeys.indexOf(call.text('custGameCountKey'))
    // Leaves before the key is removed, so an unknown riddle id doesn't use it up.
    if (!riddle || key < 0) return refuse('本次答题已失效')
    // The key goes before the answer is compared, so a wrong answer costs it too, and sending the
    // same key again is refused unless the list holds it twice.
    player.gameKeys.splice(key, 1)
    // Spaces around the answer are forgiven; otherwise it has to equal the solution exactly.
    const right = call.text('lanternRiddlesAnswer').trim() === riddle.solution
    if (right) player.points++
    // The solution is sent back in both cases; the message is what tells right from wrong.
    return ok(riddle.solution, right ? '恭喜您，答对啦' : '很遗憾，答错了')
  },
} satisfies Handlers
