import { settings } from '@/config/settings'
import { isAddress, navigateTo, routeOptions, switchTab } from '@/shell/navigation'
import { parseAddress } from '@/shell/query'
import { type TabItem, useStore } from '@/store'
import { linkedPage, openWebPage, webLink } from '@/utils/links/web-page'

/** The residents' tab pages, with the place that each has in the tab bar while the estate's menu isn't known. */
const usualPlaces: Record<string, number> = {
  'pages/vaziv/commerce': 0,
  'pages/vaziv/travel': 1,
  'pages/vaziv/property': 3,
  'pages/vaziv/mine': 4,
}

export const residentTabs = Object.keys(usualPlaces)

/** The route of the tab page that an address means, if it means one. The partner's home service has a tab of ours. */
export function tabOf(address: string) {
  if (address === settings.shopHomeUrl) return 'pages/vaziv/travel'
  return routeOptions(address)?.tab ? parseAddress(address).route : undefined
}

/** The same with the address's query. */
export const tabAddress = (address: string) => (routeOptions(address)?.tab ? address : tabOf(address))

/** Its place in the estate's menu; -1 where that has none for it, or for another query. */
function placeOf(address: string) {
  const { route, query } = parseAddress(address)
  const leadsThere = ({ pagePath }: TabItem) => tabOf(pagePath) === route
    && Object.entries(parseAddress(pagePath).query).every(([key, value]) => (query[key] ?? value) === value)
  return useStore().tabbarList.findIndex(leadsThere)
}

/** Highlights the entry of a tab page in the tab bar. */
export function markTab(address: string) {
  const store = useStore()
  store.setTabbarIndex(store.tabbarList.length ? placeOf(address) : usualPlaces[parseAddress(address).route] ?? 0)
}

/** Opens an address that came as text (a menu, an advertisement, a push): a tab, or a page above the current one. */
export function openAddress(address: string) {
  const tab = tabAddress(address)
  if (!tab) return isAddress(address) && navigateTo(address)
  const { route, query } = parseAddress(tab)
  // Only the menu makes a tab of a composed page. Any other one lies above the page that leads there.
  if (route === 'page_diy/index/index' && placeOf(tab) < 0) {
    return openWebPage(linkedPage(webLink('/page_diy/index/index', { ...query, tovi_type: 'activity' }), '活动'))
  }
  markTab(tab)
  return isAddress(tab) && switchTab(tab)
}
