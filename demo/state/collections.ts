import { type Call, slice, type World } from '../core/index.ts'
import { type Fee, newBill, openCashier, paymentStarts, recordPayment } from './bills.ts'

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
  cust_id: number
  note: string
  total: number
  items: CollectedItem[]
  paid?: true
}

export const collections = slice<Collection[]>('collections', () => [])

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
      if (collection.paid) return '订单已失效'
      collection.paid = true
      recordPayment(world, [newBill(world, serv_id, cust_id, feesOf(collection))], '微信支付')
    },
  }))
}
