import type { Page } from '@playwright/test'
import { expect, top } from './app'

// What the tests of the community's pages share.

export const HOME = '/page_ugc/ugc_home'

export const tab = (page: Page, name: string) => top(page).getByRole('tab', { name, exact: true })

/** The cards of the feed on show; with a text, those that hold it. */
export const cards = (page: Page, hasText = '') => top(page).locator('.card').filter({ hasText })

/** Scrolls the page on show to an offset, or to its end, and waits until the page has heard of it. */
export const scrollTo = (page: Page, offset = 1e6) => top(page).locator('.scroller').evaluate((scroller, to) => {
  const from = scroller.scrollTop
  scroller.scrollTop = to
  if (scroller.scrollTop !== from) return new Promise(resolve => scroller.addEventListener('scroll', () => resolve(undefined), { once: true }))
}, offset)

/** Scrolls a little back and on to the bottom, as often as it takes until this text is there. */
export const scrollUntil = (page: Page, text: string) => expect(async () => {
  await scrollTo(page, 200)
  await scrollTo(page)
  await expect(top(page).getByText(text)).toBeVisible({ timeout: 500 })
}).toPass()

export const post = (id: number, type: number, more = '') => `/page_ugc/ugc_dynamic_detail?id=${id}&type=${type}${more}`
export const article = (id: number) => `/page_ugc/ugc_information_detail?id=${id}`

/** The comments and answers on show; with a text, those that hold it. */
export const comments = (page: Page, hasText = '') => top(page).getByRole('article').filter({ hasText })
