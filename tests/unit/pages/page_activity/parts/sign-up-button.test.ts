/*
 * Checks the sign-up button twice: for one item in a list, and for the bar of an activity, which
 * weighs the listed state before the current one. Numbers and numeric strings count alike.
 */
import { expect, test } from 'vitest'
import { barButton, itemButton } from '@/pages/page_activity/parts/sign-up-button'

const free = { surplus: 3, business_cust_stu: 0 }
const full = { surplus: '0', business_cust_stu: 0 }
const mine = { surplus: 0, business_cust_stu: '1' }

// One's own sign-up is looked at before the places left: with surplus 0 it can still be cancelled.
// A surplus of -1 does not count as full.
test.each([
  ['1', free, { label: '我要报名', action: 'join' }],
  [1, { surplus: -1 }, { label: '我要报名', action: 'join' }],
  ['1', mine, { label: '取消报名', action: 'cancel' }],
  ['1', full, undefined],
  ['2', mine, { label: '已停止报名' }],
  [3, mine, { label: '活动进行中' }],
  ['3', free, { label: '报名已结束' }],
  ['4', free, { label: '活动已结束' }],
  ['5', free, { label: '报名未开始' }],
  [undefined, free, undefined],
])('an item in the state %s, %j', (status, item, button) => {
  expect(itemButton(status, item)).toEqual(button)
})

// Where a full item shows no button, the bar says so in words.
test.each([
  ['1', '1', free, { label: '我要报名', action: 'join' }],
  ['1', 1, mine, { label: '取消报名', action: 'cancel' }],
  ['1', '1', full, { label: '名额已满' }],
  ['1', '2', free, { label: '报名已结束' }],
  ['3', '1', mine, { label: '活动进行中' }],
  ['5', '1', free, { label: '敬请期待' }],
  [undefined, '1', free, { label: '活动已结束' }],
])('the bar of an activity listed as %s and now %s, %j', (listed, status, item, button) => {
  expect(barButton(listed, status, item)).toEqual(button)
})
