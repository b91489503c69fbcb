/*
 * Runs the app as if inside its Android or iOS shell and checks the calls it makes to native
 * plugins: splash screen, HTTP, status bar and exit. The fake phone has to be installed before the
 * page loads, since the app finds out at its start where it runs. From then on a test plays the
 * native side by sending events, such as the back key or a launch link, and reads back the
 * recorded calls. Where time matters the page's clock is replaced, so that waits can be skipped or
 * held still.
 */
import { answer, button, expect, onTop, open, people, tap, test, toast, top } from './app'
import { callsTo, emit, runOnPhone, showBars } from './fake-phone'
import { chooseFiles } from './files'

const HOME = 'pages/vaziv/commerce'

test('Android: the launch picture goes, requests travel natively, and the back key asks before it quits', async ({ page }) => {
  await runOnPhone(page, 'android')
  await page.clock.install({ time: 0 })
  // Time stands still before the page loads, so the splash screen can be seen to stay until the
  // clock is moved on by a second.
  await page.clock.pauseAt(1000)
  await page.goto('/')
  const skip = page.getByRole('button', { name: '跳过' })
  await expect(skip).toBeVisible()
  expect(await callsTo(page, 'SplashScreen.hide')).toEqual([])
  await page.clock.runFor(1000)
  expect(await callsTo(page, 'SplashScreen.hide')).toHaveLength(1)
  // The headers name the platform: user-type is '30' on Android, and '31' in the iOS test below.
  expect(await callsTo(page, 'CapacitorHttp.request')).toContainEqual(expect.objectContaining({
    url: expect.stringContaining('/getAdsByLocation'),
    headers: expect.objectContaining({ 'user-type': '30', phonemodel: 'Google-Pixel 8' }),
  }))
  expect(await page.evaluate(() => window.standins)).toBeUndefined()

  await skip.click()
  await onTop(page, HOME)
  await emit(page, 'backButton')
  await expect(toast(page)).toHaveText('再按一次退出应用')
  expect(await callsTo(page, 'App.exitApp')).toEqual([])
  // The first press has to be undone in the history before the second counts. Polling by interval
  // is needed because the default waits for animation frames, which the installed clock controls.
  await page.waitForFunction(() => history.state.place === 'app', null, { polling: 20 })
  await emit(page, 'backButton')
  await expect.poll(() => callsTo(page, 'App.exitApp')).toHaveLength(1)
})

test('Android: the launch picture also goes where a launch reply ends the sign-in', async ({ page }) => {
  await runOnPhone(page, 'android')
  // This reply sends the reader to the login page, past the picture that otherwise ends the splash
  // screen.
  await answer(page, '/getAdsByLocation', { code: 9900 })
  await page.goto('/')
  await onTop(page, 'pages/login/login')
  await expect.poll(() => callsTo(page, 'SplashScreen.hide')).not.toEqual([])
})

test('Android: a request that the native side never answers fails after a minute; the back key leaves its page', async ({ page }) => {
  await runOnPhone(page, 'android')
  await page.addInitScript(() => (window.fakePhone.silentOn = '/areaList'))
  await page.clock.install()
  await open(page, '/pages/common/vaziv/select_city', people.owner)
  // The request must be on its way before time is moved, or the minute would pass before its timer
  // had started.
  await expect.poll(() => callsTo(page, 'CapacitorHttp.request')).toContainEqual(expect.objectContaining({ url: expect.stringContaining('/areaList') }))
  const retry = top(page).getByRole('button', { name: '重试' })
  await expect(retry).toBeHidden()
  await page.clock.fastForward(60_000)
  await expect(retry).toBeVisible()
  await emit(page, 'backButton')
  await onTop(page, HOME)
})

test('Android: a video goes to its storage as a file, not as text through the bridge', async ({ page }) => {
  await runOnPhone(page, 'android')
  await open(page, '/page_ugc/postMessage', people.owner)
  await tap(page, '添加视频')
  await chooseFiles(page, () => page.getByRole('button', { name: '从相册选择' }).click(), { name: '1.mp4', mimeType: 'video/mp4', buffer: Buffer.alloc(1000) })
  await expect(button(page, '播放视频')).toBeVisible()
  // The play button shows that the video was taken. Its upload must not be among the native
  // requests.
  expect((await callsTo(page, 'CapacitorHttp.request')).filter(({ url }) => String(url).includes('/object-storage'))).toEqual([])
})

test('Android: page and clock follow the status bar, whose height comes late', async ({ page }) => {
  const clock = async () => (await callsTo(page, 'SystemBars.setStyle')).at(-1)
  await runOnPhone(page, 'android')
  await open(page, HOME, people.owner)
  const estate = top(page).locator('.estate')
  await expect(estate).toBeVisible()
  // Measured before the bars are known, as the base for the shift below.
  const { y } = (await estate.boundingBox())!
  expect(await clock(), 'in a white strip above the page').toEqual({ bar: 'StatusBar', style: 'LIGHT' })

  await showBars(page, { top: 30, bottom: 20 })
  await expect.poll(clock, 'on the blue head').toEqual({ bar: 'StatusBar', style: 'DARK' })
  // The page moves down by exactly the 30 of the top bar; the bottom bar doesn't count here.
  expect((await estate.boundingBox())!.y).toBe(y + 30)
})

test('iOS: a swipe from the left edge leaves a web page that has no title bar and holds back the back key', async ({ page, baseURL }) => {
  await runOnPhone(page, 'ios')
  // The address is encoded so that its own characters can't be taken for parameters of the page
  // around it.
  await open(page, `/pages/common/pv_webview?goback=activity&url=${encodeURIComponent(`${baseURL}/yhxy`)}`, people.owner)
  expect(await callsTo(page, 'SplashScreen.hide'), 'no entry page has taken it away').toHaveLength(1)
  await expect(page.locator('.edge')).toBeVisible()
  expect(await callsTo(page, 'CapacitorHttp.request')).toContainEqual(expect.objectContaining({ headers: expect.objectContaining({ 'user-type': '31' }) }))

  // Real touch input goes in through the browser's debugging protocol, which Playwright offers
  // only for Chromium.
  const screen = await page.context().newCDPSession(page)
  // Starts 4 pixels from the left edge and drifts down by 10, as a thumb does. Ending at 40 is a
  // move of 36 and too short to leave; ending at 160 is 156 and enough.
  async function swipe(to: number) {
    await screen.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: 4, y: 400 }] })
    await screen.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [{ x: to, y: 410 }] })
    await screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  }
  await swipe(40)
  await onTop(page, 'pages/common/pv_webview')
  await swipe(160)
  await onTop(page, HOME)
  await expect(page.locator('.edge')).toHaveCount(0)
})

test('a launch link leads to its page, at the start and while the app runs', async ({ page }) => {
  const INVITATION = 'page_invite/invite_user'
  await runOnPhone(page, 'android', 'tqowner://invitecode=AB12CD')
  await page.goto(`/?as=${people.owner}`)
  await onTop(page, INVITATION)
  // A single press must reach the home page; a second copy of the invitation would still be in the
  // way.
  await emit(page, 'backButton')
  await onTop(page, HOME) // it opened once, though it came both as an event and as an answer
  await emit(page, 'appUrlOpen', { url: 'tqowner://invitecode=EF34GH' })
  await onTop(page, INVITATION)
})
