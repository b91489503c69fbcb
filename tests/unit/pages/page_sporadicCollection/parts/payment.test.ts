import { beforeEach, expect, test } from 'vitest'
import { submitCollection } from '@/pages/page_sporadicCollection/parts/gateway'
import { chosenAfterTap } from '@/pages/page_sporadicCollection/parts/months'
import { offeredMethods, startPayment } from '@/pages/page_sporadicCollection/parts/payment'
import { feedback, hideToast } from '@/shell/feedback'
import { network, newNetwork, reply } from '#unit/network.ts'

beforeEach(() => {
  newNetwork()
  hideToast()
})

test.each([
  ['111', 1, '001'], ['111', 0, '011'], ['111', 2, '000'], ['001', 0, '111'], ['000', 1, '011'], ['011', 1, '001'],
])('months %s, after a tap at %i, are %s', (before, position, after) => {
  expect(chosenAfterTap([...before].map(mark => mark === '1'), position).map(Number).join('')).toBe(after)
})

test.each([
  [{ startPay: 'startPay', data: '"https://pay.example/1"' }, { order: 'https://pay.example/1' }, ''],
  [{ startPay: 'startPay', data: 201 }, { outdated: true }, '该订单已经支付成功，请勿重复支付'],
  [{ data: '201', message: '已付' }, { outdated: true }, '已付'],
  [{ data: { code: 260 }, message: '无关' }, { outdated: true }, '您的费用账单发生了变化，请重新查询后进行缴费'],
  [{ data: { code: '260', message: '变了' } }, { outdated: true }, '变了'],
  [{ data: 'https://pay.example/1' }, {}, '获取支付参数异常'],
  [{ data: { code: 300, message: '抵扣码无效' } }, {}, '抵扣码无效'],
  [{ data: 202, message: '订单处理中' }, {}, '订单处理中'],
  [{ startPay: 'startPay', message: '无关' }, {}, '获取支付参数异常'],
  [undefined, {}, '获取支付参数异常'],
])('the gateway answers %j', async (answer, start, words) => {
  expect(await startPayment(async () => answer)).toEqual(start)
  expect(feedback.toast).toBe(words)
})

test('a pay method is offered only in the spelling of the server', () => {
  expect(offeredMethods({ typeList: ['6', '1', 3, '4', '9'] }).map(one => one.name)).toEqual(['支付宝支付4', '建行龙支付6'])
})

test('a collection is paid with its total in yuan and in fen', async () => {
  reply({})
  await submitCollection({ service_id: '561', incidenta_id: '7', create_scan_user: '9', serv_id: '3' }, { total_price: 12345, pay_serial_nbr: 'N1' })
  expect(Object.fromEntries(new URLSearchParams(String(network.mock.calls[0][1]?.body)))).toEqual({
    pay_method: '18', pay_method_type: '80', create_scan_user: '9', scanFlag: '', service_id: '561',
    pay_amount: '123.45', notPayNum: '12345', total_money: '123.45', afterVoucherNeedPay: '12345',
    cust_id: '', serv_id: '3', acct_item_ids: '3', pay_serial_nbr: 'N1', voucherFlag: '0', voucher_code: '', deductionAmount: '0',
    total: 'total', optType: 'insertBillPaySubmit', segiPayConfirmService: 'segiPayConfirmService',
    incidenta_flag: '1', title: '零星收款', note: '零星收款', incidenta_id: '7',
  })
})
