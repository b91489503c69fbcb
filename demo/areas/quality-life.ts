/*
 * Serves a small set of articles by category, as a list without text and as a single article with
 * it. The seeds are turned into articles once per world, and the reading counts live on those
 * objects; shown turns them into the form of the answer.
 */
import { photo, slice, type Call, type Handlers } from '../core/index.ts'

/** By the `reqType` that asks for them, in the order of their tabs. The last one has no articles. */
const categories = { health: '健康养生', lifeEncyc: '生活百科', animal: '萌宠', gorernment: '政务' }

/**
 * Whatever follows the cover in a row is a paragraph, in reading order.
 */
const seeds: [category: keyof typeof categories, title: string, cover: string, ...paragraphs: string[]][] = [
  ['health', '饭后散步多久合适？记住这三点', photo('park', ['running-shoe', 'deciduous-tree']),
    '饭后先歇二十分钟再出门，肠胃会舒服得多。', '步子不必快，能边走边聊天就刚刚好。', '沿园区步道走三圈，差不多正是半个小时。'],
  ['lifeEncyc', '阳台种菜入门：从一盆小番茄开始', photo('room', ['tomato', 'potted-plant']),
    '选一个每天能晒到六小时太阳的位置，盆深至少二十厘米。', '土干了再浇，一次浇透。花盆请放在栏杆内侧。'],
  ['animal', '带狗狗坐电梯，这样做邻居更安心', photo('estate', ['dog', 'paw-prints']),
    '进电梯前收短牵引绳，让狗狗站在您和轿厢壁之间。', '遇到怕狗的邻居，不妨等下一趟。'],
  ['health', '换季喝什么茶？一份温和的清单', photo('room', ['teapot', 'lemon']),
    '天凉时红茶暖胃，天热时绿茶清爽。', '睡前四小时，换成不含茶叶的大麦茶或陈皮水。'],
  ['lifeEncyc', '出远门前，花五分钟检查家里这几处', photo('sea', ['luggage', 'key']),
    '关好水阀和燃气阀，拔掉不用的插头。', '给地漏加一杯水，回家时就不会有异味。'],
]

const articles = slice('articles of everyday life', ({ now }) => seeds.map(([category, title_name, cover, ...paragraphs], at) => {
  // The first seed is dated 5 March of last year and the fifth 1 March, so the list runs from
  // newest to oldest. The formula fits at most five seeds, since a sixth would get day 00.
  const date = `${now.getFullYear() - 1}-03-0${5 - at} 09:00:00`
  return { life_id: 301 + at, category, title_name, cover, paragraphs, read_number: 12 + at * 37, top_date: date, create_date: date }
}))

/**
 * Paths are stored without a host, so origin is added for each request. The cover also opens the
 * content as its first paragraph.
 */
function shown({ origin }: Call, { category, cover, paragraphs, ...article }: ReturnType<typeof articles>[number]) {
  const content = [`<img src="${origin + cover}" alt="">`, ...paragraphs].map(line => `<p>${line}</p>`).join('')
  return { ...article, life_type_name: categories[category], title_picture: origin + cover, content }
}

export default {
  'POST /web-cust/mobile/quality/initTab': () => ({ initList: Object.values(categories).map(code_name => ({ code_name })) }),

  'POST /web-cust/mobile/quality/queryQualityLife'(call) {
    // 'wholeQuality' matches each article; another value matches its own category, and an unknown
    // one gives an empty list.
    const found = articles(call.world).filter(one => ['wholeQuality', one.category].includes(call.text('reqType')))
    return { qualityList: call.page(found).map(one => ({ ...shown(call, one), content: null })) }
  },

  'POST /web-cust/mobile/quality/queryQualityLifeEssay'(call) {
    const found = articles(call.world).filter(one => one.life_id === call.number('life_id'))
    // Counted before the answer is built, so the reader's own visit is included, and the list
    // shows the new number too.
    for (const article of found) article.read_number++
    return { qualityList: found.map(one => shown(call, one)) }
  },
} satisfies Handlers
