/*
 * Checks the label and the deadline text of an activity against a fixed moment.
 */
import { expect, test } from 'vitest'
import { deadlineOf, stateOf } from '@/components/activity-card/activity'

test.each([
  [1, '2025-03-11', '报名中', '还剩1天'],
  ['1', '2025.03.10 08:00', '报名中', '还剩5小时'],
  ['1', '2025-03-09', '报名中', '报名已截止'],
  ['3', '2025-03-11', '活动进行中', '报名已截止'],
  ['5', '2025-03-11', '敬请期待', ''],
  ['7', '2025-03-11', '已结束', ''],
])('an activity in state %s until %s', (isEnd, apply_end_date, label, deadline) => {
  expect(stateOf({ isEnd }).label).toBe(label)
  // It is 18:30 on 10 March. An end at 08:00 that day still leaves 5 hours, as the day counts to
  // midnight.
  expect(deadlineOf({ isEnd, apply_end_date }, new Date(2025, 2, 10, 18, 30))).toBe(deadline)
})
