/*
 * 市 is dropped from 深圳市 but kept in 市 and 市中市; a missing distance gives no text.
 */
import { expect, test } from 'vitest'
import { distanceText, shortCity } from '@/pages/vaziv/parts/estates/nearby'

test('cities and distances', () => {
  expect(['深圳市', '市', '市中市', '大理'].map(shortCity)).toEqual(['深圳', '市', '市中市', '大理'])
  expect([0, 30, 30.5, undefined].map(distance => distanceText({ distance }))).toEqual(['0km', '30km', '30+km', ''])
})
