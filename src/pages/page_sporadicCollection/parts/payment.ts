import type { PaymentReply, PayMethods } from '@/api/bill_pay_api'
import { wordsOf } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { sendStep } from '@/utils/requests/busy'

export const NO_ORDER = '获取支付参数异常'

/** With neither field the payment hasn't started, and may be tried again. */
export interface PaymentStart {
  /** What the payment app or the provider's page takes over. */
  order?: string
  /** What was to be paid is paid already, or has changed. */
  outdated?: true
}

function judge({ data, message, startPay }: PaymentReply): PaymentStart & { words?: string } {
  if (typeof data === 'object' && String(data.code) === '260')
    return { outdated: true, words: data.message || '您的费用账单发生了变化，请重新查询后进行缴费' }
  if (String(data) === '201') return { outdated: true, words: message || '该订单已经支付成功，请勿重复支付' }
  if (typeof data !== 'object' && startPay === 'startPay') return { order: String(data).replaceAll('"', '') }
  return { words: wordsOf(data) || message || NO_ORDER }
}

/**
 * Asks the gateway to start a payment, and tells the person why it doesn't: in the server's words, unless `refusal` has others.
 * It never rejects; call it inside `useBusy().run`.
 */
export async function startPayment(request: () => Promise<PaymentReply | undefined>, refusal?: () => string): Promise<PaymentStart> {
  const reply = await sendStep(request, { success: ({ data }) => Boolean(data), failure: NO_ORDER, refusal })
  if (!reply) return {}
  const { words, ...start } = judge(reply)
  toast(words)
  return start
}

/** The server lists the first code as a number and the others as text; any other spelling offers nothing. */
const methods = [
  { code: 1, name: '支付宝支付', icon: 'wallet' },
  { code: '3', name: '微信支付2', icon: 'chat' },
  { code: '4', name: '支付宝支付4', icon: 'wallet' },
  { code: '5', name: '银联支付5', icon: 'card' },
  { code: '6', name: '建行龙支付6', icon: 'bank' },
]

export const offeredMethods = ({ typeList = [] }: PayMethods) => methods.filter(({ code }) => typeList.includes(code))

/** A payment link as it goes into a card for the customer, and the card's second line. */
export const sharedLink = (link: string) => ({ url: `${link}&shareFlag=1`, content: '一键支付，简单明了~体验更多便捷操作，欢迎下载zor App' })
