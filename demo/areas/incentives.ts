/*
 * Computes a staff member's earnings per line of business over a range of months, storing nothing:
 * the same person and range always give the same figures.
 */
import type { Handlers } from '../core/index.ts'

/** What each line of business brings in an ordinary month, in fen. */
const monthly = [12_000, 45_000, 26_050, 8_800, 3_620, 0, 5_400, 1_500]

const FIRST_MONTH = '2023-01'

/**
 * Counts months from year 0, so ranges across years are plain subtraction: 2023-01 becomes 2023 *
 * 12 + 0 = 24276.
 */
const monthNumber = (month: string) => Number(month.slice(0, 4)) * 12 + Number(month.slice(5)) - 1

export default {
  'POST /web-seo/employeeMotivation/mobile/queryEmployeeMotivationInfo'({ staff, text, now }) {
    const first = Math.max(monthNumber(FIRST_MONTH), monthNumber(text('startTime') || FIRST_MONTH))
    // getMonth starts at 0, which matches the minus 1 in monthNumber. Future months are cut off,
    // and a reversed range gives no months and zero sums.
    const last = Math.min(now.getFullYear() * 12 + now.getMonth(), monthNumber(text('endTime') || '9999-12'))
    const months = Array.from({ length: Math.max(0, last - first + 1) }, (_, at) => first + at)
    // The remainder varies a month between 0 and 3 times its base amount.
    const lines = monthly.map((fen, line) => months.reduce((sum, month) => sum + fen * ((month + line + staff.system_user_id) % 4), 0))
    // The total goes first, ahead of the lines, and fen become yuan.
    return { result: [lines.reduce((sum, fen) => sum + fen), ...lines].map(fen => fen / 100) }
  },
} satisfies Handlers
