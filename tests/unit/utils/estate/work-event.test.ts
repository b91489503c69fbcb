/*
 * Checks how a flat list of codes becomes work types with their children, for one kind at a time.
 */
import { expect, test } from 'vitest'
import { workTypesOf } from '@/utils/estate/work-event'

/**
 * A code_type of '2' marks a child, and code_val1 names its parent. The fountain hangs on water
 * but has another code_val2, so neither kind shows it.
 */
const entries = [
  ['1', '1', 'water'], ['2', '1', 'leak', 'water'], ['1', '1', 'other'],
  ['1', '2', 'lift'], ['1', '8', 'green'], ['2', '8', 'prune', 'green'], ['2', '2', 'fountain', 'water'],
  ['1', '3', 'noise'], ['2', '3', 'night', 'noise'], ['1', '5', 'unknown'],
].map(([code_type, code_val2, code_val, code_val1]) => ({ code_type, code_val2, code_val, code_val1, code_name: code_val }))

test.each([
  ['1', ['water>leak', 'other>']],
  [2, ['lift>', 'green>prune']],
  ['4', ['noise>']],
])('the work types of kind %s', (kind, types) => {
  expect(workTypesOf(entries, kind).map(({ name, value }) => `${name}>${value.map(child => child.name)}`)).toEqual(types)
})
