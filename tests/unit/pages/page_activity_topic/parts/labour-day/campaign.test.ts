/*
 * Checks the countdown to 23:59:59 on 17 May; an hour before midnight leaves 3599 seconds.
 */
import { expect, test } from 'vitest'
import { closingIn } from '@/pages/page_activity_topic/parts/labour-day/campaign'

test.each([
  ['2025-05-16T23:59:59', 0],
  ['2025-05-17T23:00:00', 3599],
  ['2025-05-17T23:59:59', 0],
])('group buying counts down on its last day only: %s', (now, seconds) => {
  expect(closingIn(new Date(now))).toBe(seconds)
})
