import { expect, test } from 'vitest'
import { placeInFan } from '@/pages/page_activity_topic/parts/lantern/fan'
import { shopState } from '@/pages/page_activity_topic/parts/lantern/shop-state'

test('the fan loops: with the last card in the centre the first two stand on its right', () => {
  const fan = Array.from({ length: 8 }, (_, card) => placeInFan(card, 7, 8)).map(({ shown, shift, scale }) => shown && [shift, scale])
  expect(fan).toEqual([[140, 0.7], [250, 0.5], false, false, false, [-250, 0.5], [-140, 0.7], [0, 0.9]])
})

test.each([
  [0, 1, [], 'open', false],
  ['1', 0, [{}], 'taken', false],
  [2, 0, [], 'soldOut', true],
  [2, '1', [{}], 'taken', false],
  [2, 0, [{}], 'soldOut', false],
])('an item of status %s, taken %s of 1 times, with the records %j is %s', (prizeStatus, changedCount, recordList, state, covered) => {
  expect(shopState({ prizeStatus, exchangeCount: 1, changedCount, recordList })).toEqual({ state, covered })
})
