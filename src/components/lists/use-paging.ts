import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { sentLength } from '@/config/request'
import { Refusal } from '@/config/verdict'
import { onNetworkChange } from '@/shell/device'
import { inApp } from '@/shell/holder'
import { useNewestQuestion } from '@/utils/requests/failure'
import { useReturns } from '@/utils/requests/use-loaded'

/**
 * Answers the rows of a page, counted from 1, or throws where the page has to be asked for again, as `accepted`, `answered`
 * and `rowsOf` do. A text is a refusal: the older services put their words in the list's place. `again`: the page is on show already,
 * and nobody has searched for it.
 */
export type LoadPage<Row> = (page: number, size: number, again?: boolean) => Promise<readonly Row[] | string>

export interface PagingOptions {
  /** Rows of a whole page. */
  size?: number
  /** Said when a request fails. A refusal is told in the server's words. */
  failure?: string
  /** For a list that doesn't end with its first short page. */
  isLast?: (page: readonly unknown[]) => boolean
  /** Its rows change on other pages too, such as orders: who returns after a sending, or after some minutes, has them renewed in place. */
  standing?: boolean
}

const FRESH_MS = 5 * 60_000

/** The rows of a list that the server hands out page by page. */
export function usePaging<Row>(load: LoadPage<Row>, options: PagingOptions = {}) {
  const { size = 10, failure, standing = false } = options
  /** Whole pages, so that a new one leaves the ones on show alone. */
  const pages = shallowRef<(readonly Row[])[]>([])
  const rows = computed(() => pages.value.flat())
  const state = ref<'ready' | 'loading' | 'failed' | 'end'>('ready')
  const ask = useNewestQuestion(failure)
  let asked = 0

  const isLast = (page?: readonly Row[]) => page !== undefined && (options.isLast?.(page) ?? sentLength(page) < size)

  async function pageOf(number: number, again?: boolean) {
    const page = await load(number, size, again)
    if (!Array.isArray(page)) throw new Refusal(typeof page === 'string' ? page : '')
    return page as readonly Row[]
  }

  /** Shows what `question` answers; resolves with whether that has come. A failed renewal leaves the list as it was. */
  async function show(question: () => Promise<(readonly Row[])[]>, again = false) {
    state.value = 'loading'
    asked = Date.now()
    const outcome = await ask(question, again)
    if (!outcome) return false
    if (!outcome.answer) asked = 0 // the next return asks again
    if (outcome.answer) pages.value = outcome.answer
    else if (pages.value.length && !rows.value.length) pages.value = [] // an old "none" is no answer
    state.value = isLast(pages.value.at(-1)) ? 'end' : outcome.answer || (again && pages.value.length) ? 'ready' : 'failed'
    return outcome.answer !== undefined
  }

  /** Asks for the next page, or once more for the one that failed. */
  async function more() {
    const before = pages.value
    if (state.value !== 'loading' && state.value !== 'end') await show(async () => [...before, await pageOf(before.length + 1)])
  }

  /** Goes back to the first page alone. The rows on show stay until it is there. */
  const restart = () => show(async () => [await pageOf(1)])

  /** Starts again with the first page, for another question. A reply that is still on its way counts no more. */
  function reload() {
    pages.value = []
    return restart()
  }

  /** Asks again for the pages on show, side by side. Their rows and the scroll place stay. */
  function renew() {
    const count = Math.max(1, pages.value.length)
    return show(async () => {
      const renewed = await Promise.all(Array.from({ length: count }, (_, at) => pageOf(at + 1, true)))
      const last = renewed.findIndex(isLast)
      return last < 0 ? renewed : renewed.slice(0, last + 1)
    }, true)
  }

  // A web page inside the app can't know what was sent around it.
  if (standing) useReturns(sent => (sent || inApp || Date.now() - asked > FRESH_MS) && renew())
  onScopeDispose(onNetworkChange(type => type !== 'none' && state.value === 'failed' && more()), true)

  return { pages, rows, state, more, reload, renew, restart }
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
