/*
 * Sets up the double eleven campaign while the module loads, then serves its task list and its
 * teams. Loading registers the pictures, the campaign with a prize pool that costs points, and the
 * tasks, which are appended to the shared `campaignTasks`. Both team routes go through `teamOf`,
 * which finds, joins or founds a team, so even a mere query can change the teams. A team's total
 * is not stored but summed from its members' current points.
 */
import { words } from '../core/drawing/words.ts'
import { drawing, drawings, ok, okData, productPicture, refuse, slice, type Call, type Handlers, type Resident } from '../core/index.ts'
import { couponPrize } from '../state/campaign-prizes.ts'
import { partners, type Partner } from '../state/partners.ts'
import { campaign } from '../state/campaigns.ts'
import { spendPoints } from '../state/points.ts'
import { campaignTasks, hasGone } from '../state/points-tasks.ts'

// Double eleven: teams and tasks earn 禾豆, a claw machine takes them.

const bulbs = (x: number) => Array.from({ length: 13 }, (_, at) =>
  `<circle cx="${x}" cy="${150 + at * 43}" r="8" fill="${at % 2 ? '#fff' : '#ffe95e'}"/>`).join('')
/**
 * `y` is the top edge of the board. The front bar starts 2 units before the board ends, so no gap
 * shows: for 436 the board reaches 472 and the bar begins at 470.
 */
const shelf = (y: number) => `<path d="M104 ${y}h542l14 36H90z" fill="#ffd3e4"/><rect x="90" y="${y + 34}" width="570" height="16" rx="5" fill="#f78fb5"/>`

/**
 * Later shapes cover earlier ones, so the frame comes first and the captions last. The bulbs run
 * down the middle of the frame's sides: 56 lies halfway between the frame's edge at 28 and the
 * glass at 84, and 694 does the same on the right. The caption names the price of 20, which has to
 * agree with the pool's `pay`.
 */
const cabinet = '<linearGradient id="glass" x2="0" y2="1"><stop stop-color="#4c1296"/><stop offset="1" stop-color="#b35ae8"/></linearGradient>'
  + '<rect x="28" y="40" width="694" height="900" rx="64" fill="#ff7fae" stroke="#ffe08a" stroke-width="8"/>'
  + '<rect x="84" y="118" width="582" height="570" rx="28" fill="url(#glass)" stroke="#d63c7c" stroke-width="10"/>'
  + '<path d="M420 124h90L250 682h-90zM540 124h30L310 682h-30z" fill="#fff" opacity=".07"/>'
  + '<rect x="90" y="124" width="570" height="14" fill="#d9d4ee"/>'
  + `${bulbs(56)}${bulbs(694)}${shelf(436)}${shelf(616)}`
  + `<rect x="185" y="8" width="380" height="88" rx="44" fill="#ffe08a" stroke="#fff" stroke-width="5"/>${words(375, 68, '幸运盲盒机', 46, '#c2185b')}`
  + `<rect x="40" y="708" width="670" height="220" rx="48" fill="#ffd3e4"/>${words(375, 914, '每次消耗20禾豆', 22, '#c2185b')}`

/**
 * The cap and its band are drawn last, because they hide the place around y 400 where cable and
 * fingers meet. All parts are centred on x 78, about half of the picture's width of 155.
 */
const claw = '<rect x="72" width="12" height="380" fill="#d9d4ee"/><g fill="none" stroke-linecap="round" stroke-linejoin="round">'
  + '<path d="M64 400 12 444l18 48M92 400l52 44-18 48" stroke="#f4f1ff" stroke-width="14"/>'
  + '<path d="M78 400v52" stroke="#b9b0dd" stroke-width="12"/></g>'
  + '<path d="M38 404a40 40 0 0 1 80 0z" fill="#ffe08a"/><rect x="32" y="398" width="92" height="16" rx="8" fill="#ff9f3d"/>'

/**
 * The lid spans y 20 to 48 and is drawn over the face, which starts at 34, so the upper edge of
 * the face is hidden.
 */
const box = (face: string, lid: string) => `<rect x="9" y="34" width="100" height="79" rx="10" fill="${face}"/>`
  + `<rect x="2" y="20" width="114" height="28" rx="8" fill="${lid}"/>`
  + `<path d="M59 20C30-8 22 24 59 20 96 24 88-8 59 20" fill="none" stroke="#fff" stroke-width="6"/>${words(59, 101, '?', 56, '#fff')}`

/**
 * The radius of 40 plus half the stroke makes 41.5, which just fits the 84 by 84 picture without
 * clipping.
 */
const seat = '<circle cx="42" cy="42" r="40" fill="#fff6ee" stroke="#ffb98a" stroke-width="3" stroke-dasharray="7 6"/>'
  + '<path d="M42 26v28M28 40h28" stroke="#ffb98a" stroke-width="5" stroke-linecap="round"/>'

drawings('/images/doubleEleven', 'red', {
  'ground.png': { layout: 'backdrop', size: [750, 1500] },
  'title.png': { layout: 'title', text: '11.11狂欢节\n全年禾惠价 · 福利享不停', motif: 'party-popper', size: [700, 167] },
  'machine.png': { size: [750, 1178], svg: cabinet },
  'claw.png': { size: [155, 500], svg: claw },
  'box1.png': { size: [118, 115], svg: box('#ffb02e', '#ffd35e') },
  'box2.png': { size: [118, 115], svg: box('#22b8e6', '#7fdcf7') },
  'box3.png': { size: [118, 115], svg: box('#ff5470', '#ff93a5') },
  'description.png': { layout: 'button', text: '说明', palette: 'violet', size: [154, 108] },
  'prizes.png': { layout: 'button', text: '奖品', palette: 'violet', size: [154, 108] },
  'grab.png': { layout: 'button', text: '抓取', size: [274, 149] },
  'won.png': { layout: 'sticker', motif: ['wrapped-gift', 'party-popper', 'teddy-bear'], size: [419, 220] },
  'miss.png': { layout: 'sticker', motif: 'pleading-face' },
  'bean.png': { layout: 'sticker', motif: 'coin' },
  'edit.png': { icon: 'edit', tone: 'orange' },
  'info.png': { icon: 'tip', tone: 'orange' },
  'seat.png': { size: [84, 84], svg: seat },
  'milestone1.png': { layout: 'badge', motif: 'seedling', palette: 'orange' },
  'milestone2.png': { layout: 'badge', motif: 'coin', palette: 'orange' },
  'milestone3.png': { layout: 'badge', motif: 'money-bag', palette: 'orange' },
  'milestone4.png': { layout: 'badge', motif: 'trophy' },
  'teamTitle.png': { layout: 'ribbon', text: '组队赢禾豆' },
  'taskTitle.png': { layout: 'ribbon', text: '做任务赚禾豆' },
  'taskList.png': { layout: 'banner', text: '做任务赚禾豆\n禾豆越多，抓得越多', motif: ['money-bag', 'coin'], size: [750, 200] },
  'seckill.png': { layout: 'banner', text: '秒杀集市\n好物限时抢，优惠券可叠加', motif: ['alarm-clock', 'shopping-bags'], palette: 'sale', size: [710, 207] },
})
// Lies in another folder than the set above and so is registered by itself.
drawing('/images/invite/TeamSharinglgo.png', { motif: 'people-hugging', palette: 'red', size: [200, 200] })

/**
 * The path is built from partner, threshold and worth, so 30 off 100 and 30 off 200 in the shop
 * get different pictures, while two coupons alike in all three would share one. `image` follows
 * the spread so that it wins over a picture from `couponPrize`.
 */
function coupon(name: string, partner: Partner, worth: number, threshold: number) {
  const text = `${worth}元\n${partners[partner].name}`
  const image = drawing(`/images/doubleEleven/coupon-${partner}-${threshold}-${worth}.png`, { layout: 'coupon', text, palette: 'red', size: [200, 130] })
  return { ...couponPrize(name, partner, worth, threshold), image }
}

campaign({
  code: 'topic_000003',
  name: '双十一狂欢节',
  venue: { page: 'double_eleven', slogan: '组队抓盲盒', motif: 'teddy-bear', palette: 'sale' },
  pools: {
    Integral0002: {
      // Undefined means that the 20 points were taken; a text is the reason why the draw is
      // refused.
      pay: ({ world, person }) => (spendPoints(world, person, 20, '幸运盲盒') ? undefined : '禾豆不足'),
      prizes: [
        coupon('8元无门槛券', 'shop', 8, 0),
        coupon('满100-30元券', 'shop', 30, 100),
        coupon('合作商家满200-30元券', 'shop', 30, 200),
        coupon('10元无门槛券', 'shop', 10, 0),
        coupon('满68-20元券', 'shop', 20, 68),
        coupon('0.01元到家服务券', 'home', 99, 0),
        { kind: 'none', name: '谢谢参与', image: productPicture('four-leaf-clover') },
      ],
    },
  },
})

// Each row holds code, reward, name and description. The id is derived from the code, so 16
// becomes 1116, and the code as text is what `hasGone` is asked about later. The rows stand in the
// order in which the page receives them, not by number.
campaignTasks.push(...([
  [1, 10, '登录活动页', '打开本页即可领取'],
  [3, 200, '组满一支队伍', '邀请3位好友加入队伍'],
  [2, 20, '手机开门', '用手机打开一次门禁'],
  [5, 50, '认证房屋', '完成房屋认证'],
  [6, 20, '更换头像', '让队友一眼认出您'],
  [7, 20, '修改昵称', '取一个喜欢的名字'],
  [9, 10, '逛合作商家专场', '浏览10秒以上'],
  [10, 10, '抓一次盲盒', '参与一次幸运盲盒'],
  [11, 10, '逛禾品买买', '浏览10秒以上'],
  [12, 10, '逛禾邻旅行', '浏览10秒以上'],
  [13, 10, '看看家电清洗', '浏览10秒以上'],
  [14, 10, '逛禾客到家', '浏览10秒以上'],
  [15, 10, '逛积分乐园', '看看禾豆能换什么'],
  [16, 10, '逛秒杀集市', '好物限时抢'],
] as const).map(([code, taskValue, taskName, description]) => ({ id: 1100 + code, taskCode: String(code), taskValue, taskName, description })))

/**
 * `members` holds the residents themselves, not copies, so points, nicknames and portraits are
 * current whenever a team is read.
 */
interface Team {
  teamId: number
  teamName: string
  /** The leader first. */
  members: Resident[]
}

const teams = slice<Team[]>('teams', () => [])
/** For each number of members. */
const teamBonus = [0, 0, 100, 150, 200]

/** Everybody leads a team of one at first. Only that one can be left. */
function teamOf({ world, person, text }: Call) {
  const all = teams(world)
  // `includes` compares by identity, so `person` has to be the very object that was put into the
  // team.
  const own = all.find(team => team.members.includes(person))
  // A full team does not count as an invitation. Four is also the last index of `teamBonus`, so a
  // fifth member would have no bonus to look up.
  const invited = all.find(team => String(team.teamId) === text('teamId') && team.members.length < 4)
  // The person stays put when the invitation is missing, unknown or full, when it leads to their
  // own team, or when others have already joined them.
  if (own && (!invited || invited === own || own.members.length > 1)) return own
  // The person was alone in that team, so the whole team goes; otherwise they would be a member of
  // two.
  if (own) all.splice(all.indexOf(own), 1)
  const team = invited ?? { teamId: world.newId(), teamName: `${person.nick_name.slice(0, 3) || '我'}的小队`, members: [] }
  if (!invited) all.push(team)
  // Appending keeps the leader at index 0: a founder enters an empty list, and an invited person
  // comes after those already there.
  team.members.push(person)
  return team
}

export default {
  'POST /riru-dare/crmeb/visit/taskList': ({ world, guest }) => okData(campaignTasks.map(task => {
    // Without a signed-in guest both flags are false, so the list can be shown to anyone.
    const [isComplete, isReceive] = (['complete', 'collect'] as const).map(step => Boolean(guest && hasGone(world, guest, step, task.taskCode)))
    return { ...task, isComplete, isReceiveRequirements: isComplete, isReceive }
  })),

  'POST /riru-dare/mobile/customerTeam/queryCustomerTeamInfo'(call) {
    const { members, ...team } = teamOf(call)
    // The bonus for the team's size is the starting value of the sum: two members with 30 and 50
    // points give 100 + 30 + 50 = 180, and a person alone gets no bonus. A member without a
    // portrait keeps the empty value, as the origin alone would be no picture.
    return ok({
      ...team,
      teamLeaderPhone: members[0].contact,
      sumIntegral: members.reduce((sum, { points }) => sum + points, teamBonus[members.length]),
      teamDetails: members.map(({ head_portrait, points }) => ({ teamMembersImage: head_portrait && call.origin + head_portrait, integral: points })),
    })
  },

  'POST /riru-dare/mobile/customerTeam/updateTeamName'(call) {
    const team = teamOf(call)
    // The leader is whoever stands first in `members`, compared by identity.
    if (team.members[0] !== call.person) return refuse('只有队长可以修改队名')
    team.teamName = call.text('teamName')
    return ok()
  },
} satisfies Handlers
