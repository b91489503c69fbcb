import { events } from '@/shell/events'
import { useStore } from '@/store'

/** A tab that is first looked at later than this asks anew. */
const FRESH_FOR = 30_000

const unasked: (() => void)[] = []

/** A sign-in that ends takes along what its answers have left behind, such as the menu, also where a guest's is turned down. */
let signOuts = 0
events.on('signOut', () => signOuts++)

const whoAsks = () => [useStore().accessToken, useStore().project.service_id, signOuts].join()

/**
 * A question of the first screens, which is put while the advertisement is on show, or the menu on its way. Make it at the top of
 * a module, and call it in place of `ask`. The early answer counts once, for the same person and estate, and only if it comes.
 */
export function earlyQuestion<Answer>(ask: () => Promise<Answer>) {
  let ahead: { by: string, at: number, answer: Promise<Answer> } | undefined

  function put() {
    ahead = { by: whoAsks(), at: Date.now(), answer: ask() }
    ahead.answer.catch(() => {})
  }
  unasked.push(put)

  return () => {
    const early = ahead
    if (early) unasked.push(put)
    ahead = undefined
    return early?.by === whoAsks() && Date.now() - early.at < FRESH_FOR ? early.answer.catch(ask) : ask()
  }
}

/** Puts the questions of all code that has loaded so far, but for those whose answer nobody has taken yet. */
export function askAhead() {
  for (const ask of unasked.splice(0)) ask()
}
