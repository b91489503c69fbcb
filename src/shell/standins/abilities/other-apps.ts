/*
 * Looks schemes up in the pretended list of installed apps and logs each link it opens.
 */
import { toast } from '../../feedback'
import type { Standin } from '../../native/ability'
import type { otherApps } from '../../native/other-apps'
import { standins } from '../state'

const has = async (scheme: string) => standins.apps.includes(scheme.toLowerCase())

export default (() => ({
  has,
  async open(url) {
    if (!await has(url.split(':')[0])) return false
    standins.sent.push({ kind: 'openApp', url })
    // The app's own link starts a second window, which takes it from `link` at launch.
    if (url.startsWith('tqowner:')) window.open(`/?${new URLSearchParams({ link: url })}`)
    else toast('演示手机：已打开应用')
    return true
  },
})) satisfies Standin<typeof otherApps>
