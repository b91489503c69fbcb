import { type Address, isAddress, navigateBack, navigateTo, redirectTo, reLaunch, switchTab } from '@/shell/navigation'
import type { Message } from '@/utils/links/web-bridge'
import { isOwnHost } from '@/utils/links/web-page'

const moves = new Map<string, (address: Address) => unknown>(Object.entries({ navigateTo, redirectTo, reLaunch, switchTab }))

/** The navigation calls of `public/hybrid/html/bridge.js`. Only the operator's own pages may steer the app. */
export function steer({ type, url = '' }: Message, origin: string) {
  if (!isOwnHost(origin)) return
  if (type === 'navigateBack') navigateBack()
  else if (isAddress(url)) moves.get(type)?.(url)
}
