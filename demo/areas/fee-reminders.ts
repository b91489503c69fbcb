/*
 * Lets stewards look up what a house owes, turn chosen months into a payment link and tick who is
 * to be reminded. Houses are searched only within the estates the steward serves, singly through
 * `askedHouse` or as table rows through `chargeRows`. The link request names months by the
 * customer ids and cycles that the bill query gave out. Ticks are stored per house and customer,
 * and are read back when the rows are next built.
 */
import {
  buildings, type Call, estates, type Handlers, type House, houses, ok, okMsg, refuse, refuseMsg, relations, residentOf, stop, type World,
} from '../core/index.ts'
import { areDue, type Bill, debtsOf, grouped, inYuan, payerName, recordPayment, servCode, totalOf } from '../state/bills.ts'
import { openCashier } from '../state/cashier.ts'
import { type Dweller, dwellerOf, isReminded, setReminded } from '../state/chat.ts'

// What stewards send from the enterprise chat: one customer's bills as a link, and reminders to many.

const stewardsHouses = ({ world, staff }: Call) => houses(world).filter(house => staff.services.includes(house.service_id))

function askedHouse(call: Call, isIt: (house: House) => boolean) {
  const house = stewardsHouses(call).find(isIt)
  // Throwing ends the whole request with this refusal, so callers can use the house without a
  // check of their own.
  if (!house) throw stop(refuseMsg('未找到该房产'))
  return house
}

/**
 * The bill query and `qrCode` must share this form, since the months sent back are matched against
 * it: payer 20001 becomes C20001.
 */
const extCustId = (payer: number) => `C${payer}`

/**
 * A fee without a late fee counts as 0. `acctItemStr` joins the bill's id and the fee's position
 * from 0, so the second fee ends in `-1`.
 */
const billMonth = (bill: Bill) => ({
  mouth_name: bill.cycle,
  mouth_charge_sum: totalOf([bill]),
  mouth_latefee_sum: bill.fees.reduce((sum, fee) => sum + (fee.lateFee ?? 0), 0),
  type_charge_sum_list: bill.fees.map((fee, at) =>
    ({ acct_item_type_name: fee.name, charge: fee.amount, latefee: fee.lateFee ?? 0, acctItemStr: `${bill.id}-${at}` })),
})

interface Customer extends Dweller {
  customerName: string
}

/** Contacts of the steward who live in a neighbour's house and don't use the app. */
const housemates: Record<number, Customer[] | undefined> = {
  561102: [{ externalUserid: 'wm-wutong', customerName: '吴桐', relType: 2 }, { externalUserid: 'wm-xiaobei', customerName: '顾小北', relType: 3 }],
}
const WITHOUT_CONTACTS = 561104

/**
 * Only relations with state 1 count, followed by the extra housemates: house 561102 gets two more.
 * The house in `WITHOUT_CONTACTS` stays empty whatever its relations are.
 */
const customersOf = (world: World, servId: number): Customer[] => (servId === WITHOUT_CONTACTS
  ? []
  : relations(world).filter(one => one.serv_id === servId && one.state === 1)
      .map(({ cust_id, rel_type }) => ({ ...dwellerOf(residentOf(world, cust_id)!, rel_type), customerName: payerName(world, cust_id) }))
      .concat(housemates[servId] ?? []))

function chargeRow(world: World, house: House) {
  const customers = customersOf(world, house.serv_id)
    .map(customer => ({ ...customer, checked: isReminded(world, house.serv_id, customer) }))
  // The names and the recipient list cover ticked customers only, while `relationHouseCustomers`
  // carries them all. With nobody ticked, `chargeName` is null.
  const recipients = customers.filter(customer => customer.checked)
  return {
    id: house.serv_id,
    houseName: `${buildings(world).find(one => one.build_id === house.build_id)?.build_name}${house.hourse_name}`,
    houseVaziv: house.cust_name,
    chargeName: recipients.map(one => one.customerName).join('、') || null,
    chargeFee: inYuan(totalOf(debtsOf(world, house.serv_id))),
    chargeObjList: recipients.map(({ externalUserid, customerName }) => ({ externalUserid, customerName, remark: null })),
    relationHouseCustomers: customers,
  }
}

function chargeRows(call: Call, isListed: (house: House) => unknown = () => true) {
  const { world, text, number, page } = call
  const buildIds = text('buildIds').split(',').map(Number)
  // The search runs on finished rows because it also looks at the recipients' names, and before
  // paging so that pages hold matches only. An empty key matches every row.
  const rows = stewardsHouses(call).filter(house => house.service_id === number('serviceId') && buildIds.includes(house.build_id) && isListed(house))
    .map(house => chargeRow(world, house))
    .filter(row => [row.houseName, row.houseVaziv, row.chargeName].some(words => words?.includes(text('searchKey'))))
  return { ...ok(), data: page(rows) }
}

const steward = '/web-cust/mobile/steward'
const charges = '/web-wechat/steward/customerCharge'

export default {
  [`POST ${steward}/queryBillAcctItemDetails`](call) {
    const debts = debtsOf(call.world, askedHouse(call, house => servCode(house) === call.text('ext_house_id')).serv_id)
    if (!debts.length) return refuseMsg('该房产暂无欠费', '1100')
    // One entry for each payer, as the bills of a house can have different payers. The months are
    // in the reverse of the order `debtsOf` gives.
    return okMsg(grouped(debts, bill => bill.pay_cust_id).map(([payer, bills]) => ({
      custName: payerName(call.world, payer), extCustId: extCustId(payer),
      all_mouth_charge_sum: totalOf(bills), mouth_charge_sum_list: bills.map(billMonth).reverse(),
    })))
  },

  [`POST ${steward}/qrCode`](call) {
    const { world, text, number } = call
    const { serv_id } = askedHouse(call, house => house.serv_id === number('serv_id'))
    const months = text('share_arry').split(',')
    const bills = debtsOf(world, serv_id).filter(bill => months.includes(extCustId(bill.pay_cust_id) + bill.cycle))
    // Each month is a customer id with the cycle straight after it. If one of three has been paid
    // since, only two bills are found and no link is made.
    if (bills.length < months.length) return refuseMsg('账单已发生变化，请刷新后重试')
    // This runs later, at the cashier, so it asks again whether the bills are due; those settled
    // in the meantime aren't recorded twice.
    const pay = () => (areDue(world, bills) ? recordPayment(world, bills, '微信支付') : undefined)
    return { ...okMsg('success'), qr_code: openCashier(call, { servId: serv_id, amount: totalOf(bills), pay }) }
  },

  [`POST ${steward}/getStewardInnerCustServices`]: ({ world, staff }) => ok(estates(world)
    .filter(one => staff.services.includes(one.service_id)).map(one => ({ serviceId: one.service_id, serviceName: one.service_name }))),

  // Asking for an estate the steward doesn't serve gives an empty list, not a refusal.
  [`POST ${steward}/getStewardBuildData`]: ({ world, staff, number }) => ok(buildings(world)
    .filter(one => one.service_id === number('serviceId') && staff.services.includes(one.service_id))
    .map(one => ({ buildId: one.build_id, buildName: one.build_name }))),

  /** Who can be reminded now: a house that owes nothing isn't there. */
  [`POST ${charges}/list`]: call => chargeRows(call, house => debtsOf(call.world, house.serv_id).length),
  // Unlike the list above, this one includes houses that owe nothing.
  [`POST ${charges}/commonChargeList`]: call => chargeRows(call),

  [`POST ${charges}/batchSave`](call) {
    for (const row of call.list<{ id: number, relationHouseCustomers: Customer[] }>()) {
      // Rows are stored one after another, so a house that isn't found ends the request with the
      // earlier rows already saved.
      const { serv_id } = askedHouse(call, house => house.serv_id === row.id)
      const ticked = row.relationHouseCustomers.map(one => one.externalUserid)
      // Goes through the house's own customers rather than those sent: anyone not ticked is
      // cleared, and an unknown id has no effect.
      for (const one of customersOf(call.world, serv_id)) setReminded(call.world, serv_id, one, ticked.includes(one.externalUserid))
    }
    return ok()
  },

  // The sending account must be the caller's own, and at least one recipient is needed.
  [`POST ${charges}/addMsgTemplate`]: ({ staff, text, list }) =>
    (text('weUserAccount') === staff.system_user_code && list('externalUserid').length ? ok() : refuse('请选择催费对象')),
} satisfies Handlers
