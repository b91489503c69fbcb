/*
 * Checks the default search range. Thirty days before 9:00 on 31 March is still 1 March, so the
 * span has to be some hours longer.
 */
import { expect, test } from 'vitest'
import { defaultRange } from '@/pages/page_quality_inspection/parts/filters'

test.each([[9, '2024.02.29'], [11, '2024.03.01']])('at %i o\'clock on 31 March a search starts on %s', (hour, start) => {
  expect(defaultRange(new Date(2024, 2, 31, hour))).toEqual([start, '2024.03.31'])
})
