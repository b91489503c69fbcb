import { bareUrl, onPhone } from './phone.ts'
import { median, report } from './report.ts'

const RUNS = 5

/** Runs in the page: skips the advertisement as soon as it shows, and notes when `content` has been painted. */
function watchStart(content: string) {
  const watcher = new MutationObserver(() => {
    document.querySelector<HTMLElement>('.launch .skip')?.click()
    if (!document.querySelector(content)) return
    watcher.disconnect()
    requestAnimationFrame(() => requestAnimationFrame(() => performance.mark('painted')))
  })
  watcher.observe(document, { childList: true, subtree: true })
}

/** From an empty cache until `content` is on screen: the time, and the compressed script and style asked for until then. */
const measure = (url: string, content: string, slowNetwork: boolean) => onPhone({ slowNetwork }, async page => {
  await page.addInitScript(watchStart, content)
  await page.goto(url)
  await page.waitForFunction(() => performance.getEntriesByName('painted').length)
  await page.waitForLoadState('networkidle')
  return page.evaluate(() => {
    const time = performance.getEntriesByName('painted')[0].startTime
    const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    const code = files.filter(({ name, startTime }) => /\.(js|css)$/.test(name) && startTime < time)
    return { time, size: code.reduce((sum, file) => sum + file.encodedBodySize, 0) / 1024 }
  })
})

/** The first run is thrown away: the server compresses its files when they are first asked for. */
async function measureOften(...how: Parameters<typeof measure>) {
  await measure(...how)
  const runs = []
  while (runs.length < RUNS) runs.push(await measure(...how))
  return { size: Math.max(...runs.map(({ size }) => size)), time: median(runs.map(({ time }) => time)) }
}

export async function start() {
  for (const slowNetwork of [false, true]) {
    const bare = await measureOften(bareUrl, 'button', slowNetwork)
    const app = await measureOften('/', '.goods-card', slowNetwork)
    if (slowNetwork) {
      report('start: the same at 1.6 Mbit/s and 150 ms', { value: app.time, unit: 'ms', bare: bare.time, budget: bare.time * 2.5 })
    } else {
      report('start: script and style', { value: app.size, unit: 'KB', bare: bare.size, budget: 100 })
      report('start: home tab with its goods', { value: app.time, unit: 'ms', bare: bare.time, note: 'the advertisement is skipped' })
    }
  }
}
