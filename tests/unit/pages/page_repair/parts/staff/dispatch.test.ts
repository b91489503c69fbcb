/*
 * Checks that `settledGroup` clears what a kind of order and its responsible party don't show, and
 * that `faultOf` then asks only for what is left to fill in. Each row starts with all cells
 * filled, settles the group, and then changes the kind once more.
 */
import { expect, test } from 'vitest'
import { faultOf, settledGroup } from '@/pages/page_repair/parts/staff/dispatch'
import { newDispatchGroup } from '@/utils/estate/work-event'

const entry = (code_val: string, more = {}) => ({ code_val, code_name: code_val, ...more })
const handler = { person_liable: '9', person_liable_name: '江伟' }
const lift = { work_type_parent: 'lift', work_type_name_parent: 'lift', work_type: 'stuck', work_type_name: 'stuck' }

// Kind 1 by party 2 loses handler, visit and work type, and then lacks a type. Kind 2 by party 1
// loses only the visit. Kind 4 falls back to party 1 and keeps just the parent type, which is
// enough for it.
test.each([
  ['1', '2', { person_liable: '', service_date: '', service_time: '', time: '', orderType: '' }, '请选择工单类型'],
  ['2', '1', { person_liable: '9', service_date: '', orderType: 'lift❯stuck' }, ''],
  ['4', '2', { person_liable: '9', responsible_party: '1', work_type: '', orderType: 'lift' }, ''],
])('a dispatch of kind %s by party %s holds only what its cells show, and waits for its work type', (bulletin_type, responsible_party, held, missing) => {
  // An entry names its parent in `code_val1`, so 'stuck' belongs under 'lift'.
  const types = [entry('lift', { code_type: '1', code_val2: '8' }), entry('stuck', { code_type: '2', code_val2: '8', code_val1: 'lift' })]
  const event = { service_date: '2025-01-02', service_time: '09:00-10:00' }
  const begun = newDispatchGroup(event)
  const group = settledGroup({ ...begun, ...handler, ...lift, note: '速办', bulletin_type, responsible_party }, types, event)
  expect(group).toMatchObject(held)
  // Settling may empty fields but must not add, drop or reorder them.
  expect(Object.keys(group)).toEqual(Object.keys(begun))
  expect(faultOf(group)).toBe(missing)
  // Going back to kind 1 by party 1 restores the visit from the event, so clearing it before did
  // no lasting harm.
  expect(settledGroup({ ...group, bulletin_type: '1', responsible_party: '1' }, types, event)).toMatchObject({ ...event, time: '2025-01-02' })
})
