import type { Page, Request } from '@playwright/test'
import { routes } from '../../src/routes.ts'
import { formatAddress, parseAddress, type Query } from '../../src/shell/query.ts'
import { changeReply, demoQuery, openWeb, people, withSignIn } from '../../tests/e2e/app.ts'
import { addressOf, visitOf } from '../../tests/e2e/every-page.ts'
import { kept, onPhone } from './phone.ts'
import { report } from './report.ts'

/** Runs in the page: keeps the timers that are still to fire in `window.timers`. */
function countTimers() {
  const timers = new Set<number>()
  const { setTimeout, setInterval, clearTimeout } = window
  const clear = (id: number) => (timers.delete(id), clearTimeout(id))
  const note = (id: number) => (timers.add(id), id)
  Object.assign(window, {
    timers,
    setTimeout(step: (...values: unknown[]) => void, time: number, ...values: unknown[]) {
      const id = note(setTimeout(() => (timers.delete(id), step(...values)), time))
      return id
    },
    setInterval: (...values: Parameters<typeof setInterval>) => note(setInterval(...values)),
    clearTimeout: clear,
    clearInterval: clear,
  })
}

const isStaff = (route: string) => /\D/.test(visitOf(route).as ?? '')

/** Pages that lead on may start the app anew. That ends the tabs, and would hide what those have kept of other pages. */
function walkOf(route: string) {
  const { leadsOn, start } = visitOf(route)
  if (isStaff(route)) return 'staff pages'
  if (leadsOn) return 'pages that lead on'
  return start === 'web' ? 'web pages' : 'resident pages'
}

/** The one tab of the web start. */
const WEB_HOME = '/page_diy/index/index?id=1'

/** Starts where a walk begins and ends. Returns the sign-in as a web link carries it. */
async function setOut(page: Page, walk: ReturnType<typeof walkOf>) {
  if (walk === 'web pages') {
    const link = await withSignIn(page, WEB_HOME, people.owner)
    await openWeb(page, link)
    const { accessToken, serviceId } = parseAddress(link).query
    return { accessToken, serviceId }
  }
  await page.goto(`/${demoQuery('', walk === 'staff pages' ? people.steward : people.owner)}`)
  await page.locator('nav').first().waitFor() // a handle would hold the tab
}

/** Each visit prepares the demo for itself. Where an earlier one has used that up, the page opens without its query. */
async function addressFor(page: Page, route: string, signIn?: Query) {
  const { query } = parseAddress(await addressOf(page, route).catch(() => route))
  return formatAddress(route, { ...query, ...visitOf(route).signedLink && signIn })
}

/** Returns a function that waits until the page has its code, its replies and its pictures, and has asked nothing for a while. */
function watchRequests(page: Page) {
  const underWay = new Set<Request>()
  let lastAt = 0
  function end(request: Request) {
    underWay.delete(request)
    lastAt = Date.now()
  }
  page.on('request', request => request.resourceType() === 'media' || underWay.add(request)) // a video is never through
  page.on('requestfinished', end)
  page.on('requestfailed', end)
  page.on('framedetached', frame => underWay.forEach(request => request.frame() === frame && end(request)))

  return async (quiet: number) => {
    await page.waitForFunction(() => !document.querySelector('.frame[aria-busy=true]'))
    lastAt = Date.now()
    while (underWay.size || Date.now() - lastAt < quiet) await page.waitForTimeout(25)
  }
}

const PIXEL = Buffer.from('iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg==', 'base64')

/** An SVG picture is a document: its nodes would count for as long as the browser's cache likes to keep it. */
async function withoutSvg(page: Page) {
  await page.route(url => /\.(svg|png|jpe?g|gif)$/.test(url.pathname), route => route.fulfill({ contentType: 'image/png', body: PIXEL }))
  let captcha: object | undefined // its pictures are inside the reply, and new ones each time
  await changeReply(page, '/getCaptcha', reply => (captcha ??= reply))
}

/** The routes of the pages that have ended and are still held by something. */
async function heldPages(page: Page) {
  const session = await page.context().newCDPSession(page)
  await session.send('DOM.enable')
  const { detachedNodes } = await session.send('DOM.getDetachedDomNodes')
  await session.detach()
  return detachedNodes.flatMap(({ treeNode: { attributes = [] } }) => attributes.filter((_, at) => attributes[at - 1] === 'data-route'))
}

/** A page's styles come with its first visit and stay, and so does a tab: the second walk is the one that counts. */
export async function walk() {
  for (const name of new Set([...routes.keys()].map(walkOf))) {
    await onPhone({ slower: 1 }, async page => {
      const settled = watchRequests(page)
      await page.addInitScript(countTimers)
      await withoutSvg(page)
      const signIn = await setOut(page, name)
      const home = await page.evaluate(() => window.standins!.pages()[0].route)
      const addresses: string[] = []
      for (const route of routes.keys()) if (walkOf(route) === name) addresses.push(await addressFor(page, route, signIn))

      async function walkThrough() {
        for (const address of addresses) {
          const opened = await page.evaluate(asked => window.standins!.open(asked) || window.standins!.backToTab(asked), address)
          if (!opened) throw new Error(`${address} didn't open`)
          await settled(150)
          // The app's questions and the carrier's outlast their page: a person would answer them.
          await page.evaluate(() => document.querySelector<HTMLElement>('#app > .question button, body > div:not(#app) button')?.click())
          await page.evaluate(tab => window.standins!.backToTab(tab), home)
        }
        await settled(5000) // the last toast goes
        return { ...await kept(page), timers: await page.evaluate<number>('timers.size') }
      }

      const [before, after] = [await walkThrough(), await walkThrough()]
      for (const unit of ['nodes', 'listeners', 'timers'] as const)
        report(`${unit} left of ${addresses.length} ${name}`, { value: after[unit] - before[unit], unit, budget: 0, note: `beside ${before[unit]}` })
      const held = await heldPages(page)
      report(`${name} that are held after their end`, { value: held.length, unit: 'pages', budget: 0, note: held.join(', ') })
    })
  }
}
