/*
 * Covers the helpers for typed numbers, contact data, keyword search and display texts with tables
 * of input and expected output.
 */
import { expect, test } from 'vitest'
import {
  brightenKeyword, checkEmail, checkPassword, checkPhone, convertDateTime, dateFormat, fuzzyQuery, numberInputFormat, phoneDesensitization, stringWithMap,
} from '@/utils/tool'

// Surplus decimals are cut off and not rounded, so 12.345 becomes 12.34; a second point is dropped
// while its digits stay.
test.each([
  ['12.345', 2, '12.34'], ['1.2.3', 2, '1.23'], ['007', 0, '7'], ['3.5', 0, '3'], ['.5', 2, '0.5'], ['¥1a2', 2, '12'], ['0', 2, '0'], ['', 2, ''],
])('typed %s with %i decimals becomes %s', (typed, decimals, kept) => {
  expect(numberInputFormat(typed, decimals)).toBe(kept)
})

test.each([
  [checkPhone, ['13800000001', '0571-88888888', '88888888', '0571-8888888-012'], ['1380000000', '12012345678', 'abc', '']],
  [checkEmail, ['a.b@c.cn'], ['a@b', 'a b@c.cn', '@c.cn']],
  [checkPassword, ['Heling#2024'], ['abcd1234', 'Aa#1', 'Heling# 2024', 'Aa#4567890123456789']],
])('%o', (check, good, bad) => {
  // Filtering for the wrongly judged texts makes a failure name them, where a bare true or false
  // would not.
  expect(good.filter(text => !check(text))).toEqual([])
  expect(bad.filter(check)).toEqual([])
})

test('a keyword is found literally and marked wherever it stands', () => {
  // Read as a regular expression, (2) would be a group and would find 12幢 as well.
  expect(fuzzyQuery([{ name: '1(2)幢' }, { name: '12幢' }], 'name', '(2)')).toEqual([{ name: '1(2)幢' }])
  expect(brightenKeyword('a.b.', '.')).toEqual([
    { text: 'a', bright: false }, { text: '.', bright: true }, { text: 'b', bright: false }, { text: '.', bright: true },
  ])
})

test('texts are written as people read them', () => {
  // Months count from 0 in the constructor, so 2 is March.
  expect(dateFormat('YYYY-mm-dd HH:MM:SS', new Date(2024, 2, 5, 9, 7, 3))).toBe('2024-03-05 09:07:03')
  expect(convertDateTime('2024-03-05 09:07:03')).toBe('2024-03-05 09:07')
  expect(phoneDesensitization('13812345678')).toBe('138****5678')
  expect(stringWithMap({ a: '+', b: null })).toBe('a=%2B&b=')
  // The value is already escaped; a second pass would turn it into %252B.
  expect(stringWithMap({ a: '%2B' }, 'noescape')).toBe('a=%2B')
})
