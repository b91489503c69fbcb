/*
 * Checks which numbers count as mobile ones, and how a pasted number is tidied before it is used.
 */
import { expect, it } from 'vitest'
import { isMobileNumber, plainNumber } from '@/utils/account/phone-number'

it('takes only the ranges of mobile numbers that are given out', () => {
  const starts = ['120', '130', '144', '145', '160', '161', '163', '167', '168', '178', '179', '199']
  expect(starts.filter(start => isMobileNumber(`${start}12345678`))).toEqual(['130', '145', '161', '167', '178', '199'])
  expect(['1381234567', '138123456789'].some(isMobileNumber)).toBe(false)
})

// The prefix 86 goes only from the mobile numbers here: '8613 4567' keeps it, '+852' keeps its
// plus, and 0571 keeps its dash.
it.each([
  ['138 0000 0001', '13800000001'],
  ['+86 138 0000 0001', '13800000001'],
  ['\u202D+86-138-0000-0001\u202C', '13800000001'], // as an iPhone's contacts copy it
  ['+852 9123 4567', '+85291234567'],
  ['8613 4567', '86134567'],
  ['0571-8888 8888', '0571-88888888'],
])('keeps of a pasted "%s" what counts', (pasted, kept) => {
  expect(plainNumber(pasted)).toBe(kept)
})
