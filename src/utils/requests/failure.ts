import { hasInjectionContext, inject, onScopeDispose } from 'vue'
import { WEAK_NETWORK } from '@/config/request'
import { Refusal, RequestFailure } from '@/config/verdict'
import { networkType } from '@/shell/device'
import { toast } from '@/shell/feedback'
import { pageKey } from '@/shell/page'
import { useStore } from '@/store'

// What loading, paging and sending share.

/** The sentence of most pages for a request that failed. */
export const NETWORK_FAILURE = '网络异常，请求失败'

/** For a sentence that blames the server: it isn't to blame for a phone without a network. */
export const unlessOffline = (sentence: string) => (networkType() === 'none' ? WEAK_NETWORK : sentence)

/** Tells whether the component or its page has ended; a page ends a moment before its components do. */
export function useEnded() {
  const page = hasInjectionContext() ? inject(pageKey, undefined) : undefined
  let disposed = false
  onScopeDispose(() => (disposed = true), true)
  return () => disposed || Boolean(page?.ended)
}

/** Call it before a request. It tells afterwards whether whoever asked is gone: signed out, or replaced by somebody else. */
export function watchPerson() {
  const store = useStore()
  const { accessToken, person } = store
  return () => store.accessToken !== accessToken && store.person !== person
}

/** The server's words for a refusal, else the page's sentence. */
export function tellFailure(error: unknown, sentence?: string) {
  if (!(error instanceof Refusal || error instanceof RequestFailure)) console.error(error) // a fault of our own
  toast((error instanceof Refusal && error.message) || sentence)
}

/** What a button that waits for an answer has to spare. */
export const STANDING_MS = 15_000

/** Rejects where there is no answer by then. */
export async function within<Answer>(answer: Promise<Answer>, ms: number) {
  let timer: ReturnType<typeof setTimeout> | undefined
  const late = new Promise<never>((_, reject) => (timer = setTimeout(() => reject(new RequestFailure('Timeout')), ms)))
  try {
    return await Promise.race([answer, late])
  } finally {
    clearTimeout(timer)
  }
}
