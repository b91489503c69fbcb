import type { Notice } from '@/api/notice_api'
import { navigateTo } from '@/shell/navigation'

/** `status_cd` of a notice. */
export const noticeStatus = { waiting: 1000, published: 2000 }

const DYNAMIC = 4

/** Staff count as no readers, and approve what is waiting. */
type Reader = { types: 'inApp' } | { types: 'staff', status_cd: Notice['status_cd'] }

/** Opens the detail page of the notice's kind. */
export function openNotice({ proclamation_type, proclamation_id, read_people, service_id }: Notice, reader: Reader) {
  const page = Number(proclamation_type) === DYNAMIC ? 'notice_dynamicDetail' : 'notice_detail'
  navigateTo(`/page_announcement/${page}`, { proclamation_id, read_people, service_id, ...reader })
}
