import { twoDigits } from '@/utils/text/dates'

/** What one wheel more or less makes of a date: "2024", "2024.03", "2024.03.31". */
export type Granularity = 'year' | 'month' | 'day'

/** A start and an end. An empty text is an open end. */
export type DateRange = [start: string, end: string]

const wheelCounts = { year: 1, month: 2, day: 3 }

/** Year, month and day, read by position: "-" and "." both serve. */
export const partsOf = (date: string) => [date.slice(0, 4), date.slice(5, 7), date.slice(8, 10)].map(part => Number(part) || 1)

const numbers = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, at) => from + at)

export const yearsBetween = (start: string, end: string) => numbers(partsOf(start)[0], partsOf(end)[0])

/** Only bounds within one year narrow the months. */
export function monthsBetween(start: string, end: string) {
  const [[firstYear, firstMonth], [lastYear, lastMonth]] = [partsOf(start), partsOf(end)]
  return firstYear === lastYear && end.length > 4 ? numbers(firstMonth, lastMonth) : numbers(1, 12)
}

const lastDay = (year: number, month: number) => new Date(year, month, 0).getDate()

export const daysOf = (year: number, month: number) => numbers(1, lastDay(year, month))

/** Where the wheels stand for a date. A year or month that they lack is their first; the 31st in April is the 30th. */
export function onWheels([year, month = 1, day = 1]: number[], fields: Granularity, start: string, end: string) {
  const among = (list: number[], wanted: number) => (list.includes(wanted) ? wanted : list[0])
  const shownYear = among(yearsBetween(start, end), year)
  const shownMonth = among(monthsBetween(start, end), month)
  return [shownYear, shownMonth, Math.min(day, lastDay(shownYear, shownMonth))].slice(0, wheelCounts[fields])
}

export const dateText = (parts: number[]) => parts.map(twoDigits).join('.')

/** Why a range can't be confirmed, or nothing. A box that has not been chosen is `undefined`. */
export function rangeFault(start?: string, end?: string) {
  if (start === undefined || end === undefined) return '请选择时间'
  if (end < start) return '结束时间不得小于开始时间'
}
