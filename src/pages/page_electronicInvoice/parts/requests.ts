/*
 * Asks the invoice service for invoices, payments and bill lines, and has invoices e-mailed. Each
 * request starts from the common fields, and each reply goes through `answered` first. Lists that
 * arrive as JSON text are then unpacked, and that text can carry a refusal of its own. A reply
 * that lacks a needed part becomes a `RequestFailure`, while a refusal keeps the server's words
 * where it has any.
 */
import {
  type BillLine, type HousesReply, type InvoiceLog, type PaymentGroup, postDeliveryApi, postInvoiceLogDetailListApi, postInvoiceLogListApi,
  postInvoiceTypeApi, postSendEmailApi, postUnInvoiceListApi, postUpdateMessageApi,
} from '@/api/invoice_api'
import type { Texts } from '@/api/replies'
import { parseJson } from '@/config/request'
import { answered, Refusal, RequestFailure, succeeded, turnsDown, wordsOf } from '@/config/verdict'
import { useStore } from '@/store'
import { tokenObj } from '@/utils/common'

// The invoice service names its operation once more in `mothodType`, and packs its lists into JSON text.

export const fieldsFor = <Operation extends string | undefined = undefined>(mothodType?: Operation) =>
  ({ mothodType, token: tokenObj(), service_id: useStore().project.service_id })

/** Which records a list shows. Days read "2026-03-31". */
export interface Scope {
  servId: string | number
  from: string
  to: string
}

/**
 * Returns a copy whose `serv_list` is known to be there, so callers needn't test it again.
 */
function withHouses<Reply extends HousesReply>(reply: Reply) {
  if (!reply.serv_list) throw new RequestFailure('The reply names no houses')
  return { ...reply, serv_list: reply.serv_list }
}

/**
 * Uses `succeeded` the other way round: a match with code -1 means that the service has refused.
 */
function unlessRefused<Reply extends InvoiceLog<unknown>>(reply: Reply) {
  if (succeeded<InvoiceLog<unknown>>(reply, { code: -1 })) throw new Refusal(reply.message || '请求失败')
  return reply
}

/**
 * Missing or empty text, and a reply without data or rows, all give an empty list. Only code -1
 * inside the text throws.
 */
const unpacked = <Row>(text = '') => (text && unlessRefused(parseJson<InvoiceLog<Row>>(text)).data?.resultList) || []

export const askInvoices = async ({ servId, from, to }: Scope) => withHouses(answered(await postInvoiceTypeApi({
  ...fieldsFor('queryInvoiceType'), dataFlag: 'newData', nserv_id: servId, begin_date: from, end_date: to, invoiceType: '-1', inputText: '', date: '',
})))

export async function askUninvoiced({ servId, from, to }: Scope) {
  const reply = await postUnInvoiceListApi({ ...fieldsFor('queryUninvoicedList'), serv_id: servId, payDateStart: from, payDateEnd: to })
  // The refusal is looked for before the houses; otherwise a refusal without houses would surface
  // as a failure and lose its message.
  const given = withHouses(unlessRefused(answered(reply)))
  if (!given.log_list) throw new RequestFailure('The reply has no list')
  return given
}

export const groupsOf = ({ log_list }: Texts<'log_list'>) => unpacked<PaymentGroup>(log_list)

export const askInvoiceLog = async ({ serv_id, invoiceNumber, invoiceCode }: Texts<'serv_id' | 'invoiceNumber' | 'invoiceCode'>) =>
  groupsOf(answered(await postInvoiceLogListApi({ ...fieldsFor('queryInvoiceLogByID'), serv_id, invoiceNumber, invoiceCode })))

/** The lines of all months that the payment has settled. */
export async function askBillLines(paySerialNbr?: string | number) {
  const { resultList } = answered(await postInvoiceLogDetailListApi({ ...fieldsFor('queryInvoiceSerialNbr'), paySerialNbr }))
  // Each row holds cycles and each cycle holds lines; both levels are flattened, and a missing one
  // counts as empty.
  const cycles = unpacked<{ cycleDetail?: { billDetail?: BillLine[] }[] }>(resultList).flatMap(entry => entry.cycleDetail ?? [])
  return cycles.flatMap(cycle => cycle.billDetail ?? [])
}

/**
 * Has an invoice e-mailed. Unless the server does that itself, the app carries its message to the delivery service and reports
 * back how that went. `onAddress` hears the server's spelling.
 */
export async function sendInvoice(invoice: Record<'invoice_id' | 'serv_id' | 'email', string>, onAddress: (email: string) => void) {
  const sent = answered(await postSendEmailApi({
    ...fieldsFor('sendInvoiceToEmail'), ...invoice, dataFlag: 'newData', INF_CODE: 'SEND_INVOICE_EMAIL',
  }))
  const { email, hasPush, IN_MESSAGE, service_id, Inf_message, tax_delivery_log_id } = sent
  // Called before the delivery, so the address is passed on even if that goes wrong.
  if (email) onAddress(email)
  // The mere presence of `hasPush` counts, whatever its value: the server has then dealt with the
  // mail, and there is nothing to carry.
  if (hasPush != null) return { delivered: true }
  if (!IN_MESSAGE) throw new Refusal(wordsOf(sent) || '发送失败')

  const delivery = answered(await postDeliveryApi({ jsonStr: JSON.stringify(IN_MESSAGE) }))
  const { STATUS, ERROR_CODE } = delivery
  // With a status or an error code, both must be good, and a missing code counts as '0000'. So
  // STATUS 'F' fails, another STATUS without a code is delivered, and ERROR_CODE '0001' alone
  // fails. With neither of them, the general verdict on the reply decides.
  const delivered = STATUS || ERROR_CODE ? STATUS !== 'F' && (ERROR_CODE || '0000') === '0000' : !turnsDown(delivery)
  // The delivery's reply is packed as text inside a text that is packed again, so it has to be
  // parsed twice to be read.
  const updateJson = JSON.stringify({
    IN_MESSAGE, service_id, Inf_message, tax_delivery_log_id,
    result: delivered ? '1' : '0', status_cd: delivered ? '20' : '99', OUT_MESSAGE: JSON.stringify(delivery),
  })
  // Reports a turned-down delivery as well as a good one, under the server's spelling of the
  // address where it gave one.
  await postUpdateMessageApi({ ...fieldsFor('updateInfMessage'), ...invoice, email: email || invoice.email, updateJson })
  return { delivered }
}
