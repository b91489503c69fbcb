import { postAppMenuListApi } from '@/api/common_api'
import { settings } from '@/config/settings'
import { type TabItem, useStore } from '@/store'

/**
 * Asks the server for the menu of the current estate and makes its top level the tabs. Returns them; nothing when the
 * server has no menu to give.
 */
export async function loadAppMenu(): Promise<TabItem[] | undefined> {
  const store = useStore()
  const reply = await postAppMenuListApi({ serviceId: store.project.service_id || '-1' })
  if (Number(reply?.code) !== 1000 || !reply?.result) return undefined
  store.setMenuList(reply.result)
  const tabs = reply.result.map(item => ({
    code: item.privilegeCode,
    text: item.privilegeName,
    iconPath: settings.imgUrl + (item.privilegePicUrl ?? ''),
    selectedIconPath: settings.imgUrl + (item.privilegeHighPicUrl ?? ''),
    pagePath: item.privilegePath ?? '',
    dotNum: 0,
  }))
  store.setTabBarList(tabs)
  return tabs
}
