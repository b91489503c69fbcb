import { shallowRef } from 'vue'
import { type DecorationPatrolRecord, postSavePatrolApi } from '@/api/decoration_api'
import { answered, succeeded, wordsOf } from '@/config/verdict'
import { networkType, onNetworkChange } from '@/shell/device'
import { events } from '@/shell/events'
import { storage } from '@/shell/storage'
import { countSending, watchSignIn } from '@/utils/requests/failure'
import { staffContext } from './staff-context'

// Decoration patrols that were saved without a network, in a basement for instance. They wait in storage, without the
// token. They are no personal key: a sign-in that runs out must not cost a day's work. Only their author sees and sends them.

export interface HeldPatrol {
  key: string
  /** The member of staff. */
  author: string
  serv_name: string
  create_date: string
  record: DecorationPatrolRecord
  /** Why it waits for its author: the server's words. Any other goes out as soon as it can. */
  refusal?: string
  /** What came of the last attempt. */
  failure?: string
}

const STORAGE_KEY = 'patrolContent'

const stored = () => storage.records<HeldPatrol>(STORAGE_KEY)
const held = shallowRef(stored())

function change(step: (patrols: HeldPatrol[]) => HeldPatrol[]) {
  held.value = step(stored())
  storage.set(STORAGE_KEY, held.value.length ? held.value : undefined)
}

/** Those of whoever is signed in, oldest first. */
export const heldPatrols = () => held.value.filter(one => one.author === staffContext().userId)

export const releasePatrol = (key: string) => change(patrols => patrols.filter(one => one.key !== key))

/** Takes the place of an earlier one with the same key. */
export const holdPatrol = (patrol: Omit<HeldPatrol, 'author' | 'refusal' | 'failure'>) =>
  change(patrols => [...patrols.filter(one => one.key !== patrol.key), { ...patrol, author: staffContext().userId }])

/** Tells the pages that show patrols that the server has taken one, or a review. */
export const patrolsChanged = () => events.emit('refreshPatrolRecord')

const mark = (key: string, why: Pick<HeldPatrol, 'refusal' | 'failure'>) =>
  change(patrols => patrols.map(one => (one.key === key ? { ...one, refusal: undefined, failure: undefined, ...why } : one)))

async function attempt(key: string) {
  const patrol = heldPatrols().find(one => one.key === key)
  const { tokenObj } = staffContext()
  if (!patrol || !tokenObj || networkType() === 'none') return
  const signedOut = watchSignIn()
  try {
    const reply = answered(await postSavePatrolApi({ tokenObj, ...patrol.record }))
    if (signedOut()) return
    if (!succeeded(reply, { result_code: 1000 })) return mark(key, { refusal: wordsOf(reply) || '提交失败!' })
    releasePatrol(key)
    patrolsChanged()
    countSending(true)
  } catch {
    if (!signedOut()) mark(key, { failure: '提交失败，稍后自动重试' })
  }
}

const underWay = new Map<string, Promise<void>>()

/** Sends one that waits. Whoever asks meanwhile waits for the same attempt. */
export function sendHeldPatrol(key: string) {
  const sending = underWay.get(key) ?? attempt(key).finally(() => underWay.delete(key))
  underWay.set(key, sending)
  return sending
}

/** Each goes out on its own: one that the server stumbles over holds up no other. */
export const sendHeldPatrols = () =>
  Promise.all(heldPatrols().filter(one => one.refusal === undefined).map(one => sendHeldPatrol(one.key)))

/** Its author wants to change or delete it: it no longer goes out by itself. Returns false where it is too late for that. */
export function takeBack({ key, refusal = '已打开修改，请重新提交' }: HeldPatrol) {
  if (underWay.has(key) || !heldPatrols().some(one => one.key === key)) return false
  mark(key, { refusal })
  return true
}

onNetworkChange(sendHeldPatrols)
events.on('appShow', sendHeldPatrols)
