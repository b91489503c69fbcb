/*
 * Taps pushes on fake timers and looks at the page on top. A push that meets a sign-out is kept
 * until somebody has signed in and a tab is shown; one tapped by a guest leads to the login page,
 * which carries the target in its query.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { routes } from '@/routes'
import { pages, reLaunch, switchTab, useRoutes } from '@/shell/navigation'
import { parseAddress } from '@/shell/query'
import { useStore } from '@/store'
import { keepSignIn } from '@/utils/account/sign-in'
import { openPush } from '@/utils/links/push-link'

const onTop = () => pages().at(-1)?.route

beforeEach(() => {
  vi.useFakeTimers()
  useRoutes(routes)
  reLaunch('/pages/index/index')
})

test('a tapped push opens its page after the sign-in that it had to wait for', () => {
  useStore().setAccessToken('old')
  openPush({ type: 2, path: '/page_msg/msg_center' })
  // Comes before any timer has run, so the push cannot have opened under the old token.
  useStore().logoutClear()
  reLaunch('/pages/login/login')
  keepSignIn({ result_code: '1000', token: 'new' })
  switchTab('/pages/vaziv/commerce')
  vi.advanceTimersByTime(0)
  expect(onTop()).toBe('page_msg/msg_center')

  useStore().logoutClear()
  const campaign = 'https://a.example/#/spring?tovi_type=activity'
  openPush({ type: 1, path: campaign })
  vi.advanceTimersByTime(0)
  // The campaign address has its own '#' and '?', and must come back whole as one value.
  expect(parseAddress(pages().at(-1)!.address)).toEqual({
    route: 'pages/login/login', query: { goPage: '1', pageType: 'activity', pageUrl: campaign },
  })
})
