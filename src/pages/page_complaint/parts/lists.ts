import { postAllComplaintList, postAuditList, postComplaintHandedList, postComplaintOtherList } from '@/api/complaint_api'
import type { Fields } from '@/config/request'
import { Refusal } from '@/config/verdict'
import { staffFields } from '@/utils/staff/staff-context'

/** Whose complaints a list shows, and so what their detail offers: one's own to handle, all of the estate, or those to audit. */
export type Mode = 'complaint' | 'all' | 'audit'

type TabType = string | number

/** Each tab's name, and what the server calls it. */
export const tabsOf: Record<Mode, [name: string, type: TabType][]> = {
  complaint: [['待处理', 1], ['处理中', 2], ['已处理', 3]],
  all: [['待处理', 'dcl'], ['处理中', 'clz'], ['待验收', 'dys'], ['待评价', 'dpj'], ['已完成', 'ywc']],
  audit: [['待审核', 'dsh'], ['已审核', 'ysh']],
}

export const tabIndex = (mode: Mode, wanted: TabType) => tabsOf[mode].findIndex(([, type]) => type === wanted)

function ask(mode: Mode, tabType: TabType, fields: Fields) {
  if (mode === 'audit') return postAuditList({ ...fields, tabType })
  if (mode === 'all') return postAllComplaintList({ ...fields, event_type: '2', tabType, note: '', person_liable_name: '', work_ids: '' })
  const list = tabType === 3 ? postComplaintHandedList : postComplaintOtherList
  return list({ ...fields, status_cd: tabType, event_type: '2', is_end: '0' })
}

export async function complaints(mode: Mode, tabType: TabType, page: number, pageSize: number) {
  const reply = await ask(mode, tabType, { startNum: (page - 1) * pageSize, pageSize, ...staffFields() })
  if (!reply?.data) throw new Refusal()
  return reply.data.dataList ?? []
}
