/*
 * Checks which vendor opens a set of doors and how its error codes are worded. The first door
 * decides, so ['2', '1'] gives MS.
 */
import { expect, test } from 'vitest'
import { openFailure, scanFailure, vendorOf } from '@/pages/vaziv/parts/door/vendors'

test.each([
  [['2', '1'], 'MS'],
  [['1', '2'], 'Lope'],
  [[], 'Lope'],
])('doors of the vendors %j are opened through %s', (codes, vendor) => {
  expect(vendorOf(codes.map(manufacturer_cd => ({ manufacturer_cd })))).toBe(vendor)
})

// The type of a code counts: Lope knows the number 2, while the text '2' gets the general wording.
test.each([
  ['MS', 10029, '开门失败:离门太远啦，请靠近试试', '离门太远啦，请靠近试试'],
  ['MS', 12345, '开门失败:错误码:12345', '错误码:12345'],
  ['MS', undefined, '开门失败', '附近未发现门设备'],
  ['Lope', 2, '密钥错误', '蓝牙未开启'],
  ['Lope', '2', '开门失败', '扫描失败'],
] as const)('what %s means by %j', (vendor, code, note, reason) => {
  expect([openFailure(vendor, code), scanFailure(vendor, code)]).toEqual([note, reason])
})
