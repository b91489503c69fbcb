import type { Style } from '@capacitor/status-bar'
import { device } from '../device'
import { onStackChange, topPage } from '../navigation'
import { native } from '.'
import { nativePlugin } from './plugins'

/**
 * iOS tells a page how high its status bar is, so the page draws below it and the bar's text follows the page. Android's
 * web view doesn't: there the bar keeps a white strip of its own.
 */
function followStatusBar() {
  const bar = nativePlugin('StatusBar')
  if (device.platform === 'android') void bar?.setOverlaysWebView({ overlay: false })
  else onStackChange(() => void bar?.setStyle({ style: (topPage()?.options.light ? 'DARK' : 'LIGHT') as Style }))
}

/** Joins the app to the keys and bars of the phone whose native shell it runs in. */
export function followPhone() {
  followStatusBar()
  // Android's key takes the way of a browser's: through the links followed in a frame, then to `systemBack`.
  // Left to itself the web view would skip the app's entry, which no tap has made.
  void nativePlugin('App')?.addListener('backButton', () => history.back())
}

/** The entry page takes the launch picture away. Where another page comes first (an ended sign-in, a tapped push), this does. */
export function closeSplashAfter(entryRoute: string) {
  const stop = onStackChange(check)
  function check() {
    if (topPage()?.route === entryRoute) return
    stop()
    native.closeSplash()
  }
  check()
}
