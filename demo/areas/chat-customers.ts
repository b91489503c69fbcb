/*
 * Tells a steward who the customer of the current chat is, which houses belong to them and what is
 * owed and reported there, and stores the steward's remarks and reminder choice. The customer
 * routes start from the chat's contact, whose person is missing until somebody has been linked.
 * The pairs of house and relation found for that person feed the lists, the amounts and the
 * reminder status. Reminders are kept by house and dweller, so one choice for the customer is
 * written to several places and read back from them.
 */
import { buildings, drawings, estateOf, ok, okWechat, refuse, relationNames, type Call, type Handlers } from '../core/index.ts'
import { debtsOf, inYuan, servCode, totalOf } from '../state/bills.ts'
import { type Contact, contactOf, dwellerOf, housesOf, isReminded, setReminded } from '../state/chat.ts'
import { repairs } from '../state/repairs.ts'

// What a steward knows of the customer of the current chat.

drawings('/images/wechat', 'blue', {
  'relatedRealEstate.png': { layout: 'product', motif: ['house', 'key'], size: [500, 400] },
  'reportForRepair.png': { layout: 'product', motif: 'hammer-and-wrench', size: [500, 400] },
  'queryProgress.png': { layout: 'product', motif: 'clipboard', size: [500, 400] },
  'pay.png': { layout: 'product', motif: 'credit-card', size: [500, 400] },
})

/**
 * One row for each pair of house and relation. The person may be missing here, as in
 * billCallStatus, which counts on housesOf giving no pairs in that case.
 */
const relationCustomers = (call: Call, { person, externalUserId }: Contact) => housesOf(call, person).map(({ house, relation }) =>
  ({ externalUserid: externalUserId, customerId: relation.cust_id, servId: house.serv_id, remark: null }))

/** 1 for one who gets the fee reminders of any house. */
const billCallStatus = (call: Call, { person }: Contact) =>
  Number(housesOf(call, person).some(({ house, relation }) => isReminded(call.world, house.serv_id, dwellerOf(person!, relation.rel_type))))

export default {
  'GET /web-wechat/customer/getCustomerInfoByUserIdAndExternalUserid'(call) {
    const { world, staff } = call
    const contact = contactOf(call)
    const { person } = contact
    if (!person) return refuse('该客户尚未关联', 500)
    const houses = housesOf(call, person)
    // A linked person without a house is a success with null, unlike the refusal for an unlinked
    // contact. This has to come before the first house is read below.
    if (!houses.length) return okWechat(null)
    // The first house decides the estate named at the top of the reply, even if the others lie
    // elsewhere.
    const { service_id, service_name } = estateOf(world, houses[0].house.service_id)!
    return okWechat({
      cust_id: person.cust_id, cust_name: person.cust_name, contact: person.contact, billCallStatus: billCallStatus(call, contact),
      service_id, serviceId: service_id, serviceName: service_name,
      system_user_id: staff.system_user_id, system_user_name: staff.staff_name, system_user_code: staff.system_user_code,
      relationCustomers: relationCustomers(call, contact),
      relList: houses.map(({ house, house: { serv_id, serv_name, build_id, hourse_name }, relation }) => ({
        serv_id, serv_name, build_id, hourse_name, serv_code: servCode(house), customerId: person.cust_id, relType: String(relation.rel_type),
        build_name: buildings(world).find(one => one.build_id === build_id)?.build_name,
      })),
    })
  },

  'GET /web-wechat/user/getCustomerInfo'(call) {
    const { world, origin } = call
    const contact = contactOf(call)
    const { id, person, remarkName, phone, description } = contact
    // The number of repairs includes those of any status, and the amount sums up the debts of the
    // house, not of this person alone.
    const myHouseList = housesOf(call, person).map(({ house: { serv_id, serv_name }, relation: { rel_type } }) => ({
      serv_id, serv_name, relType: rel_type, relTypeValue: relationNames[rel_type],
      houseReportEventNumber: repairs(world).filter(one => one.serv_id === serv_id && one.event_type === '1').length,
      houseAmountOwed: inYuan(totalOf(debtsOf(world, serv_id))),
    }))
    // An unlinked contact is answered too, with null for avatar, gender and customer name. The
    // flag goes by the houses, so a linked person without one also counts as 未关联.
    return okWechat({
      id, userName: remarkName, phone, description, billCallStatus: billCallStatus(call, contact), myHouseList,
      avatar: person?.head_portrait ? new URL(person.head_portrait, origin).href : null,
      gender: person?.sex_name ?? null,
      customerName: person?.cust_name ?? null,
      relationFlag: myHouseList.length ? '已关联' : '未关联',
      relationCustomers: relationCustomers(call, contact),
    })
  },

  'POST /web-wechat/user/editCustomer'(call) {
    const { staff, text } = call
    const contact = contactOf(call)
    // Both the steward's code and the contact's id must belong to the current chat, so an edit
    // meant for another chat is refused before anything changes.
    if (text('weUserAccount') !== staff.system_user_code || call.number('id') !== contact.id) return refuse('没有找到这位客户', 500)
    // An emptied phone or description is stored as null, an emptied remark name as the empty text.
    Object.assign(contact, { remarkName: text('remarkName'), phone: text('phone') || null, description: text('description') || null })
    return okWechat()
  },

  'POST /web-wechat/steward/customerCharge/editCommonCollectionObjStatus'(call) {
    const { person } = contactOf(call)
    const houses = housesOf(call, person)
    if (!person || !houses.length) return refuse('该客户尚未关联房产')
    // Applies one choice to all the houses: with two houses and status 1 both get reminders, and
    // any other status turns both off. The relation type goes into the key, so it must be passed
    // as billCallStatus does when it reads.
    for (const { house, relation } of houses)
      setReminded(call.world, house.serv_id, dwellerOf(person, relation.rel_type), call.number('status') === 1)
    return ok()
  },

  'POST /web-wechat/opt/record/add': ({ staff }) => okWechat(staff.system_user_id),
} satisfies Handlers
