import { expect, test } from 'vitest'
import { classificationOf } from '@/pages/page_complaint/parts/classification'
import { dispatchFields, firstGap, newGroup } from '@/pages/page_complaint/parts/dispatch'
import { workTypesOf } from '@/utils/estate/work-event'

const entries = [
  ['1', '1', 'water'], ['2', '1', 'leak', 'water'], ['1', '1', 'other'],
  ['1', '2', 'lift'], ['1', '8', 'green'], ['2', '8', 'prune', 'green'], ['2', '2', 'fountain', 'water'],
  ['1', '3', 'noise'], ['2', '3', 'night', 'noise'], ['1', '5', 'unknown'],
].map(([code_type, code_val2, code_val, code_val1]) => ({ code_type, code_val2, code_val, code_val1, code_name: code_val }))

test.each([
  ['1', ['water>leak', 'other>']],
  [2, ['lift>', 'green>prune']],
  ['4', ['noise>']],
])('the work types of kind %s', (kind, types) => {
  expect(workTypesOf(entries, kind).map(({ name, value }) => `${name}>${value.map(child => child.name)}`)).toEqual(types)
})

test('a group added after a deletion shares its number with none', () => {
  const groups = [newGroup()]
  groups.push(newGroup(groups))
  groups.push(newGroup(groups))
  groups.splice(1, 1)
  expect([...groups, newGroup(groups)].map(group => group.boxviewId)).toEqual(['1', 3, 4])
})

test('the first incomplete group is named, its work type before its handler', () => {
  const typed = { ...newGroup(), workTypeName: '给排水' }
  const whole = { ...typed, staffName: '江伟' }
  expect(firstGap([whole, typed, newGroup()])).toEqual({ at: 1, message: '请选择第2个的处理人' })
  expect(firstGap([newGroup(), typed])).toEqual({ at: 0, message: '请选择第1个的工单类型' })
  expect(firstGap([whole, whole])).toBeUndefined()
})

test('a note cannot break the format that has no escapes, and stays whole in the list', () => {
  const first = { ...newGroup(), note: '说"很急"\n速来' }
  const { allParam, allPc } = dispatchFields([first, newGroup([first])])
  expect(allParam[0].note).toBe('说"很急"\n速来')
  expect(allPc).toContain(';"note":"说 很急  速来"},{"boxviewId":"2";"emergencyDegree":"1";')
})

test('what the order says of its classification wins over the usual one', () => {
  expect(classificationOf({ responsible_party_name: '', service_boundary_name: '市政配套' }))
    .toEqual({ responsible_party_name: '物业', service_boundary_name: '市政配套', duty_judge_name: '管理责任' })
})
