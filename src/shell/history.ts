import { watch } from 'vue'
import { asked, dismissAsked, hideToast, toast } from './feedback'
import { backToHost, inHost } from './host-bridge'
import { openAbove, takeBackKey, tellApp } from './holder'
import { native } from './native'
import { onStackChange, opensByLink, pages, pressBack, reLaunch, topPage } from './navigation'
import { framed, start } from './start'

const QUIT_WITHIN = 2000
let firstPress = -Infinity

/** The system's back key. Returns false where the app is to be left. */
function systemBack() {
  if (dismissAsked() || pressBack()) return true
  if (start === 'web') return false
  if (performance.now() - firstPress < QUIT_WITHIN) {
    native.exitApp()
    return false
  }
  firstPress = performance.now()
  toast('再按一次退出应用', QUIT_WITHIN)
  return true
}

let linkedAddress = ''

/** In the web start the address bar names the last page on show that a link can open, so that it can be reloaded and shared. */
function writeAddress() {
  const page = topPage()
  if (page && opensByLink(page.address)) linkedAddress = page.address
  if (linkedAddress) history.replaceState(history.state, '', `#${linkedAddress}`)
}

/** Opens the page that the address bar names, if it is meant to be reached by a link. Else the one on show stays. */
export function followAddress() {
  const address = location.hash.slice(1)
  if (opensByLink(address)) {
    hideToast()
    reLaunch(address)
  } else {
    if (topPage()) toast('没有这个页面')
    writeAddress()
  }
}

/**
 * The app that shows this page lets its back key step back in here, as long as something is open above the first page. It also
 * learns the address: a stranger's link may have led here.
 */
function followHolder() {
  const tellDepth = () => tellApp({ type: 'depth', depth: pages().length + openAbove.value, url: location.href })
  takeBackKey(() => asked.value !== undefined)
  onStackChange(tellDepth)
  watch(openAbove, tellDepth)
  window.addEventListener('message', ({ source, data }) => {
    if (source !== window.parent || data?.shell !== 'back') return
    if (!dismissAsked()) pressBack()
    tellDepth()
  })
}

/**
 * The browser's history follows the stack and is never asked. It holds one entry below the app's own: stepping onto it
 * is the back key. Inside an iframe there is none, or the outer back key would step in here.
 */
export function followHistory() {
  if (start === 'web') onStackChange(writeAddress)
  if (framed) return followHolder()

  let { length } = history
  /** How many steps lead from the entry below the app to where the person came from. */
  let wayOut: number = history.state?.wayOut ?? 1

  function standOnTop() {
    history.replaceState({ place: 'below' }, '')
    history.pushState({ place: 'app' }, '')
  }
  if (history.state?.place !== 'app') {
    standOnTop()
    length = history.length
  }

  // A link followed in an iframe makes an entry too. While its page is on top the back key steps back in there; once
  // another one is, the app stands above such entries anew, or each of them would cost a back key that does nothing.
  onStackChange(() => {
    if (history.length === length || history.state?.place !== 'app') return
    standOnTop()
    wayOut += history.length - length
    length = history.length
    history.replaceState({ place: 'app', wayOut }, '')
  })

  const returnToApp = () => history.forward()

  /** There was no page before the app. A host's own screen takes its place. */
  function stay() {
    returnToApp()
    if (inHost) backToHost()
  }

  function leave() {
    const staying = setTimeout(stay, 300)
    window.addEventListener('beforeunload', () => clearTimeout(staying), { once: true }) // it may be slow to come
    history.go(-wayOut)
  }

  window.addEventListener('popstate', ({ state }) => {
    if (state?.place === 'below') {
      if (systemBack()) returnToApp()
      else leave()
    } else if (!state && start === 'web') {
      // Somebody typed another page into the address bar.
      history.replaceState({ place: 'app' }, '')
      followAddress()
    }
  })
  window.addEventListener('pageshow', ({ persisted }) => {
    if (persisted && history.state?.place === 'below') returnToApp()
  })
}
