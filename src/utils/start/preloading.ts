import { afterPaint } from '@/shell/after-paint'
import { savesData } from '@/shell/device'
import { routeOptions } from '@/shell/navigation'
import { onShow, usePage } from '@/shell/page'
import { loadCode, readyCode } from '@/shell/page-code'
import { parseAddress } from '@/shell/query'
import { appType } from '@/shell/start'
import { type MenuItem, useStore } from '@/store'
import { WEB_VIEW } from '@/utils/links/web-page'
import { tabOf } from './tabs'

/** The tab's own requests and pictures come first. */
const TAB_FIRST = 2000

/** What the tabs' own buttons open, whatever the menu says. `npm run bench` taps them all, and shows one that is missing here. */
const behindButtons = appType === 'manager'
  ? ['/pages/manager/project_list', '/pages/base_info/setting', '/pages/base_info/person_info', '/pages/wx/change_account']
  : [
      '/pages/login/login', '/page_msg/msg_center', '/pages/vaziv/choose_project', '/page_search/search', '/pages/base_info/setting',
      '/pages/base_info/person_info', '/page_integration/my_integration', '/pages/vaziv/my_member', '/pages/vaziv/member_rules',
      '/pages/common/scan',
    ]

const addressesOf = (menu: MenuItem[]): string[] =>
  menu.flatMap(({ privilegePath, children }) => [privilegePath ?? '', ...addressesOf(children ?? [])])

/** The other tabs first, then whatever they lead to. The staff's menu is known to their home. */
export function aroundTheTabs() {
  const { tabbarList, menuList } = useStore()
  return [...tabbarList.map(({ pagePath }) => pagePath), ...addressesOf(menuList), ...behindButtons]
}

function routesOf(addresses: string[]) {
  const pages = addresses.map(address => tabOf(address) ?? (/^https?:/i.test(address) ? WEB_VIEW : address))
  return new Set(pages.filter(routeOptions).map(address => parseAddress(address).route))
}

/** Most pages have these. Their files hold what else most pages share: a tap right after the start waits for little more than its page. */
const loadCommonParts = () => Promise.all([import('@/components/base-ui/main-button.vue'), import('@/components/popups/bottom-sheet.vue')])

const idle = () => new Promise(resolve => 'requestIdleCallback' in window ? requestIdleCallback(resolve) : setTimeout(resolve, 50))

/** While a tab is on show and the phone has nothing to do, it fetches the pages of the addresses that are one tap away. */
export function usePreloading(addresses: () => string[]) {
  const page = usePage()

  async function preload() {
    for (const route of routesOf(addresses())) {
      if (readyCode(route)) continue
      await idle()
      if (page.ended || !page.onTop.value || savesData()) return
      await loadCode(route)
    }
  }

  onShow(() => savesData() || afterPaint(() => loadCommonParts().catch(() => {})))
  // Without a network the rest would fail too; the page itself says so when somebody opens it.
  onShow(() => void page.later(TAB_FIRST, () => preload().catch(() => {})))
}
