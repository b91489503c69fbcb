/*
 * Checks the masking of winners' names and the row that loops them.
 */
import { expect, test } from 'vitest'
import { loopOf, masked } from '@/pages/page_activity_topic/parts/golden-egg/winners'

// Masking twice changes nothing, and 𠮷 counts as one character despite its two code units.
test.each([['13800000001', '138****0001'], ['138****0001', '138****0001'], ['林可', '林*'], ['欧阳小禾', '欧*禾'], ['𠮷田', '𠮷*'], ['', '*']])(
  '%s is masked as %s', (text, shown) => expect(masked(text)).toBe(shown))

// Five winners repeat until twelve places are filled; fourteen are cut to twelve.
test.each([[0, ''], [5, 'abcdeabcdeab'], [14, 'abcdefghijkl']])('%d winners run as "%s"', (count, order) => {
  const winners = [...'abcdefghijklmn'].slice(0, count).map(userName => ({ userName }))
  expect(loopOf(winners).map(row => row.name[0]).join('')).toBe(order)
})
