import { query } from './calls'
import type { WorkLog } from './repair_api'
import type { Texts, Values } from './replies'

/** `grade` is a number of stars, -1 for none. */
export type ScanEvaluation = Values<'evaluate_inst_id' | 'grade' | 'status_cd'> & Texts<'evaluate_title' | 'create_date'>

export type ScanEvaluationDetail =
  & Values<'grade' | 'is_callback' | 'event_id'>
  & Texts<'create_date' | 'cust_name' | 'evaluate_label_note' | 'evaluate_title' | 'phone_number' | 'suggest' | 'upload_img_url'>

export interface ScanProgress extends Texts<'work_content'> {
  work_log?: WorkLog[]
}

// Each reply is the list itself.
export const initMyScanEvaluate = query<ScanEvaluation[]>('/web-extend/MyScanEvaluateController/initMyScanEvaluate')
export const postInitEvaluateApi = query<ScanEvaluationDetail[]>('/web-extend/MyScanEvaluateController/initEvaluate')
export const postChaiWorkApi = query<ScanProgress[]>('/web-extend/MyScanEvaluateController/chaiWork')
export const postPasteLocationApi =
  query<(Values<'two_dimensional_code_id'> & Texts<'paste_location'>)[]>('/web-extend/scanEvaluate/queryPasteLocation')
