import { beforeEach, expect, test, vi } from 'vitest'
import { settings } from '@/config/settings'
import { pageName } from '@/pages/common/parts/use-page-view'
import { routes } from '@/routes'
import { native } from '@/shell/native'
import { pages, reLaunch, useRoutes } from '@/shell/navigation'
import { useStore } from '@/store'
import { vazivUser2Storage } from '@/utils/common'
import { getDjfwRefererUrl, homeServiceLink } from '@/utils/links/home-service'
import { pageAfterSignIn, partnerWays, reenter } from '@/utils/links/partner-ways'
import { getWebviewUrl } from '@/utils/links/plain-link'
import { shopAt, shopLink } from '@/utils/links/shop'
import { travelAt, travelLink } from '@/utils/links/travel'
import { type Holder, type Message, obey, readMessage } from '@/utils/links/web-bridge'
import { webLink, withOwnSignInOnly, withSignIn } from '@/utils/links/web-page'

const own = new URL(settings.baseUrl).origin
const replies: Record<string, unknown> = {}
let lastBody: unknown

beforeEach(() => {
  vi.stubGlobal('fetch', async (address: string, { body }: { body: string }) => {
    lastBody = JSON.parse(body)
    const path = Object.keys(replies).find(name => address.endsWith(name))
    return path ? Response.json(replies[path]) : new Response('', { status: 500 })
  })
  vi.spyOn(console, 'info').mockImplementation(() => {})
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  settings.partnerHosts = ['shop.example.com']
  useRoutes(routes)
  reLaunch('/pages/vaziv/commerce')
  useStore().logoutClear()
  useStore().setAccessToken('secret')
  useStore().setProject({ service_id: 561 })
})

test.each([
  ['travel, encoded', travelAt('/entry?uid=7&referer=%2Froute%2Fa%3Fv%3D1.2&k=9', '/route/b?id=5'), '/entry?uid=7&referer=%2Froute%2Fb%3Fid%3D5&v%3D1.2&k=9'],
  ['travel, plain', travelAt('/entry?uid=7&referer=/route/a?v=1.2&k=9', '/route/b?id=5', '?'), '/entry?uid=7&referer=%2Froute%2Fb%3Fid%3D5&v=1.2&k=9'],
  ['travel, no query to keep', travelAt('/entry?referer=%2Fa', '/b'), '/entry?referer=%2Fb&'],
  ['travel, empty referer', travelAt('/entry?referer=', '/b'), undefined],
  ['travel, no referer', travelAt('/entry?uid=7', '/b'), undefined],
  ['shop', shopAt('/app/#/login?uid=7&referer=&lng=1', '/pages/cart'), '/app/#/login?uid=7&referer=%2Fapp%2F%23%2Fpages%2Fcart&lng=1'],
  ['shop, already inside', shopAt('/app/#/login?referer=/app/#/pages/a', '/pages/cart'), undefined],
  ['home service', getDjfwRefererUrl('/entry?uid=7&sourcePage=x', '/pages/order/list'), '/entry?uid=7&sourcePage=x&referer=%2Fpages%2Forder%2Flist'],
])('a partner\'s home button: %s', (_, address, expected) => {
  expect(address).toBe(expected)
})

test.each([
  [`${own}/tq-vaziv/#/a?tovi_type=activity`, '&accessToken=secret&serviceId=561'],
  [`${own}/tq-vaziv/#/a`, '?accessToken=secret&serviceId=561'],
  ['https://shop.example.com/a', '?accessToken=secret&serviceId=561'],
  ['http://shop.example.com/a', ''],
  ['https://shop.example.com.evil.example/a?tovi_type=activity', ''],
  [`https://evil.example/?${own}/tq-vaziv/#/a`, ''],
  [`${own}@evil.example/`, ''],
  ['/a?tovi_type=activity', ''],
])('the sign-in is added to %s: "%s"', (url, added) => {
  expect(withSignIn(url)).toBe(url + added)
})

const campaign = `${own}/tq-vaziv/#/page_activity_topic/dial`
const evaluation = `${own}/tq-vaziv/#/page_evaluate/evaluate`

test.each([
  ['the neighbour\'s', `${campaign}?id=1&accessToken=theirs&serviceId=561`, `${campaign}?id=1&&serviceId=561`],
  ['the person\'s own', `${campaign}?accessToken=secret&serviceId=561`],
  ['the neighbour\'s before the own', `${campaign}?accessToken=theirs&accessToken=secret`, `${campaign}?&accessToken=secret`],
  ['one for an older page', `${own}/web-cust/repairAdd.html?tokenObj=theirs%2330#top`, `${own}/web-cust/repairAdd.html?#top`],
  ['the own for an older page', `${own}/web-cust/repairAdd.html?tokenObj=secret%2330`],
  ['one under a disguised name', `${campaign}?x&%61ccess\nToken=theirs`, `${campaign}?x&`],
  ['one behind a disguised host', `${campaign.replace('localhost', 'localhost.')}?accessToken=theirs`, `${campaign.replace('localhost', 'localhost.')}?`],
  ['a stranger\'s for their own page', 'https://evil.example/?token=theirs'],
  ['another customer\'s for an evaluation', `${evaluation}?service_id=561&cust_id=20002&cust_id=20001`, `${evaluation}?service_id=561&&cust_id=20001`],
])('a web page opens with %s sign-in as "%s"', (_, url, cleaned = url) => {
  useStore().setUserInfo({ cust_id: 20001 })
  expect(withOwnSignInOnly(url)).toBe(cleaned)
})

test('our page tells the app its address also where a stranger\'s link led to it, and the browser names no ancestors', async () => {
  vi.resetModules()
  vi.doMock('@/shell/start', () => ({ start: 'web', framed: true }))
  vi.spyOn(document, 'referrer', 'get').mockReturnValue('https://stranger.example/')
  const post = vi.spyOn(window.parent, 'postMessage').mockReturnValue()
  const { tellApp } = await import('@/shell/holder')
  tellApp({ type: 'depth' })
  expect(post).toHaveBeenCalledExactlyOnceWith({ data: { type: 'depth' } }, own)
})

const holder = (webURL: string): Holder =>
  ({ webURL, webviewType: '', pageName: '', reportTask: vi.fn<Holder['reportTask']>(), close: vi.fn<Holder['close']>() })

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
  const say = (message: object) => obey(readMessage({ data: [{ type: 'activity', ...message }, { type: 'close' }] })!, own, campaign)
  say({ title: '好物 & 更多', webviewType: 'other', path: 'https://a.example/?x=1&y=2', taskCode: 5 })
  expect(pages().at(-1)!.address).toBe(`/pages/common/pv_webview?title=${encodeURIComponent('好物 & 更多')}&url=${encodeURIComponent('https://a.example/?x=1&y=2')}&isNav=true`)
  expect(useStore().taskCode).toBe(5)
  for (const path of ['javascript:alert(1)', '/no/such/page', 'constructor']) say({ path })
  expect(pages()).toHaveLength(2)
  expect(useStore().taskCode).toBe('')
  expect(vi.mocked(campaign.reportTask).mock.calls.map(([code]) => code)).toEqual([5, '', '', ''])
  obey({ type: 'constructor' }, own, campaign)
})

test('a page shares a card, a task only where sharing is the task', () => {
  const shareCard = vi.spyOn(native, 'shareCard').mockResolvedValue()
  const say = (message: Message) => obey(message, 'https://shop.example.com', holder('https://shop.example.com/'))
  say({ type: 'TaskJump', taskCode: '4', title: '不分享' })
  expect([useStore().taskCode, shareCard.mock.calls]).toEqual(['4', []])
  say({ type: 'TaskJump', taskCode: '3', title: '邀请' })
  say({ type: 'TqjShare', MainTitle: '开团', Subtitle: '今晚', sharePictures: '/a.png', ShareVisitLink: '/a' })
  expect(shareCard.mock.calls).toEqual([
    [{ title: '邀请', summary: '', imageUrl: '', href: '' }],
    [{ title: '开团', summary: '今晚', imageUrl: '/a.png', href: '/a' }],
  ])
})

const person = { uid: '7', nickname: '小 & 王', money: '5', referer: null, city: '深圳' }
const login = (login_url?: string) => ({ resultCode: '1000', rivarIdaPostData: { login_url, ...person } })

test('each partner gets its login link in its own form', async () => {
  const nickname = '小 %26 王'
  const city = encodeURIComponent('深圳')
  const source = encodeURIComponent('禾邻专区')
  const place = { longitude: '', latitude: '' }

  replies['/queryConfigInf'] = { login_url: '/home?from=app' }
  replies['/qryRivarIdaLogin'] = login()
  expect(await homeServiceLink()).toBe(`/home?from=app&uid=7&nickname=${nickname}&city=${city}&sourcePage=${encodeURIComponent('到家服务')}`)
  expect((await partnerWays.homeService.fromBanner('/a?b=1', ''))?.url).toBe(`/home?from=app&uid=7&nickname=${nickname}&referer=/a?b=1&city=${city}`)

  replies['/qryWenLvLogin'] = login('/travel')
  expect(await travelLink(proposed => `${proposed}?v=1.2`)).toBe(`/travel?uid=7&nickname=${nickname}&money=5&referer=?v=1.2&city=深圳`)

  replies['/qryBuyBuyLogin'] = login('/shop/#/login?a=1')
  expect(await shopLink({ place })).toBe(
    `/shop/#/login?a=1&uid=7&nickname=${nickname}&money=5&referer=&city=深圳&longitude=&latitude=&sourcePage=${source}&toviType=home`)
  expect((await partnerWays.shop.fromBanner('/a?b=1', ''))?.url).toBe(
    `/shop/#/login?a=1&uid=7&nickname=${escape(person.nickname)}&money=5&referer=/a%3Fb%3D1&city=%u6DF1%u5733&sourcePage=${escape(source)}&toviType=home`)
  expect(await pageAfterSignIn('hpmm', '/pages/cart')).toMatchObject({
    goback: 'hpmm',
    url: expect.stringMatching(/&city=深圳&longitude=&latitude=&sourcePage=.*&toviType=home&referer=%2Fshop%2F%23%2Fpages%2Fcart$/),
  })
  expect((await pageAfterSignIn('hpmm', '/g?a=1%26b=2'))?.url).toMatch(/%23%2Fg%3Fa%3D1%26b%3D2$/)
})

const resident = { phone: '13800000001', service_id: 561, is_login: 1 }

test.each([
  ['the shop\'s advertisement', () => partnerWays.shop.fromBanner('/a', ''), { functionId: '2', ...resident, token: 'secret' }],
  ['the travel advertisement', () => partnerWays.travel.fromBanner('/a', ''), { functionId: '1', ...resident, cust_id: 42 }],
  ['the home service\'s advertisement', () => partnerWays.homeService.fromBanner('/a', ''), { functionId: '2', ...resident, token: 'secret' }],
  ['the shop after a sign-in', () => pageAfterSignIn('hpmm', '/a'), { functionId: '3', ...resident, token: 'secret' }],
  ['travel after a sign-in', () => pageAfterSignIn('lycx', '/a'), { functionId: '1', ...resident, token: 'secret', cust_id: 42 }],
  ['the shop\'s home button', () => reenter('hpmm', '', '/a'), { path: '/a', thirdPathTypeCode: '2', serviceId: 561 }],
])('%s says who asks in its own fields', async (_, ask, body) => {
  vazivUser2Storage({ cust_id: 42, contact: resident.phone })
  await ask()
  expect(lastBody).toEqual(body)
})

test('a guest has no estate; only travel\'s sign-in says so with "-1"', async () => {
  useStore().logoutClear()
  await shopLink()
  expect(lastBody).toEqual({ functionId: '3', token: '', is_login: 0 })
  await pageAfterSignIn('lycx', '/a')
  expect(lastBody).toMatchObject({ service_id: '-1' })
})

test('without a login there is no link, and never half of one', async () => {
  replies['/queryConfigInf'] = {}
  replies['/qryWenLvLogin'] = { resultCode: 1001 }
  delete replies['/qryBuyBuyLogin']
  expect([await homeServiceLink(), await travelLink('/a'), await shopLink()]).toEqual([undefined, undefined, undefined])
})

test('a partner\'s plain link is looked up in the numbering of whoever is asked', async () => {
  const link = { path: '/goods', title: '好物' }
  replies['/queryConfigCodeList'] = replies['/queryThirdPageLoginByCrmeb'] = { code: 1000, result: '/goods?uid=7' }
  expect(await getWebviewUrl({ ...link, code: '2' })).toEqual({ title: '好物', url: '/goods?uid=7', plain: '/goods', webviewType: 'hpmm' })
  expect(await getWebviewUrl({ ...link, code: 2, numbering: 'mall' })).toMatchObject({ webviewType: 'lycx' })
  delete replies['/queryConfigCodeList']
  expect(await getWebviewUrl({ ...link, code: 2 })).toEqual({ title: '好物', url: '/goods' })
})

test.each([
  ['https://a.example/?id=3&accessToken=secret', 'activity', 'https://a.example/?id=3&accessToken=***'],
  ['https://shop.example.com/#/login?uid=7&ticket=secret', 'hpmm', 'https://shop.example.com/#/login'],
])('the statistics get %s without its secrets', (url, kind, expected) => {
  expect(pageName(url, kind)).toBe(expected)
})
