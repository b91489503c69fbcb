import type { Component } from 'vue'
import { onNetworkChange } from '@/shell/device'
import { events } from '@/shell/events'
import { native } from '@/shell/native'
import { launchLink } from '@/shell/native/launch-link'
import { notifications } from '@/shell/native/notifications'
import { lastingPage } from '@/shell/navigation'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import { pushUserClickApi } from '@/utils/common'
import { loadDoorKeys } from '@/utils/estate/door-keys'
import { rememberPushClient } from '@/utils/phone/push-client'

/** The way to the first tab needs no list of all pages. */
export const firstPages: Record<string, (() => Promise<{ default: Component }>) | undefined> = {
  'pages/guide_page/advertising_page': () => import('./pages/guide_page/advertising_page.vue'),
  'pages/index/index': () => import('./pages/index/index.vue'),
  'pages/vaziv/commerce': () => import('./pages/vaziv/commerce.vue'),
}

/** Runs once, before the first page. */
export function launch() {
  native.setBadge(0)
  // 1 on the very first launch: the home tab then shows its first popup.
  storage.set('popShow', storage.get('popShow') === '' ? 1 : 2)
  native.statistics('启动应用', '启动应用')
  native.configurePlugins()
  pushUserClickApi({ type: 'activeDuringAPPStart', timeValue: 0, userName: useStore().userInfo.phone ?? '' })
  void rememberPushClient()
  show()
  events.on('appShow', show)
  onNetworkChange(type => type !== 'none' && showMissingPictures())
  events.on('renewal', () => storage.set('renewedPage', lastingPage()?.address))
  // Here and not on the home tab: another estate may be chosen while that tab doesn't exist.
  events.on('setUserInfo', loadDoorKeys)
}

/** Links and pushes. Call it once the start has settled who is signed in. What follows them loads when one comes. */
export function listenToThePhone() {
  void launchLink.listen(async link => (await import('@/utils/links/launch-links')).followLaunchLink(link))
  void notifications.onTap(async payload => payload && (await import('@/utils/links/push-link')).openPush(payload))
  void notifications.onPush(notifications.show)
}

/** Whatever loads a page's content asks for it again once the network is back. A picture doesn't by itself. */
function showMissingPictures() {
  for (const picture of document.images) if (picture.complete && !picture.naturalWidth && picture.src) picture.src += ''
}

function show() {
  setTimeout(() => native.setBadge(0), 2000)
}
