import { settings } from '@/config/settings'
import { jsonRecord } from '@/utils/text/packed'

/** What the form starts with. The opener hands over a whole record; anything else gives an empty form. */
export function readDelivery(json = '') {
  const record = jsonRecord<Record<string, unknown>>(json)
  const text = (field: string) => String(record[field] ?? '')
  return { name: text('name'), phone: text('phone'), address: text('address'), company: text('company') }
}

export function deliveryNotice(forStaff: boolean, readonly: boolean, contact = settings.campaigns.prizeContact) {
  if (!forStaff) return '请填写收件信息，活动人员将会在10个工作日内寄出礼品。'
  if (!readonly) return '请填写收件信息，zor本部平台组同事将会在30个工作日内寄出'
  return `奖品将会在30个工作日内寄出${contact && `，如有问题请联系zor平台运营组${contact}`}`
}
