/*
 * Keeps residents' appointments for visitors and tells whether one still holds. `newAppointment`
 * joins a house, the details of the visit and the moment of booking into one record. No status is
 * stored: `appointmentStatus` works it out from the visitor's date and the world's clock at each
 * call.
 */
import { dateTime, day, daysLater, houses, slice, type House, type World } from '../core/index.ts'

/** A resident's appointment for a visitor. Its pass is a QR code of `bespeak_code`. */
export interface Appointment {
  bespeak_id: number
  bespeak_code: string
  bespeak_title: string
  service_id: number
  serv_id: number
  serv_name: string
  /** The resident who invites. */
  cust_id: number
  visitor_name: string
  visitor_number: number
  visitor_contact: string
  /** "2024-05-18" */
  visitor_date: string
  effective_days: number
  bespeak_note: string
  create_date: string
}

type Visit = Omit<Appointment, 'bespeak_code' | 'bespeak_title' | 'service_id' | 'serv_id' | 'serv_name' | 'create_date'>

/**
 * The code carries the day of booking, not of the visit: number 72001 made on 2024-05-18 gives
 * "FK2024051872001".
 */
export const newAppointment = ({ service_id, serv_id, serv_name }: House, visit: Visit, made: Date): Appointment => ({
  ...visit, service_id, serv_id, serv_name,
  bespeak_code: `FK${day(made).replaceAll('-', '')}${visit.bespeak_id}`, bespeak_title: serv_name, create_date: dateTime(made),
})

/**
 * The time part makes this local midnight; a bare date would be read as UTC.
 */
export const visitDay = ({ visitor_date }: Appointment) => new Date(`${visitor_date}T00:00:00`)

/**
 * The visitor's day counts as the first: 18 May with two effective days holds through 19 May and
 * expires once 20 May has begun.
 */
export const appointmentStatus = (world: World, one: Appointment) => (daysLater(visitDay(one), one.effective_days) < world.now ? '已过期' : '已通过')

/**
 * Each visit falls on the day after its booking. The row's index ends the visitor's phone number,
 * so ten rows keep it at eleven digits.
 */
const seeds: [host: number, daysAgo: number, visitor: string, count: number, note?: string][] = [
  [20001, 1, '王珂', 2, '大学同学来访，开车，需要地面临时车位。'],
  [20011, 1, '刘师傅', 1, '上门安装空调'],
  [20012, 2, '顾文', 3],
  [20013, 3, '何老师', 1, '钢琴家教'],
  [20011, 5, '沈国平', 2],
  [20012, 6, '张阿姨', 1, '钟点工'],
  [20013, 8, '梁冬', 4],
  [20011, 11, '许晴', 1],
  [20012, 15, '马骏', 2],
  [20001, 21, '赵一鸣', 4],
]

/** Newest first. */
export const appointments = slice('appointments', world => seeds.map(([cust_id, daysAgo, visitor_name, visitor_number, bespeak_note = ''], at) =>
  newAppointment(houses(world).find(one => one.cust_id === cust_id)!, {
    bespeak_id: 72_001 + at, cust_id, visitor_name, visitor_number, bespeak_note,
    visitor_contact: `1360000000${at}`, visitor_date: day(daysLater(world.now, 1 - daysAgo)), effective_days: 2,
  }, daysLater(world.now, -daysAgo))))
