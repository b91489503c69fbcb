/*
 * Lists, adds and deletes the comments under posts and articles. They lie in one flat list in the
 * world and form threads of two levels: a root has no rootId, and an answer bears the id of its
 * thread's root, even when it replies to another answer. Listing builds on that, with threads in
 * one handler and the answers of one thread in another, and so does deleting.
 */
import { dateTime, ok, okData, refuse, type Call, type Handlers } from '../core/index.ts'
import {
  answersTo, comments, commentView, contentOf, drop, isUnderOwnPost, kindOf, muted, reactionsTo, threadsOf, type Comment, type Kind,
} from '../state/community/index.ts'
import { readMessage } from '../state/community/messages.ts'

/**
 * Whatever is not an article counts as a post, also when kindOf yields another kind or nothing.
 */
const sourceOf = ({ number }: Call): Kind => (kindOf(number('commentSource')) === 'article' ? 'article' : 'post')

const pageOf = ({ number }: Call, rows: Comment[]) =>
  rows.slice((number('pageNumber', 1) - 1) * number('pageSize', 10), number('pageNumber', 1) * number('pageSize', 10))

/**
 * Moves the row to the front without doubling it. If it was not among the rows, the result is one
 * longer.
 */
const withFirst = (first: Comment | undefined, rows: Comment[]) => (first ? [first, ...rows.filter(one => one !== first)] : rows)

export default {
  'POST /riru-dare/ugcArticle/commentlistByArticleId'(call) {
    const { world, person, number, text } = call
    // For other orders the heat is 0 throughout, so the higher id decides.
    const heat = (one: Comment) => (text('orderType') === 'hot' ? reactionsTo(world, 'comment', one.id).length : 0)
    const threads = threadsOf(world, sourceOf(call), number('articleId')).sort((a, b) => heat(b) - heat(a) || b.id - a.id)
    // The comment that a message is about comes ahead of the page, and pushes nothing off it.
    const asked = comments(world).find(one => one.id === number('commentId'))
    // An answer leads to its root by rootId, and a root to itself by its own id. If no comment was
    // asked for, nothing matches and the page stays as it is.
    const lead = threads.find(one => one.id === (asked?.rootId ?? asked?.id))
    const list = withFirst(lead, pageOf(call, threads)).map(root => {
      // Puts the asked answer first, because the preview below shows a single reply.
      const answers = withFirst(asked?.rootId === root.id ? asked : undefined, answersTo(world, root))
      const replies = answers.slice(0, 1).map(one => commentView(world, one, person))
      return { ...commentView(world, root, person), childCommentCount: answers.length, replies }
    })
    return ok({ list, total: threads.length, communitySilencedStatus: muted(world).has(person.contact) ? '1' : '0' })
  },

  'POST /riru-dare/ugcArticle/pageList'(call) {
    const { world, person, number } = call
    const answers = comments(world).filter(one => one.rootId === number('rootCommentId'))
    // Here the asked answer moves ahead before the cut, so it takes up a place on page 1 and the
    // pages still add up to total.
    const list = pageOf(call, withFirst(answers.find(one => one.id === number('childId')), answers))
    return ok({ list: list.map(one => commentView(world, one, person)), total: answers.length })
  },

  'POST /riru-dare/ugcArticle/commentAdd'(call) {
    const { world, person, number, text, now } = call
    if (muted(world).has(person.contact)) return refuse('您已被禁言，无法评论')
    const [kind, contentId] = [sourceOf(call), number('articleId')]
    if (!contentOf(world, kind, contentId)) return refuse('内容已被删除')
    if (!text('commentContent').trim()) return refuse('请输入评论内容')
    const comment: Comment = {
      id: world.newId(), kind, contentId, phone: person.contact, text: text('commentContent'), created: dateTime(now), unread: true,
    }
    if (number('isChildComment')) {
      const answered = comments(world).find(one => one.id === number('receivedReplyCommentId'))
      if (!answered) return refuse('该评论已被删除')
      // Keeps threads at two levels: a reply to comment 7, itself an answer under root 3, gets
      // rootId 3 and answeredId 7.
      Object.assign(comment, { rootId: answered.rootId ?? answered.id, answeredId: answered.id })
    }
    comments(world).push(comment)
    readMessage(call)
    return ok(commentView(world, comment, person))
  },

  'POST /riru-dare/ugc/post/delComment/:id'({ world, person, number }) {
    const comment = comments(world).find(one => one.id === number('id'))
    if (!comment) return refuse('该评论已被删除', 500)
    // Two people may delete a comment: its author, and the owner of the post it stands under.
    if (comment.phone !== person.contact && !isUnderOwnPost(world, comment, person)) return refuse('无权删除该评论', 500)
    // A root takes its answers with it. An answer goes alone, since rootId points to roots.
    drop(comments(world), one => one === comment || one.rootId === comment.id)
    return okData()
  },
} satisfies Handlers
