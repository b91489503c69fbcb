import { parseDate } from '@/utils/tool'

// The community's activities number their states otherwise than those of the estate: here "2" is open for sign-up.

const closedLabels: Record<string, string | undefined> = { 1: '活动未开始', 3: '活动即将开始', 4: '活动进行中' }

const joining = { status_cd: '1', question: '确认参与该活动?', done: '报名成功' }
const cancelling = { status_cd: '2', question: '确认取消该活动报名?', done: '取消报名成功' }

/** What the main button says, and the step that it leads to, if any. */
export function mainButton(activityStatus: string | undefined, signedUp: boolean): { label: string, step?: typeof joining } {
  if (activityStatus !== '2') return { label: closedLabels[String(activityStatus)] ?? '活动已结束' }
  return signedUp ? { label: '取消报名', step: cancelling } : { label: '我要报名', step: joining }
}

/** Without leading zeros: "2024-3-5 9:7:0". */
export function activityDate(text = '') {
  const at = parseDate(text)
  if (Number.isNaN(at.getTime())) return text
  return `${at.getFullYear()}-${at.getMonth() + 1}-${at.getDate()} ${at.getHours()}:${at.getMinutes()}:${at.getSeconds()}`
}
