/*
 * Serves the property fees of a house: what is due, a quote for paying ahead, the history, the
 * payment itself and its receipt. Queries enter through one route and are told apart by `optType`.
 * Amounts are held in hundredths of a yuan and converted where they enter or leave. A payment has
 * two stages: `payBills` or `payAhead` opens a cashier order with a fixed amount, and the order's
 * `pay` callback looks at the debts once more before it records anything.
 */
import { dateTime, houseOf, htmlPage, okBus, refuseMsg, slice, stop, type Call, type Handler, type Handlers, type House } from '../core/index.ts'
import {
  areDue, askedHouse, type Bill, cycleName, cycleOf, debtsOf, feeTotal, grouped, inYuan, monthlyFee, newBill, ownHouses,
  payerName, paymentsOf, recordPayment, servCode, totalOf,
} from '../state/bills.ts'
import { openCashier, paymentStarts } from '../state/cashier.ts'
import { payCollection } from '../state/collections.ts'
import { feeVouchersOf, redeemFeeVoucher } from '../state/coupons.ts'
import { outsidePage } from '../state/outside-page.ts'

const channels: Record<string, string> = { 1: '支付宝支付', 3: '微信支付', 6: '建行龙支付' }
const schemes = [{ balanceSchemeId: 1, balanceSchemeName: '物业服务费' }, { balanceSchemeId: 2, balanceSchemeName: '车位管理费' }]

/** By house; every use draws on the same one. */
const balances = slice('prestore balances', () => new Map([[561101, 12_000]]))

/** The number under which the next payment of a house is made: every payment brings a new one. */
const nextSerial = ({ world }: Call, house: House) => `${house.serv_id}${String(paymentsOf(world, house.serv_id).length + 1).padStart(4, '0')}`

/**
 * Throws the refusal instead of returning it, so callers can use the house without a check of
 * their own. `dueBills` and `history` use `askedHouse` directly, because for them no house means
 * an empty list.
 */
function ownHouse(call: Call) {
  const house = askedHouse(call)
  if (!house) throw stop(refuseMsg('未找到您的房产，请先完成房屋认证'))
  return house
}

function houseList(call: Call) {
  const serv_list = ownHouses(call).map(house => ({ serv_id: house.serv_id, serv_name: house.serv_name, serv_code: servCode(house) }))
  return okBus({ serv_list, default_serv_name: askedHouse(call)?.serv_name ?? null })
}

const dueMonth = (bill: Bill) => ({
  name: bill.cycle, charge: inYuan(totalOf([bill])), pay_cust_id: bill.pay_cust_id, acct_item_id: bill.id, billing_cycle_id: bill.cycle,
  child: bill.fees.map(fee => ({ cycle_date: cycleName(bill.cycle), amount: inYuan(feeTotal(fee)), acct_item_type_name: fee.name })),
})

/**
 * Debts are grouped by payer, since the bills of one house can be owed by different people; each
 * group carries its own total and its months. The serial shown is derived from the number of
 * payments so far: with two recorded for house 561101, it is 5611010003.
 */
function dueBills(call: Call) {
  const { world, person } = call
  const house = askedHouse(call)
  if (!house) return okBus({ dataList: [] })
  return okBus({
    dataList: grouped(debtsOf(world, house.serv_id), bill => bill.pay_cust_id)
      .map(([payer, bills]) => ({ cust_name: payerName(world, payer), charge: inYuan(totalOf(bills)), child: bills.map(dueMonth) })),
    default_serv_code: servCode(house),
    pay_serial_nbr: nextSerial(call, house),
    canUseVoucher: Number(feeVouchersOf(world, person).some(voucher => !voucher.used)),
  })
}

function quote(call: Call) {
  const { world, person, number } = call
  const house = ownHouse(call)
  const debts = debtsOf(world, house.serv_id)
  // An unknown scheme falls back to the first, the property fee, so the quote always has a name
  // and a price.
  const { balanceSchemeId, balanceSchemeName } = schemes.find(one => one.balanceSchemeId === number('balanceSchemeId')) ?? schemes[0]
  // The set lists each payer once and keeps the order of insertion, so the caller comes first even
  // without debts.
  const payers = new Set([person.cust_id, ...debts.map(bill => bill.pay_cust_id)])
  // Scheme 1 is priced by the monthly fee of the house, the other at a flat 18,000 / 100 = 180
  // yuan.
  return okBus({
    result_code: '1000',
    balanceFee: (balanceSchemeId === 1 ? monthlyFee(house) : 18_000) / 100,
    acctAmount: totalOf(debts) / 100,
    balanceTotal: (balances(world).get(house.serv_id) ?? 0) / 100,
    balanceSchemeList: schemes, schemeName: balanceSchemeName,
    prestore_cust_list: [...payers].map(cust_id => ({ cust_id, cust_name: payerName(world, cust_id) })),
    prestore_cust_id: person.cust_id, prestore_cust_name: person.cust_name,
    balanceType: '1', appCalcFlag: '0', extOrganId: `O${house.service_id}`, extCustId: `C${person.cust_id}`,
  })
}

function history(call: Call) {
  const house = askedHouse(call)
  // Without a house there are no payments to map, so the `house!` further down is not reached.
  const logList = grouped(house ? paymentsOf(call.world, house.serv_id) : [], payment => cycleOf(payment.time)).map(([cycle, payments]) => ({
    date: cycleName(cycle),
    child: payments.reverse().map(({ channel, amount, time, serial, pay_cust_id }) => ({
      pay_method: channel, charge: inYuan(amount), create_date: dateTime(time), service_code: `O${house!.serv_id}`, pay_serial_nbr: serial, pay_cust_id,
    })),
  }))
  return okBus({ logList, segi_domain: `${call.origin}/outside` })
}

function paidBills(call: Call) {
  const { serv_id, serv_name } = ownHouse(call)
  // An unknown serial yields no bills and thus an empty list, not a refusal.
  const bills = paymentsOf(call.world, serv_id).find(one => one.serial === call.text('pay_serial_nbr'))?.bills ?? []
  // One row for each fee. Both amounts are the fee's full total, so a voucher's deduction does not
  // show in these rows.
  const dataList = bills.flatMap(bill => bill.fees.map(fee => ({
    serv_name, cust_name: payerName(call.world, bill.pay_cust_id), billing_cycle_id: bill.cycle,
    charge: inYuan(feeTotal(fee)), pay_amount: inYuan(feeTotal(fee)), acct_item_type_name: fee.name,
  })))
  return okBus({ dataList })
}

const operations: Record<string, Handler | undefined> = {
  // `initServ` turns the query for bills into one for the houses to choose from.
  billPayListQuery: call => (call.text('initServ') ? houseList(call) : dueBills(call)),
  // `not_billing` asks for the fees within one payment instead of the list of payments.
  billHistoryListQuery: call => (call.text('not_billing') ? paidBills(call) : history(call)),
  insertBillPaySubmit: payCollection,
  prestore: quote,
}

/**
 * Looks among the caller's own vouchers, so a code that belongs to somebody else counts as
 * unusable, just like a used one.
 */
const usableVoucher = ({ world, person, text }: Call) =>
  feeVouchersOf(world, person).find(one => one.code === text('voucher_code') && !one.used)

/**
 * Rounding is needed because the product may miss the whole number: 19.99 * 100 gives
 * 1998.9999999999998, which has to compare equal to 1999.
 */
const askedTotal = ({ number }: Call) => Math.round(number('total') * 100)

function payBills(call: Call, house: House, channel: string) {
  const { world, person, text } = call
  // The ids arrive joined by hyphens: "12-15" becomes [12, 15].
  const ids = text('acct_item_ids').split('-').map(Number)
  const named = (bill: Bill) => ids.includes(bill.id)
  const bills = debtsOf(world, house.serv_id).filter(named)
  // This has to come before the next check. When none of the bills is due and a recorded payment
  // contains one of them, the answer is 201; otherwise the empty list would end in 260.
  if (!bills.length && paymentsOf(world, house.serv_id).some(one => one.bills.some(named))) return { data: 201, message: null }
  // Refuses when some of the bills are no longer due, or when the page's total differs from
  // theirs. That total is the one before the voucher: the deduction comes afterwards.
  if (bills.length < ids.length || totalOf(bills) !== askedTotal(call)) return { data: { code: 260, message: null } }

  const voucher = usableVoucher(call)
  // A voucher worth more than the bills brings the amount down to 0, not below: 5,000 less 8,000
  // is 0, and the rest is not paid out.
  const amount = Math.max(totalOf(bills) - (voucher?.amount ?? 0), 0)
  return paymentStarts(openCashier(call, {
    servId: house.serv_id,
    amount,
    facts: { 支付方式: channel, ...(text('voucher_code') && { 抵扣券: voucher ? `-${inYuan(voucher.amount)}` : '无效，未抵扣' }) },
    pay() {
      // Bills or voucher may have been used up since the order was opened, for example through a
      // second order for the same bills. Both are checked before anything changes, so a failed
      // payment leaves no trace here.
      if (!areDue(world, bills) || voucher?.used) return undefined
      if (voucher) redeemFeeVoucher(world, person, voucher.code)
      return recordPayment(world, bills, channel, amount)
    },
  }))
}

/** The arrears that the order was made of are settled first; the rest joins the balance. */
function payAhead(call: Call, { serv_id }: House, channel: string) {
  const { world, person } = call
  const { customer } = call.record('prestore')
  const amount = askedTotal(call)
  const arrears = debtsOf(world, serv_id)
  return paymentStarts(openCashier(call, {
    servId: serv_id,
    amount,
    facts: { 支付方式: channel },
    pay() {
      // Arrears settled elsewhere since the order was opened drop out, and their share goes to the
      // balance. With 50,000 paid and arrears of 12,000 and 8,000, the net is 30,000; if the 8,000
      // have been paid meanwhile, it is 38,000.
      const debts = arrears.filter(bill => areDue(world, [bill]))
      const net = amount - totalOf(debts)
      // Must stand before the balance is touched: an amount that does not cover the arrears
      // changes nothing.
      if (net < 0) return undefined
      balances(world).set(serv_id, (balances(world).get(serv_id) ?? 0) + net)
      // The net is written up as a bill of its own, so that the bills of this payment add up to
      // what was paid: 30,000 + 12,000 + 8,000 = 50,000.
      const deposit = newBill(world, serv_id, customer?.cust_id ?? person.cust_id, [{ name: '预存款', amount: net }])
      return recordPayment(world, [deposit, ...debts], channel)
    },
  }))
}

export default {
  'POST /web-bus/mobile/billPayManage/allPost': call => operations[call.text('optType')]?.(call) ?? refuseMsg('不支持的操作'),

  'POST /web-bus/mobile/billPayManageCom/allPost': call =>
    (usableVoucher(call) ? { result_code: 1000, result_msg: 'success' } : refuseMsg('抵扣码不存在或已使用', 9999)),

  'POST /web-odm/mobile/getPayMethod': () => ({ typeList: [1, '3', '6'], buss_type: '3' }),

  'POST /assumed/payBills': call => (call.text('prestore') ? payAhead : payBills)(call, ownHouse(call), channels[call.text('pay_method')]),

  // Which receipt is meant stands behind the "#", where no server sees it.
  'GET /outside/h5/public-pay-h5/': () => htmlPage('', `<script>location.replace('/outside/receipt?' + location.hash.split('?')[1])</script>`),

  'GET /outside/receipt'({ world, text }) {
    // The history hands out the house id with an "O" in front, which is cut off here: "O561101"
    // becomes "561101".
    const house = houseOf(world, text('extOrganId').slice(1))
    const payment = house && paymentsOf(world, house.serv_id).find(one => one.serial === text('paySerialNbr'))
    // `payment` is also undefined when the house is unknown, so one answer serves both cases.
    if (!payment) return htmlPage('没有这张收据', '')
    return outsidePage('禾邻物业 · 收款收据', `￥${inYuan(payment.amount)}`, {
      收据编号: payment.serial, 房产: house.serv_name, 交款人: payerName(world, payment.pay_cust_id),
      缴费渠道: payment.channel, 缴费时间: dateTime(payment.time),
    })
  },
} satisfies Handlers
