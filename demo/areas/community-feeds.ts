/*
 * Builds the feeds of posts and articles, along with the switches, categories and identities they
 * are shown with. A feed goes through fixed steps: keep what lies in the requested range, turn it
 * into views for the person, narrow or merge, then let pageOf sort and cut. Two controls change
 * the world for trying things out: one sets a switch, the other multiplies posts.
 */
import { control, ok, okData, refuse, type Call, type Handlers } from '../core/index.ts'
import { articles, articleView, mayRead, muted, posts, postView, switches } from '../state/community/index.ts'
import { articleCategories, circleCategories, identities } from '../state/community/circles.ts'

control('community/switch', { title: '社区开关', fields: { code: '如 ugc_share_switch', status: '1开 0关', dataValue: '值' } }, ({ world, text, number }) => {
  const item = switches(world).find(one => one.code === text('code'))
  // Changes the found switch in place and answers with it.
  return item ? okData(Object.assign(item, { status: number('status'), dataValue: text('dataValue') })) : refuse('没有这个开关')
})

control('community/posts', { title: '大量帖子', fields: { count: '数量' } }, ({ world, number }) => {
  const all = posts(world)
  // Filtered into a list of its own before the loop, so the new copies don't become models
  // themselves.
  const models = all.filter(({ scope }) => scope === '0')
  // Goes round the models: with 3 of them and a count of 5, the copies follow 0, 1, 2, 0, 1. The
  // copies are shallow and differ from their model by id alone, so nested values such as media are
  // shared with it.
  for (let at = 0; at < number('count'); at++) all.push({ ...models[at % models.length], id: world.newId() })
  return ok()
})

/** The posts within the range that the request names. */
const postsInRange = ({ world, person, number }: Call) => posts(world)
  .filter(post => mayRead(post, person) && (post.serviceId === number('serviceId') || (post.scope === '0' && number('scope') !== 2)))
  .map(post => postView(world, post, person))

/**
 * An article with a serviceId shows up for that project alone. One without belongs to no project
 * and shows up unless scope is 2.
 */
const articlesInRange = ({ world, number }: Call) =>
  articles(world).filter(({ serviceId }) => (serviceId ? serviceId === number('serviceId') : number('scope') !== 2))

/** One page of the rows: the newest first, or with `sort` 1 the best liked. */
function pageOf<Row extends { createDate: string, likeNumber: number }>({ number }: Call, rows: Row[]) {
  // With another sort the heat is 0 for both rows, so the date decides; with sort 1 the date only
  // breaks ties.
  const heat = (row: Row) => (number('sort') === 1 ? row.likeNumber : 0)
  // Sorts a copy, as sort would otherwise reorder the caller's array. The dates are compared as
  // text.
  const sorted = [...rows].sort((a, b) => heat(b) - heat(a) || b.createDate.localeCompare(a.createDate))
  const [page, limit] = [number('page', 1), number('limit', 20)]
  return { list: sorted.slice((page - 1) * limit, page * limit), total: rows.length }
}

export default {
  'GET /riru-dare/ugc/circleTopic/list': () => okData(circleCategories),
  'GET /riru-dare/ugc/socialContentConfig/list': ({ world }) => okData(switches(world)),
  'POST /riru-dare/ugcArticle/getSocialType': () => ok(articleCategories),
  'POST /riru-dare/ugc/platform/user': ({ list }) => okData(list<string>().flatMap(phone => identities[phone] ?? [])),

  'POST /riru-dare/ugc/post/checkProhibition'({ world, person }) {
    // The value stored for a muted person is the reason, which goes out as the refusal's message.
    const reason = muted(world).get(person.contact)
    return reason ? refuse(reason, 500) : okData()
  },

  'POST /riru-dare/ugc/post/getHomePageInfos'(call) {
    // Both kinds are joined before paging, so they are ranked against each other and total covers
    // both.
    const { list, total } = pageOf(call, [...postsInRange(call), ...articlesInRange(call).map(one => articleView(call.world, one, call.person))])
    // Here the entry says who likes it, and an article's kind stands under the name that posts have for theirs.
    const entries = list.map(({ isLike, isCollect, ...record }) => ({
      isLike, isCollect,
      ...('articleTypeCode' in record
        ? { type: 2, appArticlePageVo: { ...record, postTypeCode: record.articleTypeCode, articleTypeCode: null } }
        : { type: 1, appPostPageVo: record }),
    }))
    return okData({ list: entries, total })
  },

  'POST /riru-dare/ugc/post/page'(call) {
    // The field may list several ids: '12,15' lets through posts with 12 or 15. An empty field
    // lets everything through. The id becomes text because the parts of the list are text.
    const isAsked = (field: string, id: number | null) => !call.text(field) || call.text(field).split(',').includes(String(id))
    return okData(pageOf(call, postsInRange(call).filter(post =>
      isAsked('belongToCircleCode', post.belongToCircleCode) && isAsked('belongToTopicCode', post.belongToTopicCode))))
  },

  'POST /riru-dare/ugcArticle/list'(call) {
    // A belongToCode of 0 means no narrowing by category.
    const asked = articlesInRange(call).filter(one => !call.number('belongToCode') || one.categoryId === call.number('belongToCode'))
    return ok(pageOf(call, asked.map(one => articleView(call.world, one, call.person))))
  },
} satisfies Handlers
