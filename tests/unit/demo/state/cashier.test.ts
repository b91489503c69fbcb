// @vitest-environment node
import { expect, test } from 'vitest'
import type { Resident } from '#demo/core/index.ts'
import { debtsOf, paymentsOf, recordPayment } from '#demo/state/bills.ts'
import { openCashier } from '#demo/state/cashier.ts'
import { messagesOf } from '#demo/state/messages.ts'
import { answerYes } from '#demo/state/outside-page.ts'
import { newWorld } from '#unit/demo/new-world.ts'

test('the receipt is that of whoever has paid; behind a link, of whom the bill charges', () => {
  const { world, owner, tenant } = newWorld()
  const servId = 561206
  const receipts = () => [owner, tenant].map(one => messagesOf(world, one).filter(letter => letter.message_title === '缴费成功').length)
  function pay(guest?: Resident) {
    // Takes the first bill still open, so the second call to pay meets another bill than the
    // first.
    const [bill] = debtsOf(world, servId)
    const address = openCashier({ world, origin: '', guest }, { servId, amount: 1, pay: () => recordPayment(world, [bill], '微信支付') })
    // The part behind "=" in the address identifies the payment; answering yes to it runs the pay
    // function given above.
    answerYes(world, address.split('=')[1])
    return paymentsOf(world, servId).at(-1)!.pay_cust_id
  }
  // The owner's count is read beforehand, as only its staying the same matters.
  const [ofOwner] = receipts()
  expect([pay(tenant), receipts()]).toEqual([tenant.cust_id, [ofOwner, 1]]) // the owner's bill
  // Without a guest nobody is known to have paid, so the receipt goes to the person charged and
  // the tenant's count rises to 2.
  expect([pay(), receipts()]).toEqual([tenant.cust_id, [ofOwner, 2]]) // the tenant's own
})
