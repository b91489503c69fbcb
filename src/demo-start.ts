import { get } from '@/config/request'
import { navigateTo, reLaunch, routeOptions, switchTab } from '@/shell/navigation'
import { type Project, useStore } from '@/store'
import { loadAppMenu } from '@/utils/app-menu'
import { managerUserStorage, vazivUserStorage } from '@/utils/common'

interface Session {
  token: string
  /** The estates of a resident, as the login reply carries them. */
  user?: string
  SERVICE?: Project[]
  newCust?: string
}

/**
 * `/?open=<address>&as=<account>` signs in, skips the advertisement and opens that page above the first tab, also after
 * a reload. Only the demo has it. Returns whether the address asked for anything.
 */
export async function openAsked() {
  const asked = new URLSearchParams(location.search)
  const address = asked.get('open')
  const account = asked.get('as')
  if (!address && !account) return false
  if (account) {
    const session = await get<Session>('/__demo/session', { params: { as: account } })
    if (session?.SERVICE) managerUserStorage({ ...session, SERVICE: session.SERVICE })
    else if (session) {
      useStore().setAccessToken(session.token)
      vazivUserStorage(session.user, '+86', '', session.newCust)
    }
  }
  const tabs = await loadAppMenu().catch(() => undefined)
  useStore().setTabbarIndex(0)
  reLaunch(tabs?.[0]?.pagePath ?? '/pages/vaziv/commerce')
  if (address) (routeOptions(address)?.tab ? switchTab : navigateTo)(address)
  return true
}
