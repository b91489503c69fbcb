import NavBar from '@/components/nav-bar/nav-bar.vue'
import { startShell } from '@/shell'
import { readyNative } from '@/shell/native'
import { reLaunch, topPage } from '@/shell/navigation'
import { loadCode } from '@/shell/page-code'
import { demo, start } from '@/shell/start'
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

await readyNative()
launch()

if (start === 'web') {
  reLaunch(location.hash.slice(1))
} else if (!(demo && await (await import('./demo-start')).openAsked())) {
  // Its frame without its code would flash a title bar first.
  await loadCode(entryRoute).catch(() => {})
  // A reply may have ended the sign-in meanwhile: the login page is there, and stays.
  if (!topPage()) reLaunch(entryRoute)
}
app.mount('#app')
