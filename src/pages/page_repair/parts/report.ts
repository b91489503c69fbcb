import type { UserInfo } from '@/store'
import { isOffered } from '@/utils/estate/visit-times'
import { checkPhone } from '@/utils/tool'

/** What the server takes of a repair report, apart from the sign-in. */
export const newReport = ({ nickname, cust_name, phone = '', project }: UserInfo = {}) => ({
  event_type: '1',
  event_content: '',
  /** Addresses joined by ";". */
  picture: '',
  /** A person's name or nothing: who has no nickname may be known by the house. */
  link_man: nickname || cust_name || project?.cust_name || '',
  link_phone: phone,
  serv_id: '',
  serv_name: '',
  cust_name: '',
  service_date: '',
  service_time: '',
  person_liable: '' as string | number,
  person_liable_name: undefined as string | undefined,
  appoint_person_liable: '',
  miniProgramFlag: '',
})

export type Report = ReturnType<typeof newReport>

export const CONTENT_LIMIT = 250

/** A landline with its area code may be longer than a mobile number. Cut to the same length, it would be somebody else's. */
export const phoneLimit = (phone: string) => (phone.startsWith('0') ? 12 : 11)

/** What keeps a report from being sent, in the words to say; empty when it is ready. */
export function faultOf({ event_content, link_man, link_phone, serv_id, service_date, service_time }: Report) {
  if (!event_content.trim()) return '请填写报修问题!'
  if (!link_man.trim()) return '请填写联系人！'
  if (link_man.length > 50) return '限字50'
  if (!link_phone) return '请填写联系电话!'
  if (!checkPhone(link_phone)) return '请填写正确的联系电话!'
  if (link_phone.length > 30) return '限字30'
  if (!serv_id) return '请选择服务地址'
  if (service_date && !isOffered(service_date, service_time)) return '预约上门时间已过，请重新选择'
  return ''
}
