import { fileURLToPath } from 'node:url'
import { chromium, type Frame, type Page } from '@playwright/test'
import { startServer } from '../../demo/core/server.ts'
import { enterWorld } from '../../tests/e2e/app.ts'
import { findChromium } from '../chromium.ts'
import { buildBarePage } from './bare.ts'

// A cheap phone, played by a real browser, and the two servers that it visits.

export const SLOWER = 4

const SLOW_NETWORK = { offline: false, latency: 150, downloadThroughput: 1_600_000 / 8, uploadThroughput: 750_000 / 8 }

const browser = await chromium.launch({ executablePath: findChromium(), args: ['--disable-quic', '--disable-background-networking'] })
const bare = await startServer({ port: 0, dist: await buildBarePage(fileURLToPath(new URL('../..', import.meta.url))) })
const app = await startServer({ port: 0 })

export const bareUrl = `http://localhost:${bare.port}/`

export const switchOff = () => Promise.all([browser.close(), bare.close(), app.close()])

/** Runs `use` on a phone with an empty cache, in a world of its own on the demo server. */
export async function onPhone<Result>({ slower = SLOWER, slowNetwork = false }, use: (page: Page) => Promise<Result>) {
  const baseURL = `http://localhost:${app.port}`
  const context = await browser.newContext({ baseURL, viewport: { width: 375, height: 812 }, hasTouch: true })
  await enterWorld(context, crypto.randomUUID(), baseURL)
  // The compiler that runs these files calls `__name` in functions that are handed to the page.
  await context.addInitScript('globalThis.__name = step => step')
  const page = await context.newPage()
  const session = await context.newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: slower })
  if (slowNetwork) await session.send('Network.emulateNetworkConditions', SLOW_NETWORK)
  return use(page).finally(() => context.close())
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
