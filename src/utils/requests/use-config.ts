import type { ConfigEntry } from '@/api/replies'
import { feedback, hideToast, toast } from '@/shell/feedback'
import { NETWORK_FAILURE } from './failure'
import { useLoaded } from './use-loaded'

/** What pickers offer. Whoever opens one without its list waits for `retry`: it resolves with false, and says why, where the list doesn't come. */
export function useOffer<Content>(question: () => Promise<Content & {}>) {
  const { content, failed, load, need } = useLoaded(question)
  void load()

  async function retry() {
    if (content.value) return true
    hideToast()
    await need()
    if (failed.value && !feedback.toast) toast(NETWORK_FAILURE) // a refusal has been told in the server's words
    return !failed.value
  }

  return { content, retry }
}

/** Configuration entries for pickers. */
export function useConfig(question: () => Promise<ConfigEntry[]>) {
  const { content, retry } = useOffer(question)
  return { entries: () => content.value ?? [], retry }
}

export type Config = ReturnType<typeof useConfig>
