/*
 * Covers the start of the app: the advertisement, the check of the version, the menu that makes up
 * the tabs, and what comes above them. Replies are changed, held or cut off before
 * `page.goto('/')`, because the start sends its requests at once and partly side by side. Where a
 * test needs a sign-in or tabs kept from before, it opens a page first and then starts again.
 * Countdowns and time limits run on a clock that the test moves where the exact moment matters.
 * The server's log of exposures and clicks tells whether an advertisement was shown or used.
 */
import type { Page } from '@playwright/test'
import { answer, bodies, button, changeReply, control, expect, hold, onTop, open, openAbove, people, test, toast, top } from './app'

const adPage = 'pages/guide_page/advertising_page'
const tabs = (page: Page) => top(page).getByRole('navigation').getByRole('button')
/**
 * Matches the tab bar's marked button, so it fails as well if two were marked at once.
 */
const onTab = (page: Page, name: string) => expect(tabs(page).and(page.locator('[aria-current]'))).toHaveText(name)

/** What the server has been told of advertisements: 1 an exposure, 2 a click. */
const adLog = async (page: Page) =>
  (await bodies(page, '/custAdLogExposureClickLog/o2o/mobile/add')).filter(one => one.custAdId === 3001).map(one => one.adSumType)

/** Lays fields over the first record of a reply's `result`. */
const change = (page: Page, path: string, fields: object) => changeReply(page, path, ({ result, ...reply }) =>
  ({ ...reply, result: Array.isArray(result) ? [{ ...result[0], ...fields }] : { ...result, ...fields } }))
const changeAd = (page: Page, fields: object) => change(page, '/getAdsByLocation', fields)

test('the advertisement counts down, then the tabs of the server\'s menu are there', async ({ page }) => {
  await page.clock.install({ time: 0 })
  // From here on time stands still until the test moves it, so no step of the countdown can slip
  // by unseen.
  await page.clock.pauseAt(1000)
  await page.goto('/')
  // Three seconds are counted down, then the label stands without a number for one more step
  // before the tabs appear.
  for (const text of ['跳过3', '跳过2', '跳过1', '跳过']) {
    await expect(page.getByRole('button', { name: '跳过' })).toHaveText(text)
    await page.clock.runFor(1000)
  }
  await onTab(page, '禾邻专区')
  await expect(tabs(page)).toHaveText(['禾邻专区', '到家服务', '开门', '物业服务', '我的'])

  await page.goBack()
  await expect(toast(page)).toHaveText('再按一次退出应用')
})

test('the home tab asks for its content beside the advertisement, and only again for what has failed', async ({ page }) => {
  // Counts the requests for two parts of the home tab; a further request to either would make its
  // number 2.
  const asked = () => Promise.all(['/mobileNoticeListQuery', '/queryPorcelainModelNew'].map(async path => (await bodies(page, path)).length))
  await page.clock.install({ time: 0 })
  await page.clock.pauseAt(1000)
  // Waiting starts before the page is opened, as the request may fail during the start.
  const lost = page.waitForEvent('requestfailed')
  await page.route('**/querySelectedCommoditiesList', request => request.abort(), { times: 1 })
  await page.goto('/')
  // The clock is stopped, so each look has to move it on by 100 ms itself, or the requests would
  // never become due.
  const askedLater = () => page.clock.runFor(100).then(asked)
  await expect.poll(askedLater).toEqual([1, 1])
  await lost

  await page.getByRole('button', { name: '跳过' }).click()
  await expect(top(page).getByRole('region', { name: '活动专区' })).toBeVisible()
  await expect(top(page).locator('.goods-card').first()).toBeVisible()
  // The goods came with a second request, as the first was cut off. The two parts that had arrived
  // were not asked for again.
  expect(await asked()).toEqual([1, 1])
})

test('a tapped advertisement opens its target above the tabs', async ({ page }) => {
  await open(page, '/pages/vaziv/mine', people.owner)
  await page.goto('/')
  await page.getByRole('button', { name: '春日社区集市' }).click()
  await onTop(page, 'page_activity/myActivity')
  expect(await adLog(page)).toEqual([1, 2])
  await page.goBack()
  await onTab(page, '禾邻专区')
})

test('a partner who answers late doesn\'t cover what was opened meanwhile', async ({ page }) => {
  await changeAd(page, { gotoCd: '40', bannerJumpPositionCd: 20, h5LinkUrl: '/spring' })
  // The partner's sign-in is what the tap waits for. While it is held, the start goes on to the
  // tabs and another page is opened.
  const release = await hold(page, '/qryWenLvLogin')
  await page.goto('/')
  await page.getByRole('button', { name: '春日社区集市' }).click()
  await onTab(page, '禾邻专区')
  await openAbove(page, '/pages/login/login')
  await page.clock.install()
  release()
  await page.waitForResponse(/qryWenLvLogin/)
  // Lets two seconds pass at once, in which a late target would have had time to open.
  await page.clock.runFor(2000)
  await onTop(page, 'pages/login/login')
})

test('a skipped one opens nothing and counts no click', async ({ page }) => {
  await page.goto('/')
  await page.getByRole('button', { name: '跳过' }).click()
  await onTab(page, '禾邻专区')
  // The exposure is logged, but skipping must not be taken for a tap on the picture.
  expect(await adLog(page)).toEqual([1])
})

test('only the gesture that the advertisement names opens it; the tab that it leads to is highlighted', async ({ page }) => {
  await changeAd(page, { interactiveWayCd: '30', appLinkUrl: '/pages/vaziv/mine' })
  await page.goto('/')
  await page.getByRole('button', { name: '春日社区集市' }).click()
  // This advertisement wants a swipe, so the tap before has left it open.
  await onTop(page, adPage)

  const touch = await page.context().newCDPSession(page)
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...heights: number[]) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints: heights.map(y => ({ x: 180, y })) })
  await send('touchStart', 500)
  await send('touchMove', 440)
  // The finger has gone up by 60 px and comes back to 10 px below its start height of 500. The
  // swipe counts although its end lies so near its beginning.
  await send('touchMove', 490)
  await send('touchEnd')
  await onTab(page, '我的')
  expect(await adLog(page)).toEqual([1, 2])
})

test('who waits for the app\'s own code sees its icon, without a further request, and after 20 s a way to try again', async ({ page }) => {
  let hangs = true
  // Returning without an answer leaves the request open, which is a network that neither delivers
  // nor fails. Once `hangs` is false, new requests go through.
  await page.route(/\/(assets\/.*\.js|static\/.*)$/, route => (hangs ? undefined : route.fallback()))
  // The load event would not come while the scripts hang, so the test goes on as soon as the
  // document begins to arrive.
  await page.goto('/', { waitUntil: 'commit' })
  await expect(page.getByRole('img', { name: '禾邻管家' })).toBeVisible()

  const retry = page.getByText('连接服务器超时，点击屏幕重试')
  await expect(retry).toBeHidden()
  // The way to try again appears by an animation with a delay. Ending it here spares the real 20
  // seconds.
  await retry.evaluate(button => button.getAnimations().forEach(one => one.finish()))
  hangs = false
  await retry.click()
  await onTop(page, adPage)
})

test('a server that was away is found again without a reload', async ({ page }) => {
  await page.route('**/riru-dare/**', request => request.abort())
  await page.goto('/')
  await expect(toast(page)).toHaveText('网络异常,请重新打开APP')
  // No reload follows: the app has to ask again of its own accord.
  await page.unroute('**/riru-dare/**')
  await onTab(page, '禾邻专区')
})

test('the tabs of last time open without a network, and fill by themselves once it is back', async ({ page }) => {
  await page.route('**/icons/**', request => request.abort()) // from the first visit on, or the browser would have kept them
  // This visit stores the menu, from which the tabs are drawn without a network.
  await open(page, '/pages/vaziv/mine', people.owner)
  await page.route(/\/(riru-dare|web-\w+)\//, request => request.abort())
  await page.goto('/')
  await onTab(page, '禾邻专区')
  const icon = button(page, '访客预约').getByRole('presentation')
  // A picture that failed to load counts as complete too; its natural width of 0 gives it away.
  const isShown = () => icon.evaluate((picture: HTMLImageElement) => picture.complete && picture.naturalWidth > 0)
  await expect(top(page).getByText('点击重试')).toBeVisible()
  expect(await isShown()).toBe(false)

  await page.unrouteAll()
  // The requests were cut off by routes, so the browser itself was never offline and wouldn't send
  // this event.
  await page.evaluate(() => dispatchEvent(new Event('online')))
  await expect(top(page).getByRole('region', { name: '活动专区' })).toBeVisible()
  await expect(top(page).locator('.goods-card').first()).toBeVisible()
  await expect(top(page).locator('.carousel button').first()).toBeVisible()
  await expect.poll(isShown).toBe(true)
})

test('neither a refused menu, entries that lead nowhere nor a damaged store keep the start hanging', async ({ page }) => {
  const menu = '/queryCustAppPrivilege'
  await page.clock.install()
  await page.addInitScript(() => {
    // Each value is valid JSON but not what the app expects, down to a null among a tab's
    // children.
    const stored = { userInfo: null, project: null, menuList: [{ privilegeCode: 'tab_home', children: [null] }], arguments: {} }
    for (const [key, value] of Object.entries(stored)) localStorage.setItem(`app.vaziv.${key}`, JSON.stringify(value))
  })
  await answer(page, '/getAdsByLocation', { code: 1000, result: [] })
  await change(page, '/queryAppVersion', { latestAppVersion: 1, latestAppMust: 0 })
  await answer(page, menu, { code: 1001, message: '系统繁忙' }, 2) // beside the advertisement, and by the router
  await page.goto('/')
  await expect(toast(page)).toHaveText('网络异常,请重新打开APP')

  // The first entry loses its path and a null follows it, so the start must pass over both and
  // land on the second real tab.
  await changeReply(page, menu, ({ result: [first, ...others] }) => ({ code: 1000, result: [{ ...first, privilegePath: null }, null, ...others] }))
  // Jumps over the wait before the next attempt at the menu.
  await page.clock.fastForward(5000)
  await onTab(page, '到家服务')
})

test('a jolt before the advertisement has come doesn\'t use up its shake', async ({ page }) => {
  // A plain event with the field laid over it. A sideways acceleration of 15 is enough to count as
  // a shake.
  const shake = () => page.evaluate(() => dispatchEvent(Object.assign(new Event('devicemotion'), { accelerationIncludingGravity: { x: 15 } })))
  await page.clock.install({ time: 0 })
  await page.clock.pauseAt(1000)
  await changeAd(page, { interactiveWayCd: '20' })
  const release = await hold(page, '/getAdsByLocation')
  await page.goto('/')
  await onTop(page, adPage)
  // The page is open but its advertisement isn't there yet, so this shake has nothing to open.
  await shake()
  release()
  await expect(page.getByRole('button', { name: '跳过' })).toBeVisible()
  await shake()
  // One exposure and one click: the second shake works, and the first has not been counted.
  await expect.poll(() => adLog(page)).toEqual([1, 2])
})

test('on an iPhone, which tells of no shake unasked, a tap opens what a shake would', async ({ page }) => {
  // The presence of this function is how an iPhone's browser shows that motion needs permission.
  // As it is refused, no shake can be noticed.
  await page.addInitScript(() => Object.assign(DeviceMotionEvent, { requestPermission: async () => 'denied' }))
  await changeAd(page, { interactiveWayCd: '20', appLinkUrl: '/pages/vaziv/mine' })
  await page.goto('/')
  await page.getByRole('button', { name: '春日社区集市' }).click()
  await onTab(page, '我的')
})

test('neither an advertisement nor a version that doesn\'t come keeps anybody waiting', async ({ page }) => {
  // Neither this reply nor the next is released, so the app must go on by its own time limits.
  await hold(page, '/getAdsByLocation')
  await hold(page, '/queryAppVersion')
  await page.goto('/')
  await onTab(page, '禾邻专区')
})

test('a version that no longer works stops for the update, also who has tabs of last time and a slow network', async ({ page, context }) => {
  // Leaves a stored menu behind. With it the app could open its tabs at once, and must still wait
  // for the version.
  await open(page, '/pages/vaziv/mine', people.owner)
  await control(page, 'version', { latest: '9.1.0', must: '9.0.0' })
  // An empty list means no advertisement, so nothing but the version stands between the start and
  // the tabs.
  await page.route('**/getAdsByLocation', request => request.fulfill({ json: { code: 1000, result: [] } }))
  const release = await hold(page, '/queryAppVersion')
  await page.goto('/')
  await expect(top(page).getByRole('img', { name: '禾邻管家' })).toBeVisible()
  release()
  const dialog = page.getByRole('dialog')
  await expect(dialog).toContainText('9.1.0')
  // Neither a tap beside the dialog nor the back key may get round an update that is required.
  await page.mouse.click(180, 20)
  await page.goBack()
  await expect(dialog).toBeVisible()
  await onTop(page, 'pages/index/index')

  // The download opens in a new window, which has to be waited for before the click that opens it.
  const [opened] = await Promise.all([context.waitForEvent('page'), dialog.getByRole('button', { name: '立即更新' }).click()])
  await expect(opened).toHaveURL(/app_market_download/)
})

test('a newer version is offered once', async ({ page }) => {
  // Without `must` the update is an offer, and the tap beside the dialog closes it for good.
  await control(page, 'version', { latest: '9.1.0' })
  await page.route('**/getAdsByLocation', request => request.fulfill({ json: { code: 1000, result: [] } }))
  await page.goto('/')
  await expect(page.getByRole('dialog')).toContainText('9.1.0')
  await page.mouse.click(180, 20)
  await onTab(page, '禾邻专区')

  await page.reload()
  await onTab(page, '禾邻专区')
})

test('a new customer is invited, above the tab that was asked for', async ({ page }) => {
  // The flag that makes this person a new customer.
  await change(page, '/qryNewCustFlag', { flag: '0' })
  await page.goto('/?as=13800000001')
  await onTab(page, '禾邻专区')
  // The store holds JSON, hence the quotes within the quotes.
  await page.evaluate(() => localStorage.setItem('app.vaziv.index_path', '"/pages/vaziv/property"'))
  await page.goto('/')
  await page.getByRole('button', { name: '跳过' }).click()
  await onTop(page, 'page_invite/invite_user')
  // The invitation lies above the tab that was asked for, so closing it uncovers 物业服务 and not the
  // first tab.
  await page.goBack()
  await onTab(page, '物业服务')
})

test('whoever has closed the app at a sign-in that a page asked for starts on the first tab', async ({ page }) => {
  await open(page, '/pages/base_info/feed_back')
  await top(page).locator('.link-row').first().click()
  // The interrupted page is remembered for after the sign-in. A fresh start must not take it for
  // the tab to begin with.
  await onTop(page, 'pages/login/login')
  await page.goto('/')
  await page.getByRole('button', { name: '跳过' }).click()
  await onTab(page, '禾邻专区')
})

test('the door opens above the current tab, the partner\'s home service as a tab of its own', async ({ page }) => {
  await page.goto('/?open=/pages/vaziv/mine')
  await onTab(page, '我的')
  // Exact, since a name would otherwise match as a part of a longer one too.
  await page.getByRole('button', { name: '开门', exact: true }).click()
  await onTop(page, 'pages/vaziv/open_door')
  // The door is a page above the tabs, so going back leads to the tab that was current and not to
  // the first.
  await page.goBack()
  await onTab(page, '我的')

  await top(page).getByRole('button', { name: '登录/注册' }).click()
  await onTop(page, 'pages/login/login')

  // The menu of this person's estate names the partner's web page.
  await page.goto('/?as=13800000014')
  await tabs(page).filter({ hasText: '到家服务' }).click()
  // The same tab leads to a route of its own here, without a page above the tabs.
  await onTop(page, 'pages/vaziv/travel')
})
