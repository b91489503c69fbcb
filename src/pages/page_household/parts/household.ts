import type { HouseholdRequest } from '@/api/household_api'
import type { ResultMsgReply } from '@/api/replies'
import { answered } from '@/config/verdict'
import { estateFields } from '@/utils/requests/resident-fields'
import { dayText } from '@/utils/text/dates'
import { parseDate } from '@/utils/tool'

export const APPROVE = '2000'
export const REFUSE = '3000'
export type Decision = typeof APPROVE | typeof REFUSE

/** `result_msg` is the list. "None" is a text in its place, or an error code. */
export function listIn<Row>(reply: ResultMsgReply<Row[]> | undefined) {
  const { result_msg } = answered(reply)
  return Array.isArray(result_msg) ? result_msg : []
}

/** A lease's end comes in milliseconds or as text; a day alone is its first moment here, not in Greenwich. */
export function leaseEnd(value: string | number | undefined, now = new Date()) {
  if (!value) return now
  const text = String(value)
  return /^\d+$/.test(text) ? new Date(Number(text)) : parseDate(/^\d{4}-\d\d-\d\d$/.test(text) ? `${text} 00:00:00` : text)
}

export const isTenant = ({ apply_type }: HouseholdRequest) => String(apply_type) === '2'

/** A tenant whose lease has run out gets no answer: this is said instead. */
export const lapseOf = (request: HouseholdRequest, now = new Date()) =>
  (isTenant(request) && leaseEnd(request.lease_term_date, now) < now ? '租户有效期已过期' : '')

/** The owner's answer as the server takes it. */
export function answerFields(request: HouseholdRequest, decision: Decision, now = new Date()) {
  const { vaziv_cust_name, vaziv_cust_id, vaziv_contact, household_cust_id, household_cust_name, household_cust_contact } = request
  return {
    client_type: '2',
    ...estateFields(),
    household_privilege_id: request.privilege_id,
    household_service_id: request.service_id,
    household_serv_id: request.serv_id,
    household_serv_name: request.serv_name,
    vaziv_cust_name, vaziv_cust_id, vaziv_contact, household_cust_id, household_cust_name, household_cust_contact,
    household_apply_type: request.apply_type,
    household_apply_source: request.apply_source,
    household_status_cd: decision,
    household_approval_note: '',
    ...(isTenant(request) && { lease_term_date: `${dayText(leaseEnd(request.lease_term_date, now))} 00:00:00` }),
  }
}
