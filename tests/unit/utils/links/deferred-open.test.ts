/*
 * Runs the app's routes on fake timers to see when a page that was held back opens above a tab.
 * Such a page waits for a tab first and then for 500 ms. A sign-out drops what openAboveTab holds,
 * whereas a launch link outlives it and is taken up again by getShare.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { routes } from '@/routes'
import { pages, reLaunch, switchTab, useRoutes } from '@/shell/navigation'
import { useStore } from '@/store'
import { openAboveTab } from '@/utils/links/deferred-open'
import { followLaunchLink, getShare } from '@/utils/links/launch-links'

const onTop = () => pages().at(-1)?.route

beforeEach(() => {
  vi.useFakeTimers()
  useRoutes(routes)
  reLaunch('/pages/index/index')
})

test('a page that needs a tab below it waits for one, and a sign-out drops it', () => {
  openAboveTab('/page_invite/invite_user')
  vi.advanceTimersByTime(60_000)
  expect(onTop()).toBe('pages/index/index')

  switchTab('/pages/vaziv/property')
  // The count starts when the tab is reached: nothing at 499 ms, the page at 500.
  vi.advanceTimersByTime(499)
  expect(onTop()).toBe('pages/vaziv/property')
  vi.advanceTimersByTime(1)
  expect(onTop()).toBe('page_invite/invite_user')

  switchTab('/pages/vaziv/property')
  openAboveTab('/page_invite/invite_user')
  useStore().logoutClear()
  vi.advanceTimersByTime(60_000)
  expect(onTop()).toBe('pages/vaziv/property')
})

test('a launch link waits for a new sign-in where the first tab\'s replies end the old one', () => {
  useStore().setAccessToken('old')
  followLaunchLink('tqowner://invitecode=AB12CD')
  switchTab('/pages/vaziv/property')
  // The sign-out falls inside the 500 ms, so the page has not been opened under the old token.
  vi.advanceTimersByTime(400)
  useStore().logoutClear()
  reLaunch('/pages/login/login')
  vi.advanceTimersByTime(60_000)
  expect(onTop()).toBe('pages/login/login')

  useStore().setAccessToken('new')
  reLaunch('/pages/vaziv/property')
  getShare()
  vi.advanceTimersByTime(500)
  expect(onTop()).toBe('page_invite/invite_user')
})
