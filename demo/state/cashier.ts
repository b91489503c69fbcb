import { houseOf, residentOf, type Call } from '../core/index.ts'
import { inYuan, type Payment } from './bills.ts'
import { paidLetter, sendMessage } from './messages.ts'
import { askOutside } from './outside-page.ts'

// The payment provider. Every payment passes here, whoever has asked for it.

interface Charge {
  servId: number
  /** In fen. */
  amount: number
  facts?: Record<string, string>
  /** Runs once, at "支付". Gives the payment that it has recorded, or nothing where it is too late. */
  pay(): Payment | undefined
}

/**
 * The address of the provider's page. Whoever has asked for it pays, and gets the receipt as a message. Nobody is signed in
 * behind a steward's link: it was sent to whom the bills charge.
 */
export function openCashier({ world, origin, guest }: Pick<Call, 'world' | 'origin' | 'guest'>, { servId, amount, facts, pay }: Charge) {
  const house = houseOf(world, servId)
  return askOutside({ world, origin }, {
    title: '演示收银台',
    headline: `￥${inYuan(amount)}`,
    facts: { 收款方: '禾邻物业服务有限公司', 房产: house?.serv_name ?? '', ...facts },
    verb: '支付',
    agree() {
      const payment = pay()
      if (!payment) return '订单已失效'
      const payer = guest ?? residentOf(world, payment.pay_cust_id)
      if (!payer) return
      payment.pay_cust_id = payer.cust_id
      sendMessage(world, payer, { ...paidLetter(payment), serviceId: house?.service_id })
    },
  })
}

/** The gateway's yes to a payment: the address stands between quotes. */
export const paymentStarts = (address: string) => ({ startPay: 'startPay', data: `"${address}"`, message: null })
