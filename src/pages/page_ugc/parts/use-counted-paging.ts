import { computed } from 'vue'
import type { Paged } from '@/api/replies'
import { usePaging } from '@/components/lists/use-paging'

/**
 * Paging for the community's lists, which end by their `total`. They shift while somebody reads, since others go on
 * writing: a row that an earlier page has brought is left out.
 */
export function useCountedPaging<Row>(load: (page: number, size: number) => Promise<Paged<Row>>, size: number, keyOf: (row: Row) => unknown) {
  const lastPages = new WeakSet<object>()

  const paging = usePaging(async page => {
    const { list = [], total = 0 } = await load(page, size)
    if (page * size >= total) lastPages.add(list)
    return list
  }, { size, isLast: rows => lastPages.has(rows) })

  const pages = computed(() => {
    const seen = new Set<unknown>()
    return paging.pages.value.map(rows => rows.filter(row => !seen.has(keyOf(row)) && seen.add(keyOf(row))))
  })

  return { ...paging, pages, rows: computed(() => pages.value.flat()) }
}
