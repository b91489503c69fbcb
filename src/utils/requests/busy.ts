import { getCurrentInstance, inject, type MaybeRefOrGetter, onScopeDispose, ref, toValue, unref, watch } from 'vue'
import { answered, Refusal, succeeded, type Success, wordsOf } from '@/config/verdict'
import { networkType } from '@/shell/device'
import { events } from '@/shell/events'
import { showLoading, showModal, toast } from '@/shell/feedback'
import { inApp, signInThroughApp } from '@/shell/holder'
import { type LivePage, onBackPress, pageKey } from '@/shell/page'
import { finishFirst } from '@/shell/renewal'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import { settleDrafts } from '@/utils/screen/draft'
import { countSending, NETWORK_FAILURE, tellFailure, useEnded, watchPerson, watchSignIn } from './failure'
import type { Standing } from './use-loaded'

/** Nobody knows whether the server has taken it: a draw may have cost its chance, and an order may be there. */
export const UNHEARD = '没有收到回复，请先核对，以免重复'

export interface Terms<Reply> {
  success: Success<Reply>
  /** Said when no reply comes, in place of `UNHEARD`. Only a report that nobody waits for has "", and says nothing. */
  failure?: string
  /** Said when the server refuses without words of its own; by default `failure`, unless that blames the network. */
  refusal?: string
  /** Answers a refusal in place of the server's words: a fixed sentence, a dialog, another page. */
  onRefused?: (reply: Reply) => unknown
  /** Follows the words for a lost reply: leads to where the person can see whether the server took it. */
  onUnheard?: () => unknown
}

interface Sender {
  /** Said of a lost reply where the terms have no words for it, unless there was no network to begin with. */
  unheard?: string
  /** A page that has ended opens no dialog over somebody else's. */
  ended?: () => boolean
}

/**
 * Resolves with the reply if the server took the request; otherwise it says why not and resolves with nothing. It never
 * rejects. Inside a component it is `useSending`'s `step`. Of what somebody sent, whoever has signed in since hears nothing.
 */
export async function sendStep<Reply>(
  request: () => Promise<Reply | undefined>,
  terms: NoInfer<Terms<Reply>>,
  { unheard = NETWORK_FAILURE, ended = () => false }: Sender = {},
) {
  const { success, failure = networkType() === 'none' ? NETWORK_FAILURE : unheard, onRefused, onUnheard } = terms
  const refusal = terms.refusal ?? ([undefined, NETWORK_FAILURE].includes(terms.failure) ? '操作失败' : terms.failure)
  const signedOut = watchSignIn()
  const isAnother = watchPerson()
  try {
    const reply = answered<Reply>(await finishFirst(request()))
    if (isAnother()) return undefined
    if (succeeded(reply, success)) return reply as Reply
    if (signedOut()) return undefined
    if (onRefused && !ended()) onRefused(reply)
    else toast(wordsOf(reply) || refusal)
  } catch (error) {
    if (signedOut() || isAnother()) return undefined
    const refused = error instanceof Refusal
    tellFailure(error, refused ? refusal : failure)
    if (!refused && !ended()) onUnheard?.()
  }
  return undefined
}

/** A sign over the whole app. It goes with its page. */
function useNotice(text: string) {
  const ended = useEnded()
  let hide = () => {}
  onScopeDispose(() => hide(), true)
  return () => {
    if (text && !ended()) hide = showLoading(text)
    return () => hide()
  }
}

/**
 * For look-ups, pictures and links, one at a time: while one is on its way, `busy` is true and every other one is dropped.
 * With a `notice` nobody can tap anything else meanwhile; who leaves with the back key is free at once. What changes
 * anything on the server goes through `useSending`.
 */
export function useBusy(notice = '') {
  const busy = ref(false)
  const cover = useNotice(notice)

  async function run<Result>(work: () => Promise<Result>) {
    if (busy.value) return undefined
    busy.value = true
    const uncover = cover()
    try {
      return await work()
    } finally {
      uncover()
      busy.value = false
    }
  }

  return { busy, run }
}

interface SendingTerms<Reply> extends Terms<Reply> {
  /** Takes the standings from an accepted reply that holds them itself: they aren't asked again. */
  tells?: (reply: Reply) => void
}

const STORED = 'unanswered'

/** The forms that were sent and not answered. The text of one is still there when it is opened again, also after signing in anew. */
const unanswered = new Set(storage.get<string[]>(STORED) || [])
storage.remove(STORED)
events.on('renewal', () => storage.set(STORED, [...unanswered]))

/** The form's content and who sends it. The token within it is left out: a new sign-in brings another. */
function formOf(fields: unknown) {
  const { accessToken, person } = useStore()
  return fields === undefined ? '' : JSON.stringify([person, fields]).replaceAll(accessToken, '')
}

/** What was decided on something that counts, and has no reply yet. */
const underWay = new Set<{ subject: string, page?: LivePage, reply: Promise<unknown> }>()

/** How long the back key waits for a reply. */
const HOLD_MS = 10_000

const untilAnswered = (standing: Standing) =>
  unref(standing.loading) && new Promise(resolve => watch(() => unref(standing.loading), resolve, { once: true }))

/**
 * Sends what counts. `changes` names the standings on show that it changes: after every reply, taken, refused or lost,
 * they are asked again, and `busy` lasts until they have come. `[]` where nothing on show changes.
 *
 * A `notice` covers the app until the reply and holds the back key, for ten seconds at most. It is for a form whose yes
 * brings something that exists nowhere else, such as a pass or an order, or starts the app anew.
 *
 *   const { busy, send } = useSending([account, offer], '兑换中...')
 *   if (!await send(() => postExchangeApi(fields()), { success: { code: 1000 } })) return
 *
 * What follows runs also for whoever has left meanwhile. Read what you send inside the request: whoever taps early waits
 * for the standings first.
 *
 * Who leaves before the reply, opens the page again and decides anew waits for that reply, and then looks first. Pages that act
 * on the same thing, such as an order and the forms of its steps, name it as their `subject`: then this holds between them too.
 */
export function useSending(changes: MaybeRefOrGetter<Standing | null | undefined>[], notice = '', subject?: string | number) {
  const busy = ref(false)
  const page = getCurrentInstance() ? inject(pageKey, undefined) : undefined
  const ended = useEnded()
  const cover = useNotice(notice)
  const standings = () => changes.map(toValue).filter(standing => standing != null)
  const decidesOn = String((subject ?? (changes.length && page?.address)) || '')
  /** The last reply has told the standings itself. */
  let told = false
  /** The form that the server took last. */
  let taken = ''

  let heldUntil = 0
  if (notice && getCurrentInstance()) onBackPress(({ from }) => from !== 'navigateBack' && Date.now() < heldUntil)

  /** Nothing is sent on the strength of something unknown, or while an earlier decision is on its way: it is looked at first. */
  async function areKnown() {
    const earlier = [...underWay].filter(one => one.subject === decidesOn && one.page !== page && !page?.ended)
    await Promise.all(earlier.map(({ reply }) => reply))
    if (earlier.length && ended()) return false
    await Promise.all(standings().map(untilAnswered))
    const unknown = standings().filter(({ known }) => earlier.length || !unref(known))
    if (!earlier.length && !unknown.length) return true
    await Promise.all(unknown.map(standing => standing.renew()))
    toast(unknown.every(({ known }) => unref(known)) ? '数据已更新，请核对后再操作' : NETWORK_FAILURE)
    return false
  }

  /** For work of several steps, and for what is no request, such as a payment. */
  async function run<Result>(work: () => Promise<Result>) {
    if (busy.value) return undefined
    if (changes.length && inApp && !useStore().accessToken) return void signInThroughApp() // a guest has no chances, and no coupons
    busy.value = true
    if ((decidesOn || changes.length) && !await areKnown()) {
      busy.value = false
      return undefined
    }
    told = false
    const uncover = cover()
    heldUntil = Date.now() + HOLD_MS
    try {
      return await work()
    } finally {
      heldUntil = 0
      uncover()
      countSending(ended())
      if (told || !changes.length) busy.value = false
      else void renew()
    }
  }

  async function renew() {
    await new Promise(resolve => setTimeout(resolve)) // what follows the reply may leave the page, and its standings with it
    await Promise.all(standings().map(standing => standing.renew()))
    busy.value = false
  }

  /** One request inside `run`: for a draw with its show, or several in a row. Resolves as `send` does. */
  async function step<Reply>(request: () => Promise<Reply | undefined>, terms: NoInfer<SendingTerms<Reply>>) {
    told = false
    const sent = sendStep(request, terms, { ended, unheard: UNHEARD })
    const entry = { subject: decidesOn, page, reply: sent }
    if (decidesOn && busy.value) underWay.add(entry) // nobody waits for a mere report
    const reply = await sent.finally(() => underWay.delete(entry))
    if (ended()) countSending(true) // a draw's show, and `run` with it, may never finish on a page that was left
    if (reply === undefined) return undefined
    if (page) settleDrafts(page)
    if (terms.tells) {
      terms.tells(reply)
      told = true
    }
    return reply
  }

  /**
   * Tells of something that happens elsewhere, such as a visit that earns a chance while its link opens. Nothing waits for it, and
   * several may be on their way.
   */
  async function report<Reply>(request: () => Promise<Reply | undefined>, terms: NoInfer<Terms<Reply>>) {
    const reply = await step(request, terms)
    countSending(false)
    await Promise.all(standings().map(standing => standing.renew()))
    return reply
  }

  /**
   * Sends one request, and resolves with the reply only if the server took it; otherwise it says why not. `once` is for a
   * form that stays in reach: it asks before the same fields go out again that were taken, or may have been. What people repeat on
   * purpose, such as a comment, `mayRepeat`: it asks only where the reply was lost.
   */
  async function send<Reply>(
    request: () => Promise<Reply | undefined>,
    terms: NoInfer<SendingTerms<Reply>> & { once?: unknown, mayRepeat?: boolean },
  ) {
    if (busy.value) return undefined
    const form = formOf(terms.once)
    const doubt = unanswered.has(form)
      ? '上次提交没有收到回复，可能已经成功。要再提交一次吗？'
      : form === taken && !terms.mayRepeat && '这些内容已经提交过了，要再提交一次吗？'
    if (form && doubt && !await showModal({ content: doubt, confirmText: '再次提交' })) return undefined

    async function sendForm() {
      const signedOut = watchSignIn()
      const isAnother = watchPerson()
      if (networkType() !== 'none') unanswered.add(form) // without a network it can't have got there
      const answer = await request().catch(error => {
        if (error instanceof Refusal) unanswered.delete(form)
        throw error
      })
      if (!isAnother() && (answer != null || signedOut())) unanswered.delete(form)
      return answer
    }
    const reply = await run(() => step(form ? sendForm : request, terms))
    if (reply !== undefined) taken = form
    return reply
  }

  return { busy, run, step, send, report }
}
