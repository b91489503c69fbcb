/*
 * Changes one complete repair form a little per row and expects the first fault, or an empty text
 * for none.
 */
import { expect, test } from 'vitest'
import { blankStart, faultOf, type RepairStart } from '@/pages/page_appeal/parts/repair-start'

const whole = { ...blankStart(), maintain_money: '80', pay_method: '2', maintain_material: '1', material_type: '3', material_total_money: '80', begin_note: '换角阀' }

// The dot counts towards the eight characters, so 123456.78 is too long. An empty fee counts as 0,
// which 80 of material exceeds and 0 does not. With maintain_material "2", type and total may be
// empty, but a note of blanks is refused.
test.each<[Partial<RepairStart>, string]>([
  [{}, ''],
  [{ maintain_money: '12345678' }, ''],
  [{ maintain_money: '123456.78', maintain_material: '' }, '只能输入8位数字'],
  [{ pay_method: '' }, '请选择支付方式'],
  [{ maintain_material: '' }, '请选择物料！'],
  [{ material_type: '', material_total_money: '', begin_note: '' }, '请选择材料类型！'],
  [{ material_total_money: '80.01' }, '材料费合计不能大于维修费用!'],
  [{ maintain_money: '' }, '材料费合计不能大于维修费用!'],
  [{ maintain_money: '', material_total_money: '0' }, ''],
  [{ maintain_material: '2', material_type: '', material_total_money: '' }, ''],
  [{ maintain_material: '2', begin_note: ' ' }, '请填写备注!'],
])('the start of a repair with %o says %s', (changes, fault) => {
  expect(faultOf({ ...whole, ...changes })).toBe(fault)
})
