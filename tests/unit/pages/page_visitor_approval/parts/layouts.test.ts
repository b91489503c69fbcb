/*
 * An 18-character number keeps its first eight and last four characters; a twelve-character one
 * stays whole.
 */
import { expect, it } from 'vitest'
import { maskedIdentity } from '@/pages/page_visitor_approval/parts/layouts'

it.each([
  ['99010119850312001X', '99010119******001X'],
  ['990101198503', '990101198503'],
])('shows the identity number %s as %s', (number, shown) => {
  expect(maskedIdentity(number)).toBe(shown)
})
