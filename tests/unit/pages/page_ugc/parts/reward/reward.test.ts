/*
 * Checks why a reward can't be given, by a part of the message.
 */
import { expect, test } from 'vitest'
import { objectionTo } from '@/pages/page_ugc/parts/reward/reward'

// The balance is checked before the range: '10000' is too much for a balance of 50, but out of
// range with 20,000.
test.each([
  [0, '', 50, '请选择'], [0, '0', 50, '范围'], [0, '10000', 20_000, '范围'], [0, '10000', 50, '不足'], [5, '1', 3, '不足'], [0, '50', 50, undefined],
])('a reward of preset %i and "%s" out of %i', (preset, typed, balance, words) => {
  // `&&` passes `undefined` through where no objection is expected.
  expect(objectionTo({ preset, typed }, balance)).toEqual(words && expect.stringContaining(words))
})
