/*
 * Walks a figure over a small winding board, from the bottom left to the top right.
 */
import { expect, test } from 'vitest'
import { type Cell, walk } from '@/pages/page_activity_topic/parts/labour-day/board'

/**
 * Even rows are open throughout; odd rows have one joining cell, at column 4 in row 15 and column
 * 0 in row 13, which makes the path wind.
 */
const board = Array.from({ length: 17 }, (_, row) =>
  [0, 1, 2, 3, 4].map(column => (row % 2 === 0 || column === (row % 4 === 3 ? 4 : 0) ? { prizeType: -3 } : {})))

test.each<[string, Cell, number, string]>([
  ['off the start and round the first bend', [16, 0], 6, '16,1 16,2 16,3 16,4 15,4 14,4'],
  ['to the left from the middle of a row', [14, 2], 5, '14,1 14,0 13,0 12,0 12,1'],
  ['upwards from a joining cell', [15, 4], 2, '14,4 14,3'],
  ['no further than the end', [0, 2], 6, '0,3 0,4'],
  ['nowhere from the end', [0, 4], 1, ''],
])('the figure walks %s', (_, from, pips, cells) => {
  expect(walk(board, from, pips).join(' ')).toBe(cells)
})
