/*
 * Entries are named by their position in the list, so B05 means that entries 0 and 5 stand under
 * B, while the small b stays a group apart.
 */
import { expect, test } from 'vitest'
import { groupByInitial } from '@/utils/text/initials'

test('letters keep the order of the list; entries without one come last', () => {
  const list = ['B', '', 'A', 'b', undefined, 'Bc'].map((initial, id) => ({ initial, id }))
  expect(groupByInitial(list, 'initial').map(([letter, entries]) => letter + entries.map(({ id }) => id).join('')))
    .toEqual(['B05', 'A2', 'b3', '#14'])
})
