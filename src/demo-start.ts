import type { LoginReply, StaffLoginReply } from '@/api/login_api'
import { get } from '@/config/request'
import { isAddress, reLaunch } from '@/shell/navigation'
import { start } from '@/shell/start'
import { useStore } from '@/store'
import { takeResidentIn } from '@/utils/account/sign-in'
import { chatUserId, takeStaffIn } from '@/utils/staff/staff-sign-in'
import { loadAppMenu } from '@/utils/start/app-menu'
import { openAddress } from '@/utils/start/tabs'

const isStaff = (reply: LoginReply | StaffLoginReply): reply is StaffLoginReply => typeof reply.user === 'object'

/** Only the proof is skipped: the reply is that of a real sign-in, and is taken over in the same way. */
async function signInAs(account: string) {
  const reply = await get<LoginReply | StaffLoginReply>('/__demo/session', { params: { as: account } })
  if (!reply) return
  if (!isStaff(reply)) return takeResidentIn(reply, '+86')
  takeStaffIn(reply, await chatUserId())
}

/**
 * `/?open=<address>&as=<account>` signs in, skips the advertisement and opens that page above the first tab, also after
 * a reload. With `&alone`, and in the web start, no tab lies below it. Only the demo has it. Returns whether it opened a page.
 */
export async function openAsked() {
  const asked = new URLSearchParams(location.search)
  const address = asked.get('open') ?? ''
  const account = asked.get('as')
  if (!address && !account) return false
  if (account) await signInAs(account)
  const openAlone = () => isAddress(address) && reLaunch(address)
  if (start === 'web') return openAlone()

  const tabs = await loadAppMenu().catch(() => undefined)
  useStore().setTabbarIndex(0)
  if (asked.has('alone')) return openAlone()
  const firstTab = tabs?.[0]?.pagePath ?? ''
  reLaunch(isAddress(firstTab) ? firstTab : '/pages/vaziv/commerce')
  if (address) openAddress(address)
  return true
}
