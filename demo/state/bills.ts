import { daysLater, houseOf, houses, relations, residentOf, slice, type Call, type House, type World } from '../core/index.ts'

// What houses owe and what has been paid, for residents, stewards and invoices alike. Amounts are in fen.

export interface Fee {
  name: string
  /** Without the late fee. */
  amount: number
  lateFee?: number
  meter?: { reading: number, usage: number, unit: string }
}

/** What one payer is charged for one house and month. */
export interface Bill {
  id: number
  serv_id: number
  pay_cust_id: number
  /** "202603" */
  cycle: string
  fees: Fee[]
}

export interface Payment {
  serial: string
  serv_id: number
  /** Who has paid: not always whom the bills charge. */
  pay_cust_id: number
  channel: string
  time: Date
  /** Less than its bills where a voucher was used. */
  amount: number
  bills: Bill[]
}

export const inYuan = (fen: number) => (fen / 100).toFixed(2)
export const feeTotal = (fee: Fee) => fee.amount + (fee.lateFee ?? 0)
export const totalOf = (bills: Bill[]) => bills.flatMap(bill => bill.fees).reduce((sum, fee) => sum + feeTotal(fee), 0)

export function cycleOf(date: Date, monthsAgo = 0) {
  const month = new Date(date.getFullYear(), date.getMonth() - monthsAgo)
  return String(month.getFullYear() * 100 + month.getMonth() + 1)
}

export const cycleName = (cycle: string) => `${cycle.slice(0, 4)}年${cycle.slice(4)}月`

export const feesOf = (payment: Payment) => payment.bills.flatMap(bill => bill.fees)

/** What was paid for: "物业服务费、代收水费". */
export const subjectOf = (payment: Payment) => [...new Set(feesOf(payment).map(fee => fee.name))].join('、')

/** Who has registered by SMS has no name yet. */
export function payerName(world: World, custId: number) {
  const person = residentOf(world, custId)
  return person?.cust_name || person?.contact || ''
}

/** Rows with the same key, in the order of their first ones. */
export const grouped = <Row, Key>(rows: Row[], keyOf: (row: Row) => Key) =>
  [...new Set(rows.map(keyOf))].map(key => [key, rows.filter(row => keyOf(row) === key)] as const)

/** The house in the billing system: its estate's organisation there, "-", and its own number. */
export const servCode = (house: House) => `O${house.service_id}-H${house.hourse_id}`

export const monthlyFee = (house: House) => (house.area > 100 ? 39_600 : 30_000)

/** A bill that is due nowhere: for what is paid at once. */
export const newBill = (world: World, serv_id: number, pay_cust_id: number, fees: Fee[], monthsAgo = 0): Bill =>
  ({ id: world.newId(), serv_id, pay_cust_id, cycle: cycleOf(world.now, monthsAgo), fees })

/** The seeded owner's houses: one to live in, one that is let, and one in another estate that owes nothing. */
const [home, rented, settled] = [561101, 561206, 562103]
const [owner, tenant] = [20001, 20002]

const service = (amount: number): Fee => ({ name: '物业服务费', amount })
const water: Fee = { name: '代收水费', amount: 4060, meter: { reading: 386, usage: 14, unit: '吨' } }
const power: Fee = { name: '公摊电费', amount: 1820 }

const debts = slice('debts', world => [
  newBill(world, home, owner, [{ ...service(29_400), lateFee: 600 }], 3),
  newBill(world, home, owner, [service(30_000)], 2),
  newBill(world, home, owner, [service(30_000)], 1),
  newBill(world, rented, owner, [service(39_600)], 1),
  newBill(world, rented, tenant, [water, power], 2),
  newBill(world, rented, tenant, [power], 1),
  ...houses(world).filter(house => ![home, rented, settled].includes(house.serv_id)).flatMap((house, at) =>
    [3, 2, 1].slice(at % 3).map(monthsAgo => newBill(world, house.serv_id, house.cust_id, [service(monthlyFee(house))], monthsAgo))),
])

function newPayment(world: World, bills: Bill[], channel: string, time: Date, amount = totalOf(bills)): Payment {
  const [{ serv_id, pay_cust_id }] = bills
  return { serial: `${cycleOf(time)}${world.newId()}`, serv_id, pay_cust_id, channel, time, amount, bills }
}

const payments = slice('payments', world => {
  const paid = (daysAgo: number, channel: string, bill: Bill) => newPayment(world, [bill], channel, daysLater(world.now, -daysAgo))
  return [
    paid(66, '微信支付', newBill(world, home, owner, [service(30_000), water], 5)),
    paid(28, '支付宝支付', newBill(world, home, owner, [service(30_000), power], 4)),
    paid(12, '微信支付', newBill(world, rented, owner, [service(39_600)], 2)),
    paid(5, '微信支付', newBill(world, home, owner, [{ name: '车位管理费', amount: 8010 }], 1)),
  ]
})

/** Oldest first. */
export const debtsOf = (world: World, servId: number) => debts(world).filter(bill => bill.serv_id === servId)
export const paymentsOf = (world: World, servId: number) => payments(world).filter(one => one.serv_id === servId)

/** Adds to what a payer owes for this month. An order under way keeps the bill that it was made of. */
export function addDebt(world: World, servId: number, payer: number, fees: Fee[]) {
  const bill = debtsOf(world, servId).find(one => one.pay_cust_id === payer && one.cycle === cycleOf(world.now))
  if (bill) debts(world).splice(debts(world).indexOf(bill), 1, { ...bill, fees: [...bill.fees, ...fees] })
  else debts(world).push(newBill(world, servId, payer, fees))
}

export const areDue = (world: World, bills: Bill[]) =>
  bills.every(bill => bill.fees.every(fee => debts(world).find(due => due.id === bill.id)?.fees.includes(fee)))

/** Takes the bills off the debts, if they are among them, and keeps the record. What was added to a bill since stays due. */
export function recordPayment(world: World, bills: Bill[], channel: string, amount?: number) {
  const paid = (due: Bill) => bills.find(bill => bill.id === due.id)?.fees ?? []
  const left = debts(world).map(due => ({ ...due, fees: due.fees.filter(fee => !paid(due).includes(fee)) }))
  debts(world).splice(0, Infinity, ...left.filter(due => due.fees.length))
  const payment = newPayment(world, bills, channel, world.now, amount)
  payments(world).push(payment)
  return payment
}

/** The houses that the resident may pay for in the request's estate, the default one first. */
export const ownHouses = ({ world, person, number }: Call) => relations(world)
  .filter(one => one.cust_id === person.cust_id && one.state === 1 && one.service_id === number('service_id'))
  .sort((a, b) => b.default_serv - a.default_serv)
  .flatMap(one => houseOf(world, one.serv_id) ?? [])

/** The one of them that the request names; the first if it names none. */
export const askedHouse = (call: Call, field = 'serv_id') =>
  ownHouses(call).find(house => !call.text(field) || house.serv_id === call.number(field))
