import { postAppMenuListApi } from '@/api/common_api'
import { settings } from '@/config/settings'
import { accepted, Refusal } from '@/config/verdict'
import { routeOptions } from '@/shell/navigation'
import { appType } from '@/shell/start'
import { storage } from '@/shell/storage'
import { type MenuItem, type TabItem, useStore } from '@/store'
import { tabOf } from './tabs'

const picture = (path = '') => settings.imgUrl + path

const staffTab = (code: string, text: string, page: string, icon: string, dotNum = 0): TabItem => ({
  code,
  text,
  iconPath: picture(`/images/manager/tabbar_${icon}.png`),
  selectedIconPath: picture(`/images/manager/tabbar_${icon}_sel.png`),
  pagePath: `/pages/manager/${page}`,
  dotNum,
})

/** The same for all of the staff; what they may open is the menu that comes with their sign-in. */
const staffTabs = [
  staffTab('tab_commerce', '服务', 'home', 'service', 5),
  staffTab('tab_property', '消息', 'message', 'message'),
  staffTab('tab_mine', '我的', 'mine', 'my'),
]

const residentTab = (item: MenuItem): TabItem => ({
  code: item.privilegeCode,
  text: item.privilegeName,
  iconPath: picture(item.privilegePicUrl),
  selectedIconPath: picture(item.privilegeHighPicUrl),
  pagePath: item.privilegePath ?? '',
  dotNum: 0,
})

/** Where the app opens: the first entry that is a tab page, failing that any page of ours. An entry may lead nowhere. */
export function firstPage(tabs: TabItem[]) {
  const paths = tabs.map(({ pagePath }) => pagePath)
  return paths.map(tabOf).find(Boolean) ?? paths.find(routeOptions)
}

async function loadResidentTabs() {
  const store = useStore()
  const serviceId = store.project.service_id
  const reply = await postAppMenuListApi({ serviceId })
  if (String(serviceId) !== String(store.project.service_id)) throw new Refusal('The menu is that of an estate which was left meanwhile')
  const { result } = accepted(reply, { code: 1000 })
  const menu = Array.isArray(result) ? result : []
  const tabs = menu.map(residentTab)
  if (!firstPage(tabs)) throw new Refusal('The menu leads to no page')
  store.setMenuList(menu)
  storage.set('menuOfEstate', String(serviceId))
  return tabs
}

/**
 * Fills the tab bar from the menu that came last, and returns the tabs: without a network the doors open all the same. None where
 * that menu was another estate's or person's.
 */
export function takeStoredTabs() {
  const store = useStore()
  if (appType === 'manager' || storage.get('menuOfEstate') !== String(store.project.service_id)) return []
  const tabs = store.menuList.map(residentTab)
  store.setTabBarList(tabs)
  return tabs
}

/**
 * Fills the tab bar: residents' tabs are the top level of the menu that the server keeps for the current estate.
 * Returns them. Rejects where the server gives no menu that the app can open; the one before then stays.
 */
export async function loadAppMenu() {
  const tabs = appType === 'manager' ? staffTabs : await loadResidentTabs()
  useStore().setTabBarList(tabs)
  return tabs
}
