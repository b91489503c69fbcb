/*
 * Checks the date sent when a tenant is approved, and when the lease counts as run out instead.
 */
import { expect, it } from 'vitest'
import { answerFields, APPROVE, lapseOf } from '@/pages/page_household/parts/household'

// Now is 6:00 on 10 March 2025. A missing end is answered with the start of today, but a lease
// that ends at that very time has run out.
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
