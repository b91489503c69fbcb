/*
 * Checks where the wheels for choosing a finish time start: at the next full hour, or at the hour
 * already chosen.
 */
import { expect, test } from 'vitest'
import { finishTimes } from '@/pages/page_service_note/parts/finish-times'

// A chosen time is cut to its hour, 15:30 to 15:00, and is kept even if it has passed.
test.each([
  ['the next hour', new Date(2030, 4, 15, 8, 20), undefined, '2030-05-15 09:00'],
  ['the next day, late at night', new Date(2030, 11, 31, 23, 30), undefined, '2031-01-01 00:00'],
  ['a chosen day that has passed', new Date(2030, 4, 15, 8, 20), '2020-05-15 15:30', '2020-05-15 15:00'],
])('the wheels of a note start at %s', (_, now, chosen, shown) => {
  // `start` holds positions, first of the day, then of the hour within that day.
  const { list, start: [day, hour] } = finishTimes(now, chosen)
  expect(`${list[day].name} ${list[day].value[hour].name}`).toBe(shown)
})
