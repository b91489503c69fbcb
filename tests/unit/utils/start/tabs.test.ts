/*
 * Opens addresses and compares the page on top with the highlighted tab, first without a menu and
 * then with two different ones. The store and the page stack carry over from one step to the next,
 * so the order of the expectations matters.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { settings } from '@/config/settings'
import { routes } from '@/routes'
import { pages, reLaunch, useRoutes } from '@/shell/navigation'
import { type TabItem, useStore } from '@/store'
import { openAddress } from '@/utils/start/tabs'

const onTop = () => pages().at(-1)?.route

beforeEach(() => {
  vi.useFakeTimers()
  useRoutes(routes)
  reLaunch('/pages/index/index')
})

test('a tab is highlighted where the estate\'s menu has it, and at its usual place while there is no menu', () => {
  const store = useStore()
  const opens = (address: string) => {
    openAddress(address)
    return [onTop(), store.tabbarIndex]
  }
  expect(opens('/pages/vaziv/property')).toEqual(['pages/vaziv/property', 3])

  store.setTabBarList(['/pages/vaziv/mine', settings.shopHomeUrl].map(pagePath => ({ pagePath }) as TabItem))
  expect(opens('/pages/vaziv/mine')).toEqual(['pages/vaziv/mine', 0])
  expect(opens(settings.shopHomeUrl)).toEqual(['pages/vaziv/travel', 1])
  // The same page had index 3 without a menu; with a menu that lacks it, no tab is highlighted.
  expect(opens('/pages/vaziv/property')).toEqual(['pages/vaziv/property', -1])

  const composed = '/page_diy/index/index'
  // Both tabs share one route and differ only in their query, so the id has to take part in the
  // comparison: id 6 is the second tab, index 1.
  store.setTabBarList([5, 6].map(id => ({ pagePath: `${composed}?id=${id}` }) as TabItem))
  const shown = (address: string) => [...opens(address), pages().at(-1)!.address]
  expect(shown(`${composed}?id=6`)).toEqual(['page_diy/index/index', 1, `${composed}?id=6`])
  // One that the menu doesn't have lies above the tab, and leaves it alone.
  expect(shown(`${composed}?id=78`)).toEqual(['pages/common/pv_webview', 1, expect.stringContaining(encodeURIComponent(`${composed}?id=78`))])
})
