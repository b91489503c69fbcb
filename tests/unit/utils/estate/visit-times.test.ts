/*
 * Checks the first visit on offer at a given moment, and how many days can be chosen.
 */
import { expect, test } from 'vitest'
import { isOffered, visitDays } from '@/utils/estate/visit-times'

test.each([
  ['2024-03-05 10:20', '03-05(星期二)', '10:00-11:00', 7],
  ['2024-03-05 12:30', '03-05(星期二)', '14:00-15:00', 7],
  ['2024-03-05 17:59', '03-05(星期二)', '17:00-18:00', 7],
  ['2024-12-28 18:00', '12-29(星期日)', '08:00-09:00', 6],
])('at %s the first visit is %s %s', (now, day, slot, count) => {
  const days = visitDays(new Date(now))
  expect([days[0].name, days[0].value[0].name, days.length]).toEqual([day, slot, count])
  // 09:00 is over on the day itself, but open where the first day is tomorrow, which is the row
  // with six days.
  expect(['09:00-10:00', slot].map(hour => isOffered(days[0].date, hour, new Date(now)))).toEqual([count === 6, true])
  // Four days after 29 December lies in the next year.
  if (count === 6) expect(days[4].date).toBe('2025-01-02')
})
