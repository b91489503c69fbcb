import { postPromptConfigApi } from './account_api'
import { type Fields, post, query } from './calls'
import type { ListReply, ResultMsgReply, Texts, Values } from './replies'

export type BillHouse = Values<'serv_id' | 'serv_code'> & Texts<'serv_name'>

/** One month of what is due. Amounts are in yuan. */
export interface DueMonth extends Values<'charge' | 'pay_cust_id' | 'acct_item_id' | 'billing_cycle_id'>, Texts<'name'> {
  child?: (Values<'amount'> & Texts<'cycle_date' | 'acct_item_type_name'>)[]
}

export interface DueBillGroup extends Values<'charge'>, Texts<'cust_name'> {
  child?: DueMonth[]
}

export type DueBills = ListReply<DueBillGroup> & Values<'default_serv_code' | 'pay_serial_nbr' | 'canUseVoucher'>

export type PrestoreScheme = Values<'balanceSchemeId'> & Texts<'balanceSchemeName'>

/** `balanceFee` is the monthly fee, `acctAmount` the arrears and `balanceTotal` the balance, all in yuan. */
export interface PrestoreQuote extends Values<'balanceFee' | 'acctAmount' | 'balanceTotal' | 'result_code'>,
  Values<'prestore_cust_id' | 'balanceType' | 'appCalcFlag' | 'extOrganId' | 'extCustId'>, Texts<'schemeName' | 'prestore_cust_name'> {
  balanceSchemeList?: PrestoreScheme[]
  prestore_cust_list?: Texts<'cust_name'>[]
}

export type PayLogEntry = Values<'charge' | 'service_code' | 'pay_serial_nbr' | 'pay_cust_id'> & Texts<'pay_method' | 'create_date'>

/** `segi_domain` is where the receipts are. */
export interface PayLog extends Texts<'segi_domain'> {
  logList?: { date?: string, child?: PayLogEntry[] }[]
}

export type PaidBill = Values<'charge' | 'billing_cycle_id' | 'pay_amount'> & Texts<'serv_name' | 'cust_name' | 'acct_item_type_name'>

/**
 * `startPay` "startPay" comes with the payment's address in `data`, between quotes. Otherwise `data` is 201 for what is
 * already paid, or a record that says why it can't be.
 */
export interface PaymentReply extends Texts<'message' | 'startPay'> {
  data?: string | number | (Values<'code'> & Texts<'message'>)
}

export interface PayMethods extends Values<'buss_type'> {
  typeList?: (string | number)[]
}

// One address serves every operation of the bill gateway; `optType` names it.
const gateway = '/web-bus/mobile/billPayManage/allPost'

/** The time keeps caches from answering. */
export const postBillPayInitApi = (fields: Fields) =>
  post<{ data?: { serv_list?: BillHouse[], default_serv_name?: string } }>(gateway, {}, { params: { t: Date.now(), ...fields } })
export const postBillPayListApi = query<{ data?: DueBills }>(gateway)
/** The caller names the `data` that its operation answers with. */
export const postBillPayAllPostApi = <Data = unknown>(params: Fields) => post<{ data?: Data }>(gateway, {}, { params })
/** `result_code` 9999: the voucher can't be used. */
export const postVoucherValidApi = query<ResultMsgReply<string>>('/web-bus/mobile/billPayManageCom/allPost')
/** An estate without pay methods may get an empty body. */
export const postPayMethodApi = (params: Fields) => post<PayMethods | string>('/web-odm/mobile/getPayMethod', {}, { params, plainText: true })
export const postPayPageConfigApi = postPromptConfigApi
