import { isMobileNumber } from '@/utils/account/phone-number'
import { dayText } from '@/utils/text/dates'

export const newBooking = () => ({
  visitor_name: '', visitor_number: 1, visitor_contact: '', effective_days: '', visitor_date: dayText(), bespeak_note: '',
})

export const DAYS_RULE = '有效天数1-3天'

/** What the field of a pass's days keeps of a typed text: 1, 2 or 3, else nothing. */
export function validDays(typed: string) {
  const days = Number.parseInt(typed, 10)
  return days >= 1 && days <= 3 ? String(days) : ''
}

/** What keeps a booking from being sent, in the words to say; empty when it is ready. */
export function faultOf({ visitor_name, visitor_contact, visitor_date, effective_days }: ReturnType<typeof newBooking>) {
  if (!visitor_name.trim()) return '请输入访客姓名'
  if (visitor_name.length > 50) return '访客姓名不能超过50个字符！'
  if (!visitor_contact) return '请输入联系方式'
  if (!isMobileNumber(visitor_contact)) return '请输入正确的联系方式'
  if (!effective_days) return '请输入有效天数'
  if (visitor_date < dayText()) return '来访时间已过，请重新选择'
  return ''
}
