import { shallowReactive } from 'vue'
import type { HousesReply, InvoiceHouse } from '@/api/invoice_api'
import type { DateRange } from '@/components/forms/date-range'
import { dayText } from '@/utils/text/dates'
import { sameId } from '@/utils/text/same-id'
import type { Scope } from './requests'

/** The house and the days of one list. Until others are chosen it shows today, and the house that the server chooses. */
export function useFilter() {
  const shown = shallowReactive<{ house?: InvoiceHouse, houses?: InvoiceHouse[], range?: DateRange }>({})
  let newest = 0

  /** Asks for the records in scope. A reply that a newer question has overtaken gives nothing, and leaves the house alone. */
  async function ask<Reply extends HousesReply>(question: (scope: Scope) => Promise<Reply>) {
    const asked = ++newest
    const today = dayText()
    const [from, to] = shown.range?.map(date => date.replaceAll('.', '-')) ?? [today, today]
    const reply = await question({ servId: shown.house?.serv_id ?? '', from, to })
    if (asked !== newest) return undefined
    shown.houses = reply.serv_list ?? []
    shown.house = shown.houses.find(house => sameId(house.serv_id, reply.serv_id)) ?? shown.house
    return reply
  }

  return { shown, ask }
}
