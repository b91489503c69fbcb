/*
 * Checks that the chosen months stay one unbroken run up to the last.
 */
import { expect, test } from 'vitest'
import { chosenAfterTap } from '@/pages/page_sporadicCollection/parts/months'

// Tapping a chosen month drops it and those before it; tapping another adds it and those after it.
test.each([
  ['111', 1, '001'], ['111', 0, '011'], ['111', 2, '000'], ['001', 0, '111'], ['000', 1, '011'], ['011', 1, '001'],
])('months %s, after a tap at %i, are %s', (before, position, after) => {
  expect(chosenAfterTap([...before].map(mark => mark === '1'), position).map(Number).join('')).toBe(after)
})
