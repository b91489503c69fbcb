import { expect, test } from 'vitest'
import { blankStart, type RepairStart, startFault } from '@/pages/page_appeal/parts/repair-start'
import { relativeTime } from '@/utils/text/relative-time'

const whole = { ...blankStart(), maintain_money: '80', maintain_material: '1', material_type: '3', material_total_money: '80', begin_note: '换角阀' }

test.each<[Partial<RepairStart>, string | undefined]>([
  [{}, undefined],
  [{ maintain_money: '12345678' }, undefined],
  [{ maintain_money: '123456.78', maintain_material: '' }, '只能输入8位数字'],
  [{ maintain_material: '' }, '请选择物料！'],
  [{ material_type: '', material_total_money: '', begin_note: '' }, '请选择材料类型！'],
  [{ material_total_money: '80.01' }, '材料费合计不能大于维修费用!'],
  [{ maintain_money: '' }, '材料费合计不能大于维修费用!'],
  [{ maintain_money: '', material_total_money: '0' }, undefined],
  [{ maintain_material: '2', material_type: '', material_total_money: '' }, undefined],
  [{ maintain_material: '2', begin_note: ' ' }, '请填写备注!'],
])('the start of a repair with %o says %s', (changes, fault) => {
  expect(startFault({ ...whole, ...changes })).toBe(fault)
})

test.each([
  ['2025-03-31 11:59:16', '几秒前'],
  ['2025-03-31 11:59:15', '1 分钟前'],
  ['2025-03-31 11:16:00', '44 分钟前'],
  ['2025-03-31 11:10:00', '1 小时前'],
  ['2025-03-30 14:00:00', '1 天前'],
  ['2025-03-06 12:00:00', '25 天前'],
  ['2025-03-05 12:00:00', '1 个月前'],
  ['2024-05-31 12:00:00', '10 个月前'],
  ['2024-05-01 12:00:00', '1 年前'],
  ['2022-08-31 12:00:00', '3 年前'],
  ['2025-03-31 15:00:00', '3 小时内'],
  ['', ''],
])('%s reads "%s" at noon on 31 March 2025', (time, words) => {
  expect(relativeTime(time, new Date(2025, 2, 31, 12))).toBe(words)
})
