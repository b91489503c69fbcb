/*
 * Checks that `sentFields` goes by the present kind of a row.
 */
import { expect, test } from 'vitest'
import { newRow, sentFields } from '@/pages/page_quality_inspection/parts/split'

test('a row that is no indoor repair any more sends no visit time', () => {
  // The visit was entered under another kind and stays in the row, so it has to be emptied on
  // sending.
  const row = { ...newRow(), kind: { name: '报事', code: '4' }, visit: { date: '2024-05-01', slot: '08:00-09:00', text: '' } }
  expect(sentFields(row)).toMatchObject({ serviceDate: '', serviceTimeB: '', serviceTimeE: '' })
})
