import { fileURLToPath } from 'node:url'
import { parseArgs } from 'node:util'
import { type BrowserContextOptions, chromium, type Frame, type Locator, type Page } from '@playwright/test'
import { startServer } from '../../demo/core/server.ts'
import { enterWorld } from '../../tests/e2e/app.ts'
import { findChromium } from '../chromium.ts'
import { buildBarePage } from './bare.ts'

// A cheap phone, played by a real browser, and the servers that it visits.

export const { values: { against }, positionals: asked } = parseArgs({ options: { against: { type: 'string' } }, allowPositionals: true })

export const SLOWER = 4

const SLOW_NETWORK = { offline: false, latency: 150, downloadThroughput: 1_600_000 / 8, uploadThroughput: 750_000 / 8 }

const browser = await chromium.launch({ executablePath: findChromium(), args: ['--disable-quic', '--disable-background-networking'] })
const bare = await startServer({ port: 0, dist: await buildBarePage(fileURLToPath(new URL('../..', import.meta.url))) })
const app = await startServer({ port: 0 })
const other = against === undefined ? undefined : await startServer({ port: 0, dist: against })

const addressOf = ({ port }: { port: number }) => `http://localhost:${port}/`
export const [bareUrl, appUrl] = [addressOf(bare), addressOf(app)]
/** The build that `--against` names. */
export const otherUrl = other && addressOf(other)

export const switchOff = () => Promise.all([browser, bare, app, other].map(one => one?.close()))

interface Phone {
  slower?: number
  slowNetwork?: boolean
  baseURL?: string
  /** Who was signed in on another phone, and in which world, goes on there. */
  storageState?: BrowserContextOptions['storageState']
}

/** Runs `use` on a phone with an empty cache, in a world of its own on the demo server. `restart` closes the app and opens a new window. */
export async function onPhone<Result>(phone: Phone, use: (page: Page, restart: () => Promise<Page>) => Promise<Result>) {
  const { slower = SLOWER, slowNetwork = false, baseURL = appUrl, storageState } = phone
  const context = await browser.newContext({ baseURL, storageState, viewport: { width: 375, height: 812 }, hasTouch: true })
  if (!storageState) await enterWorld(context, crypto.randomUUID(), baseURL)
  // The compiler that runs these files calls `__name` in functions that are handed to the page.
  await context.addInitScript('globalThis.__name = step => step')
  async function restart() {
    for (const old of context.pages()) await old.close()
    const page = await context.newPage()
    const session = await context.newCDPSession(page)
    await session.send('Emulation.setCPUThrottlingRate', { rate: slower })
    if (slowNetwork) await session.send('Network.emulateNetworkConditions', SLOW_NETWORK)
    return page
  }
  return use(await restart(), restart).finally(() => context.close())
}

/** What the page holds on to, once its garbage is gone. */
export async function kept(page: Page) {
  const session = await page.context().newCDPSession(page)
  await session.send('Performance.enable')
  for (let round = 0; round < 2; round++) await session.send('HeapProfiler.collectGarbage')
  const { metrics } = await session.send('Performance.getMetrics')
  await session.detach()
  const metric = (wanted: string) => metrics.find(({ name }) => name === wanted)!.value
  return { nodes: metric('Nodes'), listeners: metric('JSEventListeners'), megabytes: metric('JSHeapUsedSize') / 2 ** 20 }
}

/** Waits until `selector` has been painted, or its patience ends. Returns when that was, on the page's own clock. */
export const painted = (page: Page, selector: string, patience = 60_000) => page.evaluate(async ([wanted, longest]) => {
  const nextFrame = () => new Promise(resolve => requestAnimationFrame(resolve))
  let watcher: MutationObserver | undefined
  await new Promise<void>(resolve => {
    const look = () => void (document.querySelector(wanted) && resolve())
    watcher = new MutationObserver(look)
    watcher.observe(document, { childList: true, subtree: true, attributes: true })
    setTimeout(resolve, longest)
    look()
  })
  watcher?.disconnect()
  await nextFrame()
  await nextFrame()
  return performance.now()
}, [selector, patience] as const)

/** Taps `button` with a finger. Returns how long it takes from there until `selector` has been painted. */
export async function timeTap(page: Page, button: Locator, selector: string, patience?: number) {
  const lifted = page.evaluate(() => new Promise<number>(resolve =>
    addEventListener('pointerup', ({ timeStamp }) => resolve(timeStamp), { capture: true, once: true })))
  const [shownAt, liftedAt] = await Promise.all([painted(page, selector, patience), lifted, button.tap({ force: true })])
  return shownAt - liftedAt
}

/** Runs `step` in the page and counts the time until `selector` has been painted, or its patience ends. */
export const untilPainted = (page: Page, step: string, selector: string, patience = 10_000) =>
  page.evaluate(async ([source, wanted, longest]) => {
    const nextFrame = () => new Promise(resolve => requestAnimationFrame(resolve))
    await nextFrame()
    const start = performance.now()
    new Function(source)()
    while (!document.querySelector(wanted) && performance.now() - start < longest) await nextFrame()
    await nextFrame()
    return performance.now() - start
  }, [step, selector, patience] as const)

/** How long each of the next frames takes, with `step` run before each. */
export const frameTimes = (page: Page | Frame, count: number, step = '') =>
  page.evaluate(async ([frames, source]) => {
    const run = new Function(source)
    const times: number[] = []
    await new Promise(resolve => requestAnimationFrame(resolve))
    for (let last = performance.now(); times.length < frames; last = performance.now()) {
      run()
      await new Promise(resolve => requestAnimationFrame(resolve))
      times.push(performance.now() - last)
    }
    return times
  }, [count, step] as const)
