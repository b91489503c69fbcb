import { type Component, createApp } from 'vue'
import AppFrame from './app-frame.vue'
import { dropSecondTaps } from './double-tap'
import { reportFault } from './faults'
import { followEscape, keepFocusOfButtons } from './focus'
import { followHistory } from './history'
import { followPhone } from './native/phone'
import { isNative } from './native/plugins'
import { turnApp, useRoutes } from './navigation'
import { type ImportPage, usePageCode } from './page-code'
import { watchMissingFiles } from './renewal'
import type { RouteOptions } from './routes'
import { framed } from './start'
import './shell.css'

interface Shell {
  routes: ReadonlyMap<string, RouteOptions>
  pageCode: ImportPage
  /** Every page can place it as `<nav-bar>`; the shell itself draws it while a page's code loads. */
  titleBar: Component
  /** Stands in place of a page where a link leads to none. */
  noPage: Component
}

/** An app is on show while its window is, and inside a frame also while the page that holds the frame is. */
function followVisibility() {
  let holderShows = true
  const turn = () => turnApp(holderShows && !document.hidden)
  document.addEventListener('visibilitychange', turn)
  turn()
  if (!framed) return
  window.addEventListener('message', ({ source, data }) => {
    if (source !== window.parent || !['show', 'hide'].includes(data?.shell)) return
    holderShows = data.shell === 'show'
    turn()
  })
}

export function startShell({ routes, pageCode, titleBar, noPage }: Shell) {
  useRoutes(routes)
  usePageCode(pageCode)
  followHistory()
  followEscape()
  keepFocusOfButtons()
  followVisibility()
  dropSecondTaps()
  watchMissingFiles()
  if (isNative) followPhone()
  // The phone's bars lie over the page that holds the frame, which keeps the frame clear of them.
  if (framed) for (const side of ['top', 'bottom']) document.documentElement.style.setProperty(`--safe-${side}`, '0px')
  const app = createApp(AppFrame)
  app.config.errorHandler = reportFault
  app.component('nav-bar', titleBar)
  app.component('no-page', noPage)
  return app
}
