import { onScopeDispose, reactive, type Ref } from 'vue'
import { type LivePage, usePage } from '@/shell/page'
import { useStore } from '@/store'

/** What was filled in and not sent, by person, estate and page. Both last as long as the app runs. */
const drafts = new Map<string, string>()
/** What the server took last, under the same keys. */
const taken = new Map<string, string>()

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

  const guests = `${page.address} ${Object.keys(fields)}`
  const mine = accessToken ? [person, project.service_id, guests].join(' ') : guests
  for (const key of [guests, mine]) {
    Object.assign(form, JSON.parse(drafts.get(key) ?? '{}'))
    drafts.delete(key)
  }

  /** What the server took of this very form: the page may stay below another one that sends the next. */
  let sent: string | undefined
  forms.set(page, [...forms.get(page) ?? [], () => {
    sent = changes()
    taken.set(mine, sent)
    if (drafts.get(mine) === sent) drafts.delete(mine) // the reply came after the page's end
  }])
  onScopeDispose(() => {
    if (!['{}', sent, taken.get(mine)].includes(changes())) drafts.set(mine, changes())
  })
}
