/*
 * Words a prize's worth by type: amount 5 is 0.05元, and a written-out \n leaves the name.
 */
import { expect, test } from 'vitest'
import { worthOf } from '@/pages/page_activity_topic/parts/records/records'

test.each([[1, '10禾豆'], ['2', '0.05元'], [8, '油烟机清洗'], [6, '']])('a prize of type %s is worth "%s"', (prizeType, worth) => {
  expect(worthOf({ prizeType }, { integral: 10, amount: 5, prizeName: '油烟机\\n清洗' })).toBe(worth)
})
