/*
 * Checks the claw's path over time and its choice of box.
 */
import { expect, test } from 'vitest'
import { caughtBox, sweptTo } from '@/pages/page_activity_topic/parts/double-eleven/claw'

// 200 px take 2800 ms, so a round trip takes 5600.
test('the claw sweeps a pixel in 14 ms and turns at its bounds', () => {
  expect([0, 14, 2800, 2814, 5600, 5614].map(ms => sweptTo(ms, 40, 240))).toEqual([40, 41, 240, 239, 40, 41])
})

// From 100, 30 is within reach and 29 is not; 109 is nearer but comes later.
test.each([
  ['the first within reach, not the nearest', [29, 30, 109], 1],
  ['nothing over a wide gap', [29, 189], -1],
])('the claw catches %s', (_, boxes, caught) => {
  expect(caughtBox(100, boxes)).toBe(caught)
})
