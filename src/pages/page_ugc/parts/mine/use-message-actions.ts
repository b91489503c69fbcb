/*
 * Likes and answers comments from their messages, and reports to `onDone` only after a successful
 * sending. An answer takes two calls: `write` remembers the message and opens the input, then
 * `submit` sends the text to it, so `write` has to come first.
 */
import { ref } from 'vue'
import { postCommentAddApi, postLikeOrCollectApi } from '@/api/ugc_api'
import type { CommentMessage } from '@/api/ugc_center_api'
import { toast } from '@/shell/feedback'
import { useStore } from '@/store'
import { contentKinds, operations } from '@/utils/community/content'
import { articleTerms } from '@/utils/community/replies'
import { useSending } from '@/utils/requests/busy'
import { commentBody } from '../comments/comment-body'
import { commentSourceOf, isAnswer, isLiked, viewSources } from './messages'

/** With these fields a request makes the message read. */
const originOf = ({ id }: CommentMessage) => ({ viewSource: String(viewSources.comment), commentId: id })

/** Likes and answers a comment from its message. `onDone` hears of each that the server has taken. */
export function useMessageActions(onDone: (message: CommentMessage, change?: CommentMessage) => void) {
  const store = useStore()
  // Likes have a sending of their own, so `sending` speaks of answers alone.
  const liking = useSending([])
  const { busy: sending, send } = useSending([])
  const writing = ref(false)
  let answered: CommentMessage

  async function like(message: CommentMessage) {
    const liked = isLiked(message)
    const fields = {
      id: message.id, operateType: liked ? operations.unlike : operations.like, businessType: String(contentKinds.comment.businessType),
      serviceId: store.project.service_id, ...originOf(message),
    }
    // The message itself stays untouched; the caller gets the new state to apply. A liked one
    // sends `unlike` and reports `isLike` 0.
    if (await liking.send(() => postLikeOrCollectApi(fields), articleTerms)) onDone(message, { isLike: Number(!liked) })
  }

  function write(message: CommentMessage) {
    answered = message
    writing.value = true
  }

  async function submit(text: string) {
    if (!text.trim()) return toast('请输入评论内容')
    const { id, parentCommentId, articleId, articleContent } = answered
    const subject = { articleId, articleContent, commentSource: commentSourceOf(answered) }
    // Answers hang under the top comment, however deep the exchange goes: answering an answer with
    // id 8 and parent 5 gives `rootId` 5, and so does answering comment 5 directly.
    const body = { ...originOf(answered), ...commentBody(subject, text, { rootId: isAnswer(answered) ? parentCommentId : id, answered }) }
    // After a failure the input stays open, and `onDone` hears nothing.
    if (!await send(() => postCommentAddApi(body), { ...articleTerms, askIfUnheard: true })) return
    writing.value = false
    toast('回复成功')
    onDone(answered)
  }

  return { writing, sending, like, write, submit }
}
