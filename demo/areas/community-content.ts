/*
 * Shows single posts and articles, and handles what people do with them: reactions, votes,
 * deletion and gifts of points. A handler finds its target in the world's lists, refuses if a
 * condition fails, and only then changes those lists or objects in place. The two detail handlers
 * work with guest, the others with person.
 */
import { dateTime, ok, okData, refuse, residentOf, projectsOf, type Handlers, type Resident, type World } from '../core/index.ts'
import {
  articles, articleView, comments, contentOf, drop, kindOf, mayRead, posts, postView, reactions, reactionsTo,
  type Post, type Reaction,
} from '../state/community/index.ts'
import { circleOf } from '../state/community/circles.ts'
import { readMessage } from '../state/community/messages.ts'
import { earnPoints, spendPoints } from '../state/points.ts'

/** By `operateType`: which reaction is meant, and whether it is given or taken back. */
const reactionChanges: Record<string, [Reaction['type'], given: boolean] | undefined> = {
  1: ['like', true], 2: ['like', false], 3: ['favourite', true], 4: ['favourite', false],
}

/**
 * Returns the message to refuse with, or undefined if the ballot may count. It changes nothing;
 * the vote handler records the ballot.
 */
function objectionToBallot(world: World, person: Resident, { vote, statusCode }: Post, chosen: number[], serviceId: number) {
  if (!vote || statusCode === '6') return '投票已结束'
  if (vote.ballots[person.contact]) return '您已经投过票了'
  // Someone without a tie to the project falls back to rel_type 4 and so counts as a visitor. Type
  // 2 shuts visitors out of the vote, and type 1 shuts out the others.
  const isVisitor = (projectsOf(world, person).find(one => one.service_id === serviceId)?.rel_type ?? 4) === 4
  if (vote.takePartUserType === (isVisitor ? 2 : 1)) return '您不能参与该投票'
  // Counts options rather than chosen ids, so a repeated id fails: [5, 5] gives 1 known against 2
  // chosen. An empty choice gives 0 and fails too. Unless votingType is 1, exactly one option must
  // be chosen.
  const known = vote.options.filter(option => chosen.includes(option.id)).length
  return known && known === chosen.length && (vote.votingType === 1 || known === 1) ? undefined : '请选择投票项'
}

export default {
  // The two details also serve whoever follows a shared link, without a sign-in.
  'GET /riru-dare/ugc/post/info'(call) {
    const { world, guest, number } = call
    // Runs before the lookup, so it takes effect even if the post turns out to be missing.
    readMessage(call)
    const post = posts(world).find(one => one.id === number('id'))
    // A post that the guest may not read gets the same answer as a missing one, which keeps its
    // existence hidden.
    if (!post || !mayRead(post, guest)) return refuse('动态不存在', 501)
    const postsTotal = posts(world).filter(one => one.circleId === post.circleId && mayRead(one, guest)).length
    return okData({ appPostPageVo: postView(world, post, guest), socialCircleResponse: { ...circleOf(post.circleId), postsTotal } })
  },

  'POST /riru-dare/ugcArticle/info'(call) {
    const { world, guest, number } = call
    readMessage(call)
    const article = articles(world).find(one => one.id === number('articleId'))
    return article ? ok(articleView(world, article, guest)) : refuse('资讯不存在', 502)
  },

  'POST /riru-dare/ugcArticle/likeOrCollect'(call) {
    const { world, person, text, number, now } = call
    const [kind, targetId] = [kindOf(number('businessType')), number('id')]
    if (!kind) return ok() // an activity: nobody counts its views and shares
    const change = reactionChanges[text('operateType')]
    const target = kind === 'comment' ? comments(world).find(one => one.id === targetId) : contentOf(world, kind, targetId)
    if (!change) {
      // Without a like or favourite to change, operateType 5 adds a view and other values add a
      // share. A missing target, or one without such counters, is passed over and still answered
      // with ok.
      if (target && 'views' in target) target[text('operateType') === '5' ? 'views' : 'shares']++
      return ok()
    }
    if (!target) return refuse('内容已被删除')
    const [type, given] = change
    // The person's own reaction makes repeats harmless: a second like adds nothing, and taking
    // back a like that isn't there removes nothing.
    const own = reactionsTo(world, kind, targetId, type).find(one => one.phone === person.contact)
    if (!given) drop(reactions(world), one => one === own)
    else if (!own) reactions(world).push({ id: world.newId(), kind, targetId, phone: person.contact, type, created: dateTime(now), unread: true })
    readMessage(call)
    return ok()
  },

  'POST /riru-dare/ugc/post/vote'({ world, person, number, list }) {
    const post = posts(world).find(one => one.id === number('postId'))
    if (!post?.vote) return refuse('投票不存在', 501)
    const chosen = list('voteOptionIds').map(Number)
    const objection = objectionToBallot(world, person, post, chosen, number('serviceId'))
    if (objection) return refuse(objection, 500)
    // The stored ballot is what blocks a second vote, so it must be written together with the
    // counts. The ids are known to be distinct by now, and a chosen option goes up by one.
    post.vote.ballots[person.contact] = chosen
    for (const option of post.vote.options) if (chosen.includes(option.id)) option.votesNumber++
    return okData()
  },

  'POST /riru-dare/ugc/post/delPost/:id'({ world, person, number }) {
    const post = posts(world).find(one => one.id === number('id'))
    // A missing post has no phone to match, so it is refused here as well.
    if (post?.phone !== person.contact) return refuse('只能删除自己的动态', 500)
    // The post's comments and the reactions to it go along, as both refer to it by id.
    drop(posts(world), one => one === post)
    drop(comments(world), one => one.kind === 'post' && one.contentId === post.id)
    drop(reactions(world), one => one.kind === 'post' && one.targetId === post.id)
    return okData()
  },

  'POST /riru-dare/ugc/post/playTour'({ world, person, text, number }) {
    const [author, value] = [residentOf(world, text('bloggerPhone')), number('value')]
    if (!author) return refuse('贴主不存在', 500)
    if (author === person) return refuse('不能打赏自己', 500)
    // The order matters: an amount below 1 is refused before spendPoints runs, and the author
    // earns only after the giver's points were taken.
    if (value < 1 || !spendPoints(world, person, value, '打赏邻居')) return refuse('禾豆不足', 500)
    earnPoints(world, author, value, '收到打赏')
    return okData()
  },
} satisfies Handlers
