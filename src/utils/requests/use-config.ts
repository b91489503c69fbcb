import type { ConfigEntry } from '@/api/replies'
import { useLoaded } from './use-loaded'

/** Configuration entries for pickers. A failure says nothing; `retry` is for the moment when a picker opens without them. */
export function useConfig(question: () => Promise<ConfigEntry[]>) {
  const { content, failed, load } = useLoaded(question)
  void load()
  return {
    entries: () => content.value ?? [],
    retry: () => failed.value && load(),
  }
}

export type Config = ReturnType<typeof useConfig>
