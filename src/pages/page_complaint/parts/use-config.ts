import type { ConfigEntry } from '@/api/replies'
import { onLoad } from '@/shell/page'
import { useLoaded } from '@/utils/use-loaded'

/** Configuration entries for pickers. A failure says nothing; `retry` is for the moment when a picker opens without them. */
export function useConfig(question: () => Promise<ConfigEntry[]>) {
  const { content, failed, load } = useLoaded(question)
  onLoad(load)
  return {
    entries: () => content.value ?? [],
    retry: () => failed.value && load(),
  }
}

export type Config = ReturnType<typeof useConfig>
