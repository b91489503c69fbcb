import { setADNavBar } from '@/components/nav-bar/nav-bar-util'
import { events } from '@/shell/events'
import { native } from '@/shell/native'
import { start } from '@/shell/start'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import { pushUserClickApi } from '@/utils/common'

/** Runs once, before the first page. A web page needs only the sign-in and its title bar's height. */
export function launch() {
  useStore().setCacheData()
  setADNavBar()
  if (start === 'web') return

  native.setBadge(0)
  // 1 on the very first launch: the home tab then shows its first popup.
  storage.set('popShow', storage.get('popShow') === '' ? 1 : 2)
  native.statistics('启动应用', '启动应用')
  native.configurePlugins()
  pushUserClickApi({ type: 'activeDuringAPPStart', timeValue: 0, userName: useStore().userInfo.phone ?? '' })
  void rememberPushClient()
  show()
  events.on('appShow', show)
}

async function rememberPushClient() {
  try {
    const id = await native.pushClientId()
    if (id) storage.set('deviceId', id)
  } catch (error) {
    console.warn('push client id', error)
  }
}

function show() {
  setTimeout(() => native.setBadge(0), 2000)
}
