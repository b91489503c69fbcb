import { beforeEach, expect, test } from 'vitest'
import { settings } from '@/config/settings'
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
