import { onScopeDispose, ref, shallowRef } from 'vue'
import { onNetworkChange } from '@/shell/device'
import { onShow, usePage } from '@/shell/page'
import { STANDING_MS, tellFailure, useEnded, watchPerson, within } from './failure'
import { onSent } from './sent'

/** What a sending changes and asks again: money, points, chances, an order. Whatever is loaded is one, and a list by its template ref. */
export interface Standing {
  /** Asks again, for a button that waits. Resolves with whether the answer came in time. */
  renew: () => Promise<unknown>
}

/**
 * What a page shows once the server has sent it. `question` returns content or throws: nothing to show is a value too
 * (`[]`, `{}`). `content` is missing until then, and `failed` says that it didn't come. A refusal is told in the server's
 * words, a failed request with `failure`. What has failed is asked again once the network is back. Only the newest question counts, and
 * none after the page's end.
 *
 *   const { content: pass, failed, load } = useLoaded(async () => accepted(await postPassApi(), { code: 1000 }).result ?? {})
 *   onLoad(load)
 */
export function useLoaded<Content>(question: () => Promise<Content & {}>, failure?: string) {
  const content = shallowRef<Content>()
  const loading = ref(false)
  const failed = ref(false)
  const ended = useEnded()
  let turns = 0
  let newest: Promise<Content | undefined> | undefined

  /** A `quiet` question leaves the words for a failure to the page. */
  function ask(quiet = false) {
    const turn = ++turns
    return newest = settle()

    async function settle(): Promise<Content | undefined> {
      if (ended()) return undefined
      loading.value = true
      failed.value = false
      const before = content.value
      const isGone = watchPerson()
      const counts = () => turn === turns && !ended()
      let answer: Content | undefined
      try {
        answer = await question()
      } catch (error) {
        if (counts() && !quiet && !isGone()) tellFailure(error, failure)
      }
      if (!counts()) return ended() ? undefined : newest // whoever waits for a replaced question gets the newest answer
      loading.value = false
      if (content.value !== undefined && content.value !== before) return content.value // a reply has told something newer meanwhile
      failed.value = answer === undefined
      if (!failed.value) content.value = answer
      else if (Array.isArray(content.value) && !content.value.length) content.value = undefined // an old "none" is no answer
      return answer
    }
  }

  /** Asks, or asks again. What is on show stays meanwhile, and after a failure, unless it was none. Resolves with what has newly come. */
  const load = () => ask()

  /** Asks about something else, such as another house: what is on show would be wrong, and goes at once. */
  function reload() {
    content.value = undefined
    return load()
  }

  /** For a request that needs it: waits for the answer that is on its way, and asks again for one that has failed. */
  const need = async () => content.value ?? (loading.value ? newest : load())

  /** As a `Standing`. What can't be renewed in time may be wrong now and goes; a late answer brings it back. */
  async function renew() {
    const answer = await within(ask(true), STANDING_MS).catch(() => undefined)
    if (answer === undefined) content.value = undefined
    return answer !== undefined
  }

  onScopeDispose(onNetworkChange(type => type !== 'none' && failed.value && ask(true)), true)

  return { content, loading, failed, load, reload, need, renew, ask }
}

/**
 * Calls `renew` on every return to the page, and at once where a late reply finds it on show. `sent` tells whether anything was sent
 * elsewhere since the last time.
 */
export function useReturns(renew: (sent: boolean) => unknown) {
  const page = usePage()
  let opened = !page.shown // covered before its code has come, the page has asked all the same
  let sent = false

  function look() {
    void renew(sent)
    sent = false
  }
  onShow(() => {
    if (opened) look()
    opened = true
  })
  onSent(({ page: from }) => {
    if (from === page) return
    sent = true
    if (page.shown) look()
  })
}

/**
 * As `useLoaded`, for money, points, chances and orders, which change elsewhere too: it is asked again on every return to the page.
 *
 *   const account = useStanding(async () => answered(await postAccountApi()))
 *   onLoad(account.load)
 *   const { busy, send } = useSending([account])
 */
export function useStanding<Content>(question: () => Promise<Content & {}>, failure?: string) {
  const { ask, ...standing } = useLoaded(question, failure)
  const { content, loading, failed, renew } = standing
  // What the page has never asked for, such as a guest's points, isn't asked on a return either.
  useReturns(sent => (content.value !== undefined || loading.value || failed.value) && (sent ? renew() : ask(true)))
  return standing
}
