import { json } from './calls'
import type { DataListReply } from './replies'
import type { VisitorAppointment } from './visitor_appointment_api'

/** One record comes as a list too. */
export const postStaffVisitorListApi = json<DataListReply<VisitorAppointment>>('/web-cust/mobile/staff/queryVisitor2StaffAPP')
export const postStaffVisitorDetailApi = postStaffVisitorListApi
