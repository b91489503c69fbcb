/*
 * Checks web pages that are opened by a link in a browser: the download page and its log of taps,
 * the links for phone brands, the sign-up for a conference and two layouts for Mother's Day. What
 * the download page offers depends on the browser, so the WeChat test sets its own user agent.
 * Requests are read back from the demo server as whole lists, which shows a missing or doubled
 * request as well as a wrong one.
 */
import type { Page } from '@playwright/test'
import { answer, bodies, button, cutReply, expect, fail, link, openWeb, people, received, test, toast, top } from './app'

const DOWNLOAD = '/page_download/app_market_download'
const LOG = '/insertCustomerOperationLog'
const ANDROID = 'Mozilla/5.0 (Linux; Android 13; Phone) AppleWebKit/537.36 Chrome/120.0 Mobile Safari/537.36'

const ways = (page: Page) => top(page).locator('a, button')
/**
 * Compares the full list, so a caller names the operations since the start and not just the
 * latest: 12 with [2, 5] stands for two bodies, both with moduleId 12.
 */
const logged = (page: Page, moduleId: number | null, operations: number[]) =>
  expect.poll(() => bodies(page, LOG)).toEqual(operations.map(operationId => ({ moduleId, operationId })))

/** Collects where the page sends the browser from now on, and how. */
async function watchLeaving(page: Page) {
  // The handle points to an array that lives in the page, and jsonValue reads its content at the
  // time of the call. It is lost with the document, so watching starts after the page has opened.
  const left = await page.evaluateHandle(() => {
    const seen: string[] = []
    // Object() returns the same object typed as any, so `navigation` needs no type here. The event
    // fires before the browser leaves, which catches an address such as appmarket: that it may be
    // unable to open.
    Object(window).navigation.addEventListener('navigate', (event: Event) => {
      seen.push(`${Object(event).navigationType} ${Object(event).destination.url}`)
    })
    return seen
  })
  return () => left.jsonValue()
}

test.describe('inside WeChat on Android', () => {
  test.use({ userAgent: `${ANDROID} MicroMessenger/8.0` })

  test('the market is refused, the package downloads, and every tap is logged', async ({ page }) => {
    // The digits at the front count: 12abc is logged as 12. In the desktop test abc is logged as
    // null and a missing moduleId as 0.
    await openWeb(page, `${DOWNLOAD}?moduleId=12abc`)
    await expect(ways(page)).toHaveText(['IOS版本下载', '华为版本下载', '普通下载'])
    await logged(page, 12, [2])
    const left = await watchLeaving(page)
    await button(page, '华为版本下载').click()
    await expect(toast(page)).toHaveText('请在浏览器打开网页下载')
    expect(await left()).toEqual([])
    await logged(page, 12, [2, 5])

    // The wait starts before the click, or the download could begin with nobody listening.
    const download = page.waitForEvent('download')
    await link(page, '普通下载').click()
    expect((await download).suggestedFilename()).toBe('heling.apk')
    await logged(page, 12, [2, 5, 3])
    // One Exposure for opening the page, then a Click for each of the two taps, the refused one
    // included.
    await expect.poll(() => bodies(page, '/clickNum'))
      .toEqual(['Exposure', 'Click', 'Click'].map(kind => ({ version: '1-4', type: `activeDownloadAPPH5${kind}`, timeValue: 0, userName: '' })))
    expect(await (await page.request.get('/__demo/')).text()).toContain('<td>12</td><td>3 普通下载</td>')
  })
})

test('a desktop browser gets the two stores, which open without the log too', async ({ page }) => {
  await openWeb(page, `${DOWNLOAD}?moduleId=abc`)
  await expect(ways(page)).toHaveText(['IOS版本下载', '华为版本下载'])
  await logged(page, null, [2])
  // From here the log answers with errors, and the store has to open all the same.
  await fail(page, LOG, 9)
  await link(page, 'IOS版本下载').click()
  await expect(page).toHaveTitle('App Store')
  await expect.poll(async () => (await bodies(page, LOG)).at(-1)).toEqual({ moduleId: null, operationId: 4 })

  await openWeb(page, DOWNLOAD)
  const left = await watchLeaving(page)
  await button(page, '华为版本下载').click()
  expect(await left()).toEqual(['replace appmarket://details?id=com.example.heling'])
  await expect.poll(() => bodies(page, LOG)).toContainEqual({ moduleId: 0, operationId: 5 })
})

test('the detail page has a plain link for each brand', async ({ page }) => {
  await openWeb(page, '/page_download/app_market_detail')
  const targets = { 华为: '/downloads/heling.apk', 小米: '/stores/xiaomi', oppo: '/stores/baidu', vivo: '/stores/vivo', 其他: '/downloads/heling.apk' }
  for (const [brand, target] of Object.entries(targets)) await expect(link(page, `${brand}手机下载`)).toHaveAttribute('href', target)
})

test('a burst of taps signs a company up for the conference once, and again after a lost reply', async ({ page }) => {
  const SIGN_UP = '/addConferee'
  const name = top(page).getByPlaceholder('请输入贵司名称')
  // The three clicks run in one go inside the browser, so no reply can arrive between them.
  // Separate clicks from the test would leave time for one and prove less.
  const tapThrice = () => button(page, '立即参与').evaluate((element: HTMLElement) => [1, 2, 3].forEach(() => element.click()))
  await openWeb(page, '/page_activity_topic/activity_conference')

  await answer(page, SIGN_UP, { code: 1001, message: '报名已截止' })
  await tapThrice()
  await expect(toast(page)).toHaveText('报名已截止')
  await name.fill('青禾家政')
  await cutReply(page, SIGN_UP)
  await tapThrice()
  await expect(toast(page)).toHaveText('没有收到回复，请重新提交')
  await tapThrice()
  await expect(toast(page)).toHaveText('您已提交成功')
  await expect(name).toHaveValue('青禾家政')
  // Nine clicks make three requests, one for each burst: the refused one with an empty name, the
  // one whose reply was lost, and the one sent again.
  expect(await bodies(page, SIGN_UP)).toEqual([{ name: '' }, { name: '青禾家政' }, { name: '青禾家政' }])
})

test('the layouts of Mother\'s Day have no controls, ask nothing and leave a stored sign-in alone', async ({ page }) => {
  await page.goto(`/tq-vaziv/?as=${people.owner}#/page_activity_topic/dial`)
  await expect(top(page).getByRole('img')).toBeVisible()
  const token = () => page.evaluate(() => localStorage['web.vaziv.accessToken'])
  const before = { token: await token(), requests: await received(page, '/*') }
  // Without a stored token the comparison at the end would hold for two missing values and prove
  // nothing.
  expect(before.token).toBeTruthy()

  for (const [route, bars] of [['MotherSDayIndex', 0], ['MotherSDayHome', 1]] as const) {
    await openWeb(page, `/page_activity_topic/${route}`)
    await expect(top(page).getByRole('img', { name: '感恩母亲节' })).toBeVisible()
    await expect(top(page).getByRole('heading', { name: '5.12母亲节' })).toHaveCount(bars)
    // Links and buttons inside the title bar are left out of the count, since the second layout
    // has a bar.
    await expect(top(page).locator(':is(a, button):not(.nav-bar *)')).toHaveCount(0)
  }
  expect({ token: await token(), requests: await received(page, '/*') }).toEqual(before)
})
