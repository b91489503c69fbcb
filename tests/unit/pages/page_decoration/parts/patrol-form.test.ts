/*
 * Checks how a patrol form is filled from a saved draft and turned back into a record.
 * `contentsOf` reads the saved contents, `contentList` writes them for a draft or a submission,
 * and `recordOf` picks the fields that suit the status and the result.
 */
import { expect, test } from 'vitest'
import { contentList, contentsOf, emptyPatrol, type Patrol, recordOf } from '@/pages/page_decoration/parts/patrol-form'

const item = (content: string, content_no: string | number) => ({ content, content_no })

const offer = {
  systemRenovationContentList: [{ code_name: '墙体', code_val: '11' }, { code_name: '水电', code_val: '12' }, { code_name: '门窗', code_val: '13' }],
  renovationStatusList: [{ code_name: '正在装修', code_val: '2' }],
}

test('a draft\'s contents come back, and are saved by the rules of a draft or of a submission', () => {
  const saved = [item('吊顶', '-2'), item('门窗', '13'), item('地暖', '0'), item('墙体', '11'), item('封阳台', '-1')]
  const contents = contentsOf({ ...offer, renovationContentList: saved })
  // Positions 0 to 2 are the offer, 3 and 4 are 吊顶 and 地暖, which the offer lacks. The number '0'
  // marks such an item as checked, '-2' as unchecked, and '-1' is an entry of the user's own.
  expect(contents).toMatchObject({ checked: [2, 0, 4], own: ['封阳台'] })

  const changed = { ...contents, checked: [2, 0, 3], own: ['', '封阳台', ' '] }
  // A draft lists the checked offers in the order of the offer and keeps the unchecked 地暖 as '-2',
  // so that it can come back. Blank entries are dropped.
  expect(contentList(changed, true)).toEqual([item('墙体', '11'), item('门窗', '13'), item('吊顶', '0'), item('地暖', '-2'), item('封阳台', -1)])
  // A submission follows the order of checking (2, 0, 3), leaves out 地暖 and empties the numbers
  // that only a draft needs.
  expect(contentList(changed, false)).toEqual([item('门窗', '13'), item('墙体', '11'), item('吊顶', ''), item('封阳台', '')])
})

const patrol = (name: string, inspection: number): Patrol => ({
  ...emptyPatrol(), status: { name, code: '2' }, inspection, note: '拆墙', notes: '恢复', pic_url: 'a.png',
  contents: { ...contentsOf(offer), checked: [1], own: ['封阳台'] },
})

// Result 1 takes its text from `note`, result 3 from `notes`; a finished renovation empties the
// result and both texts, though the form still holds them.
test.each([
  ['正在装修', 1, { status_cd: null, inspection: 1, inspection_content: '拆墙' }],
  ['正在装修', 3, { status_cd: '2', inspection: 3, modify_content: '恢复' }],
  ['装修完成', 3, { status_cd: '', inspection: '', inspection_content: '', modify_content: '' }],
])('a submission of "%s" with result %i', (name, inspection, record) => {
  expect(recordOf(patrol(name, inspection), '561', false)).toMatchObject(record)
})
