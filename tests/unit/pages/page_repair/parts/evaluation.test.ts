import { expect, it } from 'vitest'
import { pageOf } from '@/pages/page_myService/parts/demand'
import { canAccept, isUnpaid, showsCharge } from '@/pages/page_repair/parts/acceptance'
import { evaluationOf, newGroups, tagLabel, tagsFit } from '@/pages/page_repair/parts/evaluation'

it('lets only the reporter accept a repair, once it waits for that', () => {
  const waiting = { status_name: '待验收', create_user: '20001' }
  expect(canAccept(waiting, 20001)).toBe(true)
  expect(canAccept(waiting, 20002)).toBe(false)
  expect(canAccept({ ...waiting, status_name: '处理中' }, 20001)).toBe(false)
  expect(canAccept({ status_name: '待验收', create_user: '' }, '')).toBe(false)
})

it.each([
  [{ maintain_money: '' }, false, false],
  [{ maintain_money: '0.00', pay_method: '1', pay_method_name: '线上支付' }, false, true],
  [{ maintain_money: '80', pay_method: '2', pay_method_name: '现金' }, false, false],
  [{ maintain_money: 80, pay_method: '1', pay_method_name: '线上支付' }, true, true],
])('knows of %o whether a payment is open and whether the charge shows', (work, unpaid, shown) => {
  expect([isUnpaid(work), showsCharge(work)]).toEqual([unpaid, shown])
})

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
  expect([tagsFit(chosen('1'.repeat(48))), tagsFit(chosen('1'.repeat(49)))]).toEqual([true, false])
})

it.each([
  [{ type: 'tsbs', event_type: 1, status_cd: '1400' }, '/page_repair/vaziv/repair_evaluate'],
  [{ type: 'tsbs', event_type: '1', status_cd: 1200 }, '/page_repair/vaziv/repair_detail'],
  [{ type: 'tsbs', event_type: 2, status_cd: 1400 }, undefined],
  [{ type: 'fkyy' }, '/page_visitorAppointment/addvisitor_detail'],
  [{ type: 'fxt' }, undefined],
])('opens %o with %s', (demand, route) => {
  expect(pageOf(demand)?.[0]).toBe(route)
})
