import type { PayerBills } from '@/api/steward_api'
import type { ResultMsgReply } from '@/api/replies'
import { accepted, succeeded } from '@/config/verdict'
import { dateFormat } from '@/utils/tool'

// What a house owes, as its steward sees it: by payer and month.

/** The question, beside who asks. The house and the payer as the billing system names them. */
export const billFields = (serv_code?: string, serv_name?: string, cust_id?: string | number) => ({
  ext_house_id: serv_code, house_name: serv_name, object_charge_sum: '', object_latefee_sum: '',
  datetime: dateFormat('mm月dd号', new Date()), ext_cust_id: cust_id,
})

export const owesNothing = (reply?: ResultMsgReply<PayerBills[]>) => succeeded(reply, { result_code: 1100 })

export function payersOf(reply?: ResultMsgReply<PayerBills[]>): PayerBills[] {
  if (owesNothing(reply)) return []
  const { result_msg } = accepted(reply, { result_code: 1000 })
  return Array.isArray(result_msg) ? result_msg : []
}
