import { expect, it } from 'vitest'
import { answerFields, APPROVE, lapseOf } from '@/pages/page_household/parts/household'
import { maskedIdentity } from '@/pages/page_visitor_approval/parts/layouts'
import { validDays } from '@/pages/page_visitorAppointment/parts/booking'
import { isMobileNumber } from '@/utils/account/phone-number'

it('takes only the ranges of mobile numbers that are given out', () => {
  const starts = ['120', '130', '144', '145', '160', '161', '163', '167', '168', '178', '179', '199']
  expect(starts.filter(start => isMobileNumber(`${start}12345678`))).toEqual(['130', '145', '161', '167', '178', '199'])
  expect(['1381234567', '138123456789'].some(isMobileNumber)).toBe(false)
})

it.each([
  ['2025-03-11 00:00:00', '2025-03-11 00:00:00'],
  ['2025-03-11', '2025-03-11 00:00:00'],
  [new Date(2026, 0, 1).getTime(), '2026-01-01 00:00:00'],
  [undefined, '2025-03-10 00:00:00'],
  ['2025-03-10 00:00:00', 'run out'],
  ['2025-03-10', 'run out'],
])('answers a tenant whose lease ends %s with %s', (lease_term_date, sent) => {
  const request = { apply_type: '2', lease_term_date }
  const now = new Date(2025, 2, 10, 6)
  expect(lapseOf(request, now) ? 'run out' : answerFields(request, APPROVE, now).lease_term_date).toBe(sent)
})

it('keeps one to three days of a pass', () => {
  expect(['0', '1', '3', '2.5', '02', '4', '10', '', 'x'].map(validDays)).toEqual(['', '1', '3', '2', '2', '', '', '', ''])
})

it.each([
  ['99010119850312001X', '99010119******001X'],
  ['990101198503', '990101198503'],
])('shows the identity number %s as %s', (number, shown) => {
  expect(maskedIdentity(number)).toBe(shown)
})
