/*
 * No target is given for a need of 0, for a missing need, or at level 5 even with 90.
 */
import { expect, test } from 'vitest'
import { progressOf, targetText } from '@/pages/vaziv/parts/levels'

test('a level without a next step has no target, and the bar ends at full', () => {
  const cards = [{ level: 2, needExpUpGrades: 0 }, { level: 2 }, { level: 5, needExpUpGrades: 90 }]
  expect(cards.map(card => targetText(card, 'member'))).toEqual(['', '', ''])
  expect(progressOf(20_000)).toBe(100)
})
