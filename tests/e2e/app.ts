import { randomUUID } from 'node:crypto'
import { type BrowserContext, expect, type Page, test as base } from '@playwright/test'
import type { Fields } from '../../demo/core/call.ts'
import { fitsPath } from '../../demo/core/trouble.ts'
import { parseAddress } from '../../src/shell/query.ts'

/** What fails a test whatever it looks at: an uncaught error, one while drawing, a request that the demo server doesn't know. */
interface Faults {
  /** For a test that provokes one. */
  allow(fault: RegExp): void
}

export const test = base.extend<{ world: string, faults: Faults, popups: boolean }>({
  // The home tab's popups would stand in the way of every test that passes it: `test.use({ popups: true })` brings them.
  popups: [false, { option: true }],
  // Every test gets a world of its own on the demo server, so that tests run side by side.
  world: async ({}, use) => use(randomUUID()),
  context: async ({ context, world, baseURL, popups }, use) => {
    await enterWorld(context, world, baseURL!, popups)
    await use(context)
    // A reply that a test changes may still be on its way when the test has ended.
    for (const page of context.pages()) await page.unrouteAll({ behavior: 'ignoreErrors' })
  },
  faults: [async ({ context }, use) => {
    const found: string[] = []
    const allowed: RegExp[] = []
    context.on('weberror', thrown => found.push(`uncaught: ${thrown.error().stack || thrown.error().message}`))
    await use({ allow: fault => allowed.push(fault) })
    const unknown = await (await context.request.get('/__demo/unknown')).json()
    found.push(...Object.keys(unknown).map(request => `unknown to the demo server: ${request}`))
    expect(found.filter(fault => !allowed.some(one => one.test(fault))), 'faults during the test').toEqual([])
  }, { auto: true }],
})

export { expect }

export async function enterWorld(context: BrowserContext, world: string, url: string, popups = false) {
  await context.addCookies([{ name: 'world', value: world, url }])
  if (popups) return
  await context.request.post(new URL('/__demo/home/popup', url).href, { data: { status: 0 } })
  await context.addInitScript(() => {
    if (window === window.top && location.protocol === 'http:') localStorage['app.vaziv.popShow'] ??= '2'
  })
}

export const people = { owner: '13800000001', tenant: '13800000002', visitor: '13800000003', newcomer: '13800000004', steward: 'steward' }

// What is on the screen.

/** The page of the app that is on show; the pages below it are covered. */
export const top = (page: Page) => page.locator('.frame:not(.covered)').last()

export const toast = (page: Page) => page.locator('.toast')

/** A button of the page on show, by a part of its name. */
export const button = (page: Page, name: string | RegExp) => top(page).getByRole('button', { name })

/** Taps the button with exactly this name. */
export const tap = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true }).click()

/** Taps a button that must refuse, and waits for the words in which it does. */
export async function tapIsRefused(page: Page, name: string, words: string) {
  await tap(page, name)
  await expect(toast(page)).toHaveText(words)
}

/** Taps a button of the app's own dialog, which stands above all pages. */
export const answerDialog = (page: Page, name: string) => page.getByRole('alertdialog').getByRole('button', { name }).click()

// By a part of their name:
export const tab = (page: Page, name: string) => top(page).getByRole('tab', { name })
export const link = (page: Page, name: string) => top(page).getByRole('link', { name })

// By their whole name:
export const field = (page: Page, name: string) => top(page).getByRole('textbox', { name, exact: true })
export const region = (page: Page, name: string) => top(page).getByRole('region', { name, exact: true })

export const scrollToEnd = (page: Page) => top(page).locator('.scroller').evaluate(scroller => scroller.scrollTo(0, scroller.scrollHeight))

/** Waits until the feed on show has so many cards. Only those near the window are in the document. */
export const feedHas = (page: Page, cards: number) => expect(top(page).locator('.two-columns')).toHaveAttribute('data-cards', String(cards))

/** The web page inside the page on show. */
export const inside = (page: Page) => top(page).frameLocator('iframe')

/** Waits until the page of this route or address is on show. */
export const onTop = (page: Page, address: string) =>
  expect(top(page)).toHaveAttribute('data-route', address.replace(/^\//, '').split('?')[0])

/** The query that the page on top was opened with. */
export const queryOnTop = async (page: Page) => parseAddress(await page.evaluate(() => window.standins!.pages().at(-1)!.address)).query

/** The phone's back key. The app steps forward again by itself; a second press before that would leave it. */
export async function backKey(page: Page) {
  await page.goBack()
  await page.waitForFunction(() => history.state?.place === 'app')
}

// Opening pages.

/** Residents' accounts are phone numbers. */
const isStaff = (account: string) => /\D/.test(account)

/** What the demo's start is asked for; staff get their own app. */
export const demoQuery = (address: string, as = '') =>
  `?${new URLSearchParams({ ...(address && { open: address }), ...(as && { as }), ...(isStaff(as) && { app: 'manager' }) })}`

/** Opens a page above the first tab, as a guest or signed in as one of the seeded people. */
export async function open(page: Page, address: string, as = '') {
  await page.goto(`/${demoQuery(address, as)}`)
  await onTop(page, address)
}

/** Opens a page from the running app, as another page does: above it, and waiting for `answers`. */
export async function openAbove(page: Page, address: string) {
  await expect(top(page)).toBeVisible()
  await page.evaluate(asked => window.standins!.open(asked), address)
  await onTop(page, address)
  await expect(top(page)).toHaveAttribute('aria-busy', 'false')
}

/** Signs a resident in anew and adds that to an address, as the app does with a campaign's link. */
export async function withSignIn(page: Page, address: string, as: string) {
  const { token, user } = await view(page, `session?as=${as}`)
  const estates: Fields[] = JSON.parse(user)
  const { service_id } = estates.findLast(one => String(one.def_service) === '1') ?? estates[0]
  return `${address}${address.includes('?') ? '&' : '?'}accessToken=${token}&serviceId=${service_id}`
}

/** Follows a link to a page of the web start. A resident's sign-in travels in the link; staff have signed in there before. */
export async function openWeb(page: Page, address: string, as = '') {
  const rest = isStaff(as) ? `${demoQuery('', as)}#${address}` : `#${as ? await withSignIn(page, address, as) : address}`
  await page.goto('about:blank') // or a second link would only change the first one's fragment
  await page.goto(`/tq-vaziv/${rest}`)
  await onTop(page, address)
}

// The demo server. A `path` is a whole one, its end ("/addRepair"), or its beginning and "*".

/** Runs a control of the demo's control page and returns its answer. */
export async function control(page: Page, name: string, data: object = {}): Promise<Fields> {
  const reply = await page.request.post(`/__demo/${name}`, { data })
  await expect(reply).toBeOK()
  return reply.json()
}

/** What `GET /__demo/NAME` shows: "codes", "clock", "people". */
export async function view<Shown = Fields>(page: Page, name: string): Promise<Shown> {
  const reply = await page.request.get(`/__demo/${name}`)
  await expect(reply).toBeOK()
  return reply.json()
}

/** What the server holds, by the name of its slice: `held(page, 'debts')`. */
export const held = <Value>(page: Page, slice: string) => view<Value>(page, `held?${new URLSearchParams({ slice })}`)

/** The requests that a path has got so far, oldest first. Passwords and tokens read "***", and `tokenObj` "***#21". */
export async function received(page: Page, path: string) {
  const all = await view<{ path: string, body: Fields, query: Fields }[]>(page, 'received')
  return all.filter(one => fitsPath(path, one.path)).map(({ body, query }) => ({ body, query })).reverse()
}

/** Their whole bodies, types kept; a body that is a list reads `{ list }`. */
export const bodies = async (page: Page, path: string) => (await received(page, path)).map(one => one.body)

/** Waits until a path has got a request, and returns the newest one. */
export async function lastRequest(page: Page, path: string) {
  await expect.poll(() => received(page, path), `a request to ${path}`).not.toEqual([])
  return (await received(page, path)).at(-1)!
}

/** The query of that newest request. */
export const queryOf = async (page: Page, path: string) => (await lastRequest(page, path)).query

/** The next requests to a path end with HTTP 500. */
export const fail = (page: Page, path: string, times = 1) => control(page, 'trouble', { path, status: 500, times })

/** The next requests to a path get this reply, a record or a text, and change nothing on the server. */
export const answer = (page: Page, path: string, reply: object | string, times = 1) => control(page, 'trouble', { path, reply, times })

/** The server takes the next requests to a path, and what it answers gets lost on the way: nobody at this end knows of it. */
export const cutReply = (page: Page, path: string, times = 1) => control(page, 'trouble', { path, booked: 1, cut: 1, times })

/** The server takes the next requests to a path, and answers with this reply all the same. */
export const answerBooked = (page: Page, path: string, reply: object, times = 1) => control(page, 'trouble', { path, booked: 1, reply, times })

const requestsTo = (path: string) => (url: URL) => fitsPath(path, url.pathname)

/** Every reply of a path is what `change` makes of the server's own. */
export const changeReply = (page: Page, path: string, change: (reply: Fields) => object) =>
  page.route(requestsTo(path), async route => route.fulfill({ json: change(await (await route.fetch()).json()) }))

/** A slow path: its requests stay on their way until the returned function is called. With `booked` their replies do. */
export async function hold(page: Page, path: string, { booked = false } = {}) {
  let release = () => {}
  const released = new Promise<void>(resolve => (release = resolve))
  await page.route(requestsTo(path), async route => {
    const response = booked ? await route.fetch() : undefined
    await released
    await (response ? route.fulfill({ response }) : route.fallback())
  })
  return release
}

// The phone's stand-ins.

type Pretended = Partial<Omit<NonNullable<Window['standins']>, 'sent' | 'open' | 'reLaunch' | 'backToTab' | 'pages'>>

/** Sets what the stand-ins pretend (platform, permissions, place, next scan), before the app is opened or while it runs. */
export async function pretend(page: Page, values: Pretended) {
  const running = await page.evaluate(given => Boolean(window.standins && Object.assign(window.standins, given)), values as Fields)
  if (running) return
  await page.addInitScript(([given, mark]) => {
    if (location.protocol === 'about:') return // a blank page has no storage
    if (sessionStorage.getItem(mark)) return // once: the stand-ins keep what has changed since
    sessionStorage.setItem(mark, '1')
    sessionStorage.setItem('standins', JSON.stringify({ ...JSON.parse(sessionStorage.getItem('standins') ?? '{}'), ...given }))
  }, [values as Fields, randomUUID()] as const)
}

/** What the app has shared, sent or opened outside itself, oldest first: all of it, or one kind. */
export const sent = (page: Page, kind?: string) =>
  page.evaluate(wanted => window.standins!.sent.filter(one => !wanted || one.kind === wanted), kind)

/** The fields of every statistics event of this name, oldest first. */
export const statistics = async (page: Page, event: string) => (await sent(page, 'statistics')).filter(one => one.event === event).map(one => one.fields)

/** What the app keeps on the phone under this key; null for nothing. */
export const stored = (page: Page, key: string, appType = 'vaziv') =>
  page.evaluate(name => JSON.parse(localStorage.getItem(name) ?? 'null'), `app.${appType}.${key}`)

/** What the pages opened by `openAbove` have answered, as pairs of name and value. */
export const answers = async (page: Page) => (await sent(page, 'answer')).map(({ name, value }) => [name, value])

/** From the next load on, the connection saves data: no tab fetches pages ahead. */
export const saveData = (page: Page) => page.addInitScript(() => Object.defineProperty(Object(navigator).connection, 'saveData', { value: true }))
