/*
 * Builds the links that take a resident to the travel, shop and home service partners, with fetch
 * replaced by a table of replies. One part compares the finished addresses, whose encoding differs
 * from partner to partner, and another the body of the request that asked for them. The table is
 * not emptied between tests, so a test that needs a failure has to set it itself.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { useStore } from '@/store'
import { vazivUser2Storage } from '@/utils/common'
import { getDjfwRefererUrl, homeServiceLink } from '@/utils/links/home-service'
import { pageAfterSignIn, partnerWays, reenter } from '@/utils/links/partner-ways'
import { getWebviewUrl } from '@/utils/links/plain-link'
import { shopAt, shopLink } from '@/utils/links/shop'
import { travelAt, travelLink } from '@/utils/links/travel'
import { residentAtHome } from '#unit/resident.ts'

/**
 * The key is the end of the address asked for; an address without an entry is answered with status
 * 500.
 */
const replies: Record<string, unknown> = {}
/**
 * Holds the latest request only, so a test must look at it before asking again.
 */
let lastBody: unknown

beforeEach(() => {
  vi.stubGlobal('fetch', async (address: string, { body }: { body: string }) => {
    lastBody = JSON.parse(body)
    const path = Object.keys(replies).find(name => address.endsWith(name))
    return path ? Response.json(replies[path]) : new Response('', { status: 500 })
  })
  vi.spyOn(console, 'info').mockImplementation(() => {})
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  residentAtHome()
})

// Travel swaps the page inside referer and moves the old page's query behind it: '/route/a?v=1.2'
// becomes '/route/b?id=5' followed by v=1.2, still encoded if it came so. Without a referer to
// replace there is no address. The shop fills only an empty referer, putting its own '/app/#'
// before the page, and the home service adds one at the end.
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

/**
 * The nickname holds a space and an ampersand, which would split the query if it were left bare,
 * and the null referer has to come out as empty text.
 */
const person = { uid: '7', nickname: '小 & 王', money: '5', referer: null, city: '深圳' }
const login = (login_url?: string) => ({ resultCode: '1000', rivarIdaPostData: { login_url, ...person } })

test('each partner gets its login link in its own form', async () => {
  // Only the ampersand is encoded here; the space and the Chinese characters stay.
  const nickname = '小 %26 王'
  const city = encodeURIComponent('深圳')
  const source = encodeURIComponent('禾邻专区')
  const place = { longitude: '', latitude: '' }

  // The home service takes its address from this reply and the person from the next one, whose
  // login_url is undefined.
  replies['/queryConfigInf'] = { login_url: '/home?from=app' }
  replies['/qryRivarIdaLogin'] = login()
  expect(await homeServiceLink()).toBe(`/home?from=app&uid=7&nickname=${nickname}&city=${city}&sourcePage=${encodeURIComponent('到家服务')}`)
  expect((await partnerWays.homeService.fromBanner('/a?b=1', ''))?.url).toBe(`/home?from=app&uid=7&nickname=${nickname}&referer=/a?b=1&city=${city}`)

  replies['/qryWenLvLogin'] = login('/travel')
  // The callback is handed the partner's own referer, which is empty here, so only '?v=1.2' is
  // left of it.
  expect(await travelLink(proposed => `${proposed}?v=1.2`)).toBe(`/travel?uid=7&nickname=${nickname}&money=5&referer=?v=1.2&city=深圳`)

  replies['/qryBuyBuyLogin'] = login('/shop/#/login?a=1')
  expect(await shopLink({ place })).toBe(
    `/shop/#/login?a=1&uid=7&nickname=${nickname}&money=5&referer=&city=深圳&longitude=&latitude=&sourcePage=${source}&toviType=home`)
  // The banner link uses the older escape form, %u6DF1 instead of UTF-8 bytes, and leaves out the
  // place.
  expect((await partnerWays.shop.fromBanner('/a?b=1', ''))?.url).toBe(
    `/shop/#/login?a=1&uid=7&nickname=${escape(person.nickname)}&money=5&referer=/a%3Fb%3D1&city=%u6DF1%u5733&sourcePage=${escape(source)}&toviType=home`)
  expect(await pageAfterSignIn('hpmm', '/pages/cart')).toMatchObject({
    goback: 'hpmm',
    url: expect.stringMatching(/&city=深圳&longitude=&latitude=&sourcePage=.*&toviType=home&referer=%2Fshop%2F%23%2Fpages%2Fcart$/),
  })
  // An ampersand that is already encoded must not be encoded twice: %26 stays %26 and does not
  // become %2526.
  expect((await pageAfterSignIn('hpmm', '/g?a=1%26b=2'))?.url).toMatch(/%23%2Fg%3Fa%3D1%26b%3D2$/)
})

const resident = { phone: '13800000001', service_id: 561, is_login: 1 }

// The whole body is compared, so a field too many fails as well. Travel is asked with the cust_id,
// the shop and the home service with the token, and travel after a sign-in with both. The home
// button sends serviceId in another spelling and says nothing of the person.
test.each([
  ['the shop\'s advertisement', () => partnerWays.shop.fromBanner('/a', ''), { functionId: '2', ...resident, token: 'secret' }],
  ['the travel advertisement', () => partnerWays.travel.fromBanner('/a', ''), { functionId: '1', ...resident, cust_id: 42 }],
  ['the home service\'s advertisement', () => partnerWays.homeService.fromBanner('/a', ''), { functionId: '2', ...resident, token: 'secret' }],
  ['the shop after a sign-in', () => pageAfterSignIn('hpmm', '/a'), { functionId: '3', ...resident, token: 'secret' }],
  ['travel after a sign-in', () => pageAfterSignIn('lycx', '/a'), { functionId: '1', ...resident, token: 'secret', cust_id: 42 }],
  ['the shop\'s home button', () => reenter('hpmm', '', '/a'), { path: '/a', thirdPathTypeCode: '2', serviceId: 561 }],
])('%s says who asks in its own fields', async (_, ask, body) => {
  // Stores the customer number 42 that the travel requests are expected to carry.
  vazivUser2Storage({ cust_id: 42, contact: resident.phone })
  await ask()
  expect(lastBody).toEqual(body)
})

test('a guest has no estate; only travel\'s sign-in says so with "-1"', async () => {
  useStore().logoutClear()
  await shopLink()
  // For a guest the phone and service_id are missing altogether, not sent empty.
  expect(lastBody).toEqual({ functionId: '3', token: '', is_login: 0 })
  await pageAfterSignIn('lycx', '/a')
  expect(lastBody).toMatchObject({ service_id: '-1' })
})

test('without a login there is no link, and never half of one', async () => {
  // Three ways to fail: a configuration without an address, a result code other than 1000, and a
  // request that is answered with status 500.
  replies['/queryConfigInf'] = {}
  replies['/qryWenLvLogin'] = { resultCode: 1001 }
  delete replies['/qryBuyBuyLogin']
  expect([await homeServiceLink(), await travelLink('/a'), await shopLink()]).toEqual([undefined, undefined, undefined])
})

test('a partner\'s plain link is looked up in the numbering of whoever is asked', async () => {
  const link = { path: '/goods', title: '好物' }
  replies['/queryConfigCodeList'] = replies['/queryThirdPageLoginByCrmeb'] = { code: 1000, result: '/goods?uid=7' }
  // Without a numbering the code 2 means hpmm, in that of the mall it means lycx. If the lookup
  // fails, the plain path itself becomes the url and no webviewType is given.
  expect(await getWebviewUrl({ ...link, code: '2' })).toEqual({ title: '好物', url: '/goods?uid=7', plain: '/goods', webviewType: 'hpmm' })
  expect(await getWebviewUrl({ ...link, code: 2, numbering: 'mall' })).toMatchObject({ webviewType: 'lycx' })
  delete replies['/queryConfigCodeList']
  expect(await getWebviewUrl({ ...link, code: 2 })).toEqual({ title: '好物', url: '/goods' })
})
