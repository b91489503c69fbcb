/*
 * Watches which code files the browser requests, to check what is fetched ahead of need and what
 * is not. `restOnTab` signs in and returns a list that keeps growing while the test goes on.
 */
import type { Page } from '@playwright/test'
import { expect, onTop, open, people, saveData, tap, test, top } from './app'

/** Signs in, and returns the names of the code files that have been asked for. */
async function restOnTab(page: Page, tab: string, as: string) {
  // The listener is attached before the page opens, so the first files are caught too.
  const files: string[] = []
  // Cuts the name out of the address: "/assets/start-home-AbCd1234.js" gives "start-home". Other
  // requests add nothing.
  page.on('request', request => files.push(...request.url().match(/(?<=\/assets\/).+(?=-.{8}\.js$)/) ?? []))
  await open(page, tab, as)
  return files
}

test('until the home tab is there, only its own files are fetched', async ({ page }) => {
  await saveData(page)
  const files = await restOnTab(page, '/pages/vaziv/commerce', people.owner)
  // Emptied in place, because the listener goes on pushing into this very array.
  files.length = 0
  await page.goto('/')
  await page.getByRole('button', { name: '跳过' }).click()
  await expect(top(page).locator('.goods-card').first()).toBeVisible()
  const needed = ['index', 'rolldown-runtime', 'start-app', 'start-home', 'base']
  // These follow: what the phone hands over, its icon, and the list of all pages.
  const behind = ['launch-link', 'notifications', 'app-icon', 'page-files']
  // The fetched files are the ones being tested: each must be on the lists, but not every listed
  // file need appear.
  expect([...needed, ...behind]).toEqual(expect.arrayContaining(files))
})

for (const [who, as, tab, likely] of [
  ['a resident', people.owner, '/pages/vaziv/commerce', ['property', 'my_house', 'pv_webview', 'setting']],
  ['a steward', people.steward, '/pages/manager/home', ['message', 'appeal_list', 'vacant_index']],
] as const) {
  test(`while ${who} looks at a tab, the pages that are one tap away are fetched`, async ({ page }) => {
    const files = await restOnTab(page, tab, as)
    await expect.poll(() => files, { timeout: 40_000 }).toEqual(expect.arrayContaining([...likely]))
  })
}

test('a connection that saves data fetches no page unasked', async ({ page }) => {
  await saveData(page)
  await page.clock.install()
  const listed = page.waitForEvent('requestfinished', request => request.url().includes('/page-files-'))
  const files = await restOnTab(page, '/pages/vaziv/commerce', people.owner)
  // Preloading gets its list and five seconds, so a missing "travel" means restraint, not haste.
  await listed
  await page.clock.runFor(5000)
  await tap(page, '我的')
  await onTop(page, 'pages/vaziv/mine')
  await expect.poll(() => files).toContain('mine')
  expect(files).not.toContain('travel')
})
