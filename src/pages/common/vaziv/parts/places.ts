import { computed, ref, shallowRef } from 'vue'
import { onLoad, usePage } from '@/shell/page'
import type { Query } from '@/shell/query'
import { fuzzyQuery, toast } from '@/utils/tool'

/**
 * The entries of a picker: loaded once when it opens, then narrowed by what is typed. `none` is said where the server
 * knows no entry; a picker without it doesn't announce a failure either.
 */
export function usePlaces<Place extends object>(name: keyof Place, ask: (query: Query) => Promise<Place[] | undefined>, none?: string) {
  const page = usePage()
  const all = shallowRef<Place[]>([])
  const state = ref<'loading' | 'loaded' | 'failed'>('loading')
  const keyword = ref('')
  const found = computed(() => fuzzyQuery(all.value, name, keyword.value))

  async function load() {
    state.value = 'loading'
    try {
      all.value = (await ask(page.query)) ?? []
      state.value = 'loaded'
    } catch {
      state.value = 'failed'
    }
    if (!none || page.ended || all.value.length) return
    toast(state.value === 'failed' ? '网络异常，请求失败' : none)
  }
  onLoad(load)

  return { all, state, keyword, found, load }
}
