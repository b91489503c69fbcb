/*
 * Checks how the gateway's answer to a payment is read, as an order to pay, an outdated bill or a
 * failure, and which pay methods are offered.
 */
import { beforeEach, expect, test } from 'vitest'
import { offeredMethods, startPayment } from '@/pages/page_sporadicCollection/parts/payment'
import { feedback, hideToast } from '@/shell/feedback'
import { newNetwork } from '#unit/network.ts'

// The toast outlives a test; without this, a successful row would find the words of an earlier
// one.
beforeEach(() => {
  newNetwork()
  hideToast()
})

// A link counts only together with `startPay`, and its extra quotes are removed. Codes 201 and 260
// mean an outdated bill, as number or string. When `data` is an object, only the message inside it
// is shown, so 无关 gives way to the default words.
test.each([
  [{ startPay: 'startPay', data: '"https://pay.example/1"' }, { order: 'https://pay.example/1' }, ''],
  [{ startPay: 'startPay', data: 201 }, { outdated: true }, '该订单已经支付成功，请勿重复支付'],
  [{ data: '201', message: '已付' }, { outdated: true }, '已付'],
  [{ data: { code: 260 }, message: '无关' }, { outdated: true }, '您的费用账单发生了变化，请重新查询后进行缴费'],
  [{ data: { code: '260', message: '变了' } }, { outdated: true }, '变了'],
  [{ data: 'https://pay.example/1' }, {}, '获取支付参数异常'],
  [{ data: { code: 300, message: '抵扣码无效' } }, {}, '抵扣码无效'],
  [{ data: 202, message: '订单处理中' }, {}, '订单处理中'],
  [{ startPay: 'startPay', message: '该账单已锁定' }, {}, '该账单已锁定'],
  [undefined, {}, '获取支付参数异常'],
])('the gateway answers %j', async (answer, start, words) => {
  // The request is passed in as a function, so no network is needed here.
  expect(await startPayment(async () => answer)).toEqual(start)
  expect(feedback.toast).toBe(words)
})

test('a pay method is offered only in the spelling of the server', () => {
  // The result has an order of its own: 4 comes before 6, though the server names 6 first. The
  // number 3 is not offered.
  expect(offeredMethods({ typeList: ['6', '1', 3, '4', '9'] }).map(one => one.name)).toEqual(['支付宝支付4', '建行龙支付6'])
})
