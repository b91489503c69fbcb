import { dateFormat } from '@/utils/tool'

export const twoDigits = (part: number) => String(part).padStart(2, '0')

/** A day as the server writes it: "2024-03-05". */
export const dayText = (date = new Date()) => dateFormat('YYYY-mm-dd', date)

/** A moment as the server writes it: "2024-03-05 09:30:00". */
export const momentText = (date = new Date()) => dateFormat('YYYY-mm-dd HH:MM:SS', date)

/** The first moment of the day that is so many days ahead. */
export const daysAhead = (now: Date, days: number) => new Date(now.getFullYear(), now.getMonth(), now.getDate() + days)
