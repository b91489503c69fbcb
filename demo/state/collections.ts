import { type Call, daysLater, slice, type World } from '../core/index.ts'
import { type Fee, newBill, recordPayment } from './bills.ts'
import { openCashier, paymentStarts } from './cashier.ts'

// Extra fees that a steward collects at once, by a link. Amounts are in fen.

export interface CollectedItem {
  fee_item_type_name: string
  billing_unit_name: string
  num_unit: number
  fee_unit: number
  price: number
}

export interface Collection {
  id: number
  serv_id: number
  service_id: number
  cust_id: number
  /** The steward's `system_user_id`. */
  collector: number
  note: string
  total: number
  items: CollectedItem[]
  paid?: true
}

export const collections = slice<Collection[]>('collections', () => [{
  id: 74_001, serv_id: 561101, service_id: 561, cust_id: 20001, collector: 9001, note: '补办门禁卡', total: 4000,
  items: [{ fee_item_type_name: '门禁卡工本费', billing_unit_name: '个', num_unit: 2, fee_unit: 2000, price: 4000 }],
}])

/** The page of the web start on which it is paid. The link is good for a day. */
export function payLink({ id, serv_id, service_id, collector }: Collection, now: Date) {
  const query = new URLSearchParams({
    qr_code_invalid_timeInMillis: String(daysLater(now, 1).getTime()), service_id: String(service_id), incidenta_id: String(id),
    serv_id: String(serv_id), create_scan_user: String(collector), scanFlag: '1',
  })
  return `/page_sporadicCollection/sporadicPay?${query}`
}

export const feesOf = ({ items }: Collection): Fee[] => items.map(item => ({ name: item.fee_item_type_name, amount: item.price }))

export const collectionOf = (world: World, id: number) => collections(world).find(one => one.id === id)

/** The bill gateway's answer to whoever holds the link; nobody is signed in. */
export function payCollection(call: Call) {
  const { world, number } = call
  const collection = collectionOf(world, number('incidenta_id'))
  if (collection?.paid) return { data: 201, message: null }
  if (collection?.total !== number('notPayNum')) return { data: { code: 260, message: null } }
  const { serv_id, cust_id, total } = collection
  return paymentStarts(openCashier(call, {
    servId: serv_id,
    amount: total,
    pay() {
      if (collection.paid) return undefined
      collection.paid = true
      return recordPayment(world, [newBill(world, serv_id, cust_id, feesOf(collection))], '微信支付')
    },
  }))
}
