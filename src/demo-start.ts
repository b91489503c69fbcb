import { get } from '@/config/request'
import { reLaunch } from '@/shell/navigation'
import { useStore } from '@/store'
import { loadAppMenu } from '@/utils/app-menu'
import { managerUserStorage, vazivUserStorage } from '@/utils/common'
import { openAddress } from '@/utils/tabs'

interface Session {
  token: string
  /** A resident's estates as JSON text, or the record of a member of staff. */
  user?: string | Parameters<typeof managerUserStorage>[0]
  headPortraitUrl?: string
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
    if (typeof session?.user === 'object') managerUserStorage(session.user)
    else if (session) {
      useStore().setAccessToken(session.token)
      vazivUserStorage(session.user, '+86', session.headPortraitUrl, session.newCust)
    }
  }
  const tabs = await loadAppMenu().catch(() => undefined)
  useStore().setTabbarIndex(0)
  reLaunch(tabs?.[0]?.pagePath ?? '/pages/vaziv/commerce')
  if (address) openAddress(address)
  return true
}
