/*
 * Checks the order of the estate groups; each service_id is the estate's place in the input.
 */
import { expect, test } from 'vitest'
import { estateGroups } from '@/pages/manager/parts/estate-groups'

// B stands before A because Bei came first, and "an" keeps a group of its own, as case counts.
test('estates stand under digits first, then under letters as they come, and without an initial at the end', () => {
  const estates = ['Bei', undefined, 'An', '7Hao', 'Bao', '1Hao', 'an'].map((service_initials, service_id) => ({ service_id, service_initials }))
  const groups = estateGroups(estates).map(([initial, rows]) => `${initial}:${rows.map(one => one.service_id)}`)
  expect(groups).toEqual(['1:5', '7:3', 'B:0,4', 'A:2', 'a:6', '#:1'])
})
