import { type Address, navigateBack, pages, redirectTo, topPage } from '@/shell/navigation'
import type { LivePage } from '@/shell/page'
import { parseAddress, type QueryValues } from '@/shell/query'

/** Goes back where the page of this route lies right below. Where it doesn't, it opens with `query` in this one's place. */
export function returnTo(page: LivePage, address: Address, query?: QueryValues) {
  if (page !== topPage()) return false
  return pages().at(-2)?.route === parseAddress(address).route ? navigateBack() : redirectTo(address, query)
}
