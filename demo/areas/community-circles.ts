/*
 * Answers reading requests about circles and their topics, and changes no state. The handlers pick
 * rows from the imported circle and topic lists, then circleView or topicView adds a count taken
 * from the world's posts. Since that count covers what the calling person may read, two people can
 * see different numbers for the same circle.
 */
import { okData, refuse, type Call, type Handlers } from '../core/index.ts'
import { mayRead, posts } from '../state/community/index.ts'
import { circleCategories, circleOf, circles, defaultCircle, topicOf, topics } from '../state/community/circles.ts'

type Circle = typeof circles[number]
type Topic = typeof topics[number]

/**
 * Walks through the whole list of posts on each call, so a view of 10 circles scans the posts 10
 * times.
 */
const countPosts = ({ world, person }: Call, field: 'circleId' | 'topicId', id: number) =>
  posts(world).filter(post => post[field] === id && mayRead(post, person)).length

const circleView = (call: Call, circle: Circle) => ({ ...circle, postNum: countPosts(call, 'circleId', circle.circleId) })

/**
 * The circle is looked up without a guard, so a topic must name an existing circle. The joined
 * number is the post count again.
 */
function topicView(call: Call, { topicId, circleId, title, icon, pvNum }: Topic) {
  const count = countPosts(call, 'topicId', topicId)
  return { topicId, circleId, title, icon, pvNum, postNum: count, joinNum: count, socialCircle: { icon, name: circleOf(circleId)!.name } }
}

const circlesWhere = (call: Call, fits: (circle: Circle) => boolean) => circles.filter(fits).map(circle => circleView(call, circle))

/** The open topics of these circles, the most read first. */
const topicsOf = (call: Call, circleIds: unknown[]) => topics
  .filter(topic => !topic.closed && circleIds.map(Number).includes(topic.circleId))
  .sort((one, other) => other.pvNum - one.pvNum)
  .map(topic => topicView(call, topic))

export default {
  'GET /riru-dare/ugc/circleTopic/getCategoryCircleList': call => okData(circleCategories.map(({ categoryId, name }) => {
    // An empty name fits every circle in the category, as includes('') is true. A category without
    // a match stays in the answer, with null in place of its circles.
    const found = circlesWhere(call, circle => circle.categoryId === categoryId && circle.name.includes(call.text('circleName')))
    return { categoryId, categoryName: name, appCircleVos: found.length ? found : null }
  })),

  'GET /riru-dare/ugc/circleTopic/getCircleList': call => okData(circlesWhere(call, circle =>
    (call.text('ydMark') ? circle === defaultCircle : circle.name.includes(call.text('circleName'))))),

  'GET /riru-dare/ugc/circleTopic/getCircleListByCategoryId': call =>
    okData(circlesWhere(call, circle => circle.categoryId === call.number('categoryId'))),

  'GET /riru-dare/ugc/circleTopic/getCircleInfo/:id'(call) {
    const circle = circleOf(call.text('id'))
    if (!circle) return refuse('圈子不存在', 500)
    // A circle's categoryId must stand in circleCategories, or reading the name throws.
    const categoryName = circleCategories.find(one => one.categoryId === circle.categoryId)!.name
    return okData({ ...circleView(call, circle), categoryName, list: topicsOf(call, [circle.circleId]) })
  },

  'GET /riru-dare/ugc/circleTopic/getTopicInfo/:id'(call) {
    const topic = topicOf(call.text('id'))
    return topic ? okData(topicView(call, topic)) : refuse('话题不存在', 500)
  },

  'GET /riru-dare/ugc/circleTopic/getTopicList'(call) {
    // The ids are numbers, so circleId is compared as a number; topicsOf converts the text it gets
    // by itself.
    const others = circles.map(one => one.circleId).filter(id => id !== call.number('circleId'))
    return okData({ topicList: topicsOf(call, [call.text('circleId')]), moreTopicList: topicsOf(call, others).slice(0, 8) })
  },

  'POST /riru-dare/ugc/circleTopic/getTopicListByCircleIds': call => okData(topicsOf(call, call.list())),

  'POST /riru-dare/ugc/circleTopic/getTopicPage'(call) {
    const ranked = topicsOf(call, call.list('circleIds'))
    // Pages count from 1: page 2 with limit 20 takes the rows at 20 to 39, while total counts the
    // rows before the cut.
    const [page, limit] = [call.number('page', 1), call.number('limit', 20)]
    return okData({ list: ranked.slice((page - 1) * limit, page * limit), total: ranked.length })
  },
} satisfies Handlers
