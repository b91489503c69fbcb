/*
 * Checks where a task leads, given its code, its address and the person's relation to the house,
 * which may come as number or text.
 */
import { expect, test } from 'vitest'
import { taskDestination } from '@/utils/points/task-destination'

// Relation 4 turns QD00018 away from its own address, while 3 is let through. An unknown code
// simply follows its address.
test.each([
  ['QD00017', '/pages/vaziv/mine', 2, { kind: 'page', address: '/pages/vaziv/mine' }],
  ['QD00010', '/trip', 4, { kind: 'partner', partner: 'travel', title: '禾邻旅行' }],
  ['QD00018', '/rate', '4', { kind: 'page', address: '/page_house/select_identity' }],
  ['QD00018', '/rate', 3, { kind: 'page', address: '/rate' }],
  ['QD00017', '/members', 3, { kind: 'ownersOnly' }],
  ['QD00017', '/members', '1', { kind: 'page', address: '/members' }],
  ['QD00099', '/new', 4, { kind: 'page', address: '/new' }],
])('task %s with %s leads relation %s', (taskCode, url, relation, destination) => {
  expect(taskDestination({ taskCode, url }, relation)).toEqual(destination)
})
