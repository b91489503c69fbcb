/*
 * Holds the demo's staff menu against the code table and the app's routes.
 */
import { expect, test } from 'vitest'
import { staffMenuCodeTable } from '@/pages/manager/parts/menu-routes'
import { routes } from '@/routes'
import { staffMenuOf } from '#demo/core/staff-menu.ts'

test('the first estate of the demo offers each page of the code table once, and nothing that is no page', () => {
  // The table's address wins over the url of the menu entry.
  const targets = staffMenuOf(561).map(({ privilege_code, url }) => staffMenuCodeTable.get(privilege_code) ?? url ?? '')
  expect(targets).toEqual(expect.arrayContaining([...staffMenuCodeTable.values()]))
  expect(new Set(targets).size).toBe(targets.length)
  // Routes are keyed without the leading slash and the query, so both are cut off first.
  expect(targets.filter(address => !routes.has(address.slice(1).split('?')[0]))).toEqual([])
})
