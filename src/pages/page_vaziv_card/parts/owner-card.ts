import type { OwnerCard } from '@/api/vaziv_card_api'
import { isMobileNumber } from '@/utils/account/phone-number'

export const sexText = ({ sex }: OwnerCard) => (sex === 1 ? '男' : '女')

/** What keeps an application from being sent, in the words to say; empty when it is ready. */
export function faultOf({ use_user, contact, note }: Record<'use_user' | 'contact' | 'note', string>) {
  if (!use_user.trim()) return '请输入姓名'
  if (use_user.length > 50) return '姓名不能超过50个字符！'
  if (!contact.trim()) return '请输入联系电话'
  if (!isMobileNumber(contact)) return '请输入正确的联系电话'
  if (!note.trim()) return '请输入申请理由'
  return ''
}
