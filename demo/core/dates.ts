export const HOUR = 3_600_000
export const DAY = 24 * HOUR

const two = (number: number) => String(number).padStart(2, '0')

/** "2024-05-18" */
export const day = (date: Date) => `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`

/** "2024-05-18 09:30:00" */
export const dateTime = (date: Date) => `${day(date)} ${two(date.getHours())}:${two(date.getMinutes())}:${two(date.getSeconds())}`

/** The same time some days later, or earlier for a negative number. */
export function daysLater(date: Date, days: number) {
  const later = new Date(date)
  later.setDate(later.getDate() + days)
  return later
}
