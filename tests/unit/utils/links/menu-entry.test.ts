/*
 * Checks what keeps a resident from a menu entry, what happens to an unknown entry, and how the
 * blanks in an entry's link are filled. All three depend on the token and project in the store,
 * which is emptied before each test.
 */
import { beforeEach, expect, test } from 'vitest'
import { settings } from '@/config/settings'
import { feedback } from '@/shell/feedback'
import { type Project, useStore } from '@/store'
import { filledLink, obstacleOf, useMenuEntries } from '@/utils/links/menu-entry'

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
])('what keeps %s from the entries of rules 1 to 6; a rule sent as text is none', (_, rel_type, expected) => {
  if (rel_type) signIn({ service_id: 561, rel_type })
  // Writes each rule as a number or as text, and gathers the obstacles in the order of the rules.
  // A rule without an obstacle adds nothing to the list.
  const obstacles = (write: NumberConstructor | StringConstructor) =>
    [1, 2, 3, 4, 5, 6].flatMap(rule => obstacleOf({ allowedAccessTypeId: write(rule) }, true) ?? [])
  expect([obstacles(Number), obstacles(String)]).toEqual([expected, []])
})

test('the sign-in comes first, then the estate where a page asks for one', () => {
  const entry = { isNeedLogin: true, allowedAccessTypeId: 4 }
  expect(obstacleOf(entry, true)).toBe('signIn')
  signIn({ service_id: 0, rel_type: 4 })
  // A service_id of 0 counts as no estate. Where the page asks for none, the check goes on to rule
  // 4 and stops there.
  expect([obstacleOf(entry, true), obstacleOf(entry, false)]).toEqual(['estate', 'residents'])
})

test('an entry that this version of the app doesn\'t know says so', () => {
  const { open } = useMenuEntries({ report: () => {}, byCode: {}, webPage: () => ({}) })
  open({ privilegeId: 1, privilegeName: '新服务', privilegeCode: 'new', privilegePath: '/page_new/index' })
  expect(feedback.toast).toBe('暂不支持此功能')
})

const own = `${settings.baseUrl}/page`

// A name without a value is filled in from the store, one with a value is dropped, and so is an
// unknown one, even 'constructor', which every object inherits. A link with a second question mark
// stays untouched. Another host gets the service_id but not the token.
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
