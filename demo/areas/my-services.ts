/*
 * Gathers what a resident has asked for from five separate stores into one list of `Demand` rows,
 * so that the request pages can filter, count and page them alike. Five mappers bring the stored
 * records into the common shape, `demandsOf` joins them and keeps the person's own rows for the
 * requested estate, and the routes count the result or give its fields the names their page
 * expects. No list is kept between calls; it is built from the world again at each one.
 */
import { type Call, type Handlers, okMsg, okRows, type World } from '../core/index.ts'
import { cardStates, ownerCards } from '../state/owner-cards.ts'
import { passStatusNames, releasePasses } from '../state/release-passes.ts'
import { repairs, type RepairStatus } from '../state/repairs.ts'
import { residentStatus, vacancies } from '../state/vacancies.ts'
import { appointments, appointmentStatus } from '../state/visits.ts'

/**
 * The tab a row belongs to. The empty string means none, so such a row appears only when the
 * request names no `handleType`.
 */
type HandleType = '' | 'dcl' | 'clz' | 'dfk' | 'dpj'

/** A resident sees four states; waiting for acceptance is a part of the work. */
const handled: Partial<Record<RepairStatus, HandleType>> = { 900: 'dcl', 1000: 'dcl', 1100: 'clz', 1200: 'clz', 1400: 'dpj' }

/**
 * `id` holds the record's own key, whatever it was called in its store; routes whose page wants
 * the old name rename it on the way out.
 */
interface Demand {
  id: number
  type: 'tsbs' | 'yzk' | 'fkyy' | 'fxt' | 'kzf'
  event_type?: '1' | '2'
  title: string
  status_name: string
  status_cd?: RepairStatus
  create_date: string
  cust_id: number
  service_id: number
  handle: HandleType
}

/**
 * A status missing from `handled` gets the empty handle. A repair at 1100 lands under 'clz', for
 * example.
 */
const workEvents = (world: World): Demand[] => repairs(world).map(one => ({
  id: one.event_id,
  type: 'tsbs',
  event_type: one.event_type,
  title: one.event_content,
  status_name: one.status_name,
  status_cd: one.status_cd,
  create_date: one.create_date,
  cust_id: one.create_user,
  service_id: one.service_id,
  handle: handled[one.status_cd] ?? '',
}))

const passes = (world: World) => releasePasses(world).map((one): Demand => ({
  id: one.release_id,
  type: 'fxt',
  title: one.release_title,
  status_name: passStatusNames[one.status_cd],
  create_date: one.create_date,
  cust_id: one.cust_id,
  service_id: one.service_id,
  handle: '',
}))

/**
 * Spreading `cardStates[state]` supplies both `status_name` and `handle`, so the tab of a card
 * follows from its state.
 */
const cards = (world: World) => ownerCards(world).map(({ card_id, card_title, state, create_date, cust_id, service_id }): Demand =>
  ({ id: card_id, type: 'yzk', title: card_title, ...cardStates[state], create_date, cust_id, service_id }))

/**
 * The status is worked out by `appointmentStatus` at each call, since it needs the world as well
 * as the appointment.
 */
const visits = (world: World) => appointments(world).map((one): Demand => ({
  id: one.bespeak_id,
  type: 'fkyy',
  title: `${one.visitor_name} ${one.visitor_number}人`,
  status_name: appointmentStatus(world, one),
  create_date: one.create_date,
  cust_id: one.cust_id,
  service_id: one.service_id,
  handle: '',
}))

/**
 * `residentStatus` supplies the two fields not written here, `status_name` and `handle`.
 */
const vacantRooms = (world: World) => vacancies(world).map((one): Demand => ({
  id: one.room_apply_id,
  type: 'kzf',
  title: `空置房减免申请：${one.house.serv_name}`,
  create_date: one.create_date,
  cust_id: one.house.cust_id,
  service_id: one.house.service_id,
  ...residentStatus(one),
}))

/** What the signed-in person has asked for in this estate, newest first. */
const demandsOf = ({ world, person, number, text }: Call) => [workEvents, passes, cards, visits, vacantRooms]
  .flatMap(kind => kind(world))
  .filter(one => one.cust_id === person.cust_id && one.service_id === number('service_id'))
  .filter(one => !text('handleType') || one.handle === text('handleType'))
  .sort((one, other) => other.create_date.localeCompare(one.create_date))

/**
 * `event_type` is compared even when left out. `only('fxt')` therefore matches passes, which carry
 * none, while work events need theirs named, as in `only('tsbs', '1')`.
 */
const only = (type: Demand['type'], event_type?: string) => (one: Demand) => one.type === type && one.event_type === event_type

/**
 * The type filter runs before paging; the other way round, pages would come out short.
 */
const rows = (call: Call, ...kind: Parameters<typeof only>) => call.page(demandsOf(call).filter(only(...kind)))

export default {
  'POST /web-cust/mobile/cust/new/record/qryAllRecords'(call) {
    // Each of the four counts builds the list again. Rows with an empty handle fall into none of
    // them, so the sum can be lower than the length of the whole list.
    const count = (handle: HandleType) => demandsOf(call).filter(one => one.handle === handle).length
    return { pending_count: count('dcl'), processing_count: count('clz'), wait_pay_count: count('dfk'), wait_evaluate_count: count('dpj') }
  },

  'POST /web-cust/mobile/cust/new/workevent/queryAllSqRecords'(call) {
    const all = demandsOf(call)
    // These counts share the list fetched once above, so they agree with `allRecords`.
    const count = (...kind: Parameters<typeof only>) => all.filter(only(...kind)).length
    return {
      allRecords: all.length,
      bsbxRecords: count('tsbs', '1'),
      tsRecords: count('tsbs', '2'),
      yzkRecords: count('yzk'),
      fkyyRecords: count('fkyy'),
      fxtRecords: count('fxt'),
      kzfRecords: count('kzf'),
    }
  },

  'POST /web-cust/mobile/cust/new/workevent/custAllDemand': call => okRows(call.page(demandsOf(call))),

  'POST /web-cust/mobile/cust/new/workevent/workEventQueryList': call => okRows(rows(call, 'tsbs', call.text('event_type'))
    .map(({ id, title, ...row }) => ({ ...row, event_id: id, event_content: title }))),

  'POST /web-cust/mobile/cust/queryReleaseBarInfo': call => okMsg(rows(call, 'fxt')
    .map(({ title, create_date, ...row }) => ({ ...row, release_title: title, create_date: new Date(create_date).getTime() }))),

  'POST /web-cust/mobile/vacantRoomApplyByVaziv/getVazivApplyList': call => okRows(rows(call, 'kzf')),
} satisfies Handlers
