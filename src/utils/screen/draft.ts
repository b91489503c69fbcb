import { onScopeDispose, reactive, type Ref } from 'vue'
import { events } from '@/shell/events'
import { type LivePage, usePage } from '@/shell/page'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'

const STORED = 'drafts'

// Both last as long as the app runs. A key names person, estate, page and fields.
/** What was filled in and not sent. It is stored only for the way into a newer version of the app, until a form opens there. */
const drafts = new Map(storage.get<[string, string][]>(STORED) || [])
storage.remove(STORED)
/** What the server took last. */
const taken = new Map<string, string>()

/** Each open form's way to leave its draft. */
const leaving = new Set<() => void>()

events.on('renewal', () => {
  for (const leave of leaving) leave()
  storage.set(STORED, [...drafts])
})

/** For each form of a page, what settles its draft. */
const forms = new WeakMap<LivePage, (() => void)[]>()

/** The server has taken what this page sent. */
export const settleDrafts = (page: LivePage) => forms.get(page)?.forEach(settle => settle())

/**
 * Keeps what somebody fills in until a sending of the page was taken. Whoever goes back, or has to sign in again, finds it in
 * the same form; another person, or the same one in another estate, finds nothing of it. A guest's is there for whoever signs in.
 *
 *   const note = ref('')
 *   const photos = ref<FileRecord[]>([])
 *   useDraft({ note, photos })
 */
export function useDraft(fields: Record<string, Ref>) {
  const page = usePage()
  const { accessToken, person, project } = useStore()
  const form = reactive(fields)
  const atFirst = Object.values(form).map(value => JSON.stringify(value))
  /** Without the fields that are as the form opens: their defaults may be others the next time. */
  const changes = () => JSON.stringify(Object.fromEntries(Object.entries(form).filter(([, value], at) => JSON.stringify(value) !== atFirst[at])))

  const guestKey = `${page.address} ${Object.keys(fields)}`
  const ownKey = accessToken ? [person, project.service_id, guestKey].join(' ') : guestKey
  for (const key of [guestKey, ownKey]) {
    Object.assign(form, JSON.parse(drafts.get(key) ?? '{}'))
    drafts.delete(key)
  }

  /** What the server took of this very form: the page may stay below another one that sends the next. */
  let sent: string | undefined
  forms.set(page, [...forms.get(page) ?? [], () => {
    sent = changes()
    taken.set(ownKey, sent)
    if (drafts.get(ownKey) === sent) drafts.delete(ownKey) // the reply came after the page's end
  }])
  const leave = () => {
    if (!['{}', sent, taken.get(ownKey)].includes(changes())) drafts.set(ownKey, changes())
  }
  leaving.add(leave)
  onScopeDispose(() => {
    leaving.delete(leave)
    leave()
  })
}
