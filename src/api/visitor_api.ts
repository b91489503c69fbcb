import { json } from './calls'
import type { DataListReply, Texts, Values } from './replies'
import type { VisitorAppointment } from './visitor_appointment_api'

/** Somebody asks to be let into the estate. `visitDate` is the first and the last day, joined by "~". */
export interface VisitApplication extends Values<'id'>, Texts<
  'address' | 'purpose' | 'detail' | 'visitingRoom' | 'visitors' | 'phone' | 'identityCard' | 'remark' | 'visitPeriod' | 'visitDate'
  | 'applyTime' | 'realtimePhoto' | 'photo'
> {
  /** "Service", "ForWorke", "Rarov" (to an owner) or "ForDecoration". */
  kind?: string
  haveVazivPhone?: boolean
}

/** One record comes as a list too. */
export const postStaffVisitorListApi = json<DataListReply<VisitorAppointment>>('/web-cust/mobile/staff/queryVisitor2StaffAPP')
export const postStaffVisitorDetailApi = postStaffVisitorListApi
