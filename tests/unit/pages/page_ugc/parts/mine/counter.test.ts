/*
 * Checks that counts above 10,000 are cut, not rounded, to whole units: 25,000 reads 2w.
 */
import { expect, test } from 'vitest'
import { counterText } from '@/pages/page_ugc/parts/mine/counter'

test.each([[undefined, '0'], ['', '0'], [10_000, '10000'], [10_001, '1w'], ['25000', '2w'], [123_456, '12w']])(
  'a counter of %s reads %s',
  (count, text) => expect(counterText(count)).toBe(text),
)
