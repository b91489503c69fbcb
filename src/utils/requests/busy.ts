import { getCurrentInstance, inject, type MaybeRefOrGetter, onScopeDispose, ref, toValue } from 'vue'
import { Refusal, RequestFailure, succeeded, type Success, wordsOf } from '@/config/verdict'
import { networkType } from '@/shell/device'
import { feedback, showLoading, showModal, toast } from '@/shell/feedback'
import { inApp, signInThroughApp } from '@/shell/holder'
import { pageKey } from '@/shell/page'
import { useStore } from '@/store'
import { NETWORK_FAILURE, STANDING_MS, useEnded, watchPerson, within } from './failure'
import { type Outcome, type Repeatable, recordOf, tellSent } from './sent'
import type { Standing } from './use-loaded'

/** Nobody knows whether the server has taken it: a draw may have cost its chance, and an order may be there. */
export const UNHEARD = '没有收到回复，请先核对，以免重复'
/** The same where the page shows by now what came of it. */
const ASKED = '没有收到回复，已重新查询'
const UNDER_WAY = '上次提交还在处理中，请稍候'

export interface Terms<Reply> {
  success: Success<Reply>
  /** Said when no reply comes. By default nothing is claimed: see `UNHEARD`. */
  failure?: string
  /** Said in its place where the request may have arrived: what never left the phone has changed nothing. */
  unheard?: string
  /**
   * Said when the server refuses without words of its own; a function has the words for every refusal. By default `failure`, unless that
   * blames the network.
   */
  refusal?: string | ((reply: Reply) => string)
  /** Answers a refusal in place of words, with what belongs to the page: a dialog, another page. Whoever has left reads the words. */
  onRefused?: (reply: Reply) => unknown
  /** Runs after a lost reply: leads to where the person can see whether the server took it. */
  onUnheard?: () => unknown
  /** For an accepted reply that says itself how things stand now: takes that over, and the standings aren't asked for again. */
  tells?: (reply: Reply) => void
}

/** Sends a request and judges the reply. It never rejects. `gone`: whoever has sent it has signed out since, or somebody else has signed in. */
async function judge<Reply>(request: () => Promise<Reply | undefined>, success: Success<Reply>) {
  const offline = networkType() === 'none'
  const isGone = watchPerson()
  const judged = (outcome: Outcome, reply = {} as Reply) => ({ outcome, reply, gone: isGone() })
  try {
    const reply = await request()
    if (reply == null) return judged(isGone() ? 'refused' : 'unheard') // the sign-in has ended, or a gateway has answered
    return judged(succeeded<Reply>(reply, success) ? 'taken' : 'refused', reply)
  } catch (error) {
    if (error instanceof Refusal) return judged(offline ? 'unsent' : 'refused', { message: error.message } as Reply)
    if (error instanceof RequestFailure) return judged(offline ? 'unsent' : 'unheard')
    console.error(error) // a fault of our own, on the way to the request
    return judged('unsent', { message: '操作失败' } as Reply)
  }
}

/** Resolves with the reply if the server took it; otherwise it says why not. Whoever has signed in since hears nothing. */
function tell<Reply>(
  { outcome, reply, gone }: Awaited<ReturnType<typeof judge<Reply>>>, terms: Terms<Reply>, unheard = NETWORK_FAILURE, ended = false,
) {
  const { failure, refusal = failure === NETWORK_FAILURE ? '操作失败' : failure ?? '操作失败', onRefused } = terms
  if (gone) return undefined
  if (outcome === 'taken') {
    terms.tells?.(reply)
    return reply
  }
  if (outcome === 'unheard') toast(terms.unheard ?? failure ?? unheard)
  else if (outcome === 'unsent') toast(failure ?? (wordsOf(reply) || NETWORK_FAILURE))
  else if (onRefused && !ended) onRefused(reply)
  else toast(typeof refusal === 'function' ? refusal(reply) : wordsOf(reply) || refusal)
  return undefined
}

/** A request behind a tap that is no sending: a look-up, a link, a sign-in. It resolves as `send` does. */
export const sendStep = async <Reply>(request: () => Promise<Reply | undefined>, terms: NoInfer<Terms<Reply>>) =>
  tell(await judge(request, terms.success), terms)

/**
 * One work at a time: `run` drops what is tapped before it has ended. A `notice` covers the app until then, or until its page closes. `busy`,
 * by which a button looks at work, stays true until the `rest` is done too; a further `run` no longer waits for that.
 */
function useTurn(notice: string, rest: () => Promise<unknown> | void = () => {}) {
  const busy = ref(false)
  const ended = useEnded()
  let working = false
  let newest: symbol
  let uncover = () => {}
  onScopeDispose(() => uncover(), true)

  async function run<Result>(work: () => Promise<Result>) {
    if (working) return undefined
    working = busy.value = true
    const turn = newest = Symbol()
    if (notice && !ended()) uncover = showLoading(notice)
    try {
      return await work()
    } finally {
      uncover()
      working = false
      void Promise.resolve(rest()).finally(() => newest === turn && (busy.value = false))
    }
  }

  return { busy, run }
}

/**
 * For look-ups, pictures and links, one at a time: while one is on its way, `busy` is true and every other one is dropped.
 * With a `notice` nobody can tap anything else meanwhile. What changes anything on the server goes through `useSending`.
 */
export const useBusy = (notice = '') => useTurn(notice)

interface SendingOptions {
  /** Covers the app until the reply: nobody can change what is on its way. The back key leaves all the same. */
  notice?: string
  /** What the request is made of. A tap that is quicker waits for it; what has failed is asked for again. */
  needs?: { need: () => Promise<unknown> }[]
}

/**
 * Sends what counts, one at a time; the server decides. `changes` names the standings on show that it changes: after every reply, taken,
 * refused or lost, they are asked again, and `busy` lasts until they have come. `[]` where nothing on show changes.
 *
 *   const { busy, send } = useSending([account], { notice: '兑换中...', needs: [offer] })
 *   if (!await send(() => postExchangeApi(fields()), { success: { code: 1000 } })) return
 *
 * What follows runs also for whoever has left meanwhile. Rows that don't wait for each other are components with a `useSending` each.
 */
export function useSending(changes: MaybeRefOrGetter<Standing | null | undefined>[], { notice = '', needs = [] }: SendingOptions = {}) {
  const page = getCurrentInstance() ? inject(pageKey, undefined) : undefined
  const ended = useEnded()
  /** Names this sending where no form or subject does. It is the same when the page is opened anew: nothing goes out twice before the reply. */
  const place = page ? `${page.address} ${page.sendings++}` : String(Math.random())
  const recordFor = (sending: Repeatable) => recordOf(sending, page?.address, place)
  /** Whether the standings may be others by now, and no reply has said so. */
  let changed = false

  /** Resolves with whether all of them have come in time. */
  async function renew() {
    await new Promise(resolve => setTimeout(resolve)) // what follows the reply may leave the page, and its standings with it
    const came = await Promise.all(changes.map(change => within(Promise.resolve(toValue(change)?.renew()), STANDING_MS).catch(() => false)))
    return came.every(Boolean)
  }

  const { busy, run: takeTurn } = useTurn(notice, () => (changed ? renew() : undefined))

  async function inTurn<Result>(work: () => Promise<Result>, sending: Repeatable = {}) {
    if (changes.length && inApp && !useStore().accessToken) return void signInThroughApp() // a guest has no chances, and no coupons
    return takeTurn(async () => {
      changed = false
      if (recordFor(sending).isUnderWay()) return void toast(UNDER_WAY)
      if (needs.length && (await Promise.all(needs.map(({ need }) => need()))).includes(undefined))
        return void (feedback.toast || toast(NETWORK_FAILURE))
      return work()
    })
  }

  async function dispatch<Reply>(request: () => Promise<Reply | undefined>, terms: NoInfer<Terms<Reply> & Repeatable>) {
    const record = recordFor(terms)
    const settle = record.leave()
    if (page) page.sending.value = terms.once !== undefined
    const judged = await judge<Reply>(request, terms.success)
    if (page) page.sending.value = false
    const { outcome, gone } = judged
    settle(outcome)
    const told = outcome === 'unheard' && changes.length ? undefined : outcome
    if (outcome !== 'unsent') tellSent({ page, subject: terms.subject, outcome: told, taken: outcome === 'taken' && record.isForm })
    if (outcome === 'unheard' && !ended()) {
      terms.onUnheard?.()
      if (changes.length && !ended() && !gone) return void toast(await renew() ? ASKED : terms.unheard ?? terms.failure ?? UNHEARD)
    }
    changed ||= outcome === 'taken' ? !terms.tells : outcome !== 'unsent'
    return tell(judged, terms, UNHEARD, ended())
  }

  /** Sends one request, and resolves with the reply only if the server took it; otherwise it says why not. */
  async function send<Reply>(request: () => Promise<Reply | undefined>, terms: NoInfer<Terms<Reply> & Repeatable>) {
    const question = recordFor(terms).question()
    if (question && !await showModal(question)) return undefined
    return inTurn(() => dispatch(request, terms), terms)
  }

  /** For work of several steps: a draw with its show, or several requests in a row. */
  const run = <Result>(work: () => Promise<Result>) => inTurn(work)
  /** One request inside `run`. It resolves as `send` does, but never asks before it repeats something. */
  const step = <Reply>(request: () => Promise<Reply | undefined>, terms: NoInfer<Terms<Reply>>) => dispatch(request, terms)

  return { busy, run, step, send }
}
