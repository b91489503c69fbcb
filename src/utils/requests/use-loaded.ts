import { computed, type MaybeRef, onScopeDispose, ref, shallowRef, unref, watch } from 'vue'
import { onNetworkChange } from '@/shell/device'
import { onShow, usePage } from '@/shell/page'
import { lateReplies, type Patience, STANDING_MS, useNewestQuestion, watchSendings } from './failure'

/**
 * What a page shows once the server has sent it. `question` returns content or throws: nothing to show is a value too
 * (`[]`, `{}`). `content` is missing until then, and `failed` says that it didn't come. A refusal is told in the server's
 * words, a failed request with `failure`.
 *
 *   const { content: pass, failed, load } = useLoaded(async () => accepted(await postPassApi(), { code: 1000 }).result ?? {})
 *   onLoad(load)
 */
export function useLoaded<Content>(question: () => Promise<Content & {}>, failure?: string) {
  const { content, loading, failed, ask } = useContent(question, failure)

  /** Asks, or asks again. What is on show stays meanwhile, and after a failure, unless it was none. Resolves with what has newly come. */
  const load = () => ask()

  /** Asks about something else, such as another house: what is on show would be wrong, and goes at once. */
  function reload() {
    content.value = undefined
    return ask()
  }

  return { content, loading, failed, load, reload }
}

/**
 * What a sending changes, and asks again after its reply: money, points, chances, an order. Both `useStanding` and a list
 * are one, the list by its template ref.
 */
export interface Standing {
  /** The newest question was answered: what is on show holds. */
  known: MaybeRef<boolean>
  loading: MaybeRef<boolean>
  /** Asks again. After a failure what is on show goes, if anything that counts was sent since it came. */
  renew: () => Promise<unknown>
}

/**
 * Renews on every return to the page, and once more for whoever has returned before the reply; what isn't known also once a
 * lost connection is back.
 */
export function useRenewal({ known, renew }: Standing) {
  const page = usePage()
  let opened = !page.shown // covered before its code has come, the page has asked all the same
  onShow(() => {
    if (opened) void renew()
    opened = true
  })
  watch(lateReplies, () => page.shown && renew())
  let lost = false
  onScopeDispose(onNetworkChange(type => {
    if (lost && type !== 'none' && page.shown && !unref(known)) void renew()
    lost = type === 'none'
  }))
}

/**
 * As `useLoaded`, for money, points, chances and orders: it is asked again on every return to the page, and by each
 * `useSending` that names it. Where its content is gone, the page's `LoadState` stands in its place. The page asks first: what
 * it has never asked for, such as a guest's points, isn't asked on a return either.
 *
 *   const account = useStanding(async () => answered(await postAccountApi()))
 *   onLoad(account.load)
 *   const { busy, send } = useSending([account])
 */
export function useStanding<Content>(question: () => Promise<Content & {}>, failure?: string) {
  const { content, loading, failed, ask } = useContent(question, failure)
  const known = computed(() => content.value !== undefined && !failed.value)
  /** Whether anything that counts was sent since the content on show was asked for. */
  let sentSince = watchSendings()
  /** The page has asked. */
  let wanted = false

  async function settle(patience: Patience) {
    wanted = true
    const sentMeanwhile = watchSendings()
    const answer = await ask({ ms: STANDING_MS, ...patience })
    if (answer !== undefined) sentSince = sentMeanwhile
    else if (failed.value && sentSince()) content.value = undefined
    return answer
  }

  const load = () => settle({})
  const renew = () => settle({ quiet: true })

  function reload() {
    content.value = undefined
    return load()
  }

  useRenewal({ known, loading, renew: async () => wanted && renew() })

  return { content, loading, failed, known, load, reload, renew }
}

function useContent<Content>(question: () => Promise<Content & {}>, failure?: string) {
  const content = shallowRef<Content>()
  const loading = ref(false)
  const failed = ref(false)
  const askNewest = useNewestQuestion(failure)

  async function ask(patience?: Patience) {
    loading.value = true
    failed.value = false
    const outcome = await askNewest(question, patience)
    if (!outcome) return undefined
    loading.value = false
    failed.value = outcome.answer === undefined
    if (!failed.value) content.value = outcome.answer
    else if (Array.isArray(content.value) && !content.value.length) content.value = undefined // an old "none" is no answer
    return outcome.answer
  }

  return { content, loading, failed, ask }
}
