import { routeOptions } from '@/shell/navigation'
import { onShow, usePage } from '@/shell/page'
import { loadCode, readyCode } from '@/shell/page-code'
import { parseAddress } from '@/shell/query'
import { useStore } from '@/store'
import { tabOf } from './tabs'

/** The tab's own requests and pictures come first. */
const TAB_FIRST = 2000

/** An entry of the residents' menu or of the staff's. */
interface Entry {
  privilegePath?: string
  path?: string
  children?: Entry[]
}

const addressesOf = (entries: Entry[]): string[] =>
  entries.flatMap(({ privilegePath, path, children }) => [privilegePath ?? path ?? '', ...addressesOf(children ?? [])])

/** The other tabs first, then whatever their menus lead to. */
function likelyRoutes() {
  const { tabbarList, menuList } = useStore()
  const tabs = tabbarList.map(({ pagePath }) => tabOf(pagePath) ?? pagePath)
  return new Set([...tabs, ...addressesOf(menuList)].filter(routeOptions).map(address => parseAddress(address).route))
}

const savesData = () => Boolean((navigator as { connection?: { saveData?: boolean } }).connection?.saveData)

const idle = () => new Promise(resolve => 'requestIdleCallback' in window ? requestIdleCallback(resolve) : setTimeout(resolve, 50))

/** While a tab is on show and the phone has nothing to do, it fetches the pages that are one tap away. */
export function usePreloading() {
  const page = usePage()

  async function preload() {
    for (const route of likelyRoutes()) {
      if (readyCode(route)) continue
      await idle()
      if (page.ended || !page.onTop.value || savesData()) return
      await loadCode(route)
    }
  }

  // Without a network the rest would fail too; the page itself says so when somebody opens it.
  onShow(() => void page.later(TAB_FIRST, () => preload().catch(() => {})))
}
