/*
 * Covers evaluations made by scanning a QR code: checking the code, showing the standards and
 * contacts behind it, uploading a photo, and sending the evaluation. The rest reads a person's
 * earlier evaluations and the progress of the work that came of them. The reply shapes differ: the
 * new evaluation and the upload carry a verdict, the look-ups are bare lists.
 */
import { getQuery, json, query, type Sent, upload } from './calls'
import type { WorkLog } from './repair_api'
import type { ResultMsgReply, StatusReply, Texts, Values } from './replies'

/** `grade` is a number of stars, -1 for none. */
export type ScanEvaluation = Values<'evaluate_inst_id' | 'grade' | 'status_cd'> & Texts<'evaluate_title' | 'create_date'>

/**
 * Has neither the `evaluate_inst_id` nor the `status_cd` of a list row, so a page that needs them
 * must keep them from the row.
 */
export type ScanEvaluationDetail =
  & Values<'grade' | 'is_callback' | 'event_id'>
  & Texts<'create_date' | 'cust_name' | 'evaluate_label_note' | 'evaluate_title' | 'phone_number' | 'suggest' | 'upload_img_url'>

export interface ScanProgress extends Texts<'work_content'> {
  /**
   * The same handling steps as in work orders, the newest first.
   */
  work_log?: WorkLog[]
}

/** The lines of `service_standards_content` are separated by "\n". */
export type ServiceStandard = Texts<'evaluate_title' | 'focus_point' | 'service_standards_content'>

export type PointPerson = Texts<'person_type' | 'staff_name' | 'mob_no'>

/** `qrStatus` is 1000 while the code is valid. */
export const getQrCodeStatusApi = getQuery<Values<'qrStatus'>>('/web-bus/mobile/quesQrCodeInfoController/getQrCodeStatus')
type NewScanEvaluation = Sent<
  'two_dimensional_code_id' | 'service_id' | 'evaluate_label_note' | 'upload_img_url' | 'is_callback' | 'cust_name' | 'phone_number'
  | 'status_cd' | 'status_name' | 'oper_channels' | 'create_user'
>

/**
 * The three ids stand beside `result_msg` in the reply, not inside it.
 */
export const postScanEvaluateApi =
  json<ResultMsgReply & Values<'oper_channels' | 'service_id' | 'create_user'>, NewScanEvaluation>(
    '/web-extend/mobile/scanEvaluate/addScanEvaluateInster')
/**
 * `d` and `n` travel in the form here, while uploadWorkPictureApi passes them to the same address
 * as `params`. The photo's address comes back in `imgUrl`, next to the status.
 */
export const uploadEvaluatePhotoApi = (file: File) =>
  upload<StatusReply & Texts<'imgUrl'>>('/web-cust/mobile/inspection/fileupload', { file, formData: { d: 'A_1', n: 'A' } })

// Each reply is the list itself.
export const postServiceStandardsApi = query<ServiceStandard[]>('/web-bus/mobile/quesQrCodeInfoController/getServiceStandardsInfo')
export const postPointPersonsApi = query<PointPerson[]>('/web-bus/mobile/quesQrCodeInfoController/getPointPersonInfo')
export const initMyScanEvaluate = query<ScanEvaluation[]>('/web-extend/MyScanEvaluateController/initMyScanEvaluate')
/**
 * One evaluation still comes as a list, so take the first entry and allow for an empty list.
 */
export const postInitEvaluateApi = query<ScanEvaluationDetail[]>('/web-extend/MyScanEvaluateController/initEvaluate')
export const postChaiWorkApi = query<ScanProgress[]>('/web-extend/MyScanEvaluateController/chaiWork')
export const postPasteLocationApi =
  query<(Values<'two_dimensional_code_id'> & Texts<'paste_location'>)[]>('/web-extend/scanEvaluate/queryPasteLocation')
