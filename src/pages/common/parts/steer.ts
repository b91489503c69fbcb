import { type Address, isAddress, navigateBack, navigateTo, redirectTo, reLaunch, switchTab, topPage } from '@/shell/navigation'
import type { LivePage } from '@/shell/page'
import type { Message } from '@/utils/links/web-bridge'
import { isOwnHost } from '@/utils/links/web-page'

const moves = new Map<string, (address: Address) => unknown>(Object.entries({ navigateTo, redirectTo, reLaunch, switchTab }))

/** The navigation calls of `public/hybrid/html/bridge.js`. Only the operator's own pages may steer the app, and only while on top. */
export function steer({ type, url = '' }: Message, origin: string, page: LivePage) {
  if (!isOwnHost(origin) || page !== topPage()) return
  if (type === 'navigateBack') navigateBack()
  else if (isAddress(url)) moves.get(type)?.(url)
}
