import { postAppMenuListApi } from '@/api/common_api'
import { settings } from '@/config/settings'
import { succeeded } from '@/config/verdict'
import { appType } from '@/shell/start'
import { type MenuItem, type TabItem, useStore } from '@/store'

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

async function loadResidentTabs() {
  const store = useStore()
  const reply = await postAppMenuListApi({ serviceId: store.project.service_id })
  if (!succeeded(reply, { code: 1000 })) return undefined
  store.setMenuList(reply.result)
  return reply.result?.map(residentTab) ?? []
}

/**
 * Fills the tab bar: residents' tabs are the top level of the menu that the server keeps for the current estate.
 * Returns them; none when the server refuses to give a menu.
 */
export async function loadAppMenu() {
  const tabs = appType === 'manager' ? staffTabs : await loadResidentTabs()
  useStore().setTabBarList(tabs)
  return tabs
}
