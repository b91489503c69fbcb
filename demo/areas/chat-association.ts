/*
 * Lets a steward look through the estates, buildings, houses and residents they serve and tie the
 * customer of the current chat to one of these people. Binding picks somebody who already lives in
 * the house, while the other writing route finds or adds a resident and sees to the relation with
 * the house. Both end by setting `person` on the chat's contact, which is the state that the
 * chat's other routes start from. Houses are looked up among the served ones alone, so one outside
 * the steward's services counts as not found.
 */
import { addResident, estates, ok, okWechat, refuse, residentOf, type Handlers } from '../core/index.ts'
import { contactOf, dwellerOf, isReminded } from '../state/chat.ts'
import { IN_FORCE, liveRelation, relate } from '../state/households.ts'
import { dwellersOf, houseCode, servedBuildings, servedHouses } from '../state/steward-houses.ts'

// A steward ties the customer of a chat to a house: to somebody who lives there, or as a new resident.

const found = <Result>(result: Result) => ({ result_code: 1000, result_msg: 'success', result })

export default {
  'GET /web-wechat/customer/getCustomInfoByWeComParams': call => okWechat({ unionId: contactOf(call).unionId }),

  'POST /web-cust/mobile/steward/getServiceInfoBySystemCode'({ world, staff }) {
    const served = estates(world).filter(one => staff.services.includes(one.service_id))
    // The Map keeps one entry for each area, so two estates of the same area give one group with
    // two rows in `data`.
    return found([...new Map(served.map(one => [one.area_id, one.area_name]))].map(([keyId, key]) => ({
      key, keyId,
      data: served.filter(one => one.area_id === keyId).map(({ service_id, service_name }) =>
        ({ areaName: key, areaId: keyId, serviceName: service_name, serviceId: service_id, stewardId: staff.system_user_id })),
    })))
  },

  'POST /web-cust/mobile/steward/getBuildHouseListByStewardId': call => found(servedBuildings(call).map(({ build_id, build_name, houses }) => ({
    buildInfo: { buildId: build_id, buildName: build_name },
    houseInfoList: houses.map(one => ({ hourseName: one.hourse_name, buildId: build_id, hourseCode: houseCode(one), hourseId: one.hourse_id })),
  }))),

  'POST /web-cust/mobile/steward/getHouseUserListByParams': call =>
    found(dwellersOf(call.world, servedHouses(call).filter(one => houseCode(one) === call.text('hourseCode')))
      .map(({ person, person: { cust_id, cust_name, contact }, relation: { rel_type }, house }) => ({
        cust_id, cust_name, contact, relType: String(rel_type),
        billCallStatus: Number(isReminded(call.world, house.serv_id, dwellerOf(person, rel_type))),
      }))),

  'POST /web-cust/mobile/steward/getCustListByContact': call => ok(dwellersOf(call.world, servedHouses(call))
    .filter(one => one.person.cust_id === call.number('custId'))
    .map(({ person: { cust_id, cust_name, contact, sex_name } }) => ({ custId: cust_id, custName: cust_name, contact, sex_name }))),

  'POST /web-wechat/customer/bindCustomerRelation'(call) {
    const { world, number, text } = call
    // Customer id and phone number must both fit the same dweller of the chosen house. Otherwise
    // the contact stays as it was.
    const dweller = dwellersOf(world, servedHouses(call).filter(one => one.hourse_id === number('hourseId')))
      .find(({ person }) => person.cust_id === number('zizCustomerId') && person.contact === text('phoneNumber'))
    if (!dweller) return refuse('没有找到这位住户', 500)
    contactOf(call).person = dweller.person
    return okWechat()
  },

  'POST /web-wechat/user/valetHouseAuthHandle'(call) {
    const { world, text, number } = call
    const house = servedHouses(call).find(one => houseCode(one) === text('houseCode'))
    if (!house) return refuse('没有找到这套房产')
    const contact = contactOf(call)
    // The customer id is used for the lookup if there is one, the phone number otherwise. Somebody
    // new is added under the phone number when that lookup finds nobody, even if an id was sent.
    const person = residentOf(world, text('weComApplyCustId') || text('impower_contact')) ?? addResident(world, text('impower_contact'))
    // An empty field keeps the name that is already known.
    person.cust_name = text('impower_cust_name') || person.cust_name
    person.sex_name = text('impower_sex_name') || person.sex_name
    // Fills in the estate only where the person has none yet, so a second house does not change
    // it.
    person.def_service ||= house.service_id

    // Anything but 3 becomes 2, so relation type 1 cannot be given out here.
    const rel_type = number('impower_rel_type') === 3 ? 3 : 2
    const known = liveRelation(world, person, house)
    // A live relation is updated instead of getting a second one beside it. One of type 1 keeps
    // its type and state, whatever was sent.
    if (!known) relate(world, person, house.service_id, { serv_id: house.serv_id, rel_type })
    else if (known.rel_type !== 1) Object.assign(known, { rel_type, state: IN_FORCE })
    contact.person = person
    return ok()
  },
} satisfies Handlers
