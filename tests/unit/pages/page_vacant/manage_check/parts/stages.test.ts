/*
 * Checks what a stage of a vacant room application opens and how it is labelled.
 */
import { expect, test } from 'vitest'
import { detailQuery, labelOf } from '@/pages/page_vacant/manage_check/parts/stages'

// Open applications at 0 and 10 lead to a page without a stage, while 9 opens only once handled.
// The empty stage must not pass for 0, though `Number('')` is 0.
test.each([
  [0, false, { type: '0' }],
  [10, false, { type: '0' }],
  ['0', true, { stage: 0, type: '1' }],
  [7, false, { stage: 7, type: '0' }],
  [9, true, { stage: 9, type: '1' }],
  [9, false, undefined],
  [11, false, undefined],
  [5, true, undefined],
  ['', true, undefined],
])('what stage %j opens (handled: %s)', (stage, handled, query) => {
  expect(detailQuery({ room_apply_id: 4, rel_type: 1, stage }, handled)).toEqual(query && { id: 4, rel_type: 1, from: '0', ...query })
})

// The label needs a fitting pair of stage and outcome: 6 has one with '1' but none with '2'.
test.each([[0, '3', undefined], ['6', '1', '待复核'], [6, '2', undefined], [11, '2', '待归档']])(
  'the label of stage %j with outcome %s', (stage, oper_type, text) => expect(labelOf({ stage, oper_type })?.text).toBe(text))
