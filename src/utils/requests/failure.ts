import { hasInjectionContext, inject, onScopeDispose, ref } from 'vue'
import { Refusal, RequestFailure } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { pageKey } from '@/shell/page'
import { useStore } from '@/store'

// What loading, paging and sending share.

/** The sentence of most pages for a request that failed. */
export const NETWORK_FAILURE = '网络异常，请求失败'

/** Tells whether the component or its page has ended; a page ends a moment before its components do. */
export function useEnded() {
  const page = hasInjectionContext() ? inject(pageKey, undefined) : undefined
  let disposed = false
  onScopeDispose(() => (disposed = true), true)
  return () => disposed || Boolean(page?.ended)
}

/** Call it before a request. It tells afterwards whether the sign-in has ended meanwhile: that message must stay in sight. */
export function watchSignIn() {
  const store = useStore()
  const signedIn = Boolean(store.accessToken)
  return () => signedIn && !store.accessToken
}

/** Call it before a request. It tells afterwards whether somebody else has signed in meanwhile: the reply is none of theirs. */
export function watchPerson() {
  const store = useStore()
  const { accessToken, person } = store
  return () => Boolean(accessToken && store.accessToken) && store.accessToken !== accessToken && store.person !== person
}

let sendings = 0

/** Counts the sendings whose page was left before their reply. */
export const lateReplies = ref(0)

/** Something that counts has been sent: whatever a page knew before may be wrong now. */
export function countSending(late: boolean) {
  sendings++
  if (late) lateReplies.value++
}

/** It tells afterwards whether anything that counts has been sent since. */
export function watchSendings() {
  const before = sendings
  return () => sendings !== before
}

/** The server's words for a refusal, else the page's sentence. */
export function tellFailure(error: unknown, sentence?: string) {
  if (!(error instanceof Refusal || error instanceof RequestFailure)) console.error(error) // a fault of our own
  toast((error instanceof Refusal && error.message) || sentence)
}

export interface Patience {
  /** Fails when there is no answer by then; otherwise the request's own limit of a minute holds. */
  ms?: number
  /** Tells no failure: the page shows it in place of the content. */
  quiet?: boolean
}

/** What a button that waits for the answer has to spare. */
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

/**
 * Asks questions of which only the newest counts: an older one, like any after the page's end, gets no outcome. One of several
 * requests asks `counts` before the next.
 */
export function useNewestQuestion(failure?: string) {
  const ended = useEnded()
  let newest = 0

  return async function ask<Answer>(
    question: (counts: () => boolean) => Promise<Answer>, { ms, quiet }: Patience = {},
  ): Promise<{ answer?: Answer } | undefined> {
    const asked = ++newest
    const counts = () => asked === newest && !ended()
    if (!counts()) return undefined
    const signedOut = watchSignIn()
    try {
      const answer = await (ms ? within(question(counts), ms) : question(counts))
      return counts() ? { answer } : undefined
    } catch (error) {
      if (!counts()) return undefined
      if (!quiet && !signedOut()) tellFailure(error, failure)
      return {}
    }
  }
}
