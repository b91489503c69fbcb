import type { SystemBarsStyle, SystemBarType } from '@capacitor/core'
import { device, onStatusBarChange } from '../device'
import { onStackChange, topPage } from '../navigation'
import { native } from '.'
import { nativePlugin } from './plugins'

/** The page lies behind the status bar, whose text follows it. An old web view of Android stays below a white strip. */
function followStatusBar() {
  function follow() {
    const light = topPage()?.options.light && device.statusBarHeight > 0
    void nativePlugin('SystemBars')?.setStyle({ bar: 'StatusBar' as SystemBarType, style: (light ? 'DARK' : 'LIGHT') as SystemBarsStyle })
  }
  onStackChange(follow)
  onStatusBarChange(follow)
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
