/*
 * Answers for a person's own corner of the community: their posts, what they liked or kept as
 * favourites, and the messages about what others did with their content. Lists of favourites begin
 * as ids taken from the reactions, which are then matched with posts, articles or comments.
 * Messages begin as reactions or comments and get a view of the post or article they belong to.
 * The counts of unread messages use the same sources as the message lists, so the two agree.
 */
import { ok, okData, type Call, type Handlers, type World } from '../core/index.ts'
import {
  articles, articleView, authorView, commentView, contentOf, mayRead, posts, postView, reactions, reactionsTo,
  type Comment, type Kind, type Reaction,
} from '../state/community/index.ts'
import { commentMessages, commentOf, reactionMessages } from '../state/community/messages.ts'

/** The ids of what the person likes or has as favourites, the newest first. */
const chosen = ({ world, person }: Call, kind: Reaction['kind'], type: Reaction['type']) =>
  reactions(world).filter(one => one.phone === person.contact && one.kind === kind && one.type === type).map(one => one.targetId).reverse()

/**
 * Keeps the order of the ids, not of the rows, and drops ids without a row: 7, 3, 9 with rows for
 * 3 and 7 gives 7, 3.
 */
const withIds = <Row extends { id: number }>(ids: number[], rows: Row[]) => ids.flatMap(id => rows.find(row => row.id === id) ?? [])

/** What a row says of the post or article that it is about. */
function subjectView(world: World, kind: Kind, id: number) {
  // The post or article must still exist, as a missing one would make the next check throw.
  const content = contentOf(world, kind, id)!
  // Only articles have a title, which tells the two apart. An article gets code 3 with a video and
  // 2 without, while a post brings its own code.
  return 'title' in content
    ? { postTypeCode: content.video ? '3' : '2', text: content.title, linkUrl: content.covers.join(','), coverPicture: content.covers[0] }
    : {
        postTypeCode: content.postTypeCode, text: content.postContent,
        linkUrl: content.media.join(',') || null, coverPicture: content.coverPicture ?? null,
      }
}

function reactionView(world: World, { id, phone, type }: Reaction) {
  const { createUserName: userName, createUserAvatar: avatar, signImgV, identityDescription } = authorView(world, phone)
  return { id, operateType: type === 'like' ? 1 : 2, userName, avatar, signImgV, identityDescription }
}

/**
 * Expects reactions that passed likeMessages, because one that is not about a comment is looked up
 * among the posts.
 */
function reactionMessageView(world: World, reaction: Reaction) {
  const comment = reaction.kind === 'comment' ? commentOf(world, reaction.targetId) : undefined
  // A like of a comment leads to the post above it: for comment 12 under post 5, articleId is 5
  // and commentId 12.
  const articleId = comment?.contentId ?? reaction.targetId
  const { text: postContent, ...subject } = subjectView(world, comment?.kind ?? 'post', articleId)
  return {
    ...reactionView(world, reaction), ...subject, articleId, postContent, msgStatus: Number(!reaction.unread), createTime: reaction.created,
    commentId: comment?.id ?? null, commentContent: comment?.text ?? null,
  }
}

/**
 * The fields listed last replace those spread before them, which is how isLike turns from a
 * boolean into 0 or 1. Here `type` 1 means a post and 2 an article, the reverse of getMyComments.
 */
function commentMessageView({ world, person }: Call, comment: Comment) {
  const { text: articleContent, ...subject } = subjectView(world, comment.kind, comment.contentId)
  const view = commentView(world, comment, person)
  return {
    ...view, ...subject, articleContent, type: comment.kind === 'post' ? 1 : 2, msgStatus: Number(!comment.unread), isLike: Number(view.isLike),
    isChildComment: comment.rootId ? 1 : 0, receivedReplyComment: commentOf(world, comment.answeredId)?.text ?? null,
  }
}

/** A message about a like can lead only to a post, and so there is none for a comment under an article. */
const likeMessages = ({ world, person }: Call) =>
  reactionMessages(world, person).filter(one => one.kind === 'post' || commentOf(world, one.targetId)?.kind === 'post')

export default {
  'GET /riru-dare/ugc/circleCenter/getPersonCircleCenter'({ world, person }) {
    // Counts read and unread messages alike, and also likes of comments under articles, which
    // likeMessages leaves out.
    const count = (type: Reaction['type']) => reactionMessages(world, person).filter(one => one.type === type).length
    return okData({ likeNumber: count('like'), collectNumber: count('favourite') })
  },

  'GET /riru-dare/ugc/circleCenter/getMyPosts'(call) {
    const { world, person, number } = call
    // No type, or 0, asks for the person's own posts, 1 for the liked ones and any other number
    // for the favourites.
    const found = number('type')
      ? withIds(chosen(call, 'post', number('type') === 1 ? 'like' : 'favourite'), posts(world))
      : posts(world).filter(post => post.phone === person.contact)
    // Runs on all three lists, so a post liked earlier disappears once the person may no longer
    // read it.
    return okData(found.filter(post => mayRead(post, person)).map(post => ({ appPostPageVo: postView(world, post, person) })))
  },

  'POST /riru-dare/ugcArticle/myLikeOrColeectArticleList'(call) {
    const { world, person, text, number } = call
    const found = withIds(chosen(call, 'article', text('operateType') === '1' ? 'like' : 'favourite'), articles(world))
    const [page, limit] = [number('page', 1), number('limit', 20)]
    // Page 2 with a limit of 20 takes the rows 20 to 39. The total counts all matches, not just
    // those of the page.
    return ok({ list: found.slice((page - 1) * limit, page * limit).map(one => articleView(world, one, person)), total: found.length })
  },

  // Here `id` is the content's, and `type` 1 an article.
  'GET /riru-dare/ugc/circleCenter/getMyComments': call => okData(chosen(call, 'comment', 'like').flatMap(id => {
    const { world } = call
    const comment = commentOf(world, id)
    // The reaction can outlast its comment. The empty list makes flatMap skip it, and the lines
    // below can count on a comment.
    if (!comment) return []
    const { postTypeCode: articleType, text: articleContent, ...pictures } = subjectView(world, comment.kind, comment.contentId)
    return {
      id: comment.contentId, type: comment.kind === 'article' ? 1 : 2, articleType, articleContent, ...pictures, ...authorView(world, comment.phone),
      commentContent: comment.text, createDate: comment.created, likeNumber: reactionsTo(world, 'comment', id).length,
    }
  })),

  // With `id`, who liked or favoured that post; without, the messages about likes and favourites.
  'GET /riru-dare/ugc/circleCenter/getMyFavorites': call => okData(call.text('id')
    ? reactionsTo(call.world, 'post', call.number('id')).reverse().map(one => reactionView(call.world, one))
    : likeMessages(call).map(one => reactionMessageView(call.world, one))),

  'GET /riru-dare/ugc/circleCenter/getCommentOnMeInfos': call =>
    okData(commentMessages(call.world, call.person).map(one => commentMessageView(call, one))),

  'GET /riru-dare/ugc/circleCenter/getMsgStatusInfo'(call) {
    // Two unread likes and one unread answer give msgStatus 0 with the counts 2 and 1. With
    // nothing unread it is 1, the same sense as in the single messages, where 1 means read.
    const [likes, answers] = [likeMessages(call), commentMessages(call.world, call.person)].map(all => all.filter(one => one.unread).length)
    return okData({ msgStatus: likes + answers ? 0 : 1, likeOrCollectMsgNum: likes, commentOrReplyMsgNum: answers })
  },
} satisfies Handlers
