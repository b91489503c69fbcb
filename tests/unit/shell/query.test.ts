/*
 * Of a repeated key the last value wins, a lone % stays, and only the first = splits.
 */
import { expect, test } from 'vitest'
import { parseAddress } from '@/shell/query'

test.each([
  ['/a?x=1+1&y=50%&x=2', { x: '2', y: '50%' }],
  ['/a?url=https%3A%2F%2Fb%3Fc%3D1&d=e=f?g', { url: 'https://b?c=1', d: 'e=f?g' }],
])('an address that arrives as text is read as %s', (address, query) => {
  expect(parseAddress(address).query).toEqual(query)
})
