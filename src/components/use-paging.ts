import { ref, shallowRef } from 'vue'

/** Answers the rows of a page, counted from 1. No list, like an error, means that the page has to be asked for again. */
export type LoadPage<Row> = (page: number, size: number) => Promise<readonly Row[] | null | undefined>

const SIZE = 10

/** The rows of a list that the server hands out page by page. */
export function usePaging<Row>(load: LoadPage<Row>) {
  /** Whole pages, so that a new one leaves the ones on show alone. */
  const pages = shallowRef<(readonly Row[])[]>([])
  const state = ref<'ready' | 'loading' | 'failed' | 'end'>('ready')
  let question = 0

  async function answer() {
    try {
      return await load(pages.value.length + 1, SIZE)
    } catch (error) {
      console.error(error)
    }
  }

  /** Asks for the next page, or once more for the one that failed. */
  async function more() {
    if (state.value === 'loading' || state.value === 'end') return
    state.value = 'loading'
    const asked = ++question
    const rows = await answer()
    if (asked !== question) return
    if (!Array.isArray(rows)) {
      state.value = 'failed'
      return
    }
    pages.value = [...pages.value, rows]
    state.value = rows.length < SIZE ? 'end' : 'ready'
  }

  /** Starts again with the first page. A reply that is still on its way counts no more. */
  function reload() {
    pages.value = []
    state.value = 'ready'
    return more()
  }

  return { pages, state, more, reload }
}
