/*
 * Measures how long lists scroll and how much a growing feed keeps. Each scenario fills the
 * server's data first, opens the page, and then passes the row's selector to the scrolling
 * measurement, which finds the scroller and moves it in three ways. The feeds also compare nodes
 * and memory at two lengths, to show whether cards that are out of sight still cost something.
 */
import type { Page } from '@playwright/test'
import { control, open, people } from '../../tests/e2e/app.ts'
import { frameTimes, kept, onPhone, untilPainted } from './phone.ts'
import { median, report } from './report.ts'

const FRAME_BUDGET = 50
/** In px a second: Android lets no fling go faster. */
const FASTEST_FLING = 8000

/** Code that finds the scroller around the first row of the page on top. */
const scrollerOf = (row: string) => `(() => {
  let scroller = document.querySelector('.frame:not(.covered) ${row}')
  while (!/auto|scroll/.test(getComputedStyle(scroller).overflowY)) scroller = scroller.parentElement
  return scroller
})()`

function reportFrames(what: string, times: number[], scrolled: number) {
  // A list that stands still has quick frames and would look excellent, so it counts as an error
  // instead.
  if (!scrolled) throw new Error(`${what}: nothing has moved`)
  // The slowest frame is the value and the next two go into the note: 10, 60 and 20 ms give 60,
  // then 20, 10.
  const [value, ...next] = times.toSorted((a, b) => b - a)
  const note = `then ${next.slice(0, 2).map(Math.round).join(', ')}; median ${Math.round(median(times))}; ${Math.round(Math.abs(scrolled))} px`
  report(what, { value, unit: 'ms', budget: FRAME_BUDGET, note })
}

/** A fling that never slows down: the browser scrolls by itself and waits for no frame. Headless, only its wheel can do that. */
async function framesOfFling(page: Page, direction: number) {
  const session = await page.context().newCDPSession(page)
  // Notes the time of every frame until it is cancelled. The handle is renewed with each frame,
  // because only the latest request can be cancelled.
  await page.evaluate('globalThis.drawn = []; requestAnimationFrame(function note() { drawn.push(performance.now()); globalThis.noting = requestAnimationFrame(note) })')
  // A negative distance scrolls down, so the direction is turned round. Twice the speed as
  // distance makes the gesture last two seconds: 16,000 px at 8,000 px a second.
  await session.send('Input.synthesizeScrollGesture', { x: 180, y: 450, yDistance: -direction * 2 * FASTEST_FLING, speed: FASTEST_FLING, gestureSourceType: 'mouse' })
  const drawn = await page.evaluate<number[]>('cancelAnimationFrame(noting); drawn')
  // Turns moments into durations: 0, 16 and 50 become 16 and 34. The index counts from the
  // shortened list and so points at the moment before.
  return drawn.slice(1).map((time, at) => time - drawn[at])
}

/** Down (1) or up (-1): flung, and by 50 and 300 px a frame, which are about four and twenty screens a second. */
async function reportScrolling(page: Page, what: string, row: string, direction: 1 | -1) {
  // The scroller is looked up once and kept in the page for all three ways. With void the element
  // itself is not sent back as a result.
  await page.evaluate(`void (globalThis.flung = ${scrollerOf(row)})`)
  const place = () => page.evaluate<number>('flung.scrollTop')
  const ways = {
    flung: () => framesOfFling(page, direction),
    '50 px a frame': () => frameTimes(page, 120, `flung.scrollTop += ${direction * 50}`),
    '300 px a frame': () => frameTimes(page, 120, `flung.scrollTop += ${direction * 300}`),
  }
  // Each way goes on where the one before has stopped, so the list needs enough length for all
  // three in a row.
  for (const [way, scroll] of Object.entries(ways)) {
    const from = await place()
    // Arguments are evaluated from left to right, so the new place is read only after the
    // scrolling has ended.
    reportFrames(`${what}, ${way}: slowest frame`, await scroll(), await place() - from)
  }
}

const places = (what: string, address: string) => onPhone({}, async page => {
  await control(page, 'places/many')
  await open(page, address, people.owner)
  await page.waitForSelector('.frame:last-of-type li')
  await reportScrolling(page, what, 'li', 1)
  // Object.assign returns the input, so one expression can both set the value and raise the event.
  const type = 'Object.assign(document.querySelector(".frame:last-of-type input"), { value: "1" }).dispatchEvent(new Event("input"))'
  report(`${what}: a typed character`, { value: await untilPainted(page, type, 'li'), unit: 'ms' })
})

const rooms = () => onPhone({}, async page => {
  await control(page, 'patrol/many')
  await open(page, '/page_decoration/patrol_draft', people.steward)
  await page.waitForSelector('.search-box')
  // The draft page is already open, so this is the cost of the change alone.
  const value = await untilPainted(page, 'standins.open("/page_decoration/decorate_patrol")', '.rooms')
  report('3,000 rooms: on screen, with their request', { value, unit: 'ms' })
  await reportScrolling(page, '3,000 rooms', '.rooms', 1)
})

const feed = (what: string, address: string, fill: string) => onPhone({}, async page => {
  // A thousand more than are scrolled to below, so the way down from 2,000 can still meet new
  // cards.
  await control(page, fill, { count: 3000 })
  await open(page, address, people.owner)
  await page.waitForSelector('.frame:not(.covered) .two-columns')
  async function scrollTo(cards: number) {
    const loaded = `document.querySelector('.frame:not(.covered) .two-columns').dataset.cards`
    // Moves on by two screens at each poll and stops once the page says that it has loaded enough
    // cards.
    await page.waitForFunction(`${scrollerOf('.two-columns')}.scrollTop += 2 * innerHeight; ${loaded} >= ${cards}`, undefined, { timeout: 100_000 })
    await page.waitForTimeout(1000)
    return kept(page)
  }
  // The two are awaited in this order, since the second goes on from the place of the first.
  const [half, all] = [await scrollTo(1000), await scrollTo(2000)]
  await reportScrolling(page, `2,000 ${what} and more`, '.two-columns', 1)
  // Needs the way down before it, and runs through cards that have been shown already.
  await reportScrolling(page, `2,000 ${what} back`, '.two-columns', -1)
  // The difference leaves out what the page needs anyway: with 1,500 nodes at the first stop and
  // 1,700 at the second, 200 are reported.
  report(`${what}: nodes that the second 1,000 add`, { value: all.nodes - half.nodes, unit: 'nodes', budget: 1000, note: `to ${half.nodes}` })
  report(`${what}: memory that the second 1,000 add`, { value: all.megabytes - half.megabytes, unit: 'MB', budget: 3, note: `to ${half.megabytes.toFixed(1)} MB` })
})

/**
 * One list after the other, as measurements at the same time would slow each other down.
 */
export async function lists() {
  await places('5,000 cities', '/pages/common/vaziv/select_city?type=1')
  await places('10,000 communities', '/pages/common/vaziv/select_community?city_id=330100')
  await rooms()
  await feed('goods', '/pages/vaziv/commerce', 'home/goods')
  await feed('posts', '/page_ugc/ugc_home', 'community/posts')
}
