import { events } from '@/shell/events'
import { onUnload, usePage } from '@/shell/page'
import { visit } from '@/shell/storage'
import { onSent, sender } from '@/utils/requests/sent'
import type { Patrol } from './patrol-form'

/**
 * Keeps a patrol that the app, a lost reply or a missing network takes away: its own room has it again, once. `isOpen` is false while nothing
 * of it is on show, and `isWaiting` true while it waits for the network.
 */
export function useKept(patrol: Patrol, isOpen: () => boolean, isWaiting: () => boolean) {
  const page = usePage()
  const author = sender()
  const place = () => ['patrol', ...author, patrol.declare_id].join(' ')
  const keep = () => isOpen() && visit.set(place(), patrol)
  let doubtful = false

  events.on('signOut', keep)
  events.on('renewal', keep)
  onSent(({ page: from, outcome }) => {
    if (from !== page) return
    doubtful = outcome === 'unheard'
    if (doubtful) keep() // the form may stay open, and a host or the phone take the whole document away
    else visit.remove(place())
  })
  onUnload(() => (doubtful || isWaiting()) && keep())

  /** What was kept for the room whose form has come. */
  return function takeOut() {
    doubtful = false
    const kept = visit.get(place())
    visit.remove(place())
    return kept
  }
}
