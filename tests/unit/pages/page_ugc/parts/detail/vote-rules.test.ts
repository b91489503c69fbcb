/*
 * Checks who may vote and what a tap on an option does.
 */
import { expect, test } from 'vitest'
import { checkOption, mayVote } from '@/pages/page_ugc/parts/detail/vote-rules'

// Relation 1 is the owner and '4' a visitor. Group 0 admits both, 1 only the visitor, 2 only the
// owner, 3 neither.
test.each([[0, true, true], [1, false, true], [2, true, false], [3, false, false]])('vote for group %i: owner %s, visitor %s', (takePartUserType, ...may) => {
  expect([1, '4'].map(relType => mayVote({ takePartUserType }, relType))).toEqual(may)
})

test('a vote with several choices toggles each', () => {
  // Tapping 2 takes it out of the choice, tapping 3 adds it behind the others.
  expect([2, 3].map(id => checkOption({ votingType: 1 }, [1, 2], id))).toEqual([[1], [1, 2, 3]])
})
