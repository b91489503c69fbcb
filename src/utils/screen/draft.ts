import { reactive, type Ref } from 'vue'
import { events } from '@/shell/events'
import { onUnload, usePage } from '@/shell/page'
import { visit } from '@/shell/storage'
import { onSent, sender } from '@/utils/requests/sent'

/**
 * Keeps what somebody has changed in a form where the app itself takes it away: the sign-in has ended, a newer version loads, or a reply
 * got lost, so that they have to look elsewhere what came of it. The same person finds it there, once, as long as the app stays open. Who
 * goes back otherwise has left it.
 *
 *   const note = ref('')
 *   const photos = ref<FileRecord[]>([])
 *   useDraft({ note, photos })
 *
 * `about` is whom or what the form is for, where the page's address doesn't tell that: what was written for one customer must not stand in
 * the form for the next.
 */
export function useDraft(fields: Record<string, Ref>, about: unknown = '') {
  const page = usePage()
  const form = reactive(fields)
  const key = ['draft', ...sender(), page.address, about, ...Object.keys(fields)].join(' ')
  const texts = () => Object.fromEntries(Object.entries(form).map(([name, value]) => [name, JSON.stringify(value)]))
  /** As the form has opened, or as the server has taken it. */
  let settled = texts()
  let doubtful = false

  const keep = () => visit.set(key, Object.fromEntries(Object.entries(form).filter(([name, value]) => JSON.stringify(value) !== settled[name])))

  Object.assign(form, visit.get(key))
  visit.remove(key)
  events.on('signOut', keep)
  events.on('renewal', keep)
  onSent(({ page: from, outcome, taken }) => {
    if (from !== page) return
    if (outcome === 'unheard') {
      doubtful = true
      keep() // a host may take the whole document away
    }
    if (outcome !== 'taken') return
    doubtful = false // another try was heard
    visit.remove(key)
    if (taken) settled = texts()
  })
  onUnload(() => doubtful && keep()) // with what was written since
  return keep
}
