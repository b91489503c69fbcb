/*
 * Makes the posts, articles, comments and reactions that a world starts with; `index.ts` hands the
 * four seed functions to its slices. Ids of posts, articles and comments come from places in the
 * lists here, and threads and reactions point at them by plain number, so an entry added or moved
 * in the middle shifts what they refer to. Times are counted back from the world's own clock. The
 * drafts are shared by all worlds, which is why votes and other nested values are cloned on the
 * way in.
 */
import { dateTime, estateOf, HOUR, photo, residentOf, type World } from '../../core/index.ts'
import { clips } from '../clips.ts'
import type { Article, Comment, Post, Reaction, Vote } from './records.ts'

const [resident, tenant] = ['13800000001', '13800000002']
/**
 * Posts without a phone are dealt out to these in turn, and the first few of them like each post,
 * so both their order and their number matter.
 */
const neighbours = ['13800000011', '13800000012', '13800000013', '13800000014', '13800000015', '13800000016', '13800000017']
const [zhixia, laogu, xiaoman, songguo, yinuo] = neighbours

/**
 * Fractions work too: 0.1 is six minutes ago.
 */
const hoursAgo = (world: World, hours: number) => dateTime(new Date(world.now.getTime() - hours * HOUR))

type Scene = Parameters<typeof photo>
/**
 * Each scene is a setting followed by its motifs, and gives one square picture: `['park', 'dog',
 * 'tennis']` becomes `photo('park', ['dog', 'tennis'], [750, 750])`.
 */
const shots = (...scenes: [Scene[0], ...string[]][]) => scenes.map(([setting, ...motifs]) => photo(setting, motifs, [750, 750]))

/**
 * Only the text and the circle are required; `seedPosts` fills in the rest.
 */
type Draft = Pick<Post, 'postContent' | 'circleId'> & Partial<Post>

/**
 * Options are numbered from 1 in the order written, so 儿童阅览室 with 12 votes is option 1. The
 * starting votes have no ballots behind them: the numbers can't be worked out again from
 * `ballots`. `more` comes last and overrides the defaults of the question.
 */
function vote(title: string, introduction: string, votes: Record<string, number>, more: Partial<Vote> = {}): Draft {
  const options = Object.entries(votes).map(([optionContent, votesNumber], at) => ({ id: at + 1, optionContent, votesNumber }))
  return {
    postTypeCode: '4', postContent: title, circleId: 81,
    vote: { title, introduction, votingType: 0, takePartUserType: 0, options, ballots: {}, ...more },
  }
}

/** One of each kind, with the ids 1, 2, 3 … and the newest first. */
const showpieces: Draft[] = [
  {
    phone: zhixia, circleId: 11, topicId: 111, isTop: true,
    postContent: '豆豆今天第一次接住了飞来的网球！\n傍晚六点中心草坪，欢迎带上毛孩子一起来玩，记得牵好绳子。',
    media: shots(['park', 'dog', 'tennis'], ['estate', 'dog-face', 'bone'], ['park', 'poodle', 'dog']),
  },
  { phone: resident, circleId: 41, topicId: 411, postContent: '阳台的郁金香开了，多出来的种球送给想养的邻居。', media: shots(['estate', 'tulip', 'potted-plant']) },
  { phone: laogu, ...vote('架空层改成什么好？', '2幢架空层下月改造，听听大家的想法。', { 儿童阅览室: 12, 乒乓球室: 9, 邻里茶室: 6 }) },
  { phone: xiaoman, circleId: 81, postContent: '请问哪位邻居有人字梯？想借半小时换个灯泡，用完马上送回。' },
  {
    phone: songguo, circleId: 71, topicId: 711, postTypeCode: '3',
    postContent: '海边露营的日出，几秒钟带你看完。\n凌晨四点半爬出帐篷，风很大，但是值得。营地离园区一个半小时车程，想去的邻居可以找我要路线。',
    media: [clips.upright], coverPicture: photo('sea', ['tent', 'sun'], [540, 960]),
  },
  { phone: yinuo, ...vote('中秋晚会节目征集', '感谢参与，结果已交给物业。', { 猜灯谜: 31, 露天电影: 27 }), statusCode: '6' },
  {
    phone: laogu,
    ...vote('您从哪里知道我们园区？', '只请来访的朋友作答。', { 朋友介绍: 8, 路过看到: 3, 社区活动: 5, 网上看到: 4, 其他: 1 }, { votingType: 1, takePartUserType: 1 }),
  },
  { phone: tenant, circleId: 32, topicId: 321, postContent: '晨跑第21天，五公里终于跑进了半小时。' },
  { phone: resident, circleId: 22, statusCode: '1', postContent: '第一次做戚风，居然没有塌。', media: shots(['room', 'birthday-cake']) },
  { phone: resident, circleId: 61, statusCode: '3', postContent: '九成新儿童自行车，已经出给楼上邻居了。', media: shots(['estate', 'bicycle']) },
  { phone: resident, circleId: 61, statusCode: '4', postContent: '代购各类演出门票，有意私聊。' },
]

/** The everyday posts; each comes three times, from other people on other days. */
const everyday: [circleId: number, topicId: number | undefined, texts: string[], media?: string[]][] = [
  [21, 211, ['冬至包了两百个饺子，三种馅。', '外婆教的荠菜饺子，还是那个味道。', '下班半小时搞定的晚饭。'], shots(['room', 'dumpling', 'teacup-without-handle'])],
  [12, 121, ['晒着太阳睡了一下午。', '新买的窝不睡，偏要睡纸箱。', '楼下的小橘找到领养家庭啦。'], shots(['room', 'cat', 'yarn'])],
  [31, 311, ['周六上午九点羽毛球，还差两位。', '新手局，打得开心就好，有人来吗？', '今晚七点有空场，来一局？']],
  [51, 511, ['风正好，带娃去放了风筝。', '草坪上的亲子运动会太热闹了。', '发现一个人少的小公园。'], shots(['park', 'kite', 'teddy-bear'])],
  [101, undefined, ['今晚园区的灯笼都亮了。', '散步时抬头看见的月亮。', '夜里的园区也很好看。'], shots(['night', 'red-paper-lantern', 'crescent-moon'])],
  [11, 112, ['草坪入口新装了拾便袋盒子，给物业点赞。', '电梯里请把狗狗抱起来，谢谢大家。', '本周六有上门疫苗，别忘了登记。']],
  [91, undefined, ['这个月共读的书到了，来架空层自取。', '雨天、热茶和一本好书。', '整理出一箱绘本，欢迎来换。'], shots(['room', 'books', 'hot-beverage'])],
  [41, 411, ['向日葵长得比孩子还高了。', '月季第二轮花开得更好。', '分了十盆多肉，先到先得。'], shots(['estate', 'sunflower', 'rose'])],
  [11, 111, ['洗完澡的样子，判若两狗。', '今天认识了三个新朋友。', '学会握手了，奖励一根骨头&#129460;'], shots(['park', 'poodle', 'bone'])],
  [22, 221, ['周末烤的可颂，满屋都是黄油香。', '全麦面包终于发起来了。', '做多了的曲奇放在前台啦。'], shots(['room', 'croissant', 'bread'])],
  [81, undefined, ['3幢门口捡到一串钥匙，已交给管家。', '有靠谱的钢琴调音师推荐吗？', '谢谢昨晚帮忙搬婴儿车的邻居！']],
]

/** With them one circle has more than a page of posts. */
const walks = Array.from({ length: 18 }, (_, at): Draft => ({
  circleId: 11,
  postContent: `遛狗打卡第${18 - at}天：${['绕湖走了两圈。', '在草坪上不肯回家。', '又认识了一位新朋友。'][at % 3]}`,
  media: at % 3 ? shots([at % 2 ? 'park' : 'estate', at % 4 ? 'dog' : 'poodle', 'paw-prints']) : [],
}))

/** The resident's own video. It comes last, with the id 63. */
const drill: Draft = {
  phone: resident, circleId: 101, postTypeCode: '3', postContent: '消防演练学到的四个字。',
  media: [clips.wide], coverPicture: photo('estate', ['fire-engine', 'fire-extinguisher'], [960, 540]),
}

/**
 * The ids run through four groups: showpieces 1 to 11, everyday posts 12 to 44, walks 45 to 62,
 * and the drill 63.
 */
export function seedPosts(world: World): Post[] {
  // Rounds are the outer loop, so the three texts of one row stand eleven places apart: the first
  // row gives the posts 12, 23 and 34. Eleven places mean 77 hours and, with seven neighbours to
  // take turns, another author each time.
  const drafts = [0, 1, 2].flatMap(round =>
    everyday.map(([circleId, topicId, texts, media]): Draft => ({ circleId, topicId, postContent: texts[round], media: media ?? [] })))
  // The phone is taken out of the draft to find the author. Post 12 names none and has the index
  // 11, and 11 % 7 = 4 makes it yinuo's.
  return [...showpieces, ...drafts, ...walks, drill].map(({ phone, ...draft }, at) => {
    // Every phone used in the drafts must belong to a resident of the world, and that resident's
    // default estate must exist, or seeding throws.
    const author = residentOf(world, phone ?? neighbours[at % neighbours.length])!
    const estate = estateOf(world, author.def_service)!
    // The draft is spread last, so its own type, status and media win over these defaults.
    // Pictures alone make type "2"; a video or a vote must bring its own code. Each post is seven
    // hours older than the one before, from 30 hours down to 464, which keeps the newest first.
    return {
      id: at + 1, phone: author.contact, serviceId: estate.service_id, scope: '0', postTypeCode: draft.media?.length ? '2' : '1', media: [],
      statusCode: '2', place: `${estate.area_name}-${estate.address.slice(0, 3)}`, created: hoursAgo(world, 30 + at * 7),
      views: 40 + (at * 137) % 900, shares: 0, ...structuredClone(draft),
    }
  })
}

const body = (resume: string) => `<p>${resume}</p><h3>请您留意</h3>
<ul><li>具体安排以各楼幢大堂的<strong>公告</strong>为准。</li><li>行动不便的邻居可以联系管家上门协助。</li></ul>
<p>有任何建议，欢迎在下方留言告诉我们。</p>`

/**
 * The place in the list is the article's id, and the first value is an id from
 * `articleCategories`. The last value overrides what `seedArticles` works out, as the 25,000 likes
 * do for the first story.
 */
const stories: [categoryId: number, title: string, resume: string, covers: string[], more?: Partial<Article>][] = [
  [3, '园区的樱花开了', '一份赏花路线，从东门走到水杉林。', shots(['park', 'cherry-blossom', 'camera'], ['estate', 'cherry-blossom', 'bird']), { strangersLikes: 25_000 }],
  [1, '本周六清洗水箱', '上午九点到十一点暂停供水，请提前储水。', shots(['estate', 'droplet', 'wrench']), { serviceId: 561, isTop: true }],
  [4, '一分钟学会用灭火器', '提、拔、握、压，记住四个字。', [photo('estate', 'fire-extinguisher', [960, 540])], { video: { linkUrl: clips.wide } }],
  [2, '垃圾分类小窍门', '奶茶杯、大骨头，到底该扔哪个桶？', shots(['estate', 'recycling-symbol', 'wastebasket'])],
  [3, '马师傅的工具箱', '八年里，他修好了园区的三千个水龙头。', shots(['room', 'hammer-and-wrench', 'light-bulb']), { serviceId: 561 }],
  [2, '换季收纳指南', '五个步骤，让衣柜多出一半空间。', shots(['room', 'coat', 'basket'])],
  [4, '电动车请勿上楼', '地下车库新增四十个充电位。', shots(['estate', 'motor-scooter', 'electric-plug'])],
  [1, '泳池开放时间调整', '周一闭馆消毒，其余时间照常开放。', shots(['sea', 'ring-buoy', 'sun'])],
]

/** The weekly of the resident's other estate: with it the resident has more than a page of favourites. */
const weeklies = Array.from({ length: 20 }, (_, at): typeof stories[number] =>
  [3, `园区周报第${20 - at}期`, '这一周园区里的大事小情。', shots([at % 3 ? 'estate' : 'park', ['newspaper', 'deciduous-tree', 'tulip', 'bird'][at % 4]]), { serviceId: 562 }])

/**
 * The eight stories get the ids 1 to 8 and the weeklies 9 to 28. Where `more` is missing, the
 * spread adds nothing. The second article, for example, is 62 hours old, with 1511 views and 21
 * strangers' likes.
 */
export const seedArticles = (world: World): Article[] => [...stories, ...weeklies].map(([categoryId, title, resume, covers, more], at) => ({
  id: at + 1, categoryId, title, resume, content: body(resume), covers, created: hoursAgo(world, 33 + at * 29),
  views: 1200 + at * 311, shares: 0, strangersLikes: 12 + at * 9, ...structuredClone(more),
}))

/** Who says what; a third value is the place in the thread of the answer that it answers. */
type Line = [phone: string, text: string, answers?: number]

/**
 * Each entry is the kind, the id of the post or article, and then the lines, of which the first
 * heads the thread. In the first thread "明天就去试试。" has the value 1, so comment 103 answers 101;
 * without a value a line answers the head.
 */
const threads: [Comment['kind'], number, ...Line[]][] = [
  [
    'post', 1, [laogu, '接得真准，是怎么训练的？'], [zhixia, '每天十分钟，接住就给零食。'], [xiaoman, '我家的只会看着球飞走。'],
    [laogu, '明天就去试试。', 1], [yinuo, '零食有推荐吗？'], [zhixia, '冻干鸡肉就很好。', 4],
  ],
  ['post', 1, [xiaoman, '六点见，我带上我家柯基。']],
  ['post', 1, [tenant, '豆豆太可爱了！'], [zhixia, '谢谢，它听了很得意。']],
  ['post', 2, [tenant, '想要两个种球，可以吗？']],
  ['post', 2, [zhixia, '颜色真好看。']],
  ['post', 10, [laogu, '车子还在吗？']],
  ['article', 1, [laogu, '水杉林那一段最好看。']],
  ['article', 1, [yinuo, '周末就带爸妈去。']],
  ...[
    '我家有，2幢301。', '物业前台也能借。', '记得先关电闸。', '可以找马师傅帮忙。', '我也想借一下。', '灯泡要什么型号？',
    '我有多的灯泡。', '注意安全呀。', '最好两个人一起。', '换好了吗？', '邻居们真热心。', '下次直接报修也很快。',
  ].map((text, at): [Comment['kind'], number, Line] => ['post', 4, [neighbours[at % neighbours.length], text]]),
  ['post', 5, [resident, '太美了，下次带上我们家。'], [songguo, '好呀，下个月还去。']],
  ['post', 5, [laogu, '这是哪个营地？']],
  ['post', 5, [xiaoman, '晚上冷不冷？']],
  ['post', 5, [yinuo, '看得我也想买帐篷了。']],
  ['post', 5, [tenant, '早起的人有日出看。']],
  ['post', 63, [yinuo, '学会了，谢谢分享。']],
]

/** A thread's head has the id 100, 200, …; its answers follow it. */
export const seedComments = (world: World): Comment[] => threads.flatMap(([kind, contentId, ...lines], thread) => {
  // Steps of 100 leave room for 99 answers before the ids would run into the next thread.
  const rootId = (thread + 1) * 100
  // Later threads are newer by an hour each and answers by six minutes, from 26 hours ago down to
  // one; more than 27 threads would reach into the future. The two threads under post 2 are
  // overridden to 12 and 6 minutes ago and left unread, as fresh messages for its author. That
  // formula holds only while they stay fourth and fifth in the list.
  return lines.map(([phone, text, answers = 0], at) => ({
    id: rootId + at, kind, contentId, phone, text, created: hoursAgo(world, 26 - thread - at / 10),
    ...(at > 0 && { rootId, answeredId: rootId + answers }),
    ...(kind === 'post' && contentId === 2 && { unread: true, created: hoursAgo(world, (5 - thread) / 10) }),
  }))
})

export function seedReactions(world: World): Reaction[] {
  // One reaction for each phone, without a look for duplicates: naming somebody twice for the same
  // target would count them twice.
  const by = (phones: string[], type: Reaction['type'], kind: Reaction['kind'], targetId: number) =>
    phones.map(phone => ({ id: world.newId(), kind, targetId, phone, type, created: hoursAgo(world, 3) }))
  // The number of likes on a post is (id * 5) % 8, from none to all seven neighbours: post 1 gets
  // five, post 2 two and post 8 none. The comment ids are thread heads, such as 700 for the
  // seventh thread.
  const seeded = [
    ...seedPosts(world).flatMap(({ id }) => by(neighbours.slice(0, (id * 5) % 8), 'like', 'post', id)),
    ...by([xiaoman], 'favourite', 'post', 2),
    ...by([laogu, yinuo], 'favourite', 'post', 1),
    ...by([zhixia, xiaoman, yinuo], 'like', 'comment', 100),
    ...by([zhixia, xiaoman], 'like', 'comment', 700),
    ...by([songguo], 'like', 'comment', 2100),
    ...by([zhixia, xiaoman], 'like', 'comment', 2200),
    ...[12, 15].flatMap(id => by([resident], 'favourite', 'post', id)),
    ...seedArticles(world).slice(3).flatMap(({ id }) => by([resident], 'favourite', 'article', id)),
    ...[9, 10].flatMap(id => by([resident], 'like', 'article', id)),
    ...[60, 61].flatMap(id => by([resident], 'like', 'post', id)),
    ...[300, 800, 2400].flatMap(id => by([resident], 'like', 'comment', id)),
  ]
  // Post 2 is liked by the first two neighbours, and laogu is the second, so exactly one reaction
  // fits. It becomes the unread one, and at one hour old it sorts above the others, which are all
  // three hours old.
  const isNews = ({ kind, targetId, phone }: Reaction) => kind === 'post' && targetId === 2 && phone === laogu
  return seeded.map(one => (isNews(one) ? { ...one, unread: true, created: hoursAgo(world, 1) } : one))
}
