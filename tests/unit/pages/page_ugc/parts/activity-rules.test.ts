/*
 * Checks the main button of a community activity and the way its date is written.
 */
import { expect, test } from 'vitest'
import { activityDate, mainButton } from '@/pages/page_ugc/parts/activity-rules'

// Only state 2 has a step to send: '1' signs up, '2' cancels. In the other rows the button just
// tells the state, and a missing state reads as ended.
test.each([
  ['1', false, '活动未开始', undefined],
  ['2', false, '我要报名', '1'],
  ['2', true, '取消报名', '2'],
  ['3', true, '活动即将开始', undefined],
  ['4', true, '活动进行中', undefined],
  [undefined, false, '活动已结束', undefined],
])('a community activity in the state %s, signed up: %s', (status, signedUp, label, sends) => {
  const button = mainButton(status, signedUp)
  expect([button.label, button.step?.status_cd]).toEqual([label, sends])
})

test('its date has no leading zeros, and a missing one stays empty', () => {
  expect([activityDate('2024-03-05 09:07:00'), activityDate()]).toEqual(['2024-3-5 9:7:0', ''])
})
