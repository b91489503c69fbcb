import NavBar from '@/components/nav-bar/nav-bar.vue'
import { startShell } from '@/shell'
import { toast } from '@/shell/feedback'
import { readyNative } from '@/shell/native'
import { reLaunch, topPage } from '@/shell/navigation'
import { loadCode } from '@/shell/page-code'
import { start } from '@/shell/start'
import { pinia } from '@/store'
import { launch } from './app'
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

if (start === 'web') {
  if (!reLaunch(location.hash.slice(1))) toast('没有这个页面', 600_000)
} else if (!(__DEMO__ && location.search && await (await import('./demo-start')).openAsked())) {
  await entryCode
  // A reply may have ended the sign-in meanwhile: the login page is there, and stays.
  if (!topPage()) reLaunch(entryRoute)
}
app.mount('#app')
