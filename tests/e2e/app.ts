import { randomUUID } from 'node:crypto'
import { type BrowserContext, expect, type Page, test as base } from '@playwright/test'

/** Every test gets a world of its own on the demo server, so that tests run side by side. */
export const test = base.extend<{ world: string }>({
  world: async ({}, use) => use(randomUUID()),
  context: async ({ context, world, baseURL }, use) => {
    await enterWorld(context, world, baseURL!)
    await use(context)
  },
})

export { expect }

export const enterWorld = (context: BrowserContext, world: string, url: string) =>
  context.addCookies([{ name: 'world', value: world, url }])

/** Opens a page above the first tab, signed in as one of the seeded people. */
export async function open(page: Page, address: string, as = '') {
  await page.goto(`/?open=${encodeURIComponent(address)}${as && `&as=${as}`}`)
  await expect(top(page)).toHaveAttribute('data-route', address.replace(/^\//, '').split('?')[0])
}

/** The page of the app that is on show; the pages below it are covered. */
export const top = (page: Page) => page.locator('.frame:not(.covered)').last()

export const toast = (page: Page) => page.locator('.toast')
