/*
 * Checks the groups of a dispatch: how a new one is numbered, which gap is reported first, and how
 * the groups are written out for sending, once as a list and once as text.
 */
import { expect, test } from 'vitest'
import { dispatchFields, faultOf, newGroup } from '@/pages/page_complaint/parts/dispatch'

test('a group added after a deletion shares its number with none', () => {
  const groups = [newGroup()]
  groups.push(newGroup(groups))
  groups.push(newGroup(groups))
  // The ids '1' and 3 remain. A number taken from the length of the list would be 3 again, so the
  // next one has to be 4.
  groups.splice(1, 1)
  expect([...groups, newGroup(groups)].map(group => group.boxviewId)).toEqual(['1', 3, 4])
})

test('a group says what it lacks, its work type before its handler, and an hour that has passed', () => {
  const typed = { ...newGroup(), workTypeName: '给排水' }
  const whole = { ...typed, staffName: '江伟' }
  // A group without any date passes, but one whose date lies in the past doesn't.
  const late = { ...whole, serviceDate: '2025-03-04', serviceTimeB: '08:00', serviceTimeE: '09:00' }
  expect([newGroup(), typed, late, whole].map(faultOf)).toEqual(['请选择第1个的工单类型', '请选择第2个的处理人', '请选择第3个的预约上门时间', ''])
})

test('a note cannot break the format that has no escapes, and stays whole in the list', () => {
  const first = { ...newGroup(), note: '说"很急"\n速来' }
  const { allParam, allPc } = dispatchFields([first, newGroup([first])])
  expect(allParam[0].note).toBe('说"很急"\n速来')
  // In the text a quote or a line break becomes a space, so the quote and the break after 很急 leave
  // two spaces.
  expect(allPc).toContain(';"note":"说 很急  速来"},{"boxviewId":"2";"emergencyDegree":"1";')
})
