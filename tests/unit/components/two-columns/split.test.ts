/*
 * Checks how cards are dealt into two columns.
 */
import { expect, test } from 'vitest'
import { splitIntoWaterfallColumns } from '@/components/two-columns/split'

test('cards take turns, and every page starts at the left', () => {
  expect(splitIntoWaterfallColumns([[1, 2, 3], [4, 5]])).toEqual([[1, 3, 4], [2, 5]])
})

test('a weighed card goes to the lighter column, to the left of two equal ones, whatever page the weight came with', () => {
  // After 6 on the left and 2, 2, 2 on the right both weigh 6, so 1 goes left and 3 right.
  expect(splitIntoWaterfallColumns([[6, 2, 2], [2, 1, 3]], weight => weight)).toEqual([[6, 1], [2, 2, 2, 3]])
})
