/*
 * Drives the request functions against a mocked network and reads the effects in three places:
 * what the call resolves or rejects with, what reached the mock, and how toast, page and token
 * stand afterwards. A test usually sets the coming reply first, then sends, then compares. Store,
 * pages and network are shared between tests, so they are set up anew before each one.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { buildAddress, get, post, sentLength, upload } from '@/config/request'
import { settings } from '@/config/settings'
import { device } from '@/shell/device'
import { feedback, showModal } from '@/shell/feedback'
import { pages, reLaunch, useRoutes } from '@/shell/navigation'
import { readRoutes } from '@/shell/routes'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import { network, newNetwork, reply } from '#unit/network.ts'

/**
 * Needs a request to have been made, and one whose body, if it has any, is JSON: an upload's form
 * would fail in the parse. The base address is cut off, which leaves path and query to compare.
 */
const lastRequest = () => {
  const [address, { headers, body } = {}] = network.mock.lastCall!
  return { path: String(address).replace(settings.baseUrl, ''), header: headers as Record<string, string>, body: body && JSON.parse(String(body)) }
}

// Starting on the home page matters: only then does finding the login page in front prove that the
// request moved there.
beforeEach(() => {
  newNetwork()
  setActivePinia(createPinia())
  useRoutes(readRoutes({ 'pages/login': { login: '' }, area: { home: '' } }))
  reLaunch('/area/home')
})

const signedIn = () => useStore().setAccessToken('secret-token')
const onLoginPage = () => pages()[0].route === 'pages/login/login'

test('a query is written as the server reads it', () => {
  // Null drops the key, while an empty string stays as "b=". A list repeats its key with brackets,
  // an object becomes JSON, and the fragment "#top" is cut off.
  expect(buildAddress('a/b#top', { a: null, b: '', c: [1, 2], d: 'x y&z:,$', e: { f: 1 } }))
    .toBe(`${settings.baseUrl}/a/b?b=&c[]=1&c[]=2&d=x+y%26z:,$&e=%7B%22f%22:1%7D`)
  // A full address keeps its own host, and its query is continued with "&" instead of a second
  // "?".
  expect(buildAddress('https://other.example/a?x=1', { y: 2 })).toBe('https://other.example/a?x=1&y=2')
})

// The columns are the case, the reply, whether somebody is signed in beforehand, the toast
// expected, and whether the caller still receives the body. Only the result_code form resolves
// with undefined.
test.each<[string, unknown, boolean, string, boolean]>([
  ['a sign-in elsewhere, older services', { result_code: 8888 }, false, '您的帐号在另一地点登录，已被迫下线！', false],
  ['a sign-in elsewhere', { code: '8888' }, true, '您的帐号在另一地点登录，已被迫下线！', true],
  ['an expired sign-in', { code: 9900 }, true, '用户未登陆或登陆信息失效,请重新登陆！', true],
  ['an expired sign-in of somebody who is signed out', { code: '9900' }, false, '', true],
  ['a sign-in that the server no longer takes', { code: 9901, message: '请重新登录' }, true, '请重新登录', true],
])('%s ends in the login page', async (_, body, withToken, message, hasBody) => {
  if (withToken) signedIn()
  // A dialog is left open on purpose. The move to the login page has to settle its promise with
  // false, or the await further down would never end.
  const question = showModal({ content: '?' })
  reply(body)
  expect(await post('/x')).toEqual(hasBody ? body : undefined)
  expect(await question, 'closes with its page').toBe(false)
  expect([feedback.toast, onLoginPage(), useStore().accessToken, storage.get('accessToken')]).toEqual([message, true, '', ''])
})

test('a late reply neither ends a newer sign-in nor opens the login page anew', async () => {
  signedIn()
  reply({ code: 9900 })
  // Not awaited yet, so the token changes while the request is under way. The code 9900 then
  // concerns the earlier token and must leave "newer" alone.
  const late = post('/x')
  useStore().setAccessToken('newer')
  await late
  expect([useStore().accessToken, onLoginPage()]).toEqual(['newer', false])

  reply({ code: 9900 })
  const later = post('/x')
  useStore().logoutClear()
  await later
  expect(onLoginPage()).toBe(false) // who has signed out may look around as a guest

  // The extra parameter marks this very page. Had the reply opened the login page again, "typed"
  // would be gone from its address.
  reLaunch('/pages/login/login', { typed: 1 })
  reply({ code: 9900 })
  await post('/x')
  expect(pages()[0].address).toContain('typed')
})

test('the reply to a record that nobody reads ends no sign-in', async () => {
  signedIn()
  reply({ code: 9900 })
  // With low priority the same code 9900 changes neither token nor page.
  await post('/x', {}, { priority: 'low' })
  expect([useStore().accessToken, onLoginPage()]).toEqual(['secret-token', false])
})

test('other codes reach the page, also one that only looks alike', async () => {
  signedIn()
  // In the table above, 9901 is a number and comes with a message. Here it is a string without
  // one, and is handed to the caller untouched.
  reply({ code: '9901' })
  expect(await post('/x')).toEqual({ code: '9901' })
  expect(onLoginPage()).toBe(false)
})

test('a gateway\'s error page resolves with no value, a bad status rejects', async () => {
  reply('<!DOCTYPE html PUBLIC "-//W3C//DTD XHTML 1.0 Transitional//EN">')
  expect(await get('/x')).toBeUndefined()
  reply({ message: 'down' }, 500)
  await expect(get('/x')).rejects.toMatchObject({ status: 500, data: { message: 'down' } })
  // Neither the error page nor the status 500 shows a toast by itself; telling the user is left to
  // the caller.
  expect(feedback.toast).toBe('')
})

test('the enterprise chat client’s marks belong to one request, which names the estate chosen there', async () => {
  signedIn()
  const header = { apitype: 'qw', addtype: 'web-wechat' }
  storage.set('weComuserId', 'wang')
  storage.set('logserviceId', 42)
  // A Response body can be read only once, so the three requests below need a new Response each,
  // not one shared object.
  network.mockImplementation(async () => new Response('{}'))
  await post('/web-wechat/a', { serviceId: 5 }, { header })
  expect(lastRequest().body).toEqual({ serviceId: 5 })
  // With no serviceId in the body, the stored 42 goes into the query. The call before had its own
  // 5, and that body went out unchanged.
  await post('/web-wechat/a', {}, { header })
  expect(lastRequest()).toMatchObject({ path: '/web-wechat/a?serviceId=42', header: { apitype: 'qw', 'user-type': '14', deviceType: '14' } })
  // Sent without the special header, to show that the marks of the two calls before do not stick:
  // user-type is 21 again and apitype is absent.
  await post('/b')
  expect(lastRequest().header).toMatchObject({ token: 'secret-token', 'user-type': '21' })
  expect(lastRequest().header).not.toHaveProperty('apitype')
})

test('without a user of the enterprise chat client such a request stays on the phone and ends the sign-in', async () => {
  vi.useFakeTimers()
  signedIn()
  await expect(post('/web-wechat/a', {}, { header: { apitype: 'qw' } })).rejects.toThrow()
  // Moves the faked clock on by a second without waiting, so that what the failed request
  // scheduled within that time has run before the page is checked. No network call may have
  // happened.
  vi.advanceTimersByTime(1000)
  vi.useRealTimers()
  expect([network.mock.calls.length, feedback.toast, onLoginPage()]).toEqual([0, '您的登录信息已过期，请重新登录', true])
})

// Text that is no JSON, even an empty one, rejects by default. With plainText the same text is the
// result.
test.each(['<html>系统维护中</html>', ''])('the reply %j is a failed request, unless the endpoint answers plain text', async text => {
  reply(text)
  await expect(post('/x')).rejects.toThrow('no JSON')
  reply(text)
  expect(await post('/x', {}, { plainText: true })).toBe(text)
})

test('an upload leaves its content type to the browser', async () => {
  // A multipart body can only be read with the boundary that the browser itself puts into the
  // content type. A caller's value lacks it, so that header is dropped while "mark" goes through.
  await upload('/x', { file: new Blob(['a']), header: { 'content-type': 'multipart/form-data', mark: '1' } })
  const headers = new Headers(network.mock.lastCall![1]!.headers)
  expect([headers.get('content-type'), headers.get('mark')]).toEqual([null, '1'])
})

// On android the two Chinese characters and the space turn into one underscore each, which gives
// "___1.pdf"; on the web the name stays.
test.each([['web', '上门 1.pdf'], ['android', '___1.pdf']] as const)('on %s a file is uploaded as "%s"', async (platform, name) => {
  vi.spyOn(device, 'platform', 'get').mockReturnValue(platform)
  await upload('/x', { file: new File(['a'], '上门 1.pdf') })
  expect(network.mock.lastCall![1]!.body).toSatisfy((form: FormData) => (form.get('file') as File).name === name)
})

test('null fields read as missing, unless the endpoint keeps them', async () => {
  const body = { name: null, rows: [{ id: 0, note: null }], text: '' }
  reply(body)
  // The strict comparison matters: toEqual would also accept a key that is present but undefined.
  // Zero and the empty string are values and stay.
  expect(await post('/x')).toStrictEqual({ rows: [{ id: 0 }], text: '' })
  reply(body)
  expect(await post('/x', {}, { keepNulls: true })).toStrictEqual(body)
})

test('a null row is dropped from a list of records; where places count nothing moves up', async () => {
  const rows = [null, { id: 1 }]
  // Four lists with a null at the front: "rows" holds plain records, "spots" is named in placed,
  // "table" holds lists, and "amounts" holds numbers.
  reply({ rows, spots: rows, table: [null, [null, { id: 2 }]], amounts: [null, 5] })
  const { rows: left, ...others } = await post<{ rows: object[] }>('/x', {}, { placed: ['spots'] }) ?? { rows: [] }
  expect(left).toStrictEqual([{ id: 1 }])
  // One row is left, yet sentLength still tells the 2 that the server sent.
  expect(sentLength(left)).toBe(2)
  // Where position counts, a null is filled and not removed: with {} for a record, with [] for a
  // row of a table. Among numbers it stays null.
  expect(others).toStrictEqual({ spots: [{}, { id: 1 }], table: [[], [{}, { id: 2 }]], amounts: [null, 5] })
  reply({ rows })
  // Even keepNulls, which spares null fields, drops a null row from a list of records.
  expect(await post('/x', {}, { keepNulls: true })).toStrictEqual({ rows: [{ id: 1 }] })
})
