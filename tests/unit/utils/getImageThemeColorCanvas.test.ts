/*
 * Checks the average of each channel, without alpha: 300 white pixels among 45000 give 255 * 300 /
 * 45000 = 1.7, rounded to 2.
 */
import { expect, test } from 'vitest'
import { averageColour } from '@/utils/getImageThemeColorCanvas'

test('the colour of a picture is the average of its pixels', () => {
  expect(averageColour(Array.from({ length: 45000 }, () => [10, 20, 30, 0]).flat())).toBe('10,20,30')
  expect(averageColour(new Uint8Array(45000 * 4).fill(255, 0, 300 * 4))).toBe('2,2,2')
})
