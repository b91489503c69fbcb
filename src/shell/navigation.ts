import { shallowReactive } from 'vue'
import { events } from './events'
import { dismissAsked, showLoading } from './feedback'
import { inHost } from './host-bridge'
import { actingPage, type Answers, type BackFrom, LivePage } from './live-page'
import { parseAddress, type QueryValues, toQuery } from './query'
import type { RouteOptions } from './routes'

/**
 * The app's routes as keys: the table of pages adds them, so that the compiler knows them and the shell none.
 * @public
 */
export interface KnownRoutes {}

type Route = keyof KnownRoutes & string

/** Where a page is. A misspelt one doesn't compile; an address that arrives as text is asked about with `isAddress`. */
export type Address = `/${Route}` | `/${Route}?${string}`

/** The pages of a directory, as their names begin: `PageIn<'page_invite/invite_'>`. */
export type PageIn<Beginning extends string, Known = Route> = Known extends `${Beginning}${infer Name}` ? Name : never

let routes: ReadonlyMap<string, RouteOptions> = new Map()
let stack: LivePage[] = []
const tabs = new Map<string, LivePage>()
let appShown = true
const listeners = new Set<() => void>()

/** Every live page in the order of opening. The order never changes: a frame that moves in the document reloads its iframes. */
export const frames = shallowReactive<LivePage[]>([])

export function useRoutes(table: ReadonlyMap<string, RouteOptions>) {
  routes = table
}

export const isAddress = (text: string): text is Address => routes.has(parseAddress(text).route)

export const routeOptions = (address: string) => routes.get(parseAddress(address).route)

/** Whether an address from outside may open its page. */
export function opensByLink(address: string): address is Address {
  const { web } = routeOptions(address) ?? {}
  return web === 'host' ? inHost : web === true || Object.keys(parseAddress(address).query).join() === web
}

export const topPage = () => stack.at(-1)

/** The page that a new start can lead back to. One that is to answer another page would answer nobody. */
export const lastingPage = () => stack.findLast(({ answers, options }) => !options.overlay && !Object.keys(answers).length)

/** The top page, and below a transparent one the page beneath it. */
function uncovered() {
  const found = new Set<LivePage>()
  for (const page of [...stack].reverse()) {
    found.add(page)
    if (!page.options.overlay) break
  }
  return found
}

const shownPages = () => (appShown ? uncovered() : new Set<LivePage>())

function arrange(next: LivePage[]) {
  stack = next
  for (const page of next) {
    if (page.options.tab) tabs.set(page.route, page)
    if (!frames.includes(page)) frames.push(page)
  }
  const inSight = uncovered()
  const ended = frames.filter(page => !next.includes(page) && tabs.get(page.route) !== page)
  for (const page of frames) {
    page.depth.value = next.indexOf(page)
    page.covered.value = !inSight.has(page)
    page.onTop.value = page === next.at(-1)
  }
  for (const page of ended) frames.splice(frames.indexOf(page), 1)
  for (const page of [...frames]) if (!shownPages().has(page)) page.turn(false)
  for (const page of ended) page.end()
  // Asked anew for each page: any hook may navigate.
  for (const page of [...frames]) if (shownPages().has(page)) page.turn(true)
  for (const listener of [...listeners]) listener()
}

function open(address: string, values: QueryValues | undefined, answers: Answers | undefined, wantsTab?: boolean) {
  const { route, query } = parseAddress(address)
  const options = routes.get(route)
  if (!options || (wantsTab !== undefined && Boolean(options.tab) !== wantsTab)) return undefined
  return new LivePage(route, { ...query, ...toQuery(values) }, options, answers)
}

// All navigation calls change the stack at once and return whether something opened. A push of a tab page or a switch to any
// other page opens nothing and says nothing.

/** Opens a page above the current one. The opened page answers through `answers` by name. */
export function navigateTo(address: Address, query?: QueryValues, answers?: Answers) {
  const page = open(address, query, answers, false)
  if (page) arrange([...stack, page])
  return page !== undefined
}

/** Opens a page in place of the current one. */
export function redirectTo(address: Address, query?: QueryValues) {
  const page = open(address, query, undefined, false)
  if (!page) return false
  const current = topPage()
  if (current) tabs.delete(current.route)
  arrange([...stack.slice(0, -1), page])
  return true
}

/** Ends every page, tab pages too, and opens this one alone. */
export function reLaunch(address: Address, query?: QueryValues) {
  const page = open(address, query, undefined)
  if (!page) return false
  tabs.clear()
  arrange([page])
  return true
}

/** Shows a tab page and ends the pages above it; the other tab pages stay alive. Another query opens the tab anew. */
export function switchTab(address: Address) {
  const page = open(address, undefined, undefined, true)
  if (!page) return false
  const alive = tabs.get(page.route)
  const same = alive && (alive.address === page.address || !Object.keys(page.query).length)
  arrange([same ? alive : page])
  return true
}

let asking = false

function isHeldBack(page: LivePage, from: BackFrom) {
  if (asking) return false // the page's own answer to the question may be a step back
  asking = true
  try {
    return page.run('backPress', { from })
  } finally {
    asking = false
  }
}

/** Inside a host app a step back from the first page leaves for whatever has opened it, as the phone's back key does. */
function leaveForHost() {
  if (inHost) history.back()
  return inHost
}

export function navigateBack(steps = 1, from: BackFrom = 'navigateBack') {
  const current = topPage()
  const acting = actingPage()
  if (!current || (acting && acting !== current)) return false // a delayed step of a page that isn't on top any more
  if (stack.length < 2) return leaveForHost()
  if (isHeldBack(current, from)) return false
  if (topPage() !== current) return true // the page has answered by leaving on its own
  arrange(stack.slice(0, Math.max(1, stack.length - steps)))
  return true
}

/** Goes back from this page, unless it isn't on top any more: for whoever has waited for a reply. */
export function leavePage(page: LivePage, steps?: number) {
  if (page !== topPage()) return false
  if (stack.length > 1 || !inHost) return navigateBack(steps)
  // The host closes the page with the words about what was sent: they are read first, and nobody can tap anything meanwhile.
  const uncover = showLoading()
  setTimeout(() => {
    uncover()
    dismissAsked()
    page.run('escape') // what is open above the page would take the step back for itself
    if (page === topPage()) navigateBack()
  }, 2000)
  return true
}

/** The system's back key on the page now on top. Returns false where it would leave the app. */
export function pressBack(from: BackFrom = 'backbutton') {
  const current = topPage()
  if (!current) return false
  if (stack.length > 1) return navigateBack(1, from) || true // a page that is held back has used the key as well
  return isHeldBack(current, from)
}

/** The stack from bottom to top; routes have no leading "/". */
export const pages = () => stack.map(({ route, address }) => ({ route, address }))

export function onStackChange(listener: () => void) {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

/** The whole app went to the background or came back. */
export function turnApp(shown: boolean) {
  if (appShown === shown) return
  appShown = shown
  arrange(stack)
  events.emit(shown ? 'appShow' : 'appHide')
}
