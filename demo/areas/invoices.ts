/*
 * Issues invoices for a resident's payments, lists them and plays out their delivery by mail.
 * Look-ups start from the caller's own houses, whose payments fall into those with an invoice and
 * those without. Issuing adds an invoice to the shared slice, which moves its payment from the
 * second group to the first. Mailing takes two calls: one notes the address and returns the
 * message, the other reports whether delivery worked.
 */
import { control, day, ok, refuse, slice, type Call, type Handlers, type World } from '../core/index.ts'
import {
  askedHouse, cycleName, cycleOf, feesOf, feeTotal, grouped, ownHouses, payerName, type Payment, paymentsOf, subjectOf,
} from '../state/bills.ts'

interface Invoice {
  id: number
  /** Every payment gets an invoice of its own. */
  payment: Payment
  buyer: string
  issued: string
}

const INVOICE_CODE = '033002600111'
/**
 * Derived from the id alone: id 7001 gives 58007001. The query by invoice number compares these
 * strings.
 */
const numberOf = (invoice: Invoice) => String(58_000_000 + invoice.id)

/**
 * The payer's name stands in only when `buyer` is undefined; an empty title would be kept as it
 * is.
 */
const issue = (world: World, payment: Payment, buyer = payerName(world, payment.pay_cust_id)): Invoice =>
  ({ id: world.newId(), payment, buyer, issued: day(world.now) })

/** The oldest payment of the seeded owner got its invoice today. */
const invoices = slice('invoices', world => [issue(world, paymentsOf(world, 561101)[0])])
/**
 * `failNext` covers a single delivery: the control below sets it, and the delivery query clears
 * it.
 */
const mail = slice('invoice mail', () => ({ lastAddresses: new Map<number, string>(), failNext: false }))

control('invoice/undeliverable', { title: '下一封发票邮件投递失败' }, ({ world }) => {
  mail(world).failNext = true
  return ok()
})

const sellerOf = (payment: Payment) => (subjectOf(payment).includes('车位') ? '禾邻停车服务有限公司' : '禾邻物业服务有限公司')

const ownPayments = (call: Call) => ownHouses(call).flatMap(house => paymentsOf(call.world, house.serv_id))
/**
 * Payments are matched by object identity here and in `uninvoiced`, so `paymentsOf` has to hand
 * out the same objects on each call. With copies, every payment would count as uninvoiced.
 */
const ownInvoices = (call: Call) => invoices(call.world).filter(invoice => ownPayments(call).includes(invoice.payment))
const uninvoiced = (call: Call) => ownPayments(call).filter(payment => !invoices(call.world).some(invoice => invoice.payment === payment))

/** Those that the request names, in its order. */
const namedPayments = (call: Call) =>
  call.text('paySerialNbrs').split(',').flatMap(serial => uninvoiced(call).filter(payment => payment.serial === serial))

/**
 * `hourse_name` drops all that comes before the first digit, so 中心花园3幢201 becomes 3幢201.
 */
const housesOf = (call: Call, field: string) => ({
  serv_id: askedHouse(call, field)?.serv_id ?? null,
  serv_list: ownHouses(call).map(({ serv_id, serv_name }) => ({ serv_id, serv_name, hourse_name: serv_name.replace(/^\D+/, '') })),
})

/**
 * The list travels as a JSON string inside the reply, so its reader has to parse it separately.
 */
const packed = (resultList: object[]) => JSON.stringify({ code: '0', message: null, data: { resultList } })

/**
 * The spread makes a copy first, because `reverse` works in place and would turn the caller's
 * array round. Amounts are held in hundredths: 12345 goes out as 123.45.
 */
const byMonth = (payments: Payment[]) => packed(grouped([...payments].reverse(), payment => cycleOf(payment.time)).map(([cycle, some]) => ({
  billingMonth: cycleName(cycle),
  billingDetail: some.map(one => ({ resInstName: subjectOf(one), payDate: day(one.time), payAmont: one.amount / 100, paySerialNbr: one.serial })),
})))

const invoiceRecord = (invoice: Invoice, origin: string) => ({
  INVOICE_SALES_ID: invoice.id, INVOICE_CODE, INVOICE_NUMBER: numberOf(invoice), INVOICE_STATUS: 10, INVOICE_STATUS_NAME: '已开票',
  CREATED_DATE: invoice.issued, BUYER_NAME: invoice.buyer, SELL_COMPANY_NAME: sellerOf(invoice.payment), CHARGE: invoice.payment.amount / 100,
  PDF_URL: `${origin}/outside/invoice/${numberOf(invoice)}.pdf`, INVOICE_TYPE: 1, CREATE_USERID: invoice.payment.pay_cust_id,
})

export default {
  'POST /web-cust/mobile/proprietor/invoiceInfo/queryInvoiceType'(call) {
    const houses = housesOf(call, 'nserv_id')
    // Dates are compared as text, which works as long as both sides share one zero-padded,
    // year-first format. `filter` returns a new array, so the `reverse` below leaves the slice in
    // its order. No match gives null, not an empty list.
    const found = ownInvoices(call).filter(({ payment, issued }) =>
      payment.serv_id === houses.serv_id && issued >= call.text('begin_date') && issued <= call.text('end_date'))
    return { ...houses, invoiceList: found.length ? found.reverse().map(invoice => invoiceRecord(invoice, call.origin)) : null }
  },

  'POST /web-cust/mobile/proprietor/invoiceInfo/queryUninvoicedList'(call) {
    const houses = housesOf(call, 'serv_id')
    const found = uninvoiced(call).filter(({ serv_id, time }) =>
      serv_id === houses.serv_id && day(time) >= call.text('payDateStart') && day(time) <= call.text('payDateEnd'))
    return { ...houses, log_list: byMonth(found) }
  },

  'POST /web-cust/mobile/proprietor/invoiceInfo/queryInvoiceDetailInfo': call => ({
    code: '0',
    data: {
      invoiceInfo: namedPayments(call).map(payment => {
        const items = feesOf(payment).map(fee => ({ commodityName: fee.name, totalCommodityMoney: feeTotal(fee) }))
        // Whatever the fees don't explain becomes a line of its own, so that the items add up to
        // the total. Fees of 30000 and 5000 against a payment of 34000 give a line of -1000.
        // Unlike the lists, this reply keeps the amounts in hundredths.
        const voucher = payment.amount - items.reduce((sum, item) => sum + item.totalCommodityMoney, 0)
        if (voucher) items.push({ commodityName: '抵扣券', totalCommodityMoney: voucher })
        return { custName: payerName(call.world, payment.pay_cust_id), totalMoney: String(payment.amount), commodityInfo: items }
      }),
    },
  }),

  'POST /assumed/requestInvoices'(call) {
    const payments = namedPayments(call)
    const wishes = call.list<{ title: string }>('invoices')
    // A serial that is unknown, not the caller's or already invoiced finds no payment, so the two
    // lengths differ and the whole request is refused; nothing is issued in part.
    if (!payments.length || payments.length !== wishes.length) return refuse('所选缴费记录已开具发票', '-1')
    // Payment and title are paired by position, which is why `namedPayments` keeps the order of
    // the request.
    invoices(call.world).push(...payments.map((payment, at) => issue(call.world, payment, wishes[at].title)))
    return { code: '0', message: 'success' }
  },

  'POST /web-cust/mobile/proprietor/invoiceInfo/queryInvoiceLogByID': call =>
    ({ log_list: byMonth(ownInvoices(call).filter(one => numberOf(one) === call.text('invoiceNumber')).map(one => one.payment)) }),

  'POST /web-cust/mobile/proprietor/invoiceInfo/queryInvoiceSerialNbr': call => ({
    resultList: packed(ownPayments(call).filter(payment => payment.serial === call.text('paySerialNbr')).map(({ bills }) => ({
      cycleDetail: bills.map(bill => ({
        billDetail: bill.fees.map(fee => ({
          freeItemTypeName: fee.name, fee: feeTotal(fee) / 100,
          endVal: fee.meter?.reading ?? 0, amount: fee.meter?.usage ?? 0, unitStr: fee.meter?.unit ?? null,
        })),
      })),
    }))),
  }),

  'POST /web-cust/mobile/proprietor/invoiceInfo/queryLastEmail': ({ world, person }) =>
    ({ email: mail(world).lastAddresses.get(person.cust_id) ?? null }),

  'POST /web-cust/mobile/proprietor/invoiceInfo/sendInvoiceToEmail'(call) {
    // Only the caller's own invoices are searched, so somebody else's id gets the same refusal as
    // an unknown one.
    const invoice = ownInvoices(call).find(one => one.id === call.number('invoice_id'))
    if (!invoice) return refuse('没有这张发票', '-1')
    const email = call.text('email')
    // Kept per person and replaced by each sending, whatever the delivery query answers later.
    // `queryLastEmail` reads it back.
    mail(call.world).lastAddresses.set(call.person.cust_id, email)
    return {
      email, service_id: call.number('service_id'), Inf_message: 'SEND_INVOICE_EMAIL', tax_delivery_log_id: call.world.newId(),
      IN_MESSAGE: { invoiceNumber: numberOf(invoice), email, phone: null },
    }
  },

  'POST /web-cust/mobile/cust/taxInf/deliveryInf'({ world }) {
    // Read before it is cleared, so one call fails and the next succeeds. The flag belongs to the
    // world, not to a person: whoever asks first gets the failure.
    const fails = mail(world).failNext
    mail(world).failNext = false
    return fails ? { STATUS: 'F', ERROR_CODE: '5001' } : { STATUS: 'S', ERROR_CODE: '0000' }
  },

  'POST /web-cust/mobile/proprietor/invoiceInfo/updateInfMessage': () => ({ code: '0' }),
} satisfies Handlers
