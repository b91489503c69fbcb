/*
 * Pins how raw input becomes a day count: '2.5' gives '2', '10' gives ''.
 */
import { expect, it } from 'vitest'
import { validDays } from '@/pages/page_visitorAppointment/parts/booking'

it('keeps one to three days of a pass', () => {
  expect(['0', '1', '3', '2.5', '02', '4', '10', '', 'x'].map(validDays)).toEqual(['', '1', '3', '2', '2', '', '', '', ''])
})
