/*
 * Checks that versions are compared part by part as numbers, with a missing part equal to 0.
 */
import { expect, test } from 'vitest'
import { compareVersion } from '@/utils/common'

test.each([
  ['1.3.11', '1.3.2', 1], ['1.3', '1.3.0', 0], ['1.2', '1.10', -1], ['', '1', -1], ['1.x', '1.2', 0],
])('version %s against %s is %i', (a, b, order) => {
  expect(compareVersion(a, b)).toBe(order)
})
