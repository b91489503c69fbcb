import { computed, ref, watch } from 'vue'
import type { PrestoreQuote, PrestoreScheme } from '@/api/bill_pay_api'
import type { Texts } from '@/api/replies'
import { NETWORK_FAILURE, useNewestQuestion } from '@/utils/requests/failure'
import { useLoaded } from '@/utils/requests/use-loaded'
import { toFen } from '@/utils/text/money'
import { type Account, askQuote, askRequote, termsOf } from './gateway'

/** The amount to pay ahead for one house: so many months of the quoted fee, or a typed one. All in fen. */
export function usePrestore(account: Account, servCode: string | number) {
  const { content: quote, failed, load } = useLoaded(() => askQuote(account, servCode), NETWORK_FAILURE)
  const scheme = ref<PrestoreScheme>({})
  const customer = ref<Texts<'cust_name'>>({})
  /** The active tile; 0 while a typed amount applies. */
  const months = ref(12)
  const total = ref(0)
  const net = ref(0)
  const monthlyFee = computed(() => toFen(quote.value?.balanceFee))
  const arrears = computed(() => toFen(quote.value?.acctAmount))
  const tooLow = computed(() => net.value < arrears.value)

  function chooseMonths(count: number) {
    months.value = count
    total.value = monthlyFee.value * count
    net.value = total.value - arrears.value
  }

  function typeAmount(text: string) {
    months.value = 0
    total.value = toFen(text)
    net.value = total.value && total.value - Math.max(arrears.value, 0)
  }

  function takeQuote({ schemeName, balanceSchemeList, prestore_cust_name, prestore_cust_list }: PrestoreQuote = {}) {
    scheme.value = balanceSchemeList?.find(one => one.balanceSchemeName === schemeName) ?? { balanceSchemeName: schemeName }
    customer.value = prestore_cust_list?.find(one => one.cust_name === prestore_cust_name) ?? { cust_name: prestore_cust_name }
    chooseMonths(12)
  }
  watch(quote, first => takeQuote(first), { once: true })

  const ask = useNewestQuestion(NETWORK_FAILURE)

  async function chooseScheme(chosen: PrestoreScheme) {
    scheme.value = chosen
    const amounts = (await ask(() => askRequote(account, servCode, quote.value!, chosen)))?.answer
    if (!amounts) return
    quote.value = { ...quote.value, ...amounts }
    chooseMonths(months.value)
  }

  /** What goes with the payment. */
  const order = () =>
    ({ serv_code: servCode, ...termsOf(quote.value!), balanceSchemeId: scheme.value.balanceSchemeId, customer: customer.value })

  return { quote, failed, load, scheme, customer, months, total, net, monthlyFee, tooLow, chooseMonths, typeAmount, chooseScheme, order }
}
