import { onScopeDispose, shallowRef } from 'vue'
import { onNetworkChange } from '@/shell/device'
import { feedback, hideToast, showModal } from '@/shell/feedback'
import { usePage } from '@/shell/page'

/**
 * Holds the arguments of a save that was tapped without a network: it runs once that is back, and empties them. Where it doesn't resolve with
 * `true`, its words stay: whoever was told to wait may have put the phone away.
 */
export function useResumed<Tap extends unknown[]>(save: (...tap: Tap) => Promise<unknown>) {
  const page = usePage()
  const waiting = shallowRef<Tap>()

  onScopeDispose(onNetworkChange(async type => {
    if (type === 'none' || !waiting.value) return
    hideToast() // the one that said to wait
    if (!await save(...waiting.value) && feedback.toast && !page.ended) void showModal({ content: feedback.toast, showCancel: false })
  }))

  return waiting
}
