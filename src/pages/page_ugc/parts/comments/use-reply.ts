/*
 * Holds whether the comment input is open and what it answers, and sends the text. `write` sets
 * the target before it opens the input; `post` leaves both refs alone, so closing is up to the
 * caller.
 */
import { ref, shallowRef } from 'vue'
import { type NewComment, postCommentAddApi } from '@/api/ugc_api'
import { toast } from '@/shell/feedback'
import { articleTerms } from '@/utils/community/replies'
import { useSending } from '@/utils/requests/busy'

/** A page's one `reply-input`, and what is answered there; nothing for a new comment. */
export function useReply<Answered>() {
  const writing = ref(false)
  const answering = shallowRef<Answered>()
  const { busy, send } = useSending([])

  function write(answered?: Answered) {
    // Until the pending comment is settled, `write` changes neither the target nor the input.
    if (busy.value) return toast('上次提交还在处理中，请稍候')
    answering.value = answered
    writing.value = true
  }

  const post = (body: NewComment, onUnheard?: () => unknown) =>
    send(() => postCommentAddApi(body), { ...articleTerms, askIfUnheard: body, onUnheard })

  return { writing, answering, write, post }
}
