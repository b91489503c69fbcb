import { defineConfig } from '@playwright/test'
import { findChromium } from './tools/chromium.ts'

const port = Number(process.env.TEST_PORT ?? 8090)

// One zone for the browser, the tests and the demo server: in different ones they disagree about "today" for hours of each day.
const timezoneId = process.env.TZ = 'Asia/Shanghai'

export default defineConfig({
  testDir: 'tests/e2e',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  workers: 4,
  timeout: 60_000,
  expect: { timeout: 10_000 },
  reporter: 'list',
  use: {
    baseURL: `http://localhost:${port}`,
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId,
    // Pages don't slide in. A click that finds its target moving scrolls it to another edge, which turns a list in tabs to the next tab.
    contextOptions: { reducedMotion: 'reduce' },
    screenshot: 'only-on-failure', // recording every test is slow: run the one that failed again with `--trace on`
    launchOptions: {
      executablePath: findChromium(),
      args: ['--disable-quic', '--no-first-run', '--disable-background-networking', '--disable-component-update', '--disable-sync'],
    },
  },
  webServer: {
    command: 'tsx demo/main.ts',
    env: { PORT: String(port) },
    url: `http://localhost:${port}/__demo/`,
    reuseExistingServer: false,
  },
})
