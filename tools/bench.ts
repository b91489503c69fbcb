/*
 * Serves the app and a bare Vue page from two local servers, drives both in a slowed-down Chromium
 * and prints all figures as one table at the end. The measuring functions share the browser, the
 * two addresses and the rows, so they can only be called once the servers run. They are awaited
 * one after another, because measurements side by side would take processor time from each other.
 * They work in browser contexts of their own, which keeps the cache and pages of one away from the
 * next. Only the size of the start decides whether the process ends with an error.
 */
import { fileURLToPath } from 'node:url'
import { type BrowserContext, type CDPSession, chromium, type Page } from '@playwright/test'
import { startServer } from '../demo/core/server.ts'
import { buildBarePage } from './bench/bare.ts'
import { findChromium } from './chromium.ts'

// How the app feels on a cheap phone, measured in a real browser whose processor is slowed down. Times depend on the
// machine, so each stands beside that of a bare Vue page of the same run.

const SLOWER = 4
const START_BUDGET = 100 // KB
/**
 * Only printed beside the measured time; unlike the start budget it never makes the run fail.
 */
const PAGE_BUDGET = 100 // ms
const RUNS = 7

const rows: { what: string, measured: string, compared: string }[] = []
const report = (what: string, measured: string, compared = '') => rows.push({ what, measured, compared })
/**
 * Sorts a copy, so the caller's order stays. With an even number of values this takes the upper of
 * the middle two: of four values the third.
 */
const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1]
const times = (value: number, bare: number) => `${(value / bare).toFixed(1)} × bare page`
const ms = (value: number) => `${value.toFixed(0)} ms`

async function newPage(context: BrowserContext): Promise<[Page, CDPSession]> {
  const page = await context.newPage()
  // The compiler that runs this file calls `__name` in functions that are handed to the page.
  await page.addInitScript('globalThis.__name = step => step')
  const session = await context.newCDPSession(page)
  // Throttling belongs to this page and is set before the caller navigates, so the start itself is
  // slowed down too.
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })
  return [page, session]
}

/** Notes when the first element of this kind has been painted. The browser's own "first paint" is the icon that bridges a slow start. */
const noteFirst = (page: Page, selector: string) => page.addInitScript(wanted => {
  // The mark is set once only: the watcher stops at the first match, and later elements of the
  // kind change nothing.
  const watcher = new MutationObserver(() => {
    if (!document.querySelector(wanted)) return
    watcher.disconnect()
    // A frame callback runs before its frame is painted. The second one therefore starts after the
    // paint that shows the element.
    requestAnimationFrame(() => requestAnimationFrame(() => performance.mark('first')))
  })
  // Watches the document itself, since an init script may run before there is any element to
  // watch.
  watcher.observe(document, { childList: true, subtree: true })
}, selector)

/** What an empty cache has to load until `ready`: compressed script and style in KB, and when `first` was painted, in ms. */
async function measureStart(url: string, first: string, ready: (page: Page) => Promise<unknown>) {
  // A new context for each run is what makes the cache empty.
  const context = await browser.newContext({ viewport: { width: 375, height: 812 } })
  const [page, session] = await newPage(context)
  let bytes = 0
  const code = new Set<string>()
  // The kind of a file is known when its response begins, its transferred size only when it has
  // ended. The request id links the two events.
  session.on('Network.responseReceived', ({ requestId, type }) => {
    if (type === 'Script' || type === 'Stylesheet') code.add(requestId)
  })
  session.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    if (code.has(requestId)) bytes += encodedDataLength
  })
  // The listeners are in place and the events switched on before the page is opened; otherwise the
  // first files would be missing from the sum.
  await session.send('Network.enable')
  await noteFirst(page, first)
  await page.goto(url)
  await ready(page)
  // The mark may come later than the element that ready waits for, so this waits for it as well.
  // Its time counts from the start of the navigation.
  const painted = await (await page.waitForFunction(() => performance.getEntriesByName('first')[0]?.startTime)).jsonValue()
  await context.close()
  return { size: bytes / 1024, painted }
}

/** Runs `step` in the page and counts the time until `selector` has been painted. */
const untilPainted = (page: Page, step: string, selector: string) =>
  page.evaluate(async ([source, wanted]) => {
    const nextFrame = () => new Promise(resolve => requestAnimationFrame(resolve))
    // Starting right after a frame gives every run the same position within the frame. The
    // selector must not match beforehand, or the loop below ends at once and the result is little
    // more than one frame.
    await nextFrame()
    const start = performance.now()
    new Function(source)()
    while (!document.querySelector(wanted)) await nextFrame()
    // The element was found in a callback that precedes the paint, so one more frame has to pass
    // before it counts as visible.
    await nextFrame()
    return performance.now() - start
  }, [step, selector])

/**
 * The functions above refer to this constant but use it only when called, which happens further
 * down.
 */
const browser = await chromium.launch({ executablePath: findChromium(), args: ['--disable-quic', '--disable-background-networking'] })
const bare = await startServer({ port: 0, dist: await buildBarePage(fileURLToPath(new URL('..', import.meta.url))) })
/**
 * Port 0 lets the system choose a free one, so the two servers cannot collide; the addresses below
 * use the port that was really given.
 */
const app = await startServer({ port: 0 })
const bareUrl = `http://localhost:${bare.port}/`
const appUrl = `http://localhost:${app.port}/`

/** The first run is thrown away: the server compresses its files when they are first asked for. */
async function measureStarts(...how: Parameters<typeof measureStart>) {
  const starts: Awaited<ReturnType<typeof measureStart>>[] = []
  for (let run = 0; run < 4; run++) starts.push(await measureStart(...how))
  // Of four runs, 1 to 3 count. The painted time is the median of those three; the size comes from
  // run 1 alone, as the files don't change between runs.
  return { size: starts[1].size, painted: median(starts.slice(1).map(({ painted }) => painted)) }
}

async function start() {
  const bareStart = await measureStarts(bareUrl, 'button', page => page.waitForSelector('button'))
  // The first picture counts as the first page on screen, while the size goes on growing until the
  // splash is skipped and the first tab has its navigation.
  const appStart = await measureStarts(appUrl, '.frame img', async page => {
    await page.getByText('跳过').click()
    await page.waitForSelector('[data-route="pages/vaziv/commerce"] nav')
  })
  report('start: script and style to the first tab', `${appStart.size.toFixed(1)} KB`, `${times(appStart.size, bareStart.size)}, budget ${START_BUDGET} KB`)
  report('start: first page on screen', ms(appStart.painted), times(appStart.painted, bareStart.painted))
  return appStart.size <= START_BUDGET
}

async function measureBareChange() {
  const context = await browser.newContext()
  const [page] = await newPage(context)
  const found: number[] = []
  for (let run = 0; run < RUNS; run++) {
    // Loading the page anew closes what the last click opened, so the button again leads to the
    // element with the id next.
    await page.goto(bareUrl)
    found.push(await untilPainted(page, 'document.querySelector("button").click()', '#next'))
  }
  await context.close()
  return median(found)
}

const NEXT = '/page_repair/vaziv/repair_add'

async function pageChange() {
  const bareChange = await measureBareChange()
  const context = await browser.newContext({ viewport: { width: 375, height: 812 } })
  const [page, session] = await newPage(context)
  await page.goto(`${appUrl}?open=${NEXT}&as=13800000001`)
  // Routes in the markup have no leading slash, so it is cut off here.
  const opened = `[data-route="${NEXT.slice(1)}"]`
  await page.waitForSelector(`${opened} textarea`)
  const openAnother = async (above: number) => {
    // The page opens on top of others of the same route, whose text fields are already there. The
    // position keeps them from matching: with three frames open, only the fourth will do.
    const time = await untilPainted(page, `standins.open('${NEXT}')`, `${opened}:nth-of-type(${above}) textarea`)
    await page.waitForTimeout(400) // its own requests are not the next page's cost
    return time
  }
  const inAll = () => page.locator('.frame').count()
  const few: number[] = []
  for (let run = 0; run < RUNS; run++) {
    few.push(await openAnother(await inAll() + 1))
    // Going back after each run keeps the depth the same, so the runs can be compared with each
    // other.
    await page.evaluate(() => history.back())
    await page.waitForTimeout(200)
  }
  // Counted here, after the first runs have warmed everything up, so that what the app creates
  // once and keeps is not taken for a leak.
  const before = await counted(session)
  // These twenty stay open beneath the next runs and are closed again before the second count.
  for (let run = 0; run < 20; run++) await openAnother(await inAll() + 1)
  const many: number[] = []
  for (let run = 0; run < RUNS; run++) {
    many.push(await openAnother(await inAll() + 1))
    await page.evaluate(() => history.back())
    await page.waitForTimeout(200)
  }
  for (let run = 0; run < 20; run++) {
    await page.evaluate(() => history.back())
    await page.waitForTimeout(100)
  }
  // The page stack is now as deep as at the first count, so any difference is what closed pages
  // have left behind.
  const after = await counted(session)
  report('a tapped page on screen', ms(median(few)), `${times(median(few), bareChange)}, budget ${PAGE_BUDGET} ms`)
  report('the same above twenty covered pages', ms(median(many)), times(median(many), bareChange))
  report('left of twenty closed pages', `${after.Nodes - before.Nodes} nodes, ${after.JSEventListeners - before.JSEventListeners} listeners`, `of ${before.Nodes} and ${before.JSEventListeners}`)
  await context.close()
}

async function counted(session: CDPSession) {
  await session.send('Performance.enable')
  // Without this, nodes that are merely waiting to be collected would count as kept.
  await session.send('HeapProfiler.collectGarbage')
  const { metrics } = await session.send('Performance.getMetrics')
  return Object.fromEntries(metrics.map(({ name, value }) => [name, value]))
}

/** Flings the list that holds `selector`, and returns the three slowest frames. */
const slowestFrames = (page: Page, selector: string) => page.evaluate(async row => {
  const list = document.querySelector(row)!
  let scroller = list.parentElement!
  // Climbs from the row to the nearest ancestor that can scroll. There has to be one, as the loop
  // has no other end.
  while (!/auto|scroll/.test(getComputedStyle(scroller).overflowY)) scroller = scroller.parentElement!
  const frames: number[] = []
  let last = performance.now()
  for (let step = 0; step < 60; step++) {
    // Sixty steps of 900 px ask for 54,000 px; a shorter list stops at its end, and the remaining
    // frames are then idle ones.
    scroller.scrollTop += 900
    await new Promise(resolve => requestAnimationFrame(resolve))
    frames.push(performance.now() - last)
    last = performance.now()
  }
  return frames.toSorted((a, b) => b - a).slice(0, 3)
}, selector)

async function longLists() {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 } })
  const [page] = await newPage(context)
  // Comes before the pages are opened, so that their lists are long from the first request on.
  await context.request.post(`${appUrl}__demo/places/many`)
  for (const [name, address] of [['5,000 cities', '/pages/common/vaziv/select_city'], ['10,000 communities', '/pages/common/vaziv/select_community?city_id=330100']]) {
    // The second address has a query of its own, which the encoding keeps inside the open
    // parameter.
    await page.goto(`${appUrl}?open=${encodeURIComponent(address)}&as=13800000001`)
    await page.waitForSelector('.frame:last-of-type li')
    const slowest = await slowestFrames(page, '.frame:last-of-type li')
    const typed = await page.evaluate(async () => {
      const input = document.querySelector<HTMLInputElement>('.frame:last-of-type input')!
      const nextFrame = () => new Promise(resolve => requestAnimationFrame(resolve))
      const start = performance.now()
      input.value = '1'
      // Setting the value from a script raises no event, so the one that typing would cause is
      // sent by hand.
      input.dispatchEvent(new Event('input', { bubbles: true }))
      await nextFrame()
      await nextFrame()
      return performance.now() - start
    })
    report(`${name}: slowest frame while scrolling`, ms(slowest[0]), `then ${slowest.slice(1).map(ms).join(', ')}`)
    report(`${name}: a typed character filters`, ms(typed))
  }
  await context.close()
}

async function longFeed() {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 } })
  const [page] = await newPage(context)
  // Twenty more than the wait below asks for, so that one further load is left to be measured.
  await context.request.post(`${appUrl}__demo/home/goods`, { data: { count: 2020 } })
  await page.goto(`${appUrl}?open=/pages/vaziv/commerce`)
  await page.getByRole('dialog').getByRole('button', { name: '关闭' }).click()
  const toEnd = 'document.querySelector(".recommend").scrollTop = 1e7'
  // Each poll jumps to the end again, which makes the feed load its next goods, until 2,000 cards
  // are there. The browser limits the huge offset to the real end.
  await page.waitForFunction(`${toEnd}; document.querySelectorAll('.goods-card').length >= 2000`, undefined, { timeout: 300_000 })
  const appended = await untilPainted(page, toEnd, '.stretch:nth-child(101)')
  // From the end there would be nothing left to scroll through.
  await page.evaluate('document.querySelector(".recommend").scrollTop = 0')
  const slowest = await slowestFrames(page, '.goods-card')
  report('2,000 goods: twenty more, with their request', ms(appended))
  report('2,000 goods: slowest frame while scrolling', ms(slowest[0]), `then ${slowest.slice(1).map(ms).join(', ')}`)
  await context.close()
}

async function manyRooms() {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 } })
  const [page] = await newPage(context)
  await context.request.post(`${appUrl}__demo/patrol/many`)
  // Starts on another page of the manager's app, so that the time below covers only the change to
  // the rooms and not the start.
  await page.goto(`${appUrl}?app=manager&as=steward&open=/page_decoration/patrol_draft`)
  await page.waitForSelector('.search-box')
  report('3,000 rooms: on screen, with their request', ms(await untilPainted(page, 'standins.open("/page_decoration/decorate_patrol")', '.rooms')))
  const slowest = await slowestFrames(page, '.rooms')
  report('3,000 rooms: slowest frame while scrolling', ms(slowest[0]), `then ${slowest.slice(1).map(ms).join(', ')}`)
  await context.close()
}

const startIsSmall = await start()
await pageChange()
await longLists()
await longFeed()
await manyRooms()
await browser.close()
// Open servers would keep the process alive after the last figure.
await Promise.all([bare.close(), app.close()])

console.info(`Processor slowed down ${SLOWER} times, medians of ${RUNS} runs.`)
console.table(rows)
// Sizes are the same everywhere. Times are for whoever reads them.
if (!startIsSmall) {
  // Comes after the table, so the figures can be read even when the run fails.
  console.error(`The start is larger than ${START_BUDGET} KB.`)
  process.exit(1)
}
