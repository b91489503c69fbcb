/*
 * Makes one image out of many: a local server supplies the pictures, a headless browser lays them
 * out on a page built in memory, and a screenshot of that page becomes the file. The server must
 * be up first, since the page's image addresses carry its port.
 */
import { chromium } from '@playwright/test'
import { declaredPictures } from '../demo/core/pictures.ts'
import { startServer } from '../demo/core/server.ts'
import { findChromium } from './chromium.ts'

// npm run pictures -- sheet.png /images/repair: a contact sheet of the declared pictures whose path holds that text.
const [file, part = ''] = process.argv.slice(2)
if (!file) throw new Error('Name the file to write: npm run pictures -- sheet.png /images/repair')

const server = await startServer({ port: 0, dist: 'dist' })
const browser = await chromium.launch({ executablePath: findChromium() })
try {
  // Five pictures at the full 300px fit a row: 5*300 + 4*12 = 1548. The height is only a minimum,
  // as the screenshot takes the full page.
  const page = await browser.newPage({ viewport: { width: 1600, height: 300 } })
  // Without a second argument `part` is '', which every path includes, so all pictures are shown.
  const figures = declaredPictures().filter(path => path.includes(part)).map(path =>
    `<figure><img src="http://127.0.0.1:${server.port}${path}"><figcaption>${path.split('/').at(-1)}</figcaption></figure>`)
  // Resolves on the page's load event, so the images have been fetched, or have failed, before the
  // screenshot.
  await page.setContent(`<style>
    body { display: flex; flex-wrap: wrap; align-items: end; gap: 12px; background: #4a4d57; color: #fff; font: 12px sans-serif }
    figure { margin: 0 } img { max-width: 300px; max-height: 400px }
  </style>${figures.join('')}`)
  await page.screenshot({ path: file, fullPage: true })
  console.info(`${figures.length} pictures in ${file}`)
} finally {
  await browser.close()
  await server.close()
}
