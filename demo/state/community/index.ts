import { estateOf, residentOf, slice, type Resident, type World } from '../../core/index.ts'
import { articleCategories, circleOf, identities, topicOf } from './circles.ts'
import type { Article, Comment, Kind, Post, Reaction } from './records.ts'
import { seedArticles, seedComments, seedPosts, seedReactions } from './seeds.ts'

// The one set of posts, articles, comments and likes. Every count is worked out from it, and so all lists agree.

export type * from './records.ts'

export const posts = slice('posts', seedPosts)
export const articles = slice('articles', seedArticles)
export const comments = slice('community comments', seedComments)
export const reactions = slice('reactions', seedReactions)

/** The phones of those who may neither post nor comment, each with the reason. */
export const muted = slice('muted', () => new Map([['13800000003', '您因多次发布广告信息已被禁言，如有疑问请联系管家。']]))

/** The operator's switches. */
export const switches = slice('community switches', () => [
  ...['ugc', 'pgc'].flatMap(family => ['reward_switch', 'comment_switch', 'share_switch', 'download_picture', 'watermark']
    .map(name => ({ code: `${family}_${name}`, status: 1, dataValue: '' }))),
  { code: 'ugc_user_post_limit_count', status: 1, dataValue: '5' },
])

/** What is in review or taken down is there for its author alone. */
export const mayRead = (post: Post, reader?: Resident) => ['2', '6'].includes(post.statusCode) || post.phone === reader?.contact

export const contentOf = (world: World, kind: Kind, id: number): Post | Article | undefined =>
  (kind === 'post' ? posts : articles)(world).find(one => one.id === id)

export const reactionsTo = (world: World, kind: Reaction['kind'], id: number, type?: Reaction['type']) =>
  reactions(world).filter(one => one.kind === kind && one.targetId === id && (!type || one.type === type))

/** The comments that head a thread. */
export const threadsOf = (world: World, kind: Kind, id: number) =>
  comments(world).filter(one => one.kind === kind && one.contentId === id && !one.rootId)

export const answersTo = (world: World, root: Comment) => comments(world).filter(one => one.rootId === root.id)

/** A person as the community shows them. */
export function authorView(world: World, phone: string) {
  const person = residentOf(world, phone)
  return {
    createUserId: phone,
    createUserName: person?.nick_name || person?.cust_name || '邻居',
    createUserAvatar: person?.head_portrait || null,
    signImgV: identities[phone]?.signImgV ?? null,
    identityDescription: identities[phone]?.identityDescription ?? null,
  }
}

function countsView(world: World, kind: Kind, { id, views, created }: Post | Article, reader?: Resident) {
  const [likes, favourites] = [reactionsTo(world, kind, id, 'like'), reactionsTo(world, kind, id, 'favourite')]
  const includesReader = (some: Reaction[]) => Number(some.some(one => one.phone === reader?.contact))
  return {
    id, createDate: created, createTime: created, browseNumber: views, commentNumber: threadsOf(world, kind, id).length,
    likeNumber: likes.length, isLike: includesReader(likes), collectNumber: favourites.length, isCollect: includesReader(favourites),
  }
}

function voteView({ vote }: Post, reader?: Resident) {
  if (!vote) return null
  const { options, ballots, ...question } = vote
  return { ...question, voteOptionList: options, userVoteOptionLogs: ballots[reader?.contact ?? ''] ?? null }
}

/** An `appPostPageVo`. */
export function postView(world: World, post: Post, reader?: Resident) {
  const topic = topicOf(post.topicId)
  return {
    ...countsView(world, 'post', post, reader),
    ...authorView(world, post.phone),
    postTypeCode: post.postTypeCode, postContent: post.postContent, statusCode: post.statusCode,
    linkUrl: post.media.join(',') || null, coverPicture: post.coverPicture ?? null,
    communityName: estateOf(world, post.serviceId)?.service_name ?? null, belongingPlaceName: post.place,
    belongToCircleCode: post.circleId, belongToCircleName: circleOf(post.circleId)?.name ?? null,
    belongToTopicCode: topic?.topicId ?? null, belongToTopicName: topic?.title ?? null, isDelTopic: Number(topic?.closed ?? 0),
    isTop: Number(post.isTop ?? 0), virtualFlag: 0, appVoteVo: voteView(post, reader),
  }
}

/** An `appArticlePageVo`. */
export function articleView(world: World, article: Article, reader?: Resident) {
  const { title, resume, content, covers, video } = article
  const counts = countsView(world, 'article', article, reader)
  return {
    ...counts, likeNumber: counts.likeNumber + article.strangersLikes, title, resume, content,
    articleTypeCode: video ? '3' : '2', coverImage: video ? null : covers.join(','), isShowCoverImage: 1,
    coverPicture: video ? covers[0] : null, linkUrl: video?.linkUrl ?? null, isTop: Number(article.isTop ?? 0),
    createUserId: 'operator', createUserName: '禾邻管家', createUserAvatar: '/public/app/images/logo.png', belongingPlaceName: '杭州市',
    belongToName: articleCategories.find(one => one.categoryId === article.categoryId)?.name ?? null,
  }
}

/** A `UgcComment` without its answers. */
export function commentView(world: World, comment: Comment, reader: Resident) {
  const likes = reactionsTo(world, 'comment', comment.id)
  const answered = comments(world).find(one => one.id === comment.answeredId)
  return {
    id: comment.id, articleId: comment.contentId, commentContent: comment.text, createTime: comment.created,
    ...authorView(world, comment.phone),
    belongingPlaceName: estateOf(world, residentOf(world, comment.phone)?.def_service)?.area_name ?? null,
    parentCommentId: comment.rootId ?? null, receivedReplyCommentId: comment.answeredId ?? null,
    receivedReplyUserName: answered ? authorView(world, answered.phone).createUserName : null,
    likeNumber: likes.length, isLike: likes.some(one => one.phone === reader.contact), isTop: comment.isTop ?? false,
    isAuthor: isUnderOwnPost(world, comment, reader),
  }
}

export const isUnderOwnPost = (world: World, { kind, contentId }: Comment, reader: Resident) =>
  kind === 'post' && posts(world).some(post => post.id === contentId && post.phone === reader.contact)

/** Takes the records that fit out of one of the lists above. */
export function drop<Row>(rows: Row[], fits: (row: Row) => boolean) {
  rows.splice(0, rows.length, ...rows.filter(row => !fits(row)))
}

const kindsByBusinessType: Record<number, Reaction['kind'] | undefined> = { 1: 'article', 2: 'post', 3: 'post', 4: 'comment' }

/** What a `businessType` or a `commentSource` stands for. */
export const kindOf = (businessType: number) => kindsByBusinessType[businessType]
