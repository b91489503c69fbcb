import { post, query, type Sent } from './calls'
import type { Texts, Values, WithNulls } from './replies'

export type InvoiceHouse = Values<'serv_id'> & Texts<'serv_name' | 'hourse_name'>

export type Invoice =
  & Values<'INVOICE_SALES_ID' | 'INVOICE_STATUS' | 'CHARGE' | 'INVOICE_TYPE' | 'CREATE_USERID'>
  & Texts<'INVOICE_CODE' | 'INVOICE_NUMBER' | 'INVOICE_STATUS_NAME' | 'CREATED_DATE' | 'BUYER_NAME' | 'SELL_COMPANY_NAME' | 'PDF_URL'>

/** `payAmont` is in yuan. */
export type InvoicePayment = Values<'payAmont' | 'paySerialNbr'> & Texts<'resInstName' | 'payDate'>

export interface PaymentGroup extends Texts<'billingMonth'> {
  billingDetail?: InvoicePayment[]
}

export type BillLine = Values<'endVal' | 'amount' | 'fee'> & Texts<'freeItemTypeName' | 'unitStr'>

/** What the lists that come as JSON text hold. `code` "-1": refused. */
export interface InvoiceLog<Row> extends Values<'code'>, Texts<'message'> {
  data?: { resultList?: Row[] }
}

/** An invoice that would be issued. Amounts are in fen. */
export interface InvoiceDraft extends Values<'totalMoney'>, Texts<'custName'> {
  commodityInfo?: (Values<'totalCommodityMoney'> & Texts<'commodityName'>)[]
}

/** `IN_MESSAGE` goes on to the delivery service. */
export interface InvoiceSent extends Texts<'email'>, Values<'hasPush' | 'service_id' | 'tax_delivery_log_id'> {
  IN_MESSAGE?: unknown
  Inf_message?: unknown
}

export interface HousesReply extends Values<'serv_id'> {
  serv_list?: InvoiceHouse[]
}

/** `code` "-1": refused. `log_list` is JSON text with a `code` of its own. */
export const postUnInvoiceListApi =
  query<HousesReply & Values<'code'> & Texts<'message' | 'log_list'>>('/web-cust/mobile/proprietor/invoiceInfo/queryUninvoicedList')
export const postInvoiceTypeApi =
  query<HousesReply & { invoiceList?: Invoice[] }>('/web-cust/mobile/proprietor/invoiceInfo/queryInvoiceType')
/** Success is `code` "0". */
export const postInvoiceDetailApi =
  query<Values<'code'> & { data?: { invoiceInfo?: InvoiceDraft[] } }>('/web-cust/mobile/proprietor/invoiceInfo/queryInvoiceDetailInfo')
/** The lists of these two are JSON text. */
export const postInvoiceLogListApi = query<Texts<'log_list'>>('/web-cust/mobile/proprietor/invoiceInfo/queryInvoiceLogByID')
export const postInvoiceLogDetailListApi = query<Texts<'resultList'>>('/web-cust/mobile/proprietor/invoiceInfo/queryInvoiceSerialNbr')
export const postInvoiceEmailApi = query<Texts<'email'>>('/web-cust/mobile/proprietor/invoiceInfo/queryLastEmail')

type InvoiceMail = Sent<'mothodType' | 'token' | 'service_id' | 'invoice_id' | 'serv_id' | 'email'>

// The replies of the sending and of the delivery are handed on, so their null fields stay.
export const postSendEmailApi = (params: InvoiceMail & Sent<'dataFlag' | 'INF_CODE'>) =>
  post<WithNulls<InvoiceSent>>('/web-cust/mobile/proprietor/invoiceInfo/sendInvoiceToEmail', {}, { params, keepNulls: true })
/** Nobody reads its reply, whatever that is. */
export const postUpdateMessageApi = (params: InvoiceMail & Sent<'updateJson'>) =>
  post('/web-cust/mobile/proprietor/invoiceInfo/updateInfMessage', {}, { params, plainText: true })
/** `STATUS` "F": failed; `ERROR_CODE` "0000": no error. */
export const postDeliveryApi = (params: Sent<'jsonStr'>) =>
  post<WithNulls<Texts<'STATUS' | 'ERROR_CODE'>>>('/web-cust/mobile/cust/taxInf/deliveryInf', {}, { params, keepNulls: true })
