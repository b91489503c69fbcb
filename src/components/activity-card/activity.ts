import type { Activity } from '@/api/activity_api'

const HOUR = 3_600_000

/** By `isEnd` of the older activity service. */
const states: Record<string, { label: string, tone: 'open' | 'closed' | 'idle' }> = {
  1: { label: '报名中', tone: 'open' },
  2: { label: '报名已结束', tone: 'closed' },
  3: { label: '活动进行中', tone: 'open' },
  4: { label: '已结束', tone: 'idle' },
  5: { label: '敬请期待', tone: 'idle' },
}

export const stateOf = ({ isEnd = '' }: Activity) => states[isEnd] ?? states[4]

/** How long sign-up stays open: until the last second of its last day. */
export function deadlineOf({ isEnd, apply_end_date = '' }: Activity, now: Date) {
  if (['2', '3', '4'].includes(String(isEnd))) return '报名已截止'
  const [, year, month, day] = /^(\d{4}).(\d\d).(\d\d)/.exec(apply_end_date) ?? []
  if (String(isEnd) !== '1' || !year) return ''
  const hours = Math.floor((new Date(`${year}-${month}-${day}T23:59:59`).getTime() - now.getTime()) / HOUR)
  if (hours < 0) return '报名已截止'
  return hours < 24 ? `还剩${hours}小时` : `还剩${Math.floor(hours / 24)}天`
}
