import { computed, ref, shallowRef } from 'vue'
import { usePage } from '@/shell/page'
import { fuzzyQuery, toast } from '@/utils/tool'

/** The entries of a picker: loaded once when it opens, then narrowed by what is typed. */
export function usePlaces<Place extends object>(name: keyof Place) {
  const page = usePage()
  const all = shallowRef<Place[]>([])
  const state = ref<'loading' | 'loaded' | 'failed'>('loading')
  const keyword = ref('')
  const found = computed(() => fuzzyQuery(all.value, name, keyword.value))

  /** `none` is said where the server knows no entry. Without it a failure is not announced either. */
  async function load(request: Promise<Place[] | undefined>, none?: string) {
    try {
      all.value = (await request) ?? []
      state.value = 'loaded'
    } catch {
      state.value = 'failed'
    }
    if (!none || page.ended) return
    if (state.value === 'failed') toast('网络异常，请求失败')
    else if (!all.value.length) toast(none)
  }

  return { all, state, keyword, found, load }
}
