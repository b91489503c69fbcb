import { parseDate } from '@/utils/tool'

const SECOND = 1000
const MINUTE = 60 * SECOND
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

/** A month after 31 January is the last of February. */
function monthsLater(date: Date, months: number) {
  const later = new Date(date)
  later.setMonth(date.getMonth() + months)
  if (later.getDate() !== date.getDate()) later.setDate(0)
  return later.getTime()
}

/** Calendar months, with the fraction of the last one. */
function monthsBetween(from: Date, to: Date) {
  let whole = (to.getFullYear() - from.getFullYear()) * 12 + to.getMonth() - from.getMonth()
  if (monthsLater(from, whole) > to.getTime()) whole--
  const [begin, end] = [monthsLater(from, whole), monthsLater(from, whole + 1)]
  return whole + (to.getTime() - begin) / (end - begin)
}

function distance(from: Date, to: Date) {
  const span = to.getTime() - from.getTime()
  if (Math.round(span / SECOND) < 45) return '几秒'
  const months = monthsBetween(from, to)
  const units = [[span / MINUTE, 45, '分钟'], [span / HOUR, 22, '小时'], [span / DAY, 26, '天'], [months, 11, '个月']] as const
  const [count, , unit] = units.find(([amount, limit]) => Math.round(amount) < limit) ?? [months / 12, Infinity, '年']
  return `${Math.round(count)} ${unit}`
}

/** A date text of the server as its distance from now: "3 天前", "1 小时内". What is no date stays as it is. */
export function relativeTime(text = '', now = new Date()) {
  const time = parseDate(text)
  if (Number.isNaN(time.getTime())) return text
  return time > now ? `${distance(now, time)}内` : `${distance(time, now)}前`
}
