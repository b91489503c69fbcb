import type { ConfigEntry } from '@/api/replies'
import { toast } from '@/shell/feedback'
import { NETWORK_FAILURE } from './failure'
import { useLoaded } from './use-loaded'

/** What pickers offer. A failure says nothing until one opens without its list: it waits for `retry`. */
export function useOffer<Content>(question: () => Promise<Content & {}>) {
  const { content, failed, load, need } = useLoaded(question)
  void load()

  async function retry() {
    if (content.value) return
    await need()
    if (failed.value) toast(NETWORK_FAILURE)
  }

  return { content, retry }
}

/** Configuration entries for pickers. */
export function useConfig(question: () => Promise<ConfigEntry[]>) {
  const { content, retry } = useOffer(question)
  return { entries: () => content.value ?? [], retry }
}

export type Config = ReturnType<typeof useConfig>
