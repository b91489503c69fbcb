import { computed } from 'vue'
import { sentLength } from '@/config/request'
import { Refusal } from '@/config/verdict'
import { inApp } from '@/shell/holder'
import { useLoaded, useReturns } from '@/utils/requests/use-loaded'

interface Counted<Row> {
  list?: readonly Row[]
  /** Of all pages. */
  total?: string | number
}

/**
 * Answers the rows of a page, counted from 1, or throws where the page has to be asked for again, as `accepted`, `answered`
 * and `rowsOf` do. A text is a refusal: the older services put their words in the list's place. `again`: the page is on show already,
 * and nobody has searched for it. The list ends with its first short page, or with `total` where that is known.
 */
export type LoadPage<Row> = (page: number, size: number, again?: boolean) => Promise<readonly Row[] | Counted<Row> | string>

export interface PagingOptions<Row> {
  /** Rows of a whole page. */
  size?: number
  /** Said when a request fails. A refusal is told in the server's words. */
  failure?: string
  /** For a list that shifts while somebody reads, since others go on writing: a row that an earlier page has brought is left out. */
  keyOf?: (row: Row) => unknown
  /** Its rows change on other pages too, such as orders: who returns after a sending, or after some minutes, has them renewed in place. */
  standing?: boolean
}

const FRESH_MS = 5 * 60_000

/** The rows of a list that the server hands out page by page. */
export function usePaging<Row>(load: LoadPage<Row>, { size = 10, failure, keyOf, standing = false }: PagingOptions<Row> = {}) {
  /** About the next page, the first one or all on show. */
  let question: () => Promise<Awaited<ReturnType<typeof pageOf>>[]>
  let asked = 0
  const { content: loaded, loading, failed, ask } = useLoaded(() => question(), failure)
  /** Whole pages, so that a new one leaves the ones on show alone. */
  const pages = computed(() => {
    const seen = new Set<unknown>()
    return (loaded.value ?? []).map(({ list }) => (keyOf ? list.filter(row => !seen.has(keyOf(row)) && seen.add(keyOf(row))) : list))
  })
  const rows = computed(() => pages.value.flat())
  const state = computed(() => {
    if (loading.value) return 'loading'
    if (loaded.value?.at(-1)?.isLast) return 'end'
    return failed.value ? 'failed' : 'ready'
  })

  async function pageOf(number: number, again?: boolean) {
    const reply = await load(number, size, again)
    const { list = [], total } = (Array.isArray(reply) || typeof reply === 'string' ? { list: reply } : reply) as Counted<Row>
    if (!Array.isArray(list)) throw new Refusal(typeof list === 'string' ? list : '')
    const length = sentLength(list)
    return { list: list as readonly Row[], isLast: !length || (total === undefined ? length < size : number * size >= Number(total)) }
  }

  /** Resolves with whether the answer has come. */
  async function show(about: typeof question, again = false) {
    question = about
    asked = Date.now()
    const came = await ask(again) !== undefined
    if (!came && !rows.value.length) loaded.value = undefined // an old "none" is no answer
    return came
  }

  /** Asks for the next page, or once more for the one that failed. */
  async function more() {
    const before = loaded.value ?? []
    if (state.value !== 'loading' && state.value !== 'end') await show(async () => [...before, await pageOf(before.length + 1)])
  }

  /** Goes back to the first page alone. The rows on show stay until it is there. */
  const restart = () => show(async () => [await pageOf(1)])

  /** Starts again with the first page, for another question. A reply that is still on its way counts no more. */
  function reload() {
    loaded.value = undefined
    return restart()
  }

  /** Asks again for the pages on show, side by side. Their rows and the scroll place stay, also where it fails. */
  const renew = () => show(async () => {
    const count = Math.max(1, loaded.value?.length ?? 0)
    const renewed = await Promise.all(Array.from({ length: count }, (_, at) => pageOf(at + 1, true)))
    const last = renewed.findIndex(page => page.isLast)
    return last < 0 ? renewed : renewed.slice(0, last + 1)
  }, true)

  // A web page inside the app can't know what was sent around it.
  if (standing) useReturns(sent => (sent || failed.value || inApp || Date.now() - asked > FRESH_MS) && renew())

  return { pages, rows, state, more, reload, renew, restart }
}
