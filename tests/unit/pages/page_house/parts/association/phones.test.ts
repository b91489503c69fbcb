/*
 * Checks that `samePhone` ignores spaces and one leading plus, and that two numbers with no digits
 * don't count as the same.
 */
import { expect, test } from 'vitest'
import { samePhone } from '@/pages/page_house/parts/association/phones'

test.each([
  ['+86 138 0000 0001', '8613800000001', true],
  ['8613800000001', ' +8613800000001', true],
  ['++13800000001', '13800000001', false],
  ['', ' ', false],
  [undefined, '+', false],
])('"%s" and "%s" are the same number: %s', (one, other, same) => {
  expect(samePhone(one, other)).toBe(same)
})
