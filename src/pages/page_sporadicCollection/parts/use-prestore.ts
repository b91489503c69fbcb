import { computed, ref } from 'vue'
import type { PrestoreQuote, PrestoreScheme } from '@/api/bill_pay_api'
import type { Texts } from '@/api/replies'
import { useBusy } from '@/utils/requests/busy'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { useStanding } from '@/utils/requests/use-loaded'
import { toFen } from '@/utils/text/money'
import { type Account, askQuote, askRequote, termsOf } from './gateway'

/** The amount to pay ahead for one house: so many months of the quoted fee, or a typed one. All in fen. */
export function usePrestore(account: Account, servCode: string | number) {
  const pickedScheme = ref<PrestoreScheme>()
  const pickedCustomer = ref<Texts<'cust_name'>>()

  const { content: quote, loading, failed, load } = useStanding(async (): Promise<PrestoreQuote & { use?: PrestoreScheme }> => {
    const use = pickedScheme.value
    const shown = quote.value
    const first = shown && shown.use !== use ? shown : await askQuote(account, servCode) // another use has only its own fee and balance
    return { ...use ? await askRequote(account, servCode, first, use) : first, use }
  }, NETWORK_FAILURE)
  const { run: wait } = useBusy('加载中')
  /** Until the chosen use has its own quote, fee and balance are those of another. */
  const fits = computed(() => quote.value?.use === pickedScheme.value)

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
  const monthlyFee = computed(() => (fits.value ? toFen(quote.value?.balanceFee) : 0))
  const arrears = computed(() => toFen(quote.value?.acctAmount))
  const total = computed(() => (months.value ? monthlyFee.value * months.value : toFen(typed.value)))
  const net = computed(() => total.value && total.value - (months.value ? arrears.value : Math.max(arrears.value, 0)))
  const tooLow = computed(() => net.value < arrears.value)

  function typeAmount(text: string) {
    months.value = 0
    typed.value = text
  }

  /** Until its own quote has come, nothing can be paid for this use. */
  function chooseScheme(chosen: PrestoreScheme) {
    pickedScheme.value = chosen
    typed.value = ''
    void wait(load)
  }

  /** What goes with the payment. Another customer than the quoted one is named alone. */
  function order() {
    const { prestore_cust_id, extCustId, ...terms } = termsOf(quote.value!)
    const quoted = customer.value.cust_name === quote.value!.prestore_cust_name && { prestore_cust_id, extCustId }
    return { ...terms, ...quoted, balanceSchemeId: scheme.value.balanceSchemeId, customer: customer.value }
  }

  return {
    quote, fits, loading, failed, load, scheme, customer, pickedCustomer, months, typed, total, net, monthlyFee, tooLow,
    typeAmount, chooseScheme, order,
  }
}
