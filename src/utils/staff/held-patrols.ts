import { shallowRef } from 'vue'
import { type DecorationPatrolRecord, postPatrolDraftListApi, postSavePatrolApi } from '@/api/decoration_api'
import { accepted, listOf, Refusal, RequestFailure } from '@/config/verdict'
import { networkType, onNetworkChange } from '@/shell/device'
import { events } from '@/shell/events'
import { storage } from '@/shell/storage'
import { watchPerson } from '@/utils/requests/failure'
import { tellSent } from '@/utils/requests/sent'
import { sameId } from '@/utils/text/same-id'
import { staffContext } from './staff-context'

// Decoration patrols that were saved without a network, in a basement for instance. They wait in storage, without the
// token. They are no personal key: a sign-in that runs out must not cost a day's work. Only their author sees and sends them.
// A room has one draft: its `declare_id` says which is meant, be it here or on the server.

export interface HeldPatrol {
  /** The member of staff. */
  author: string
  serv_name: string
  create_date: string
  record: DecorationPatrolRecord
  /** It has gone out under its `patrol_id`; the reply may have got lost. */
  sent?: boolean
  /** Why it waits for its author: the server's words. Any other goes out as soon as it can. */
  refusal?: string
  /** What came of the last attempt. */
  failure?: string
}

const STORAGE_KEY = 'patrolContent'

const stored = () => storage.records<HeldPatrol>(STORAGE_KEY)
const held = shallowRef(stored())

/** The room whose patrol is being changed: it doesn't go out in its old form. */
let inHand = ''

const isOwn = (patrol: HeldPatrol) => patrol.author === staffContext().userId

/** Those of whoever is signed in, oldest first. */
export const heldPatrols = () => held.value.filter(isOwn)

export const heldPatrol = (declare_id: string) => heldPatrols().find(one => one.record.declare_id === declare_id)

function change(declare_id: string, step: (patrol: HeldPatrol) => HeldPatrol[]) {
  held.value = stored().flatMap(one => (isOwn(one) && one.record.declare_id === declare_id ? step(one) : one))
  storage.set(STORAGE_KEY, held.value.length ? held.value : undefined)
}

const mark = (declare_id: string, news: Partial<HeldPatrol>) =>
  change(declare_id, patrol => [{ ...patrol, refusal: undefined, failure: undefined, ...news }])

export const releasePatrol = (declare_id: string) => change(declare_id, () => [])

/** Takes the place of an earlier one of the same room. */
export function holdPatrol(patrol: Pick<HeldPatrol, 'serv_name' | 'create_date' | 'record'>) {
  releasePatrol(patrol.record.declare_id)
  held.value = [...held.value, { ...patrol, author: staffContext().userId }]
  storage.set(STORAGE_KEY, held.value)
  inHand = ''
}

/** Tells the pages that show patrols that the server has taken one, or a review. */
export const patrolsChanged = () => events.emit('refreshPatrolRecord')

/** Only this list tells the id of a draft; the newest comes last. */
export async function draftIds({ service_id, declare_id }: Pick<DecorationPatrolRecord, 'service_id' | 'declare_id'>) {
  const drafts = listOf(await postPatrolDraftListApi(service_id, staffContext().tokenObj), ({ patrolList }) => patrolList)
  return drafts.filter(one => sameId(one.declare_id, declare_id)).map(one => String(one.patrol_id))
}

/** The record as a draft keeps it: the inspector's own items have a code there. */
export const draftRecord = (record: DecorationPatrolRecord): DecorationPatrolRecord => ({
  ...record,
  status_cd: '-1',
  renovationContentList: record.renovationContentList.map(item => (item.content_no === '' ? { ...item, content_no: -1 } : item)),
})

/**
 * Resolves once the server has it. What goes out by itself must not be recorded twice when a reply gets lost: it becomes a
 * draft first, since that is submitted only once, and then is no draft any more.
 */
async function deliver({ record, sent }: HeldPatrol) {
  const save = async (fields: DecorationPatrolRecord) =>
    accepted(await postSavePatrolApi({ tokenObj: staffContext().tokenObj, ...fields }), { result_code: 1000 })

  let drafts = await draftIds(record)
  if (sent && !drafts.includes(record.patrol_id)) return
  if (!record.patrol_id && !drafts.length) {
    await save(draftRecord(record))
    if (record.status_cd === '-1') return
    drafts = await draftIds(record)
  }
  const patrol_id = record.patrol_id || drafts.at(-1)
  if (!patrol_id) throw new RequestFailure('The draft isn\'t listed yet')
  const named = { ...record, patrol_id }
  mark(record.declare_id, { record: named, sent: true })
  await save(named)
}

async function attempt(declare_id: string) {
  const patrol = heldPatrol(declare_id)
  if (!patrol || inHand === declare_id || !staffContext().tokenObj || networkType() === 'none') return
  const isGone = watchPerson()
  try {
    await deliver(patrol)
    releasePatrol(declare_id)
    patrolsChanged()
    tellSent()
  } catch (error) {
    if (isGone()) return
    mark(declare_id, error instanceof Refusal ? { refusal: error.message || '提交失败!' } : { failure: '提交失败，稍后自动重试' })
  }
}

const underWay = new Map<string, Promise<void>>()

/** Sends the one of a room. Whoever asks meanwhile waits for the same attempt. */
export function sendHeldPatrol(declare_id: string) {
  const sending = underWay.get(declare_id) ?? attempt(declare_id).finally(() => underWay.delete(declare_id))
  underWay.set(declare_id, sending)
  return sending
}

/** Each goes out on its own: one that the server stumbles over holds up no other. */
export const sendHeldPatrols = () =>
  Promise.all(heldPatrols().filter(one => one.refusal === undefined).map(one => sendHeldPatrol(one.record.declare_id)))

/** For the form of a room: what waits for it stays here until it is held anew, released or put down. */
export async function takeUp(declare_id: string) {
  await underWay.get(declare_id)
  inHand = declare_id
  return heldPatrol(declare_id)
}

export function putDown() {
  inHand = ''
  void sendHeldPatrols()
}

onNetworkChange(sendHeldPatrols)
events.on('appShow', sendHeldPatrols)
