/*
 * Checks the summary of a work order, which depends on its kind and on the open tab.
 */
import { expect, test } from 'vitest'
import { summaryOf } from '@/pages/page_repair/parts/staff/summary'

test('only work in a house shows appointment, debts and costs', () => {
  const of = (bulletin_type_name: string, tab: string) => summaryOf({ work: { bulletin_type_name } }, tab, '无')
  // Costs that are missing read as zero instead of staying blank.
  expect(of('户内维修', '3')).toMatchObject({ upper: { 预约上门时间: '', 欠费: '无' }, lower: { 维修金额: '0元', 材料费合计: '￥0元' } })
  expect(of('公区维修', '4')).toEqual({ title: '公区维修', upper: {}, lower: {} })
  // Tab 5 has no summary at all, not even an empty one.
  expect(of('户内维修', '5')).toBeUndefined()
})
