import { daysAhead, dayText, twoDigits } from '@/utils/text/dates'
import { dateFormat } from '@/utils/tool'

const DAYS_AHEAD = 180

const hours = Array.from({ length: 24 }, (_, hour) => ({ name: `${twoDigits(hour)}:00` }))

/** The days on offer with their hours, and where the wheels start: at the chosen time, also one that has passed, or at the next hour. */
export function finishTimes(now: Date, chosen?: string) {
  const nextHour = new Date(now.getTime() + 3_600_000)
  const [day, time = ''] = (chosen || dateFormat('YYYY-mm-dd HH:MM', nextHour)).split(' ')
  const coming = Array.from({ length: DAYS_AHEAD + 1 }, (_, ahead) => dayText(daysAhead(now, ahead)))
  const days = [...new Set([day, ...coming])].sort()
  return { list: days.map(name => ({ name, value: hours })), start: [days.indexOf(day), Number(time.slice(0, 2))] }
}
