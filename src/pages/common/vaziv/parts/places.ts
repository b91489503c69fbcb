import { computed, ref, watch } from 'vue'
import { toast } from '@/shell/feedback'
import { onLoad, usePage } from '@/shell/page'
import type { Query } from '@/shell/query'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { useLoaded } from '@/utils/requests/use-loaded'
import { fuzzyQuery } from '@/utils/tool'

/**
 * The entries of a picker: loaded once when it opens, then narrowed by what is typed. `none` is said where the server
 * knows no entry; a picker without it doesn't announce a failure either.
 */
export function usePlaces<Place extends object>(name: keyof Place, ask: (query: Query) => Promise<Place[]>, none?: string) {
  const { query } = usePage()
  const { content, failed, load } = useLoaded(() => ask(query), none && NETWORK_FAILURE)
  const all = computed(() => content.value ?? [])
  const state = computed(() => (content.value ? 'loaded' : failed.value ? 'failed' : 'loading'))
  const keyword = ref('')
  const found = computed(() => fuzzyQuery(all.value, name, keyword.value))

  onLoad(load)
  watch(content, places => places?.length || toast(none))

  return { all, state, keyword, found, load }
}
