/*
 * Checks the sign-in calendar before, during and after its four days.
 */
import { expect, test } from 'vitest'
import { calendarOf } from '@/pages/page_activity_topic/parts/sign-in-festival/campaign'

// An unsigned day is open until it has passed, then missed. Today's date gives way to 今日; a signed
// day stays signed on any date.
test.each([
  ['2023-11-17', '11.18 signed, 11.19 open, 11.20 open, 11.21 open'],
  ['2023-11-20', '11.18 signed, 11.19 missed, 今日 open, 11.21 open'],
  ['2023-12-02', '11.18 signed, 11.19 missed, 11.20 missed, 11.21 missed'],
])('the sign-in calendar on %s', (day, shown) => {
  const days = [18, 19, 20, 21].map(at => ({ date: `11.${at}`, isSign: at === 18 }))
  expect(calendarOf(days, new Date(`${day}T12:00`)).map(({ date, state }) => `${date} ${state}`).join(', ')).toBe(shown)
})
