import { computed, ref } from 'vue'
import type { PrestoreScheme } from '@/api/bill_pay_api'
import type { Texts } from '@/api/replies'
import { sendStep, useBusy } from '@/utils/requests/busy'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { useStanding } from '@/utils/requests/use-loaded'
import { toFen } from '@/utils/text/money'
import { type Account, askQuote, askRequote, termsOf } from './gateway'

/** The amount to pay ahead for one house: so many months of the quoted fee, or a typed one. All in fen. */
export function usePrestore(account: Account, servCode: string | number) {
  const pickedScheme = ref<PrestoreScheme>()
  const pickedCustomer = ref<Texts<'cust_name'>>()

  const { content: quote, loading, failed, load } = useStanding(async () => {
    const first = await askQuote(account, servCode)
    return pickedScheme.value ? askRequote(account, servCode, first, pickedScheme.value) : first
  }, NETWORK_FAILURE)
  const { run: wait } = useBusy('加载中')

  const scheme = computed<PrestoreScheme>(() => {
    const { balanceSchemeList, schemeName } = quote.value ?? {}
    return pickedScheme.value ?? balanceSchemeList?.find(one => one.balanceSchemeName === schemeName) ?? { balanceSchemeName: schemeName }
  })
  const customer = computed(() => {
    const { prestore_cust_list, prestore_cust_name } = quote.value ?? {}
    return pickedCustomer.value ?? prestore_cust_list?.find(one => one.cust_name === prestore_cust_name) ?? { cust_name: prestore_cust_name }
  })

  /** The active tile; 0 while a typed amount applies. */
  const months = ref(12)
  const typed = ref('')
  const monthlyFee = computed(() => toFen(quote.value?.balanceFee))
  const arrears = computed(() => toFen(quote.value?.acctAmount))
  const total = computed(() => (months.value ? monthlyFee.value * months.value : toFen(typed.value)))
  const net = computed(() => total.value && total.value - (months.value ? arrears.value : Math.max(arrears.value, 0)))
  const tooLow = computed(() => net.value < arrears.value)

  function typeAmount(text: string) {
    months.value = 0
    typed.value = text
  }

  /** A use is chosen once its fee and balance are there: those of another never stand beside its name. */
  async function chooseScheme(chosen: PrestoreScheme) {
    const request = () => askRequote(account, servCode, quote.value!, chosen)
    const fresh = await wait(() => sendStep(request, { success: Boolean, failure: NETWORK_FAILURE }))
    if (!fresh) return
    quote.value = fresh
    pickedScheme.value = chosen
    typed.value = ''
  }

  /** What goes with the payment. Another customer than the quoted one is named alone. */
  function order() {
    const { prestore_cust_id, extCustId, ...terms } = termsOf(quote.value!)
    const quoted = customer.value.cust_name === quote.value!.prestore_cust_name && { prestore_cust_id, extCustId }
    return { ...terms, ...quoted, balanceSchemeId: scheme.value.balanceSchemeId, customer: customer.value }
  }

  return {
    quote, loading, failed, load, scheme, customer, pickedCustomer, months, typed, total, net, monthlyFee, tooLow,
    typeAmount, chooseScheme, order,
  }
}
