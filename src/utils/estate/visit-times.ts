import { daysAhead, dayText } from '@/utils/text/dates'

const slots = [
  '08:00-09:00', '09:00-10:00', '10:00-11:00', '11:00-12:00', '14:00-15:00', '15:00-16:00', '16:00-17:00', '17:00-18:00',
]
const weeks = '日一二三四五六'

/** "2024-03-05" is a "星期二". */
export const weekdayOf = (date: string) => `星期${weeks[new Date(`${date}T00:00`).getDay()]}`

export interface VisitDay {
  /** As pickers show it: "03-05(星期二)". */
  name: string
  /** As the server takes it: "2024-03-05". */
  date: string
  /** "星期二" */
  weekday: string
  value: { name: string }[]
}

/** The next seven days with the hours at which somebody can come. Today offers what isn't over; at the end of a day it is left out. */
export function visitDays(now = new Date()): VisitDay[] {
  return Array.from({ length: 7 }, (_, offset) => {
    const day = daysAhead(now, offset)
    const open = offset ? slots : slots.filter(slot => Number(slot.slice(6, 8)) > now.getHours())
    const date = dayText(day)
    const weekday = weekdayOf(date)
    return {
      name: `${date.slice(5)}(${weekday})`,
      date,
      weekday,
      value: open.map(name => ({ name })),
    }
  }).filter(day => day.value.length)
}

export const isOffered = (date: string, slot: string, now?: Date) =>
  visitDays(now).some(day => day.date === date && day.value.some(({ name }) => name === slot))

/** Where tomorrow stands among them: it and five more days are always on offer. */
export const placeOfTomorrow = (days: VisitDay[]) => days.length - 6
