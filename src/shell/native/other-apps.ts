import { ability } from './ability'
import { nativePlugin } from './plugins'

/** Apps are named by their schemes. A phone answers only for those that the manifest lists under `otherApps`. */
export const otherApps = ability('other-apps', {
  /** Whether the app that owns a scheme ("weixin") is installed. A browser can't know, and says no. */
  async has(scheme: string) {
    const answer = await nativePlugin('AppLauncher')?.canOpenUrl({ url: `${scheme}://` }).catch(() => undefined)
    return answer?.value === true
  },
  /** Hands a link to the app that owns its scheme, and resolves with whether one took it. A browser can't know, and says no. */
  async open(url: string) {
    const launcher = nativePlugin('AppLauncher')
    if (launcher) return launcher.openUrl({ url }).then(({ completed }) => completed, () => false)
    window.open(url, '_self')
    return false
  },
})
