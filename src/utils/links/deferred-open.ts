import { type Address, navigateTo, onStackChange, pages } from '@/shell/navigation'
import type { QueryValues } from '@/shell/query'
import { useStore } from '@/store'
import { residentTabs } from '@/utils/start/tabs'

/** Runs a step once, `ms` after one of the tab pages is on the stack. A sign-out drops it, unless it `outlastsSignOut`. */
export function whenTabOpens(step: () => unknown, { tabs = residentTabs, ms = 500, outlastsSignOut = false } = {}) {
  let timer: ReturnType<typeof setTimeout> | undefined
  const look = () => {
    if (pages().some(({ route }) => tabs.includes(route))) timer ??= setTimeout(run, ms)
  }
  const run = () => {
    drop()
    step()
  }
  const drop = () => {
    clearTimeout(timer)
    stopLooking()
    stopListening()
  }
  const stopLooking = onStackChange(look)
  const stopListening = useStore().$onAction(({ name }) => {
    if (name === 'logoutClear' && !outlastsSignOut) drop()
  }, true)
  look()
}

/** For a page that several things may ask for at once: a new customer gets the invitation from the router, and from a link. */
export const openOnce = (address: Address) => `/${pages().at(-1)?.route}` === address || navigateTo(address)

/** Opens a page above the tabs: at once or, while the app still starts, as soon as there are any. */
export const openAboveTab = (address: Address, query?: QueryValues) => whenTabOpens(() => (query ? navigateTo(address, query) : openOnce(address)))
