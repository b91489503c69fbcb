import { events } from '@/shell/events'
import type { LivePage } from '@/shell/page'
import { underWay } from '@/shell/renewal'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'

/** What became of a request. `unsent`: it never left the phone. */
export type Outcome = 'taken' | 'refused' | 'unsent' | 'unheard'

interface Departure {
  page?: LivePage
  /** Missing after a lost reply where the page's own standings show what came of it. */
  outcome?: Outcome
  /** A whole form, or a decision. */
  taken?: boolean
  /** What it was about, such as an order's id. */
  subject?: string | number
}

/** Something has left that may change what other pages show. A page's own sending names what it changes. */
export const tellSent = (departure: Departure = {}) => events.emit('sent', departure)
export const onSent = (listener: (departure: Departure) => void) => events.on('sent', listener)

/** Sends what is done elsewhere, such as a visit that earns a chance while its link opens. Nobody waits for it: it says nothing. */
export const report = (request: () => Promise<unknown>) => request().then(() => tellSent(), () => {})

/** Marks and no text: nothing that somebody wrote stays on the phone. */
interface Sent {
  form: number
  content: number
  at: number
  taken: boolean
}

const DOUBT_MS = 24 * 3_600_000
const TAKEN_MS = 10 * 60_000

/** 32 bits tell the few forms that somebody sends in a day from one another. */
const markOf = (...texts: string[]) =>
  [...JSON.stringify(texts)].reduce((sum, sign) => Math.imul(sum ^ sign.codePointAt(0)!, 0x01000193), 0x811c9dc5)

/** Who sends, and where: the same after a new sign-in. A host app's person is known by the token alone, which changes. */
export function sender() {
  const { person, accessToken, project } = useStore()
  return [person === accessToken ? '' : person, project.service_id].map(String)
}

/** What tells a sending from others, and whether it may be repeated. */
export interface Repeatable {
  /** What is decided on, such as an order, where several pages or rows do that: none sends before the reply to another. */
  subject?: string | number
  /** A form's content: it asks before the same goes out again, and before anything does while nobody knows what became of its last. */
  once?: unknown
  /** The content of what may be repeated on purpose, such as a comment or a decision: it asks only the latter. */
  askIfUnheard?: unknown
}

/**
 * The one record of what people have sent: the last about each subject, else of each page's form, and those before it whose reply got lost.
 * What asks is kept on the phone, so that it outlasts the page and the app. Any other sending goes by its `place`.
 */
export function recordOf({ subject, once, askIfUnheard }: Repeatable, address = '', place = '') {
  const sent = once ?? askIfUnheard
  const asks = sent !== undefined
  const form = markOf(...sender(), String(subject ?? (asks ? address : place)))
  const content = markOf(JSON.stringify(sent ?? '').replaceAll(useStore().accessToken, ''))
  const age = ({ at }: Sent) => Math.abs(Date.now() - at)
  const all = () => storage.records<Sent>('sent').filter(one => age(one) < DOUBT_MS)
  const own = () => (asks ? all().filter(one => one.form === form) : [])
  const write = (records: Sent[]) => asks && storage.set('sent', [...all().filter(one => one.form !== form), ...records])

  return {
    isForm: asks || subject !== undefined,
    isUnderWay: () => underWay.has(form),
    /** What has to be asked before this goes out, for `showModal`. */
    question() {
      const last = underWay.has(form) ? undefined : own().find(one => one.content === content) ?? own().at(-1)
      if (!last) return undefined
      const same = last.content === content
      if (last.taken) {
        const asksAgain = same && once !== undefined && age(last) < TAKEN_MS
        return asksAgain ? { content: '这些内容已经提交过了，要再提交一次吗？', confirmText: '再次提交' } : undefined
      }
      return same
        ? { content: '上次提交没有收到回复，可能已经成功。要再提交一次吗？', confirmText: '再次提交' }
        : { content: '上次提交的内容没有收到回复，可能已经成功。要提交这次的内容吗？', confirmText: '提交' }
    },
    /** Call it as the request leaves, and what it returns once the outcome is known. A try that came to nothing leaves an earlier doubt. */
    leave() {
      const earlier = own()
      const doubts = earlier.filter(one => !one.taken && one.content !== content)
      const note = (taken: boolean) => write([...doubts, { form, content, at: Date.now(), taken }])
      underWay.add(form)
      note(false)
      return (outcome: Outcome) => {
        underWay.delete(form)
        if (outcome === 'taken') note(true)
        else if (outcome !== 'unheard') write(earlier)
      }
    },
  }
}
