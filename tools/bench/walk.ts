import type { Page } from '@playwright/test'
import { routes } from '../../src/routes.ts'
import { demoQuery, people } from '../../tests/e2e/app.ts'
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

async function walkThrough(page: Page, addresses: string[]) {
  for (const address of addresses) {
    await page.evaluate(asked => window.standins!.open(asked), address)
    await page.waitForFunction(() => !document.querySelector('.frame[aria-busy=true]'))
    await page.waitForTimeout(150)
    await page.evaluate(() => window.standins!.backToTab())
  }
  await page.waitForTimeout(5000) // the last toast goes
  return { ...await kept(page), timers: await page.evaluate<number>('timers.size') }
}

/** Tabs stay alive by design, a page that leads on may end them, and one that waits lies below a stranger's question. */
const isOnTheWay = (route: string) => !routes.get(route)!.tab && !visitOf(route).leadsOn && !visitOf(route).waits

/** Each visit prepares the demo for itself. Where an earlier one has used that up, the page opens without its query. */
const addressFor = (page: Page, route: string) => addressOf(page, route).catch(() => `/${route}`)

/** A page's styles come with its first visit and stay: the second walk is the one that counts. */
export async function walk() {
  for (const [who, isStaff] of [[people.owner, false], [people.steward, true]] as const) {
    await onPhone({ slower: 1 }, async page => {
      await page.addInitScript(countTimers)
      await page.goto(`/${demoQuery('', who)}`)
      await page.waitForSelector('nav')
      const addresses = []
      for (const route of routes.keys())
        if (isOnTheWay(route) && /\D/.test(visitOf(route).as ?? '') === isStaff) addresses.push(await addressFor(page, route))
      const [before, after] = [await walkThrough(page, addresses), await walkThrough(page, addresses)]
      for (const unit of ['nodes', 'listeners', 'timers'] as const)
        report(`${unit} left of ${addresses.length} ${isStaff ? 'staff' : 'resident'} pages`, { value: after[unit] - before[unit], unit, budget: 0, note: `beside ${before[unit]}` })
    })
  }
}
