/*
 * Manages who belongs to which house: residents list, choose, leave or apply for houses, and
 * owners approve, add or remove the others. It all rests on the relations kept in the world, whose
 * state moves from WAITING to IN_FORCE or REFUSED. ownRelations gives the caller's side and
 * household the owner's side, and handlers pick the relation to change from these two, which also
 * settles what the caller may touch. The row functions shape relations for the replies.
 */
import {
  addResident, estateOf, houseOf, houses, okMsg, projectsOf, refuseMsg, relations, residentOf,
  type Call, type Handler, type Handlers, type Relation, type World,
} from '../core/index.ts'
import { houseRelations, IN_FORCE, liveRelation, REFUSED, relate, WAITING } from '../state/households.ts'

const ownRelations = ({ world, person }: Call, state: number) =>
  houseRelations(world).filter(one => one.cust_id === person.cust_id && one.state === state)

/** The relations of other people to the houses that the signed-in person owns. */
const household = ({ world, person }: Call, state: number) => houseRelations(world)
  .filter(one => one.state === state && one.cust_id !== person.cust_id && houseOf(world, one.serv_id)!.cust_id === person.cust_id)

/**
 * Needs the very object held in relations, because indexOf compares by identity; for a copy it
 * gives -1, and splice would then remove the last relation.
 */
const drop = (world: World, relation: Relation) => relations(world).splice(relations(world).indexOf(relation), 1)

/**
 * The stored lease is a bare date, and midnight is added for the page. sentLease does the reverse
 * by keeping the first ten characters, and turns an empty entry into undefined, which comes out
 * here as null.
 */
const leaseOf = ({ lease_term_date }: Relation) => (lease_term_date ? `${lease_term_date} 00:00:00` : null)
const sentLease = ({ text }: Call) => text('lease_term_date').slice(0, 10) || undefined

/**
 * The assertion relies on the relation having a known house, so relations of visitors, which carry
 * no serv_id, must not be passed in.
 */
function houseRow(world: World, { rel_id, cust_id, serv_id, rel_type, default_serv }: Relation) {
  const { serv_name, build_id, hourse_id } = houseOf(world, serv_id)!
  return { rel_id, cust_id, serv_id, serv_name, build_id, ext_obj_id: hourse_id, rel_type, default_serv }
}

/**
 * If the resident is not found, the personal fields stay undefined and the row is still returned.
 */
function memberRow(world: World, relation: Relation) {
  const { cust_id, cust_name, contact, sex_name } = residentOf(world, relation.cust_id) ?? {}
  return { rel_id: relation.rel_id, rel_type: relation.rel_type, cust_id, cust_name, contact, sex_name, lease_term_date: leaseOf(relation) }
}

/**
 * The household fields describe the applicant and the vaziv fields the customer recorded on the
 * house. privilege_id is the rel_id, which identitySubmit gets back to find the request.
 */
function requestRow(world: World, relation: Relation) {
  const { cust_id, cust_name, contact, lease_term_date } = memberRow(world, relation)
  const house = houseOf(world, relation.serv_id)!
  return {
    privilege_id: relation.rel_id, apply_type: String(relation.rel_type), apply_source: '1', lease_term_date,
    household_cust_id: cust_id, household_cust_name: cust_name, household_cust_contact: contact,
    service_id: house.service_id, serv_id: house.serv_id, serv_name: house.serv_name,
    vaziv_cust_id: house.cust_id, vaziv_cust_name: house.cust_name, vaziv_contact: house.contact,
  }
}

const declined = (result_msg: string) => ({ code: '1001', result_msg })

/** A visitor needs nobody's approval. */
function joinAsVisitor({ world, person, number }: Call) {
  const service_id = number('inp_service_id')
  if (!estateOf(world, service_id)) return declined('请选择小区')
  // An estate the person already has, whether through a house or as a visitor, is not added twice.
  if (projectsOf(world, person).some(one => one.service_id === service_id)) return declined('您已添加过该小区')
  relate(world, person, service_id, {})
  return { code: '0000', result_msg: '添加成功' }
}

function applyForHouse({ world, person, number, text }: Call) {
  const house = houses(world).find(one => one.hourse_id === number('inp_hourse_id'))
  if (!house) return declined('请选择要认证的房产')
  // A house without a contact is refused outright, so an empty entry cannot pass by matching an
  // empty contact.
  if (!house.contact || house.contact !== text('inp_contact')) return declined('业主预留手机号不正确')
  if (liveRelation(world, person, house)) return declined('您已申请过该房产，请勿重复提交')
  // Who has no estate yet waits in this one as its visitor.
  if (!projectsOf(world, person).length) relate(world, person, house.service_id, {})
  // Type 3 is kept and any other type becomes 2, so nobody can apply as type 1. The relation waits
  // until the owner answers through identitySubmit.
  relate(world, person, house.service_id, { serv_id: house.serv_id, rel_type: number('inp_rel_type') === 3 ? 3 : 2, state: WAITING })
  // An application reports success as 1000, whereas joining as a visitor reports 0000.
  return { code: '1000', result_msg: '提交成功' }
}

/** The houses service does five things, by `type`. */
const byType: Record<number, Handler | undefined> = {
  1: call => ({ dataList: call.page(ownRelations(call, IN_FORCE)).map(one => houseRow(call.world, one)) }),

  2(call) {
    const own = ownRelations(call, IN_FORCE)
    // This check must come before the loop: with an unknown id, the loop would set all of the
    // person's houses to 0 and leave none as default.
    if (!own.some(one => one.rel_id === call.number('rel_id'))) return declined('房产不存在')
    for (const one of own) one.default_serv = one.rel_id === call.number('rel_id') ? 1 : 0
    return { code: '0000' }
  },

  4(call) {
    const relation = ownRelations(call, IN_FORCE).find(one => one.rel_id === call.number('rel_id'))
    // A relation of type 1 cannot be removed here, nor can one that is still waiting, since just
    // those in force are searched.
    if (!relation || relation.rel_type === 1) return declined('该房产关系不能删除')
    drop(call.world, relation)
    return { code: '0000' }
  },

  // reverse works on the new array made by filter, so the stored order is untouched. rel_type is
  // blanked and the type sent as text in apply_type instead.
  5: call => ({
    dataList: call.page(ownRelations(call, call.number('state')).reverse())
      .map(one => ({ ...houseRow(call.world, one), rel_type: null, apply_type: String(one.rel_type) })),
  }),

  8: call => (call.number('inp_rel_type') === 4 ? joinAsVisitor(call) : applyForHouse(call)),
}

const inEstate = (call: Call) => (one: Relation) => one.service_id === call.number('service_id')

/**
 * A type missing from byType yields undefined through the optional call and ends in the refusal.
 */
export default {
  'POST /web-cust/mobile/cust/queryMyHouse': call => byType[call.number('type')]?.(call) ?? declined('暂不支持该操作'),

  'POST /web-cust/mobile/cust/houseImpower/queryHouseImpowerListWithCust': call =>
    okMsg(call.page(ownRelations(call, IN_FORCE).filter(inEstate(call))).map(own => ({
      ...houseRow(call.world, own),
      impowerDetail: household(call, IN_FORCE).filter(one => one.serv_id === own.serv_id).map(one => memberRow(call.world, one)),
    }))),

  'POST /web-cust/mobile/cust/houseImpower/queryHouseholdInfo': call =>
    okMsg(household(call, call.number('state')).filter(inEstate(call)).reverse().map(one => requestRow(call.world, one))),

  'POST /web-cust/mobile/cust/houseImpower/identitySubmit'(call) {
    // household limits the search to waiting requests for the caller's own houses. A request that
    // was already answered is no longer found, so it cannot be decided twice.
    const request = household(call, WAITING).find(one => one.rel_id === call.number('household_privilege_id'))
    if (!request) return refuseMsg('该申请已处理')
    // Just 2000 approves; any other status, even an empty one, refuses.
    request.state = call.text('household_status_cd') === '2000' ? IN_FORCE : REFUSED
    // Replaces the lease on the request, so an answer without a date clears it.
    request.lease_term_date = sentLease(call)
    return okMsg('处理成功')
  },

  'POST /web-cust/mobile/cust/houseImpower/addSubmit'(call) {
    const { world, text, number } = call
    const house = houseOf(world, text('serv_id'))
    // An unknown house gives undefined here, which differs from the caller's id and so gets the
    // same refusal.
    if (house?.cust_id !== call.person.cust_id) return refuseMsg('只有业主可以添加住户')
    // The name and sex that were sent are used just for a newly added resident; someone already
    // known keeps their own.
    const person = residentOf(world, text('impower_contact'))
      ?? Object.assign(addResident(world, text('impower_contact')), { cust_name: text('impower_cust_name'), sex_name: text('impower_sex_name') })
    const known = liveRelation(world, person, house)
    // If that person's own request is still waiting, the reply carries the request as an object in
    // result_msg, so that the owner can deal with it instead of adding a second relation.
    if (known) return known.state === WAITING ? { result_code: '1100', result_msg: requestRow(world, known) } : refuseMsg('该住户已在此房产中')
    const rel_type = number('impower_rel_type') === 3 ? 3 : 2
    // No state is passed, unlike in applyForHouse, so the relation starts in whatever state relate
    // gives by default.
    relate(world, person, house.service_id, { serv_id: house.serv_id, rel_type, lease_term_date: sentLease(call) })
    return okMsg('添加住户成功')
  },

  'POST /web-cust/mobile/cust/houseImpower/deleteImpower'(call) {
    // household leaves out the caller's own relations, so owners cannot remove themselves this
    // way.
    const member = household(call, IN_FORCE).find(one => one.rel_id === call.number('rel_id'))
    if (!member) return refuseMsg('该住户不存在')
    drop(call.world, member)
    return okMsg('删除成功')
  },
} satisfies Handlers
