import { expect, it } from 'vitest'
import { isMobileNumber } from '@/utils/account/phone-number'

it('takes only the ranges of mobile numbers that are given out', () => {
  const starts = ['120', '130', '144', '145', '160', '161', '163', '167', '168', '178', '179', '199']
  expect(starts.filter(start => isMobileNumber(`${start}12345678`))).toEqual(['130', '145', '161', '167', '178', '199'])
  expect(['1381234567', '138123456789'].some(isMobileNumber)).toBe(false)
})
