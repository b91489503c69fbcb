import { expect, test } from 'vitest'
import { todayOf } from '@/pages/page_integration/parts/account'
import { stripOf } from '@/pages/page_integration/parts/raffle'
import { taskDestination } from '@/utils/points/task-destination'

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

test.each([['04-05', true], ['4-5', true], ['5-4', false]])('%s is the fifth of April: %s', (date, isToday) => {
  expect(Boolean(todayOf({ dailySignVos: [{ date, isSign: false }] }, new Date(2026, 3, 5)))).toBe(isToday)
})

test.each([['-', ''], ['A-', 'AAAAAA'], ['AB', 'ABAABA'], ['AB-CDE', 'ABCDEABC']])('the pool %s runs as "%s"', (pool, strip) => {
  const prizes = [...pool].map(prizeName => ({ prizeName, prizeType: prizeName === '-' ? 6 : 1 }))
  expect(stripOf(prizes).map(card => card.prizeName).join('')).toBe(strip)
})
