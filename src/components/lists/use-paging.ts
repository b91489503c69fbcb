import { computed, ref, shallowRef } from 'vue'
import { sentLength } from '@/config/request'
import { Refusal } from '@/config/verdict'
import { type Patience, STANDING_MS, useNewestQuestion, watchSendings, within } from '@/utils/requests/failure'
import { useRenewal } from '@/utils/requests/use-loaded'

/**
 * Answers the rows of a page, counted from 1, or throws where the page has to be asked for again, as `accepted`, `answered`
 * and `rowsOf` do. A text is a refusal: the older services put their words in the list's place.
 */
export type LoadPage<Row> = (page: number, size: number) => Promise<readonly Row[] | string>

export interface PagingOptions {
  /** Rows of a whole page. */
  size?: number
  /** Said when a request fails. A refusal is told in the server's words. */
  failure?: string
  /** For a list that doesn't end with its first short page. */
  isLast?: (page: readonly unknown[]) => boolean
  /** Its rows change elsewhere too, such as orders: they are renewed in place on every return to the page. */
  standing?: boolean
}

/** The rows of a list that the server hands out page by page. */
export function usePaging<Row>(load: LoadPage<Row>, options: PagingOptions = {}) {
  const { size = 10, failure, standing = false } = options
  /** Whole pages, so that a new one leaves the ones on show alone. */
  const pages = shallowRef<(readonly Row[])[]>([])
  const rows = computed(() => pages.value.flat())
  const state = ref<'ready' | 'loading' | 'failed' | 'end'>('ready')
  const loading = computed(() => state.value === 'loading')
  /** False once a renewal has failed: a page that is still to come says nothing about the ones on show. */
  const known = ref(true)
  let sentSince = watchSendings()
  const ask = useNewestQuestion(failure)

  const isLast = (page?: readonly Row[]) => page !== undefined && (options.isLast?.(page) ?? sentLength(page) < size)

  /** The pages after `kept`, until there are `count` or the list ends. Each has `ms` to come. */
  async function fill(kept: (readonly Row[])[], count: number, counts: () => boolean, ms?: number) {
    const filled = [...kept]
    while (counts() && filled.length < count && !isLast(filled.at(-1))) {
      const asked = load(filled.length + 1, size)
      const page = await (ms ? within(asked, ms) : asked)
      if (!Array.isArray(page)) throw new Refusal(typeof page === 'string' ? page : '')
      filled.push(page)
    }
    return filled
  }

  async function show(kept: (readonly Row[])[], count: number, { ms, quiet }: Patience = {}) {
    state.value = 'loading'
    const sentMeanwhile = watchSendings()
    const outcome = await ask(counts => fill(kept, count, counts, ms), { quiet })
    if (!outcome) return
    if (outcome.answer) pages.value = outcome.answer
    if (!kept.length) {
      known.value = outcome.answer !== undefined
      if (known.value) sentSince = sentMeanwhile
      else if (pages.value.length && (sentSince() || !rows.value.length)) pages.value = [] // an old "none" is no answer
    }
    state.value = isLast(pages.value.at(-1)) ? 'end' : outcome.answer ? 'ready' : 'failed'
  }

  /** Asks for the next page, or once more for the one that failed. */
  async function more() {
    if (state.value !== 'loading' && state.value !== 'end') await show(pages.value, pages.value.length + 1)
  }

  /** Starts again with the first page, for another question. A reply that is still on its way counts no more. */
  function reload() {
    pages.value = []
    return show([], 1)
  }

  /** Asks again for the pages on show. Their rows and the scroll place stay meanwhile. */
  const renew = () => show([], Math.max(1, pages.value.length), { quiet: true, ms: STANDING_MS })
  if (standing) useRenewal({ known, loading, renew })

  /** Goes back to the first page alone. The rows on show stay until it is there. */
  const restart = () => show([], 1)

  return { pages, rows, state, loading, known, more, reload, renew, restart }
}

/**
 * For tabs whose replies say how many rows there are in all: nothing is asked for beyond them. `ask` gets the row offset;
 * `totals` holds each tab's last count.
 */
export function useCountedTabs<Row>(
  ask: (tab: number, startNum: number, size: number) => Promise<{ rows?: Row[], total?: string | number }>,
  totals = ref<(number | undefined)[]>([]),
) {
  /** By tab, the newest question: an older count that comes later would end the list too early. */
  const newest: symbol[] = []

  async function load(tab: number, page: number, size: number) {
    const startNum = (page - 1) * size
    if (startNum && startNum >= (totals.value[tab] ?? Infinity)) return []
    const asked = newest[tab] = Symbol()
    const { rows, total } = await ask(tab, startNum, size)
    if (asked === newest[tab]) totals.value[tab] = total === undefined ? undefined : Number(total)
    return rows ?? []
  }

  return { totals, load }
}
