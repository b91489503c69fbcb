/*
 * Lets staff charge a house for one-off fees, either by adding them to its debts or through a
 * payment link. Both ways first find the house by its code within the asked estate and then build
 * a collection whose total has been checked, and a failure at either step is thrown as the reply.
 * Only the link route stores the collection, since it has to be found again by its id; the other
 * turns it into a debt at once.
 */
import { type Call, drawing, type Handlers, type House, houseOf, houses, ok, refuse, relations, stop } from '../core/index.ts'
import { addDebt, payerName, servCode } from '../state/bills.ts'
import { type CollectedItem, type Collection, collectionOf, collections, feesOf, payLink } from '../state/collections.ts'

/**
 * The ids follow the position in the list, so the third type has 73 and 903. Put new types at the
 * end, or the existing ones change their ids.
 */
const feeTypes = ['门禁卡工本费', '装修垃圾清运费', '临时停车费', '场地使用费']
  .map((fee_item_type_name, at) => ({ fee_item_type_name, fee_item_type_id: 71 + at, acct_item_type_id: 901 + at, tax_rate: 0.06 }))
/**
 * Codes also go by position, from '01' for 个 to '04' for 平方米.
 */
const specs = ['个', '次', '小时', '平方米'].map((CODE_NAME, at) => ({ CODE_NAME, CODE_VAL: `0${at + 1}` }))
const sharePicture = drawing('/images/collection/share.png', { layout: 'product', motif: 'receipt', size: [200, 200] })

/**
 * The code stands after the spread so that it replaces the one from `ok`.
 */
const done = <Result>(result?: Result) => ({ ...ok(result), code: 200 })

/**
 * The asked estate must also be one the staff member serves. Otherwise the list is empty and a
 * lookup in it finds nothing.
 */
const stewardsHouses = ({ world, staff, number }: Call) =>
  houses(world).filter(house => staff.services.includes(house.service_id) && house.service_id === number('service_id'))

/** The billing system writes rooms with four digits. */
const billingName = (house: House) => house.serv_name.replace(/\d{3}$/, '0$&')

/**
 * A valid code together with the wrong estate is refused as well, because the search covers only
 * the houses of the asked one.
 */
function askedHouse(call: Call) {
  const house = stewardsHouses(call).find(one => servCode(one) === call.text('serv_code'))
  if (!house) throw stop(refuse('未找到该房产', 500))
  return house
}

/**
 * Each price counts as the amount of its whole line and is not multiplied by the number of units.
 * Lines of 1500 and 500 need a total_price of exactly 2000. An empty list adds up to 0 and is
 * refused, like a fraction or a negative sum.
 */
function askedCollection(call: Call): Collection {
  const { serv_id, service_id } = askedHouse(call)
  const items = call.list<CollectedItem>('incidentaOrderMap')
  const total = items.reduce((sum, item) => sum + item.price, 0)
  if (!Number.isInteger(total) || total <= 0 || total !== call.number('total_price')) throw stop(refuse('收款金额有误', 500))
  const collector = call.staff.system_user_id
  return { id: call.world.newId(), serv_id, service_id, cust_id: call.number('cust_id'), collector, note: call.text('note'), total, items }
}

const service = '/web-cust/mobile/staff/billAcctCall'

export default {
  [`POST ${service}/queryStewardBuilding`](call) {
    const rows = stewardsHouses(call).map(house => ({ hourse_name: billingName(house), hourse_code: servCode(house) }))
    // The search runs on the billing system's spelling, the same one that the rows show. Filtering
    // comes before paging, so pages hold matches only.
    return done(call.page(rows.filter(row => row.hourse_name.includes(call.text('hourse_name')))).map(row => ({ ...row, room_list: [row] })))
  },

  [`POST ${service}/queryIncidentaBaseInfo`](call) {
    const { serv_id } = askedHouse(call)
    const pay_cust_list = relations(call.world).filter(one => one.serv_id === serv_id && one.state === 1)
      .map(({ cust_id }) => ({ nc_cust_id: cust_id, cust_name: payerName(call.world, cust_id) }))
    return done({ business_type: '1', pay_cust_list, fee_item_type_list: feeTypes, spec_list: specs })
  },

  [`POST ${service}/mergePayment`](call) {
    const collection = askedCollection(call)
    // The collection itself is not kept, so its id cannot be looked up afterwards.
    addDebt(call.world, collection.serv_id, collection.cust_id, feesOf(collection))
    return done()
  },

  [`POST ${service}/incidentaQrCode`](call) {
    const { world, origin, now } = call
    const collection = askedCollection(call)
    // Stored before the link is handed out, so that the id of the collection can be resolved
    // later.
    collections(world).push(collection)
    return done({ qr_code: `${origin}/tq-vaziv/#${payLink(collection, now)}`, share_pic: origin + sharePicture })
  },

  [`POST ${service}/queryIncidentaInfo`]({ world, number }) {
    const collection = collectionOf(world, number('incidenta_id'))
    if (!collection) return refuse('未找到该收款单', 500)
    const { id, serv_id, cust_id, note, total, items } = collection
    return done({
      total_price: total, serv_name: billingName(houseOf(world, serv_id)!), cust_id, cust_name: payerName(world, cust_id),
      note: note || null, pay_serial_nbr: `LX${id}`,
      list: items.map(({ fee_item_type_name, price, num_unit, fee_unit, billing_unit_name }) =>
        ({ fee_item_type_name, price, num_unit, fee_unit, billing_unit: billing_unit_name })),
    })
  },
} satisfies Handlers
