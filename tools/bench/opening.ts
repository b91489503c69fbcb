import type { Page } from '@playwright/test'
import { demoQuery, people } from '../../tests/e2e/app.ts'
import { bareUrl, onPhone, timeTap, untilPainted } from './phone.ts'
import { median, medianOf, report } from './report.ts'

const BUDGET = 100
const RUNS = 7
/** So many of the slowest pages are named. */
const SLOWEST = 8
const FORM = '/page_repair/vaziv/repair_add'

const bareChange = () => onPhone({}, page => medianOf(RUNS, async () => {
  await page.goto(bareUrl)
  return timeTap(page, page.locator('#open'), '#next')
}))

/** Until the page's own code has drawn it. What it asks the server for comes after that. */
async function timeToOpen(page: Page, address: string) {
  const place = await page.locator('.frame').count() + 1
  const time = await untilPainted(page, `standins.open(${JSON.stringify(address)})`, `.frame:nth-of-type(${place})[aria-busy=false]`)
  await page.waitForTimeout(500) // its requests are not the next page's cost
  return time
}

async function backToTab(page: Page) {
  await page.evaluate(() => window.standins!.backToTab())
  await page.waitForTimeout(300)
}

/** Somebody who has looked at the first tab until the phone had nothing more to fetch. */
async function restOnTab(page: Page, as: string) {
  await page.goto(`/${demoQuery('', as)}`)
  const files = () => page.evaluate(() => performance.getEntriesByType('resource').length)
  await page.evaluate(() => performance.setResourceTimingBufferSize(1e4))
  for (let before = -1; before !== await files(); await page.waitForTimeout(3000)) before = await files()
}

const SHOWN = '.frame:not(.covered)'

/** Every button of a tab but the goods and the tab bar. What the banners open is anybody's guess. */
const ENTRIES = `${SHOWN} button:not(.goods-card, .tabbar *, .carousel *, .tile-area *, .floating *)`

const routeOnTop = (page: Page) => page.evaluate(() => window.standins!.pages().at(-1)!.route)

/** Taps the `at`-th of `buttons` and notes the time, if a page opens that hasn't been there yet. */
async function tryButton(page: Page, buttons: string, at: number, times: Map<string, number>) {
  const from = await routeOnTop(page)
  const button = page.locator(buttons).nth(at)
  const isInSight = await button.evaluate(one => {
    one.scrollIntoView({ block: 'center' }) // or it may lie behind a bar
    const { left, right } = one.getBoundingClientRect()
    return left >= 0 && right <= innerWidth
  })
  if (!isInSight) return // a further card of a carousel
  const time = await timeTap(page, button, `${SHOWN}[aria-busy=false]:not([data-route="${from}"])`, 1500)
  const route = await routeOnTop(page)
  if (route !== from && !times.has(route)) times.set(route, time)
  await page.waitForTimeout(500) // its requests are not the next page's cost
  await page.evaluate(() => document.querySelector<HTMLElement>('.question button')?.click())
  await backToTab(page)
}

/** Somebody who tries every tab, and everything on it. */
async function tapThrough(page: Page, times: Map<string, number>) {
  const tabs = `${SHOWN} .tabbar button`
  const seen = new Set<string>()
  for (let tab = 0; tab < await page.locator(tabs).count(); tab++) {
    await tryButton(page, tabs, tab, times)
    const route = await routeOnTop(page)
    if (seen.has(route)) continue // the door opens above a tab
    seen.add(route)
    // Counted from the end: "最近使用" grows above the entries while they are tapped.
    for (let fromEnd = await page.locator(ENTRIES).count(); fromEnd > 0; fromEnd--)
      await tryButton(page, ENTRIES, await page.locator(ENTRIES).count() - fromEnd, times)
  }
}

async function firstOpenings(bare: number) {
  const times = new Map<string, number>()
  for (const as of [people.owner, people.steward]) {
    await onPhone({ slowNetwork: true }, async page => {
      await restOnTab(page, as)
      await tapThrough(page, times)
    })
  }
  const late = [...times].filter(([, time]) => time > BUDGET)
  report('first opening from a menu: median', { value: median([...times.values()]), unit: 'ms', bare, budget: BUDGET, note: `${late.length} of ${times.size} pages are late` })
  for (const [route, value] of [...times].sort(([, one], [, other]) => other - one).slice(0, SLOWEST))
    report(`first opening: ${route}`, { value, unit: 'ms', bare, budget: BUDGET })
}

const laterOpenings = (bare: number) => onPhone({}, async page => {
  await restOnTab(page, people.owner)
  const again = await medianOf(RUNS, () => timeToOpen(page, FORM).finally(() => backToTab(page)))
  report('the repair form again', { value: again, unit: 'ms', bare, budget: BUDGET })
  await medianOf(20, () => timeToOpen(page, FORM))
  report('the same above twenty covered pages', { value: await medianOf(RUNS, () => timeToOpen(page, FORM)), unit: 'ms', bare, budget: BUDGET })
})

export async function opening() {
  const bare = await bareChange()
  await firstOpenings(bare)
  await laterOpenings(bare)
}
