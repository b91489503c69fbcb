/*
 * Decides which fields of a visit application show, under which titles and in what order, and
 * masks identity numbers. The order is that in which the keys are written, and spreading the
 * shared groups keeps it.
 */
import type { VisitApplication } from '@/api/visitor_api'

export type Field = Exclude<keyof VisitApplication, 'id' | 'kind' | 'haveVazivPhone'>

/** The titles of an application's fields, in the order in which they show. */
type Layout = Partial<Record<Field, string>>

const head = { address: '拜访地点', purpose: '来访事由' }
const visitor = { visitors: '访客姓名', phone: '手机号码' }
const period = { visitPeriod: '拜访周期', visitDate: '拜访日期' }

const service = { ...head, ...visitor, identityCard: '身份证号码', remark: '事由说明', realtimePhoto: '实时人像', photo: '工作证明' }
const forWork = { ...head, ...visitor, remark: '事由说明' }
const toPhone = { ...head, phone: '手机号码', ...period }
const toOwner = { ...head, detail: '来访具体事项', ...visitor, visitingRoom: '来访房号', remark: '事由说明', photo: '证明图片' }
const forDecoration = {
  ...head, detail: '来访具体事项', visitingRoom: '来访房号', ...visitor, identityCard: '身份证号码', ...period, realtimePhoto: '实时人像', photo: 'AB证',
}

/** An unknown kind takes the layout that shows the most. */
export function layoutOf({ kind = '', haveVazivPhone }: VisitApplication) {
  const layouts: Record<string, Layout | undefined> = { Service: service, ForWorke: forWork, Rarov: haveVazivPhone ? toPhone : toOwner }
  // The fallback is chosen before the spread, so a missing kind gets it too. The time of
  // application comes last in each layout.
  return Object.entries({ ...layouts[kind] ?? forDecoration, applyTime: '申请时间' }) as [Field, string][]
}

/**
 * Keeps the first 8 and last 4 signs: 123456789012345678 becomes 12345678******5678. There are six
 * stars however many digits they replace, and a text of fewer than 13 signs stays as it is.
 */
export const maskedIdentity = (number: string | number = '') => String(number).replace(/^(.{8})\d+(.{4})$/, '$1******$2')
