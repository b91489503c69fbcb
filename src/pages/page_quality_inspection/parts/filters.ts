import type { DateRange } from '@/components/forms/date-range'
import { dateFormat } from '@/utils/tool'

/** What a list of orders is asked with, besides its page. */
export interface OrderFilter {
  userId: string
  serviceId: string
  queryType: string
  statusMark?: string
  fuzzyQuery?: string
  sourceCode?: string
  workType?: string
  startTime?: string
  endTime?: string
}

interface Tab {
  name: string
  /** The list of the count reply that belongs to it. */
  counts: 'handle' | 'create' | 'all'
  /** Without one, a child's code is the query type. */
  queryType?: string
  children: { name: string, code: string }[]
}

const statusMarks = [
  { name: '待整改', code: 'WAIT_SEND' },
  { name: '整改中', code: 'DOING' },
  { name: '待验收', code: 'WAIT_CHECK' },
  { name: '已关闭', code: 'CLOSED' },
]

export const rectificationQueryTypes: Tab[] = [
  { name: '我经办的', counts: 'handle', children: [{ name: '待办', code: 'UNFINISHED' }, { name: '已办', code: 'FINISHED' }] },
  { name: '我创建的', counts: 'create', queryType: 'CREATE', children: statusMarks },
  { name: '全部', counts: 'all', queryType: 'ALL', children: statusMarks },
]

export function childFilter(tab: number, child: number) {
  const { queryType, children } = rectificationQueryTypes[tab]
  const { code } = children[child]
  return queryType ? { queryType, statusMark: code } : { queryType: code }
}

/** A twelfth of a year, in milliseconds. */
const MONTH = 2_628_000_000

/** What a search covers until another range is chosen. */
export const defaultRange = (now = new Date()): DateRange =>
  [dateFormat('YYYY.mm.dd', new Date(now.getTime() - MONTH)), dateFormat('YYYY.mm.dd', now)]
