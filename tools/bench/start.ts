import type { Page } from '@playwright/test'
import { demoQuery, people } from '../../tests/e2e/app.ts'
import { appUrl, bareUrl, onPhone, otherUrl, painted, timeTap } from './phone.ts'
import { median, report } from './report.ts'

const RUNS = 5
/** So long somebody looks at the first tab before the first tap. */
const REST = 5000

/** A first screen, what a tap on it opens, and the way back. */
interface Site {
  url: string
  button: string
  next: string
  back: string
}

const form = '[data-route="page_visitorAppointment/addvisitor_ppointment"]'
const withForm = { button: '.icon-area .grid button:nth-child(3)', next: `${form} textarea`, back: `${form} .nav-bar-left` }

const bare: Site = { url: bareUrl, button: '#open', next: '#next', back: '#next' }
const app: Site = { url: appUrl, ...withForm }
const other = otherUrl ? { url: otherUrl, ...withForm } : undefined

/** Runs in the page. */
function skipAdvertisement() {
  new MutationObserver(() => document.querySelector<HTMLElement>('.launch .skip')?.click()).observe(document, { childList: true, subtree: true })
}

/** Until the first screen can be tapped. */
async function timeStart(page: Page, { url, button }: Site) {
  await page.addInitScript(skipAdvertisement)
  await page.goto(url, { waitUntil: 'commit' })
  return painted(page, button)
}

/** The compressed script and style that the page has asked for, in KB, but the list of further pages: it travels behind the first tab. */
const codeOf = (page: Page) => page.evaluate(() => {
  const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
  const code = files.filter(({ name }) => /\.(js|css)$/.test(name) && !name.includes('/page-files-'))
  return code.reduce((sum, file) => sum + file.encodedBodySize, 0) / 1024
})

type Signed = Awaited<ReturnType<typeof signIn>>

const signIn = ({ url: baseURL, button }: Site) => onPhone({ baseURL, slower: 1 }, async page => {
  await page.goto(demoQuery('', people.owner))
  await page.locator(button).waitFor()
  return page.context().storageState()
})

/** Every figure of one visit, from an empty cache on. */
async function visit(site: Site, storageState: Signed) {
  const phone = { baseURL: site.url, storageState }
  const fast = await onPhone(phone, async (page, restart) => {
    const first = await timeStart(page, site)
    await page.waitForTimeout(REST)
    const opened = await timeTap(page, page.locator(site.button), site.next)
    await page.locator(site.back).tap()
    await page.locator(site.next).waitFor({ state: 'detached' })
    await page.waitForTimeout(500)
    const again = await timeTap(page, page.locator(site.button), site.next)
    return { first, opened, again, later: await timeStart(await restart(), site) }
  })
  const slow = await onPhone({ ...phone, slowNetwork: true }, async page => {
    const slowFirst = await timeStart(page, site)
    const code = await codeOf(page)
    const atOnce = await timeTap(page, page.locator(site.button), site.next)
    return { slowFirst, code, atOnce, formCode: await codeOf(page) - code }
  })
  return { ...fast, ...slow }
}

type Figures = Awaited<ReturnType<typeof visit>>

const figures: Record<keyof Figures, [what: string, unit: 'ms' | 'KB', budget?: number]> = {
  code: ['start: script and style', 'KB', 100],
  first: ['start: first tab, empty cache', 'ms'],
  later: ['start: first tab, second visit', 'ms'],
  slowFirst: ['start: first tab, empty cache, slow network', 'ms'],
  opened: [`start: a form, ${REST / 1000} s later`, 'ms', 100],
  again: ['start: the form again', 'ms', 70],
  atOnce: ['start: a form at once, slow network', 'ms'],
  formCode: ['start: script and style that it adds', 'KB', 35],
}

/** In turn, so that whatever else the machine does meanwhile hits all alike. */
export async function start() {
  const sites = [app, bare, ...other ? [other] : []]
  const signed = await Promise.all(sites.map(signIn))
  const runs = sites.map((): Figures[] => [])
  for (let run = 0; run < RUNS; run++)
    for (const [at, site] of sites.entries()) runs[at].push(await visit(site, signed[at]))

  for (const [name, [what, unit, budget]] of Object.entries(figures) as [keyof Figures, typeof figures[keyof Figures]][]) {
    const [value, ofBare, ofOther] = runs.map(visits => median(visits.map(figuresOf => figuresOf[name])))
    report(what, { value, unit, budget, bare: ofBare, other: ofOther })
  }
}
