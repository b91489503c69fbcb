/*
 * Checks that `todayOf` finds the entry of the day by month and day, with or without leading
 * zeros.
 */
import { expect, test } from 'vitest'
import { todayOf } from '@/pages/page_integration/parts/account'

test.each([['04-05', true], ['4-5', true], ['5-4', false]])('%s is the fifth of April: %s', (date, isToday) => {
  expect(Boolean(todayOf({ dailySignVos: [{ date, isSign: false }] }, new Date(2026, 3, 5)))).toBe(isToday)
})
