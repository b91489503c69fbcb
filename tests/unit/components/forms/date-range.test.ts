/*
 * Checks how a date is fitted to the picker's wheels and how a pair of dates is judged.
 */
import { expect, test } from 'vitest'
import { dateText, type Granularity, onWheels, partsOf, rangeFault } from '@/components/forms/date-range'

test.each<[string, Granularity, string]>([
  ['2000.02.31', 'day', '2000.02.29'],
  ['2100.02.31', 'day', '2100.02.28'],
  ['2024-06-31', 'day', '2024.06.30'],
  ['1990.05.05', 'day', '1999.05.05'],
  ['2024.03.31', 'month', '2024.03'],
  ['2024.03.31', 'year', '2024'],
])('the wheels show %s by the %s as %s', (date, fields, shown) => {
  // A day beyond the month's end falls back to its last one: 29 in the leap year 2000, 28 in 2100.
  expect(dateText(onWheels(partsOf(date), fields, '1999.01.01', '2200.12.01'))).toBe(shown)
})

test('bounds within one year narrow the months', () => {
  // September lies outside March to June and lands on the first month, not the nearest.
  expect(onWheels([2024, 9], 'month', '2024.03', '2024.06')).toEqual([2024, 3])
})

test.each([
  ['2024.03.01', '2024.03.01', undefined],
  ['2024.03.02', '2024.03.01', '结束时间不得小于开始时间'],
  ['2024.03', undefined, '请选择时间'],
  [undefined, '2024.03', '请选择时间'],
  ['', '', undefined],
  ['2024.03', '', '结束时间不得小于开始时间'],
])('from "%s" to "%s": %s', (start, end, fault) => expect(rangeFault(start, end)).toBe(fault))
