/*
 * Derives a shop item's state from its status, the exchanges used and the records.
 */
import { expect, test } from 'vitest'
import { shopState } from '@/pages/page_activity_topic/parts/lantern/shop-state'

// A sold-out item is covered only without a record. For type 2 a record without an address counts
// as taken; one with an address leaves the item open.
test.each([
  [0, 1, [], 'open', false],
  ['1', 0, [{}], 'taken', false],
  [2, 0, [], 'soldOut', true],
  [2, '1', [{}], 'taken', false],
  [2, 0, [{}], 'soldOut', false],
  [0, 0, [{}], 'open', false],
  [0, 0, [{}], 'taken', false, 2], // goods without an address
  [0, 0, [{ address: '禾邻花园' }], 'open', false, 2],
])('an item of status %s, taken %s of 1 times, with the records %j is %s', (prizeStatus, changedCount, recordList, state, covered, prizeType = 1) => {
  expect(shopState({ prizeStatus, prizeType, exchangeCount: 1, changedCount, recordList })).toEqual({ state, covered })
})
