import type { Page } from '@playwright/test'
import { top } from './app'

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
