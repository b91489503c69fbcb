/*
 * Checks the whole form that `submitCollection` posts, read back from the body of the faked
 * request.
 */
import { beforeEach, expect, test } from 'vitest'
import { submitCollection } from '@/pages/page_sporadicCollection/parts/gateway'
import { hideToast } from '@/shell/feedback'
import { network, newNetwork, reply } from '#unit/network.ts'

// Network and toast are shared by the tests of a file, so both start afresh.
beforeEach(() => {
  newNetwork()
  hideToast()
})

test('a collection is paid with its total in yuan and in fen', async () => {
  reply({})
  // The price comes in fen: 12345 goes out unchanged in `notPayNum` and `afterVoucherNeedPay`, and
  // as 123.45 in `pay_amount` and `total_money`.
  await submitCollection({ service_id: '561', incidenta_id: '7', create_scan_user: '9', serv_id: '3' }, { total_price: 12345, pay_serial_nbr: 'N1' })
  // The comparison is exact, so an extra field fails too. A missing `cust_id` is sent empty, and
  // `serv_id` also fills `acct_item_ids`.
  expect(Object.fromEntries(new URLSearchParams(String(network.mock.calls[0][1]?.body)))).toEqual({
    pay_method: '18', pay_method_type: '80', create_scan_user: '9', scanFlag: '', service_id: '561',
    pay_amount: '123.45', notPayNum: '12345', total_money: '123.45', afterVoucherNeedPay: '12345',
    cust_id: '', serv_id: '3', acct_item_ids: '3', pay_serial_nbr: 'N1', voucherFlag: '0', voucher_code: '', deductionAmount: '0',
    total: 'total', optType: 'insertBillPaySubmit', segiPayConfirmService: 'segiPayConfirmService',
    incidenta_flag: '1', title: '零星收款', note: '零星收款', incidenta_id: '7',
  })
})
