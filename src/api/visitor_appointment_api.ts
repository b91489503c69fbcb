import { type Fields, post, query, type Sent } from './calls'
import type { DataListReply, Texts, Values } from './replies'

export type VisitorHouse = Values<'serv_id'> & Texts<'serv_name' | 'sex_name' | 'cust_name'>

/** An appointment. Staff read `visitor_date_e` and `week_days`, residents `visitor_date`. */
export type VisitorAppointment =
  & Values<'bespeak_id' | 'serv_id' | 'service_id' | 'visitor_number' | 'effective_days' | 'week_days'>
  & Texts<
    'bespeak_code' | 'serv_name' | 'bespeak_title' | 'sex_name' | 'cust_name' | 'visitor_name' | 'visitor_contact' | 'visitor_date'
    | 'visitor_date_e' | 'bespeak_note' | 'status_name' | 'create_date'
  >

/** A new appointment's pass: its QR code as a picture in the text `base64` and at the address `wenxinCodePath`. */
export type VisitorPass =
  & Values<'result_code' | 'reservation_method'>
  & Texts<'result_msg' | 'base64' | 'service_name' | 'wenxinCodePath'>

export type VisitorBooking = Sent<
  'service_id' | 'token' | 'reqType' | 'registerSourceId' | 'serv_id' | 'serv_name' | 'sex_name' | 'cust_name' | 'bespeak_title'
  | 'visitor_name' | 'visitor_contact' | 'visitor_number' | 'visitor_date' | 'effective_days' | 'bespeak_note'
>

// One endpoint for three things: the caller's `reqType` says which.
export const postVisitorServListApi = query<DataListReply<VisitorHouse>>('/web-cust/mobile/visitorBespeakCust')
export const postAddVisitorBespeakApi = query<{ data?: VisitorPass }, VisitorBooking>('/web-cust/mobile/visitorBespeakCust')
export const postVisitorBespeakDetailApi = query<DataListReply<VisitorAppointment>>('/web-cust/mobile/visitorBespeakCust')
/** Nobody reads its reply, so it may be any text. */
export const postShowQrCodeApi = (params: Fields) => post('/web-cust/mobile/visitorBespeak/isShowQRCode', {}, { params, plainText: true })
