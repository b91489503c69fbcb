import { native } from '.'
import { otherApps } from './other-apps'
import { nativePlugin } from './plugins'

/** Hands a document's address to the phone's viewer or a new tab, and resolves with whether it was taken. A browser says yes. */
export async function openInViewer(url: string) {
  if (nativePlugin('AppLauncher')) return otherApps.open(url)
  native.openOutside(url)
  return true
}
