import {
  type PaidBill, type PayLog, postBillPayAllPostApi, postBillPayInitApi, postBillPayListApi, postPayMethodApi, postPayPageConfigApi,
  postVoucherValidApi, type PrestoreQuote, type PrestoreScheme,
} from '@/api/bill_pay_api'
import type { Texts, Values } from '@/api/replies'
import { type Collection, postIncidentaPayApi } from '@/api/sporadic_collection_api'
import { accepted, answered, listOf, Refusal, succeeded, wordsOf } from '@/config/verdict'
import { useStore } from '@/store'
import { tokenObj } from '@/utils/common'

// Every message to the bill gateway. Those that ask give what the pages show, and throw as a loader has to.

/** Whose bills, and of which house. Without `serv_id` the server takes the person's first one. */
export type Account = Values<'service_id' | 'cust_id' | 'org_id' | 'serv_id'>

export function accountOf(serv_id?: string | number): Account {
  const { service_id, cust_id, org_id } = useStore().userInfo.project ?? {}
  return { service_id, cust_id, org_id, serv_id }
}

/** A flag of the gateway carries its own name as its value. */
const flags = (...names: string[]) => Object.fromEntries(names.map(name => [name, name]))

const firstRows = (pageSize: number) => ({ startNum: 0, pageSize, ...flags('pageMap') })

export async function askHouses({ service_id, serv_id }: Account) {
  const fields = { token: tokenObj(), service_id, ...firstRows(10), ...flags('initServ', 'one'), optType: 'billPayListQuery', serv_id }
  const reply = await postBillPayInitApi(fields)
  return { list: listOf(reply, ({ data }) => data?.serv_list), firstName: reply?.data?.default_serv_name }
}

export async function askDueBills({ cust_id, serv_id, service_id }: Account) {
  const reply = await postBillPayListApi({
    optType: 'billPayListQuery', ...firstRows(1000), ...flags('one'),
    billingCycle: '', billingCycleEnd: '', aliPayResults: '', aliPayParam: '', pay_serial_nbr: '',
    cust_id, serv_id, token: tokenObj(), service_id,
  })
  // The newest month comes first on the page, so that only the newest can be left out.
  const groups = listOf(reply, ({ data }) => data?.dataList).map(group => ({ ...group, child: [...group.child ?? []].reverse() }))
  return { ...reply?.data, groups }
}

export type Dues = Awaited<ReturnType<typeof askDueBills>>

const quoteFields = ({ cust_id, serv_id, service_id }: Account, serv_code: string | number) =>
  ({ optType: 'prestore', serv_code, cust_id, serv_id, service_id })

export const askQuote = async (account: Account, servCode: string | number) =>
  accepted(await postBillPayAllPostApi<PrestoreQuote>(quoteFields(account, servCode)), ({ data }) => Boolean(data)).data!

/** What the gateway wants back of its quote, unchanged. */
export const termsOf = ({ balanceType, appCalcFlag, acctAmount, prestore_cust_id, extOrganId, extCustId }: PrestoreQuote) =>
  ({ balanceType, appCalcFlag, acctAmount, prestore_cust_id, extOrganId, extCustId })

/** The same quote with the monthly fee and the balance of another use. */
export async function askRequote(account: Account, servCode: string | number, quote: PrestoreQuote, { balanceSchemeId }: PrestoreScheme) {
  const reply = await postBillPayAllPostApi<PrestoreQuote>({ ...quoteFields(account, servCode), ...termsOf(quote), balanceSchemeId })
  const { balanceFee = 0, balanceTotal = 0 } = accepted(answered(reply).data, { result_code: 1000 })
  return { ...quote, balanceFee: Number(balanceFee), balanceTotal: Number(balanceTotal) }
}

const historyFields = ({ cust_id, serv_id, service_id }: Account) =>
  ({ optType: 'billHistoryListQuery', cust_id, serv_id, service_id, token: tokenObj() })

/** The groups of payments, the newest first. */
export async function askPayments(account: Account) {
  const reply = await postBillPayAllPostApi<PayLog>({ ...historyFields(account), ...firstRows(1000) })
  return { groups: [...listOf(reply, ({ data }) => data?.logList)].reverse(), receiptBase: reply?.data?.segi_domain ?? '' }
}

export async function askPaidBills(account: Account, { pay_cust_id, pay_serial_nbr }: Texts<'pay_cust_id' | 'pay_serial_nbr'>) {
  const reply = await postBillPayAllPostApi<{ dataList?: PaidBill[] }>({
    ...historyFields(account), ...firstRows(10), ...flags('not_billing', 'segiQueryPayLogDeatilService'),
    pay_cust_id, billing_cycle_id: '', pay_serial_nbr,
  })
  return listOf(reply, ({ data }) => data?.dataList)
}

/** Whether a voucher can be used, in words. */
export async function judgeVoucher({ org_id, cust_id }: Account, voucher_code: string) {
  const reply = await postVoucherValidApi({ optType: 'validStatus', org_id, voucher_code, cust_id })
  if (succeeded(reply, { result_code: 9999 })) return reply.result_msg || '亲，找不到该抵扣券哦，请确认后重新输入'
  return (!succeeded(reply, { result_code: 1000 }) && wordsOf(answered(reply))) || '抵扣码可用'
}

export const NO_METHODS = '后台获取缴费方式异常'

export async function askPayMethods({ service_id }: Account) {
  const methods = await postPayMethodApi({ token: tokenObj(), service_id, buss_type: 3 })
  if (!methods || typeof methods === 'string' || !methods.typeList) throw new Refusal(NO_METHODS)
  return methods
}

export async function askHelpLink(manual_conent_config_id?: string) {
  const { isConfiged, url } = answered(await postPayPageConfigApi({ manual_conent_config_id, config_code: 'WYJF', type: 'page' }))
  return String(isConfiged) === '0' ? '' : url ?? ''
}

export type PayLink = Texts<'create_scan_user' | 'scanFlag' | 'service_id' | 'serv_id' | 'incidenta_id'>

/** Asks to pay a steward's collection with WeChat: a request for `startPayment`. */
export function submitCollection({ create_scan_user, scanFlag = '', service_id, serv_id = '', incidenta_id }: PayLink, collection: Collection) {
  const inFen = Number(collection.total_price)
  return postIncidentaPayApi({
    optType: 'insertBillPaySubmit', total: 'total', segiPayConfirmService: 'segiPayConfirmService', pay_method: 18, pay_method_type: 80,
    create_scan_user, scanFlag, service_id, serv_id, acct_item_ids: serv_id, incidenta_id, incidenta_flag: 1,
    pay_amount: inFen / 100, total_money: inFen / 100, notPayNum: inFen, afterVoucherNeedPay: inFen,
    cust_id: collection.cust_id ?? '', pay_serial_nbr: collection.pay_serial_nbr,
    voucherFlag: 0, voucher_code: '', deductionAmount: 0, title: '零星收款', note: '零星收款',
  })
}
