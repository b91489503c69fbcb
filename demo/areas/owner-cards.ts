/*
 * Takes a card for an estate from application to hand-out. A house owner applies, staff approve or
 * refuse, and a control hands out the approved cards, so a card goes from waiting to approved or
 * refused, and from approved to handedOut. The cards live in one list in the world; residents see
 * their own through `ownHouses` or their `cust_id`, staff see those of their estates through
 * `estateCards`.
 */
import { type Call, control, dateTime, type Handlers, houses, ok, okRows, refuse } from '../core/index.ts'
import { configTable } from '../state/config-tables.ts'
import { cardRelations, cardStates, cardTitle, ownerCards, type OwnerCard } from '../state/owner-cards.ts'

configTable('cust_10', 'sex', { 1: '男', 2: '女' })
configTable('bill_vaziv_card', 'vaziv_relation', cardRelations)

control('card/hand-out', { title: '发放已通过的业主卡' }, ({ world }) => {
  // Collected before the loop, which changes the very state this filter asks for; the answer can
  // then still count them.
  const approved = ownerCards(world).filter(one => one.state === 'approved')
  for (const card of approved) card.state = 'handedOut'
  return { cards: approved.length }
})

/**
 * `state` and `refusal` do not leave as fields of their own. The client sees them only as the
 * status name, with the reason for a refusal after a colon.
 */
const record = ({ state, refusal, ...card }: OwnerCard) =>
  ({ ...card, status_name: cardStates[state].status_name + (refusal ? `：${refusal}` : '') })

const ownHouses = ({ world, person, number }: Call) =>
  houses(world).filter(one => one.cust_id === person.cust_id && one.service_id === number('service_id'))

/** Those of the estate that the request names, if the member of staff works for it. */
const estateCards = ({ world, staff, number }: Call) =>
  ownerCards(world).filter(one => one.service_id === number('service_id') && staff.services.includes(one.service_id))

/**
 * Searches within `estateCards`, so the request must name the estate as well as the card, and a
 * card of an estate the member of staff does not work for counts as not found.
 */
const named = (call: Call) => estateCards(call).find(one => one.card_id === call.number('card_id'))

/**
 * A tab other than 1 to 3 yields undefined, which the list route's `?.` turns into an empty list.
 */
const statesByTab: Record<string, OwnerCard['state'][] | undefined> = { 1: ['waiting'], 2: ['approved', 'refused'], 3: ['handedOut'] }

export default {
  'POST /web-cust/mobile/cust/billVazivCard/queryServInfoByCustId': call =>
    okRows(ownHouses(call).map(({ serv_id, serv_name }) => ({ serv_id, serv_name }))),

  'POST /web-cust/mobile/cust/billVazivCard/insertBillVazivCard'(call) {
    const { world, text, number, now } = call
    // Looks only among the person's own houses in the requested estate; someone else's `serv_id`
    // finds nothing and ends in the refusal below.
    const house = ownHouses(call).find(one => one.serv_id === number('serv_id'))
    if (!house) return { status: 'fail', message: '只有业主可以申请业主卡' }
    const { serv_name, service_id, cust_id } = house
    // Only a waiting application for the same house and contact blocks a new one. After a decision
    // the same person may be applied for again.
    if (ownerCards(world).some(one => one.state === 'waiting' && one.serv_name === serv_name && one.contact === text('contact')))
      return { status: 'fail', message: '该用卡人已有申请正在审批，请勿重复提交' }
    // Added at the front, so the latest application leads the lists without sorting. A relation
    // code missing from `cardRelations` is stored as an empty string.
    ownerCards(world).unshift({
      card_id: world.newId(), card_title: cardTitle(serv_name, text('use_user')), service_id, cust_id, serv_name,
      cust_name: text('use_user'), sex: number('sex'), vaziv_relation: cardRelations[text('vaziv_relation')] ?? '', contact: text('contact'),
      note: text('note'), picture: text('picture'), app_privilege: number('app_privilege'), create_date: dateTime(now), state: 'waiting',
    })
    return { status: 'success', message: '提交成功' }
  },

  'POST /web-cust/mobile/cust/billVazivCard/queryBillVazivCardList'({ world, person, number, text, page }) {
    const own = ownerCards(world).filter(one => one.cust_id === person.cust_id && one.service_id === number('service_id'))
    // With a `card_id` this is the detail view: a list of one or none, with the reason for a
    // refusal included.
    if (text('card_id')) return okRows(own.filter(one => one.card_id === number('card_id')).map(record))
    const wanted = own.filter(one => !text('handleType') || cardStates[one.state].handle === text('handleType'))
    // Clearing `refusal` on a copy leaves the plain status name in the list and keeps the reason
    // on the stored card.
    return okRows(page(wanted).map(card => record({ ...card, refusal: undefined })))
  },

  'POST /web-cust/mobile/staff/billVazivCard/list': call =>
    ok(call.page(estateCards(call).filter(one => statesByTab[call.text('tabType')]?.includes(one.state))).map(record)),

  'POST /web-cust/mobile/staff/billVazivCard/detail'(call) {
    const card = named(call)
    return card ? ok(record(card)) : refuse('申请不存在')
  },

  'POST /web-cust/mobile/staff/billVazivCard/decide'(call) {
    const card = named(call)
    // Also true when no card was found. A decision is final, since a card leaves 'waiting' only
    // once.
    if (card?.state !== 'waiting') return refuse('该申请已处理')
    // Only the boolean `true` approves; any other value, or none, refuses the card with `note` as
    // the reason.
    Object.assign(card, call.fields.approved === true ? { state: 'approved' } : { state: 'refused', refusal: call.text('note') })
    return ok()
  },
} satisfies Handlers
