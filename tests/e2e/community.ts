import type { Page } from '@playwright/test'
import { expect, people, tap, top } from './app'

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
export const video = (id: number, source: 0 | 1, more = '') => `/page_ugc/ugc_video_detail/video?id=${id}${source ? '&type=3' : ''}&source=${source}${more}`
export const article = (id: number) => `/page_ugc/ugc_information_detail?id=${id}`

/** The comments and answers on show; with a text, those that hold it. */
export const comments = (page: Page, hasText = '') => top(page).getByRole('article').filter({ hasText })

export const input = (page: Page) => top(page).getByRole('textbox', { name: '评论内容' })

export async function say(page: Page, text: string) {
  await input(page).fill(text)
  await tap(page, '发送')
}

/** What every comment of the owner carries. */
export const writer = {
  createUserId: people.owner, createUserName: '周雨禾', createUserAvatar: expect.stringContaining('20001'),
  communityId: 561, communityName: '云杉里', serviceId: 561,
}
