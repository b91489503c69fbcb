/*
 * Supplies the blank form for a household member, the checks on its name and phone, and the fields
 * made from it.
 */
import { isMobileNumber } from '@/utils/account/phone-number'
import { relations } from '@/utils/estate/relations'
import { dayText } from '@/utils/text/dates'

export const TENANT = String(relations.tenant)

export const newMember = () => ({
  impower_cust_name: '', impower_contact: '', impower_sex: '1', impower_rel_type: TENANT, lease_term_date: dayText(),
})

type NewMember = ReturnType<typeof newMember>

export const nameFault = (name: string) => (name ? '' : '请填写姓名')

export function phoneFault(phone: string) {
  if (!phone) return '请输入手机号'
  return isMobileNumber(phone) ? '' : '手机号码不正确'
}

/**
 * Only a tenant's fields keep the lease end, as the first moment of its day: "2025-03-01" becomes
 * "2025-03-01 00:00:00".
 */
export const memberFields = ({ lease_term_date, ...member }: NewMember) => ({
  ...member,
  impower_sex_name: member.impower_sex === '1' ? '男' : '女',
  ...(member.impower_rel_type === TENANT && { lease_term_date: `${lease_term_date} 00:00:00` }),
})
