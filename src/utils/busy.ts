import { onScopeDispose, ref } from 'vue'
import { hideLoading, showLoading } from '@/shell/feedback'

/**
 * One request at a time: while a step runs, `run` drops every other one and `busy` is true. With a `notice` nobody can
 * tap anything else meanwhile; who leaves with the back key is free at once.
 */
export function useBusy(notice = '') {
  const busy = ref(false)

  function end() {
    if (busy.value && notice) hideLoading()
    busy.value = false
  }
  onScopeDispose(end)

  async function run<Result>(step: () => Promise<Result>) {
    if (busy.value) return undefined
    busy.value = true
    if (notice) showLoading(notice)
    try {
      return await step()
    } finally {
      end()
    }
  }
  return { busy, run }
}
