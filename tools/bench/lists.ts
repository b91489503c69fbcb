import type { Page } from '@playwright/test'
import { control, open, people } from '../../tests/e2e/app.ts'
import { frameTimes, kept, onPhone, untilPainted } from './phone.ts'
import { report } from './report.ts'

const FRAME_BUDGET = 50

/** Code that finds the scroller around the first row of the page on top. */
const scrollerOf = (row: string) => `(() => {
  let scroller = document.querySelector('.frame:not(.covered) ${row}')
  while (!/auto|scroll/.test(getComputedStyle(scroller).overflowY)) scroller = scroller.parentElement
  return scroller
})()`

/** Flings the list: 300 px a frame are about twenty screens a second. */
async function reportScrolling(page: Page, what: string, row: string, step: number) {
  await page.evaluate(`void (globalThis.flung = ${scrollerOf(row)})`)
  const [value, ...next] = (await frameTimes(page, 120, `flung.scrollTop += ${step}`)).toSorted((a, b) => b - a)
  report(`${what}: slowest frame`, { value, unit: 'ms', budget: FRAME_BUDGET, note: `then ${next.slice(0, 2).map(Math.round).join(', ')}` })
}

const places = (what: string, address: string) => onPhone({}, async page => {
  await control(page, 'places/many')
  await open(page, address, people.owner)
  await page.waitForSelector('.frame:last-of-type li')
  await reportScrolling(page, what, 'li', 300)
  const type = 'Object.assign(document.querySelector(".frame:last-of-type input"), { value: "1" }).dispatchEvent(new Event("input"))'
  report(`${what}: a typed character`, { value: await untilPainted(page, type, 'li'), unit: 'ms' })
})

const rooms = () => onPhone({}, async page => {
  await control(page, 'patrol/many')
  await open(page, '/page_decoration/patrol_draft', people.steward)
  await page.waitForSelector('.search-box')
  const value = await untilPainted(page, 'standins.open("/page_decoration/decorate_patrol")', '.rooms')
  report('3,000 rooms: on screen, with their request', { value, unit: 'ms' })
  await reportScrolling(page, '3,000 rooms', '.rooms', 300)
})

/** Each page of twenty cards is one stretch of a column. */
const feed = (what: string, address: string, fill: string) => onPhone({}, async page => {
  await control(page, fill, { count: 2100 })
  await open(page, address, people.owner)
  await page.waitForSelector('.frame:not(.covered) .stretch')
  async function scrollTo(cards: number) {
    const isThere = `document.querySelector('.frame:not(.covered) .stretch:nth-child(${cards / 20})')`
    await page.waitForFunction(`${scrollerOf('.stretch')}.scrollTop = 1e7; Boolean(${isThere})`, undefined, { timeout: 300_000 })
    await page.waitForTimeout(1000)
    return kept(page)
  }
  const [half, all] = [await scrollTo(1000), await scrollTo(2000)]
  await reportScrolling(page, `2,000 ${what}`, '.stretch', -300)
  report(`${what}: nodes that the second 1,000 add`, { value: all.nodes - half.nodes, unit: 'nodes', budget: 1000, note: `to ${half.nodes}` })
  report(`${what}: memory that the second 1,000 add`, { value: all.megabytes - half.megabytes, unit: 'MB', budget: 3, note: `to ${half.megabytes.toFixed(1)} MB` })
})

export async function lists() {
  await places('5,000 cities', '/pages/common/vaziv/select_city')
  await places('10,000 communities', '/pages/common/vaziv/select_community?city_id=330100')
  await rooms()
  await feed('goods', '/pages/vaziv/commerce', 'home/goods')
  await feed('posts', '/page_ugc/ugc_home', 'community/posts')
}
