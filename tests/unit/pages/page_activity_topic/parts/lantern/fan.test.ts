/*
 * Checks the places of eight cards around the last one; hidden cards come out as false.
 */
import { expect, test } from 'vitest'
import { placeInFan } from '@/pages/page_activity_topic/parts/lantern/fan'

test('the fan loops: with the last card in the centre the first two stand on its right', () => {
  const fan = Array.from({ length: 8 }, (_, card) => placeInFan(card, 7, 8)).map(({ shown, shift, scale }) => shown && [shift, scale])
  expect(fan).toEqual([[140, 0.7], [250, 0.5], false, false, false, [-250, 0.5], [-140, 0.7], [0, 0.9]])
})
