/*
 * Builds the community's fixed lists once, when the module loads, so they are the same for every
 * world. Categories are numbered by place, circles name their category, topics name their circle,
 * and the lookups near the end turn an id into its record. The order of declaration matters: each
 * topic takes its icon from the circles above it.
 */
import { drawing, type Drawing } from '../../core/index.ts'

// The operator's side of the community: circles in their categories, topics, and the categories of articles.

const categoryList: [name: string, setting: Drawing['setting'], motif: string][] = [
  ['萌宠乐园', 'park', 'dog'], ['美食厨房', 'room', 'dumpling'], ['运动健身', 'park', 'badminton'], ['花草园艺', 'estate', 'potted-plant'],
  ['亲子时光', 'room', 'teddy-bear'], ['闲置好物', 'estate', 'bicycle'], ['音乐', 'night', 'guitar'], ['邻里互助', 'night', 'red-paper-lantern'],
  ['读书会', 'room', 'books'], ['摄影', 'sea', 'camera'], ['周末出游', 'sea', 'tent'],
]

/**
 * The id is the place in the list plus one. An entry put in the middle renumbers those after it,
 * and the circles below would land in the wrong categories.
 */
export const circleCategories = categoryList.map(([name, setting, motif], at) => ({
  categoryId: at + 1,
  name,
  icon: drawing(`/images/ugc/category/${at + 1}.png`, { setting, motif, size: [328, 428] }),
}))

/**
 * The category is passed separately because the circle's id doesn't give it away: circle 71
 * belongs to category 11.
 */
const circle = (circleId: number, categoryId: number, name: string, motif: string, description: string) =>
  ({ circleId, categoryId, name, description, icon: drawing(`/images/ugc/circle/${circleId}.png`, { motif, size: [200, 200] }) })

/** "邻里互助" is the last category on the home; "音乐" has no circle. */
export const circles = [
  circle(11, 1, '遛狗小分队', 'dog', '每天傍晚，中心草坪见'),
  circle(12, 1, '猫咪茶话会', 'cat', '晒猫、问诊、找寄养'),
  circle(21, 2, '家常菜', 'cooking', '今天吃什么，邻居告诉你'),
  circle(22, 2, '烘焙间', 'birthday-cake', '从第一炉面包开始'),
  circle(31, 3, '羽毛球约战', 'badminton', '缺搭子就来喊一声'),
  circle(32, 3, '晨跑团', 'running-shoe', '绕园区三圈，刚好五公里'),
  circle(41, 4, '阳台花园', 'tulip', '把春天养在阳台上'),
  circle(51, 5, '遛娃指南', 'kite', '周边好玩的地方都在这里'),
  circle(61, 6, '跳蚤市场', 'bicycle', '让闲置在楼下找到新主人'),
  circle(71, 11, '露营去', 'tent', '装备、营地和同行的人'),
  circle(81, 8, '有事问邻居', 'house', '远亲不如近邻'),
  circle(91, 9, '一起读书', 'open-book', '每月共读一本书'),
  circle(101, 10, '随手拍', 'camera', '记录园区的四季'),
]

/**
 * An unknown `circleId` throws here, while the module loads.
 */
const topic = (topicId: number, circleId: number, title: string, pvNum: number, closed = false) =>
  ({ topicId, circleId, title, pvNum, closed, icon: circles.find(one => one.circleId === circleId)!.icon })

/**
 * Eleven foods with four titles each make 44 topics, which get the ids 2101 to 2144 below. Their
 * views fall by 18 a step, from 830 to 56; a twelfth food would take them below zero.
 */
const dishes = ['番茄', '土豆', '豆腐', '鸡蛋', '排骨', '茄子', '鲈鱼', '南瓜', '牛腩', '莲藕', '鲜虾']
  .flatMap(food => [`${food}的家常做法`, `十分钟${food}`, `孩子爱吃的${food}`, `${food}怎么挑`])

/** "家常菜" has 45 of them. */
export const topics = [
  topic(111, 11, '我家毛孩子', 3620),
  topic(112, 11, '#文明养宠', 1480),
  topic(121, 12, '猫的一百种睡姿', 2210),
  topic(211, 21, '今晚吃什么', 15_130),
  topic(221, 22, '#新手烘焙', 860),
  topic(311, 31, '周末约球', 940),
  topic(321, 32, '春季晨跑打卡', 1270, true),
  topic(411, 41, '阳台改造计划', 1890),
  topic(511, 51, '周末去哪儿', 2750),
  topic(711, 71, '第一次露营', 1120),
  ...dishes.map((title, at) => topic(2101 + at, 21, title, 830 - at * 18)),
]

export const articleCategories = [
  { categoryId: 1, name: '最新通知' },
  { categoryId: 2, name: '生活指南' },
  { categoryId: 3, name: '园区故事' },
  { categoryId: 4, name: '安全课堂' },
]

/**
 * Both sides are compared as text, so 81 and "81" find the same circle, and undefined finds none.
 */
export const circleOf = (id: unknown) => circles.find(one => String(one.circleId) === String(id))
/** The editor starts with it. */
export const defaultCircle = circleOf(81)
/**
 * A closed topic is found too; callers have to look at `closed` themselves.
 */
export const topicOf = (id: unknown) => topics.find(one => String(one.topicId) === String(id))

/** The mark beside a portrait, and what it stands for. */
export const identities: Record<string, { signImgV: string, identityDescription: string } | undefined> = {
  13800000001: { signImgV: drawing('/images/ugc/sign/star.png', { layout: 'sticker', motif: 'glowing-star' }), identityDescription: '热心邻居' },
  13800000011: { signImgV: drawing('/images/ugc/sign/crown.png', { layout: 'sticker', motif: 'crown' }), identityDescription: '圈子主理人' },
}
