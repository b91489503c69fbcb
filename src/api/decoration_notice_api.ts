import { json } from './calls'
import type { ResultMsgReply, Texts, Values } from './replies'

/** The texts are percent-encoded HTML. */
export interface RenovationNotice extends ResultMsgReply<string>, Texts<'handlingProcess' | 'tips'> {
  agreementTitleList?: (Values<'agreement_id'> & Texts<'agreement_title'>)[]
}

export const postRenovationDetailApi = json<RenovationNotice>('/web-cust/mobile/cust/renovationNotice/renovationDetail')
export const postAgreementDetailApi =
  json<ResultMsgReply<string> & Texts<'content'>>('/web-cust/mobile/cust/renovationNotice/agreementDetail')
