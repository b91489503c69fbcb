import { expect, test } from 'vitest'
import { estateGroups } from '@/pages/manager/parts/estate-groups'
import { staffMenuCodeTable } from '@/pages/manager/parts/menu-routes'
import { routes } from '@/routes'
import { staffMenuOf } from '#demo/core/staff-menu.ts'

test('estates stand under digits first, then under letters as they come, and without an initial at the end', () => {
  const estates = ['Bei', undefined, 'An', '7Hao', 'Bao', '1Hao', 'an'].map((service_initials, service_id) => ({ service_id, service_initials }))
  const groups = estateGroups(estates).map(([initial, rows]) => `${initial}:${rows.map(one => one.service_id)}`)
  expect(groups).toEqual(['1:5', '7:3', 'B:0,4', 'A:2', 'a:6', '#:1'])
})

test('the first estate of the demo offers each page of the code table once, and nothing that is no page', () => {
  const targets = staffMenuOf(561).map(({ privilege_code, url }) => staffMenuCodeTable.get(privilege_code) ?? url ?? '')
  expect(targets).toEqual(expect.arrayContaining([...staffMenuCodeTable.values()]))
  expect(new Set(targets).size).toBe(targets.length)
  expect(targets.filter(address => !routes.has(address.slice(1).split('?')[0]))).toEqual([])
})
