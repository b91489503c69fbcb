/*
 * Checks how names and urls lead to pages, using the real route table and navigation, so a page
 * missing from the table would show.
 */
import { beforeEach, expect, test } from 'vitest'
import { equityPage, openTask, partnerOfTask } from '@/pages/vaziv/parts/member/destinations'
import { routes } from '@/routes'
import { feedback } from '@/shell/feedback'
import { topPage, useRoutes } from '@/shell/navigation'
import { useStore } from '@/store'

beforeEach(() => useStore().logoutClear())

// Where two keywords meet, one wins: 生日兑换 goes by 兑换, not by 生日. A name without a known keyword
// falls back to the rules page.
test('names with several keywords, or none', () => {
  expect(['生日兑换', '禾穗生日礼', '专属管家'].map(equityPage))
    .toEqual(['/page_integration/integral_paradise', '/pages/vaziv/birthday_gift_tickets', '/pages/vaziv/member_rules'])
  expect(['买买或旅游下单', '到家买买下单', '下单'].map(name => partnerOfTask(name)?.id)).toEqual(['travel', 'homeService', undefined])
})

test.each([
  ['/page_search/search', 'page_search/search', ''],
  ['/pages/vaziv/mine', 'pages/vaziv/mine', ''],
  ['https://a.example/task', 'pages/common/pv_webview', ''],
  [null, undefined, '暂不支持此功能'],
])('a growth task with the url %s opens %s', async (url, route, said) => {
  useRoutes(routes)
  // Pages of earlier rows may still be open, so only a changed top page counts as opened.
  const before = topPage()
  feedback.toast = ''
  await openTask({ taskName: '完善资料', url })
  expect([topPage() === before ? undefined : topPage()?.route, feedback.toast]).toEqual([route, said])
})
