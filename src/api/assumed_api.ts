import type demo from '#settings'
import { type Fields, post } from '@/config/request'
import { settings } from '@/config/settings'
import { Refusal } from '@/config/verdict'
import type { PaymentReply } from './bill_pay_api'
import type { Only, Sent, SignedIn } from './calls'
import type { ComplaintAudit } from './complaint_api'
import type { ResultMsgReply, ResultReply, StatusReply } from './replies'
import type { VacancyApplication } from './vacant_api'
import type { OwnerCardApplication } from './vaziv_card_api'
import type { VisitApplication } from './visitor_api'

type Name = keyof typeof demo.ASSUMED_PATHS

/** For a page or a form that would say so only after somebody has waited or written. */
export const isSupported = (name: Name) => Boolean(settings.assumedPaths[name])

/**
 * A request that a control needs and no known endpoint of the operator covers: a POST with a JSON body to the path that
 * the build setting `ASSUMED_PATHS` has under this name. Without a path nothing is sent: it counts as refused, and whoever
 * sends or loads says so.
 */
/* @__NO_SIDE_EFFECTS__ */
export function assumed<Reply, Body = Fields>(name: Name) {
  return async <Given extends Only<Body, Given>>(body: Given) => {
    const path = settings.assumedPaths[name]
    if (!path) throw new Refusal('暂不支持此功能')
    return post<Reply>(path, body)
  }
}

// One line for each, by name; its path for the demo stands in static/config/env.demo.json.
export const postApproveNotice = assumed<{ result_code: string, result_msg?: string }, SignedIn & Sent<'proclamation_id'>>('approveNotice')
export const postAuditComplaint =
  assumed<{ status: string, msg?: string }, SignedIn & Sent<'work_id'> & { audit: ComplaintAudit }>('auditComplaint')

/**
 * Due months, or with `prestore` an amount paid ahead; what the bill gateway has named goes back with them. It is answered
 * like one of the gateway's payments.
 */
export const postPayBills = assumed<PaymentReply, Fields & Sent<'token' | 'pay_method' | 'voucher_code'>>('payBills')

export type InvoiceRequest = Sent<'token' | 'service_id' | 'paySerialNbrs'> & { invoices: Sent<'title' | 'email'>[] }

/** `invoices` has a title and an address for each invoice that the payments produce, in the server's order. Success is `code` "0". */
export const postRequestInvoices = assumed<{ code?: string, message?: string }, InvoiceRequest>('requestInvoices')

export const postOwnerCardDecision = assumed<ResultReply, SignedIn & Sent<'card_id' | 'approved' | 'note'>>('ownerCardDecision')
export const postOwnerCardDetail = assumed<ResultReply<OwnerCardApplication>>('ownerCardDetail')
export const postOwnerCardList = assumed<ResultReply<OwnerCardApplication[]>>('ownerCardList')

/** A whole service note; one without `memo_id` is new. */
export const postSaveServiceNote =
  assumed<StatusReply, SignedIn & Sent<'memo_id' | 'serv_name' | 'finish_time' | 'note' | 'is_flag'>>('saveServiceNote')
export const postDeleteServiceNote = assumed<StatusReply, SignedIn & Sent<'memo_id'>>('deleteServiceNote')

export const postVisitDecision = assumed<ResultReply, SignedIn & Sent<'id' | 'approved' | 'reason'>>('visitDecision')
/** The oldest first. */
export const postWaitingVisits = assumed<ResultReply<VisitApplication[]>>('waitingVisits')

/** `data.url` is the bank's page on which a card is signed for withholding. Success is `status` "s". */
export const postSignBankAgreement =
  assumed<{ status: string, msg?: string, data?: { url?: string } }, SignedIn>('signBankAgreement')

/** A manager's decision on a violation notice: `audit_result` "1" passes it, "2" rejects it for `refuse_content`. */
export const postDecideNotice =
  assumed<ResultMsgReply<string>, SignedIn & Sent<'notice_id' | 'serv_code' | 'audit_result' | 'refuse_content'>>('decideNotice')

export const postVacancyDetail = assumed<StatusReply<VacancyApplication>>('vacancyDetail')
/** `oper_type` "1" passes an application for a vacant room, "2" rejects it for `reason`. */
export const postDecideVacancy = assumed<StatusReply, SignedIn & Sent<'room_apply_id' | 'oper_type' | 'reason'>>('decideVacancy')
