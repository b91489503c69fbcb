import { shallowRef } from 'vue'
import { type DecorationPatrolRecord, postSavePatrolApi } from '@/api/decoration_api'
import type { ResultMsgReply } from '@/api/replies'
import { type RequestFailure, succeeded, wordsOf } from '@/config/verdict'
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
  /** The server's words. A refused patrol waits for its author, not for the network. */
  refusal?: string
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
export const holdPatrol = (patrol: Omit<HeldPatrol, 'author' | 'refusal'>) =>
  change(patrols => [...patrols.filter(one => one.key !== patrol.key), { ...patrol, author: staffContext().userId }])

/** Tells the pages that show patrols that the server has taken one, or a review. */
export const patrolsChanged = () => events.emit('refreshPatrolRecord')

const nextToSend = () => heldPatrols().find(one => one.refusal === undefined)

async function sendAll() {
  for (let next = nextToSend(); next; next = nextToSend()) {
    const { key, record } = next
    const { tokenObj } = staffContext()
    if (!tokenObj || networkType() === 'none') return
    const signedOut = watchSignIn()
    const reply = await postSavePatrolApi({ tokenObj, ...record })
      // A record that the server stumbles over must not hold up those behind it: its author may look at it.
      .catch((error: RequestFailure): Partial<ResultMsgReply<string>> | undefined => (error.status === 500 ? {} : undefined))
    // Nothing heard, or the server is away: it stays first in line, for the next occasion.
    if (!reply || signedOut()) return
    if (succeeded(reply, { result_code: 1000 })) {
      releasePatrol(key)
      patrolsChanged()
      countSending(true)
    } else {
      change(patrols => patrols.map(one => (one.key === key ? { ...one, refusal: wordsOf(reply) || '提交失败!' } : one)))
    }
  }
}

let sending: Promise<void> | undefined

/** Sends what waits, one after the other. Whoever asks meanwhile waits for the same round. */
export const sendHeldPatrols = () => (sending ??= sendAll().finally(() => (sending = undefined)))

onNetworkChange(sendHeldPatrols)
events.on('appShow', sendHeldPatrols)
