/*
 * Builds the task list from the server's rows; three rows still give six tasks.
 */
import { expect, test } from 'vitest'
import { taskListOf } from '@/pages/page_activity_topic/parts/scratch/tasks'

test('a task is done only by two equal numbers, and leads on only by a readable remark', () => {
  // Two missing numbers are equal as well, yet the third row must not be done. "null" is valid
  // JSON but holds no link.
  const rows = taskListOf([
    { quantityCompleted: '1', quantitativeRestriction: 1, remark: '{"type":"2","url":"trip"}' },
    { quantityCompleted: 0, quantitativeRestriction: 1, remark: 'no record' },
    { remark: 'null' },
  ])
  expect(rows.map(row => row.done)).toEqual([true, false, false, false, false, false])
  expect(rows.flatMap(row => row.link ?? [])).toEqual([{ type: '2', url: 'trip' }])
})
