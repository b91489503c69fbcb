/*
 * Holds the sign-in festival's constants and turns the server's sign-in days into calendar cells.
 */
import type { SignInDay } from '@/api/points_api'
import type { Campaign } from '@/utils/campaign/record'
import { isToday } from '@/utils/estate/sign-in-day'

export const picture = (name: string) => `static/images/ThematicActivities/${name}.svg`

export const signInFestival = {
  page: 'one_eight_festival_special/index',
  code: 'TQTQJ1118001',
  pageCode: '1-3',
  ruleType: 'helijie_1118_rule',
  waterfall: true,
  says: { failedWaterfall: '网络异常' },
} as const satisfies Campaign

export const RAFFLE_CODE = 'Integral0003'
export const FIRST_DAY = '2023-11-18'
export const LAST_DAY = '2023-11-27'

/** The campaign's days as its calendar shows them. */
export function calendarOf(days: SignInDay[], now: Date) {
  // This is -1 when today isn't among the days, before the campaign as well as after it; `begun`
  // tells the two apart.
  const today = days.findIndex(day => isToday(day, now))
  const begun = now >= new Date(`${FIRST_DAY}T00:00`)
  // If today is at 3, unsigned days 0 to 2 are missed and the rest open. Without today in the
  // list, all unsigned days are missed once the campaign has begun, and open before.
  return days.map(({ date, isSign }, at) => ({
    date: at === today ? '今日' : date,
    isToday: at === today,
    state: isSign ? 'signed' as const : begun && (today < 0 || at < today) ? 'missed' as const : 'open' as const,
  }))
}
