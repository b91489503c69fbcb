import { onScopeDispose, ref } from 'vue'
import { answered, succeeded, type Success, wordsOf } from '@/config/verdict'
import { showLoading, toast } from '@/shell/feedback'
import { NETWORK_FAILURE, tellFailure, useEnded, watchSignIn } from './failure'

export interface Terms<Reply> {
  success: Success<Reply>
  /** Said when the request fails; "" says nothing. */
  failure?: string
  /** Said when the server refuses without words of its own; `failure` by default. */
  refusal?: string
  /** Answers a refusal in place of the server's words: a fixed sentence, a dialog, another page. */
  onRefused?: (reply: Reply) => unknown
}

/**
 * One request of several inside `run`. Resolves with the reply if the server took the request; otherwise it says why not
 * and resolves with nothing. It never rejects.
 */
export async function sendStep<Reply>(request: () => Promise<Reply | undefined>, terms: NoInfer<Terms<Reply>>) {
  const { success, failure = NETWORK_FAILURE, refusal = failure, onRefused } = terms
  const signedOut = watchSignIn()
  try {
    const reply = answered<Reply>(await request())
    if (succeeded(reply, success)) return reply as Reply
    if (signedOut()) return undefined
    if (onRefused) onRefused(reply)
    else toast(wordsOf(reply) || refusal)
  } catch (error) {
    if (!signedOut()) tellFailure(error, failure)
  }
  return undefined
}

/**
 * One request at a time: while one is on its way, `busy` is true and every other one is dropped. With a `notice` nobody
 * can tap anything else meanwhile; who leaves with the back key is free at once.
 */
export function useBusy(notice = '') {
  const busy = ref(false)
  const ended = useEnded()
  let hideNotice = () => {}
  let done = false
  onScopeDispose(() => hideNotice(), true)

  /** For work of several steps, and for what is no request. */
  async function run<Result>(step: () => Promise<Result>) {
    if (busy.value) return undefined
    busy.value = true
    if (notice && !ended()) hideNotice = showLoading(notice)
    try {
      return await step()
    } finally {
      hideNotice()
      busy.value = false
    }
  }

  /**
   * Sends something that counts, and resolves with the reply only if the server took it. Whoever has left meanwhile still
   * hears how it went. `once` is for a form that stays in sight after its success: it sends no second time.
   *
   *   if (!await send(() => postAcceptApi(fields), { success: { status: 's' }, failure: '验收失败' })) return
   */
  async function send<Reply>(request: () => Promise<Reply | undefined>, terms: NoInfer<Terms<Reply>> & { once?: boolean }) {
    if (done) return undefined
    const { once = false, failure = NETWORK_FAILURE, refusal = failure } = terms
    // A page that has ended opens no dialog over somebody else's.
    const onRefused = terms.onRefused && ((reply: Reply) => (ended() ? toast(wordsOf(reply) || refusal) : terms.onRefused!(reply)))
    return run(async () => {
      const reply = await sendStep(request, { ...terms, onRefused })
      done = once && reply !== undefined
      return reply
    })
  }

  return { busy, run, send }
}
