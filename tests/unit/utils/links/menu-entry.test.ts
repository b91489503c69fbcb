import { beforeEach, expect, test } from 'vitest'
import { settings } from '@/config/settings'
import { distanceText, shortCity } from '@/pages/vaziv/parts/estates/nearby'
import { progressOf, targetText } from '@/pages/vaziv/parts/levels'
import { jdLink } from '@/pages/vaziv/parts/marketing/app-links'
import { equityPage, openTask, partnerOfTask } from '@/pages/vaziv/parts/member/destinations'
import { routes } from '@/routes'
import { feedback } from '@/shell/feedback'
import { topPage, useRoutes } from '@/shell/navigation'
import { type Project, useStore } from '@/store'
import { filledLink, obstacleOf } from '@/utils/links/menu-entry'

beforeEach(() => useStore().logoutClear())

function signIn(project: Project) {
  useStore().setAccessToken('secret')
  useStore().setProject(project)
}

test.each([
  ['an owner', '1', []],
  ['a tenant', 2, ['ownersPopup', 'owners']],
  ['a visitor', '4', ['ownersPopup', 'owners', 'residents', 'identity']],
  ['a guest', undefined, ['ownersPopup', 'owners']],
])('what keeps %s from the entries of rules 1 to 6, as numbers or as text', (_, rel_type, expected) => {
  if (rel_type) signIn({ service_id: 561, rel_type })
  for (const write of [Number, String])
    expect([1, 2, 3, 4, 5, 6].flatMap(rule => obstacleOf({ allowedAccessTypeId: write(rule) }, true) ?? [])).toEqual(expected)
})

test('the sign-in comes first, then the estate where a page asks for one', () => {
  const entry = { isNeedLogin: true, allowedAccessTypeId: 4 }
  expect(obstacleOf(entry, true)).toBe('signIn')
  signIn({ service_id: 0, rel_type: 4 })
  expect([obstacleOf(entry, true), obstacleOf(entry, false)]).toEqual(['estate', 'residents'])
})

const own = `${settings.baseUrl}/page`

test.each([
  [`${own}?service_id&from=app&token&deviceType`, `${own}?service_id=561&token=secret&deviceType=21`],
  [`${own}?token=1&constructor`, `${own}?`],
  [own, own],
  [`${own}?token?service_id`, `${own}?token?service_id`],
  ['https://stranger.example/page?token&service_id', 'https://stranger.example/page?service_id=561'],
])('the menu\'s link %s', (link, expected) => {
  signIn({ service_id: 561 })
  expect(filledLink(link)).toBe(expected)
})

test('cities and distances', () => {
  expect(['深圳市', '市', '市中市', '大理'].map(shortCity)).toEqual(['深圳', '市', '市中市', '大理'])
  expect([0, 30, 30.5, undefined].map(distance => distanceText({ distance }))).toEqual(['0km', '30km', '30+km', ''])
})

test('a level without a next step has no target, and the bar ends at full', () => {
  const cards = [{ level: 2, needExpUpGrades: 0 }, { level: 2 }, { level: 5, needExpUpGrades: 90 }]
  expect(cards.map(card => targetText(card, 'member'))).toEqual(['', '', ''])
  expect(progressOf(20_000)).toBe(100)
})

test('names with several keywords, or none', () => {
  expect(['生日兑换', '禾穗生日礼', '专属管家'].map(equityPage))
    .toEqual(['/page_integration/integral_paradise', '/pages/vaziv/birthday_gift_tickets', '/pages/vaziv/member_rules'])
  expect(['买买或旅游下单', '到家买买下单', '下单'].map(name => partnerOfTask(name)?.id)).toEqual(['travel', 'homeService', undefined])
})

test('the shopping app\'s address', () => {
  expect(jdLink('https://promo.example.com/hot')).toBe('openApp.jdMobile://virtual?params=%7B%22category%22:%22jump%22,%22des%22:%22m%22,'
    + '%22sourceValue%22:%22babel-act%22,%22sourceType%22:%22babel%22,%22url%22:%22https://promo.example.com/hot%22,'
    + '%22M_sourceFrom%22:%22h5auto%22,%22msf_type%22:%22auto%22%7D')
})

test.each([
  ['/page_search/search', 'page_search/search', ''],
  ['/pages/vaziv/mine', 'pages/vaziv/mine', ''],
  ['https://a.example/task', 'pages/common/pv_webview', ''],
  [null, undefined, '暂不支持此功能'],
])('a growth task with the url %s opens %s', async (url, route, said) => {
  useRoutes(routes)
  const before = topPage()
  feedback.toast = ''
  await openTask({ taskName: '完善资料', url }, () => true)
  expect([topPage() === before ? undefined : topPage()?.route, feedback.toast]).toEqual([route, said])
})
