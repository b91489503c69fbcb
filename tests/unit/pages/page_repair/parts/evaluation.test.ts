/*
 * Checks the evaluation of a repair: the labels of its tags, one group for each work order, and
 * the limit on the joined tag ids.
 */
import { expect, it } from 'vitest'
import { evaluationOf, newGroups, tagLabel, tagsFit } from '@/pages/page_repair/parts/evaluation'

// The label is the second of the parts between dashes. A `code_name` without dashes is passed over
// in favour of `name`.
it.each([
  ['5星-准时上门-维修', '准时上门'],
  ['5星-准时上门', '准时上门'],
  ['准时上门', '热情'],
])('labels the tag "%s" as "%s"', (code_name, label) => {
  expect(tagLabel({ code_name, name: '热情' })).toBe(label)
})

it('writes an evaluation for each work order, and knows when its tags are too long', () => {
  const [first, second] = newGroups({ workList: [{ work_id: 7 }, { work_id: 8 }] })
  const chosen = (code_id: string) =>
    evaluationOf({ ...second, tagSelList: [{ code_id, code_name: 'a' }, { code_id: 2, code_name: 'b' }] }, '1')
  expect(evaluationOf(first, '1')).toMatchObject({ work_id: 7, evaluate_score: 0, evaluate_item: '', evaluate_item_name: '' })
  expect(chosen('1')).toMatchObject({ work_id: 8, evaluate_item: '1,2', evaluate_item_name: 'a,b' })
  // The ids are joined with ',2': 48 characters make 50 and still fit, 49 make 51 and don't.
  expect([tagsFit(chosen('1'.repeat(48))), tagsFit(chosen('1'.repeat(49)))]).toEqual([true, false])
})
