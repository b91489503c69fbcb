import { defineAsyncComponent } from 'vue'
import { followStatusBar } from '@/components/nav-bar/nav-bar-util'
import NavBar from '@/components/nav-bar/nav-bar.vue'
import { startShell } from '@/shell'
import { followAddress } from '@/shell/history'
import { inHost } from '@/shell/host-bridge'
import { readyNative } from '@/shell/native'
import { closeSplashAfter } from '@/shell/native/phone'
import { reLaunch, routeOptions } from '@/shell/navigation'
import { type ImportPage, loadCode } from '@/shell/page-code'
import { appType, start } from '@/shell/start'
import { pinia, useStore } from '@/store'
import { entryRoute, routes } from './routes'
import './theme.css'

const HOME = 'pages/vaziv/commerce'

let importPage: ImportPage | undefined

/** Kept: each `import()`, also of a file that is there, waits until the browser has dealt with all pictures that have just come. */
const pageFiles = async () => (importPage ??= (await import('./page-files')).importPage)

// No `await` outside it: the files that it waits for import from this one.
async function main() {
  // A web page loads nothing of the app's own start.
  const appStart = start === 'app' ? await import('./app') : undefined

  const app = startShell({
    routes,
    pageCode: async route => appStart?.firstPages[route]?.() ?? (await pageFiles())(route),
    titleBar: NavBar,
    noPage: defineAsyncComponent(() => import('@/components/base-ui/no-page.vue')),
  }).use(pinia)

  // A frame without its code would flash a title bar first.
  const entryCode = appStart && loadCode(entryRoute).catch(() => {})

  await readyNative()
  if (!inHost) useStore().setCacheData()
  else if (routeOptions(location.hash.slice(1))?.web === 'host') useStore().takeHostIn() // the host of another page may not know the question
  followStatusBar()
  appStart?.launch()

  const openedByDemo = __DEMO__ && location.search && await (await import('./demo-start')).openAsked()

  if (!openedByDemo) {
    await entryCode
    if (start === 'web') followAddress()
    else reLaunch(`/${entryRoute}`)
  }
  closeSplashAfter(entryRoute)
  app.mount('#app')
  appStart?.listenToThePhone()
  // Every further page needs the list of files. It travels behind the home tab's own code: so the first tap takes one round of requests.
  if (appType === 'vaziv') await appStart?.firstPages[HOME]?.().catch(() => {})
  pageFiles().catch(() => {})
}

void main()
