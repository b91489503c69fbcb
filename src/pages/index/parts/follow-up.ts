import { device } from '@/shell/device'
import { navigateTo, pages, reLaunch, topPage } from '@/shell/navigation'
import { storage } from '@/shell/storage'
import { firstPage } from '@/utils/start/app-menu'
import { markTab, tabOf } from '@/utils/start/tabs'
import { insist, newestTabs, newestVersion } from './questions'
import { versionOffer } from './version-offer'

// The tabs are open, and what the router hasn't waited for comes later. Nobody who has gone on from there is called back for less than
// a version that no longer works.

let newest = 0

/** `path` is the first tab where the menu is that of last time. */
export function followUp(path?: string) {
  const run = ++newest
  const isWanted = () => run === newest
  void offerUpdate(isWanted)
  if (path) void correctTabs(path, isWanted)
}

async function offerUpdate(isWanted: () => boolean) {
  const version = await insist(newestVersion, { isWanted })
  const offer = versionOffer(device.appVersion, version, storage.get<string>('storageVersion'))
  if (offer === 'must') reLaunch('/pages/index/index', { version })
  if (offer !== 'may') return
  // Without its code an invisible page would cover the tabs. The next start offers it again.
  const isReady = await import('@/components/version-updating/index.vue').catch(() => false)
  if (isReady && topPage()?.options.tab) navigateTo('/pages/index/index', { version })
}

async function correctTabs(path: string, isWanted: () => boolean) {
  const tabs = await insist(newestTabs, { isWanted })
  if (!tabs) return
  const [{ address }] = pages()
  if (tabOf(address)) markTab(address) // the new menu may have its entry at another place
  if (firstPage(tabs) !== path && topPage()?.route === tabOf(path)) reLaunch('/pages/index/index')
}
