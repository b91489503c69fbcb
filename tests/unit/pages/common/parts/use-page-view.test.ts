/*
 * Checks what an address keeps for the statistics: "activity" masks the token alone, "hpmm" drops
 * the whole query, uid included.
 */
import { expect, test } from 'vitest'
import { pageName } from '@/pages/common/parts/use-page-view'

test.each([
  ['https://a.example/?id=3&accessToken=secret', 'activity', 'https://a.example/?id=3&accessToken=***'],
  ['https://shop.example.com/#/login?uid=7&ticket=secret', 'hpmm', 'https://shop.example.com/#/login'],
])('the statistics get %s without its secrets', (url, kind, expected) => {
  expect(pageName(url, kind)).toBe(expected)
})
