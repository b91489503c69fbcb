/*
 * Checks both sales and the festival around their turning days; the 2031 row shows that the year
 * does not matter.
 */
import { expect, test } from 'vitest'
import { calendarOn } from '@/pages/page_activity_topic/parts/new-year/campaign'

test.each([
  ['2031-01-02', '抢购中', '即将开始', true],
  ['2024-01-28', '抢购中', '即将开始', true],
  ['2024-01-29', '抢购中', '即将开始', false],
  ['2024-02-01', '已结束', '抢购中', false],
  ['2024-02-17', '已结束', '抢购中', false],
  ['2024-02-18', '已结束', '已结束', false],
  ['2024-12-05', '已结束', '已结束', false],
])('the New Year sales on %s', (day, first, second, festivalIsOn) => {
  // Noon without a zone is local time, so the day cannot shift.
  expect(calendarOn(new Date(`${day}T12:00`))).toEqual({ sales: [first, second], festivalIsOn })
})
