import NavBar from '@/components/nav-bar/nav-bar.vue'
import { startShell } from '@/shell'
import { followAddress } from '@/shell/history'
import { readyNative } from '@/shell/native'
import { closeSplashAfter } from '@/shell/native/phone'
import { reLaunch, topPage } from '@/shell/navigation'
import { loadCode } from '@/shell/page-code'
import { start } from '@/shell/start'
import { pinia } from '@/store'
import { launch, listenToThePhone } from './app'
import { entryRoute, routes } from './routes'
import './theme.css'

const sources = import.meta.glob<{ default: object }>(['./pages/**/*.vue', '!./pages/**/parts/**'])

const app = startShell({
  routes,
  pageCode: route => sources[`./pages/${route.replace(/^pages\//, '')}.vue`],
  titleBar: NavBar,
}).use(pinia)

// A frame without its code would flash a title bar first.
const entryCode = start === 'app' ? loadCode(entryRoute).catch(() => {}) : undefined

await readyNative()
launch()

const openedByDemo = __DEMO__ && location.search && await (await import('./demo-start')).openAsked()

if (!openedByDemo) {
  await entryCode
  if (start === 'web') followAddress()
  // A reply may have ended the sign-in meanwhile: the login page is there, and stays.
  else if (!topPage()) reLaunch(entryRoute)
}
closeSplashAfter(entryRoute)
app.mount('#app')
if (start === 'app') listenToThePhone()
