/*
 * Gives obey messages as a web page would send them, then looks at the page stack, the store and
 * the spies of the holder. Whether a jump is followed depends on two things together: the address
 * the holder shows and the origin the message came from. Sharing and task codes are also taken
 * from a page of another host.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { settings } from '@/config/settings'
import { native } from '@/shell/native'
import { pages } from '@/shell/navigation'
import { useStore } from '@/store'
import { type Holder, type Message, obey, readMessage } from '@/utils/links/web-bridge'
import { webLink } from '@/utils/links/web-page'
import { residentAtHome } from '#unit/resident.ts'

const own = new URL(settings.baseUrl).origin

beforeEach(residentAtHome)

const holder = (webURL: string): Holder =>
  ({ webURL, webviewType: '', pageName: '', reportTask: vi.fn<Holder['reportTask']>(), close: vi.fn<Holder['close']>() })

// Only the first row leads to the house page. In the second the shown page lies outside the app's
// own web pages although the origin fits, and in the third the origin is a stranger's.
test.each([
  [webLink('/page_activity_topic/dial'), own, 'page_house/my_house'],
  [`${own}/partner/shop`, own, 'pages/vaziv/commerce'],
  [webLink('/page_activity_topic/dial'), 'https://shop.example.com', 'pages/vaziv/commerce'],
])('%s, with a message from %s, leads to %s', (webURL, origin, route) => {
  obey({ type: 'ThanksgivingJump', url: '/page_house/my_house' }, origin, holder(webURL))
  expect(pages().at(-1)!.route).toBe(route)
})

test('a campaign opens web links and known pages, and its task is reported while it has a code', () => {
  const campaign = holder(webLink('/page_activity_topic/dial'))
  // The list ends with a close, yet the activity before it must be the one acted on.
  const say = (message: object) => obey(readMessage({ data: [{ type: 'activity', ...message }, { type: 'close' }] })!, own, campaign)
  say({ title: '好物 & 更多', webviewType: 'other', path: 'https://a.example/?x=1&y=2', taskCode: 5 })
  expect(pages().at(-1)!.address).toBe(`/pages/common/pv_webview?title=${encodeURIComponent('好物 & 更多')}&url=${encodeURIComponent('https://a.example/?x=1&y=2')}&isNav=true`)
  expect(useStore().taskCode).toBe(5)
  // None of these may open a page. An object inherits the name constructor, so a plain lookup by
  // path would find something there.
  for (const path of ['javascript:alert(1)', '/no/such/page', 'constructor']) say({ path })
  expect(pages()).toHaveLength(2)
  expect(useStore().taskCode).toBe('')
  // A message without a code still reports, with an empty one, and clears the code 5 in the store.
  expect(vi.mocked(campaign.reportTask).mock.calls.map(([code]) => code)).toEqual([5, '', '', ''])
  // Passes as long as nothing is thrown.
  obey({ type: 'constructor' }, own, campaign)
})

test('a page shares a card, a task only where sharing is the task', () => {
  const shareCard = vi.spyOn(native, 'shareCard').mockResolvedValue()
  const say = (message: Message) => obey(message, 'https://shop.example.com', holder('https://shop.example.com/'))
  say({ type: 'TaskJump', taskCode: '4', title: '不分享' })
  expect([useStore().taskCode, shareCard.mock.calls]).toEqual(['4', []])
  say({ type: 'TaskJump', taskCode: '3', title: '邀请' })
  say({ type: 'TqjShare', MainTitle: '开团', Subtitle: '今晚', sharePictures: '/a.png', ShareVisitLink: '/a' })
  // Code 4 stored its task but shared nothing. Fields a message lacks reach the card as empty
  // strings.
  expect(shareCard.mock.calls).toEqual([
    [{ title: '邀请', summary: '', imageUrl: '', href: '' }],
    [{ title: '开团', summary: '今晚', imageUrl: '/a.png', href: '/a' }],
  ])
})
