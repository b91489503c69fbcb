/*
 * Checks the frame around the pages: the stack of open pages, the back key, focus, loading and
 * renewal of the app's code, and addresses from outside. Pages are opened by a tap, by an address
 * or through `window.standins`, and `top(page)` is the one that the user can reach. Several tests
 * replace the answers to the app's own script requests, to play a slow network or a newer version.
 * Where a step reloads the document, the wait for it starts together with the click, since a load
 * that ends sooner would be missed.
 */
import type { Page } from '@playwright/test'
import {
  answer, answerDialog, backKey, bodies, button, control, cutReply, expect, field, hold, inside, onTop, open, openAbove, openWeb, people, stored, tap, test,
  toast, top,
} from './app'

test('a covered page keeps its scroll place, and the browser\'s back button is the phone\'s back key', async ({ page }) => {
  await open(page, '/page_myService/myService', '13800000001')
  // The panel itself scrolls, not the window, so its own `scrollTop` has to survive while another
  // page covers it.
  const list = top(page).getByRole('tabpanel').first()
  const scrollTop = () => list.evaluate(panel => panel.scrollTop)
  await expect(top(page).getByText('报事报修').first()).toBeVisible()
  await list.evaluate(panel => panel.scrollTo(0, 300)) // a wheel does nothing on a busy machine
  expect(await scrollTop()).toBe(300)
  await openAbove(page, '/pages/login/login')
  await backKey(page)
  await onTop(page, 'page_myService/myService')
  expect(await scrollTop()).toBe(300)
  // The first press closes the service page; the second finds a tab with nothing above it, and
  // brings the hint instead of leaving.
  await backKey(page)
  await backKey(page)
  await expect(toast(page)).toHaveText('再按一次退出应用')
})

test('links followed in a web page cost no back key later, and a slow page before the app is waited for', async ({ page, baseURL }) => {
  // The handler below reads this for each request, so a change slows down the pages asked for from
  // then on.
  let pause = 0
  await page.route('**/site/*', async route => {
    await new Promise(resolve => setTimeout(resolve, pause))
    // `no-store` keeps the browser from showing a kept copy, so going back to such a page asks the
    // handler again. Every address gets the same body, which is why the link is there again after
    // it has been followed.
    await route.fulfill({ contentType: 'text/html', headers: { 'cache-control': 'no-store' }, body: '<a href="next">next</a>' })
  })
  await page.goto('/site/before')
  await open(page, `/pages/common/pv_webview?isNav=true&url=${encodeURIComponent(`${baseURL}/site/inside`)}`)
  const link = top(page).frameLocator('iframe').getByRole('link')
  await link.click()
  await expect(link).toBeVisible()
  await top(page).getByRole('button', { name: '关闭' }).click()
  // The followed link has added an entry to the browser's history. Were it still there after
  // closing, this step would be used up by it and no hint would appear.
  await page.goBack()
  await expect(toast(page)).toHaveText('再按一次退出应用')
  pause = 600
  // Called inside the page because it returns at once, without waiting for the slow document. The
  // URL check then polls until the 600 ms are over.
  await page.evaluate(() => history.back())
  await expect(page).toHaveURL('/site/before')
})

for (const pointer of ['mouse', 'finger']) {
  // The same page is opened twice, so that a second tap that gets through would find another back
  // arrow at the same place. Of the four frames, one may go.
  test(`a ${pointer}'s double tap on the back arrow closes one page`, async ({ page }) => {
    await open(page, '/pages/login/login')
    await openAbove(page, '/pages/vaziv/forget_pwd')
    await openAbove(page, '/pages/vaziv/forget_pwd')
    // Read once, before the first tap: both taps go to a point on the screen, whatever lies there
    // by then.
    const { x, y } = (await top(page).getByRole('button', { name: '返回' }).boundingBox())!
    if (pointer === 'mouse') {
      await page.mouse.dblclick(x + 9, y + 9)
    } else {
      await page.touchscreen.tap(x + 9, y + 9)
      await page.touchscreen.tap(x + 9, y + 9)
    }
    await expect(page.locator('.frame')).toHaveCount(3) // the tab, the login page and one of the two
  })
}

test('a tap beside a page that still slides in reaches nothing of the page below', async ({ page }) => {
  // The test needs the slide to happen, so the browser must not report a wish for reduced motion.
  await page.emulateMedia({ reducedMotion: 'no-preference' })
  await open(page, '/pages/login/login')
  await openAbove(page, '/pages/vaziv/forget_pwd')
  const { x, y } = (await top(page).getByRole('button', { name: '返回' }).boundingBox())!
  // Runs as one piece in the browser, because a round trip to the test between opening and looking
  // could outlast the slide. `evaluate` passes a single argument, hence the pair.
  const hit = await page.evaluate(async ([left, height]) => {
    const isControl = () => Boolean(document.elementFromPoint(left, height)!.closest('button'))
    const before = isControl()
    window.standins!.open('/page_repair/vaziv/repair_price')
    // The animations are there to be found once a frame has been drawn.
    await new Promise(resolve => requestAnimationFrame(resolve))
    // Sets the slide back to its start and stops it, with the new page still beside the point.
    // `Object.assign` returns the animation itself, so that it can be paused in the same step.
    for (const animation of document.getAnimations()) Object.assign(animation, { currentTime: 0 }).pause()
    return { before, during: isControl() }
  }, [x + 9, y + 9])
  // `before` proves that the point does lie on a button when nothing slides; without it, a wrong
  // point would pass as well.
  expect(hit).toEqual({ before: true, during: false })
})

test('a tab stays in sight while a page slides over it, also after a look at another tab', async ({ page }) => {
  await page.emulateMedia({ reducedMotion: 'no-preference' })
  await open(page, '/pages/login/login')
  const isInSight = await page.evaluate(async () => {
    const { backToTab, open: openPage } = window.standins!
    // Both changes of tab come before the next frame; the second one is the tab that must stay
    // visible.
    for (const tab of ['/pages/vaziv/property', '/pages/vaziv/commerce']) backToTab(tab)
    await new Promise(resolve => requestAnimationFrame(resolve))
    openPage('/pages/login/login')
    await new Promise(resolve => requestAnimationFrame(resolve))
    // Without this option `checkVisibility` would also count an element with `visibility: hidden`
    // as visible.
    return document.querySelector('[data-route="pages/vaziv/commerce"] .scroller')!.checkVisibility({ visibilityProperty: true })
  })
  expect(isInSight).toBe(true)
})

test('a keyboard reaches only what is on top, and comes back to what opened it', async ({ page }) => {
  await open(page, '/pages/login/login')
  const opener = top(page).getByRole('button', { name: '忘记密码' })
  await opener.press('Enter')
  // The page as a whole takes the focus, under its title, and not its first control.
  await expect(top(page).getByRole('document', { name: '找回密码' })).toBeFocused()
  await page.goBack()
  await expect(opener).toBeFocused()

  await openAbove(page, '/components/pv-dialog/dialog?type=confirm')
  // The dialog itself has the focus at first, so the first Tab leads to its first button.
  await expect(top(page).getByRole('alertdialog')).toBeFocused()
  for (const name of ['取消', '确定']) {
    await page.keyboard.press('Tab')
    await expect(top(page).getByRole('button', { name })).toBeFocused()
  }
  await page.keyboard.press('Tab')
  // After the last button the focus may leave the dialog, but not for a covered page; those are
  // inert.
  expect(await page.evaluate(() => document.activeElement?.closest('[inert]'))).toBeNull()
})

test('a page whose code is slow says so; one whose code can\'t be loaded too, until a tap or the network tries again', async ({ page, context }) => {
  await page.goto('/?open=/pages/vaziv/mine')
  await onTop(page, 'pages/vaziv/mine')
  let lose = () => {}
  // A promise runs its function at once, so `lose` is already the real one when the route is set
  // up.
  const lost = new Promise<void>(resolve => (lose = resolve))
  // The request for the page's code neither succeeds nor fails until `lose` is called. That gives
  // time to see the loading text before the error.
  await page.route(/repair_price/, route => lost.then(() => route.abort()))
  await page.evaluate(() => window.standins!.open('/page_repair/vaziv/repair_price'))
  await expect(top(page).getByRole('status')).toHaveText('加载中…')
  lose()
  const retry = top(page).getByText('连接服务器超时，点击屏幕重试')
  await expect(retry).toBeVisible()
  // Must come before the tap, or the new attempt would be cut off as well.
  await page.unroute(/repair_price/)
  await retry.click()
  await expect(top(page).getByRole('heading', { name: '入户有偿维修公示表' })).toBeVisible()

  await context.setOffline(true)
  await page.evaluate(() => window.standins!.open('/pages/base_info/icp_detail'))
  await expect(retry).toBeVisible()
  // No tap this time: the page tries again by itself as soon as the browser is online.
  await context.setOffline(false)
  await expect(top(page).getByText('ICP备案号')).toBeVisible()
})

test('a web page whose files a newer version has replaced starts anew', async ({ page }) => {
  // The files of an older build are gone from the server, so asking for them again can't help. The
  // retry has to load the whole document.
  await page.route(/assets\/verify/, route => route.fulfill({ status: 404 }))
  await openWeb(page, '/page_verify/verify')
  const retry = page.getByText('点击屏幕重试')
  await expect(retry).toBeVisible()
  await Promise.all([page.waitForEvent('load'), retry.click()])
})

test('a form outlives a newer version of the app: what can\'t be loaded any more starts it anew, with its text', async ({ page }) => {
  // Opened for its sign-in; the plain start that follows comes with the advertisement that is
  // skipped.
  await open(page, '/pages/vaziv/mine', people.owner)
  await page.goto('/')
  await button(page, '跳过').click()
  await onTop(page, '/pages/vaziv/commerce')
  // Stands for a file of the old build that the form needs no sooner than when its time picker
  // opens.
  await page.route(/assets\/kit-wheels/, route => route.fulfill({ status: 404 }))
  // The app's own request for the start page gets an index that names another script, which is how
  // a newer version shows. A navigation gets the real page, so that the reload below still works.
  await page.route(url => url.pathname === '/', route => (route.request().isNavigationRequest()
    ? route.fallback()
    : route.fulfill({ body: '<script src="./assets/index-newer.js"></script>' })))
  await openAbove(page, '/page_repair/vaziv/repair_add')
  await field(page, '问题详情').fill('厨房水龙头关不紧')
  await tap(page, '预约上门时间')
  await expect(page.getByRole('button', { name: '应用已更新，点击刷新' })).toBeVisible()
  await Promise.all([page.waitForEvent('load'), tap(page, '加载失败，点击重试')])
  await button(page, '跳过').click()
  await onTop(page, '/page_repair/vaziv/repair_add')
  // The reload has lost everything in memory. The form must have been reopened, and its text taken
  // from what was stored.
  await expect(field(page, '问题详情')).toHaveValue('厨房水龙头关不紧')
})

/**
 * Makes the app believe that a newer version is out. The route has to be in place before the
 * event, which Vite sends when a part of the app can't be loaded and which makes the app look at
 * the index. The button is returned without waiting for it.
 */
async function offerRenewal(page: Page) {
  await page.route(url => url.pathname === '/', route => (route.request().isNavigationRequest()
    ? route.fallback()
    : route.fulfill({ body: '<script src="./assets/index-newer.js"></script>' })))
  await page.evaluate(() => void dispatchEvent(new Event('vite:preloadError')))
  return page.getByRole('button', { name: '应用已更新，点击刷新' })
}

test('a newer version cuts off no order, and still asks before one is sent again whose reply was lost', async ({ page }) => {
  await open(page, '/pages/vaziv/mine', people.owner)
  await page.goto('/')
  await button(page, '跳过').click()
  await onTop(page, '/pages/vaziv/commerce')
  await openAbove(page, '/page_repair/vaziv/repair_add')
  await field(page, '问题详情').fill('厨房水龙头关不紧')
  // With the hold below, the order reaches the server, its reply stays away until the release, and
  // is then lost.
  await cutReply(page, '/addRepair')
  const release = await hold(page, '/addRepair')
  await tap(page, '提交')
  await expect(page.getByText('提交中...')).toBeVisible()
  const renewal = await offerRenewal(page)
  await renewal.click()
  // A reload now would cut off the running request, so the button explains itself and leaves the
  // page as it is.
  await expect(toast(page).first()).toHaveText('正在提交，请稍后再刷新')
  release()
  await expect(toast(page).first()).toHaveText('没有收到回复，请先核对，以免重复')
  // The order is no longer under way, so the same button may reload now.
  await Promise.all([page.waitForEvent('load'), renewal.click()])
  await button(page, '跳过').click()
  await onTop(page, '/page_repair/vaziv/repair_add')
  // That the first order may have arrived is remembered across the reload: the form asks again,
  // and after a no the server still has one order.
  await tap(page, '提交')
  await answerDialog(page, '取消')
  expect(await bodies(page, '/addRepair')).toHaveLength(1)
})

test('a newer version that finds the sign-in ended leads nobody else to the page that was open', async ({ page }) => {
  await open(page, '/page_repair/vaziv/repair_add', people.owner)
  const renewal = await offerRenewal(page)
  // Set after the page is open, so that it meets the first request for the advertisement after the
  // reload.
  await answer(page, '/getAdsByLocation', { code: 9900 })
  await page.evaluate(() => history.replaceState(history.state, '', '/')) // the demo's question would open the page anew
  await Promise.all([page.waitForEvent('load'), renewal.click()])
  await onTop(page, '/pages/login/login')
  // Either key would lead the next person who signs in to the repair form of the one before.
  expect([await stored(page, 'renewedPage'), await stored(page, 'index_path')]).toEqual([null, null])
})

test('a button of a web page takes no focus from a field of the app around it', async ({ page, baseURL }) => {
  // The app's own web edition inside the app's web view: two documents, each with its own focus.
  await open(page, `/pages/common/pv_webview?isNav=true&url=${encodeURIComponent(`${baseURL}/tq-vaziv/#/page_verify/verify`)}`, people.owner)
  await inside(page).locator('.frame').first().waitFor()
  const web = page.frames().find(frame => frame !== page.mainFrame())!
  const waiting = await web.evaluateHandle(() => document.body.appendChild(document.createElement('button')))
  // A focused button that gets disabled loses the focus. The poll below waits until the web page
  // has noticed, and its body is the active element.
  await waiting.evaluate(one => {
    one.focus()
    one.disabled = true
  })
  await expect.poll(() => web.evaluate(() => document.activeElement === document.body)).toBe(true)
  await openAbove(page, '/page_repair/vaziv/repair_add')
  await field(page, '问题详情').click()
  // The web page may want to give the focus back to its button now, but the user is typing in a
  // field outside.
  await waiting.evaluate(one => (one.disabled = false))
  // Nothing is to happen, so there is no event to wait for; the pause gives a wrong move time to
  // show.
  await page.waitForTimeout(100)
  await expect(field(page, '问题详情')).toBeFocused()
})

test('a picture or a question that can\'t be loaded leaves the page in use', async ({ page, faults }) => {
  // Names the error that the cut-off import raises on purpose.
  faults.allow(/dynamically imported/)
  await open(page, '/page_repair/vaziv/repair_price', people.owner)
  // Just the first request fails. The second tap has to load the code again rather than keep the
  // failure.
  await page.route(/feedback-question/, route => route.abort(), { times: 1 })
  await tap(page, '查看公示表 2')
  await expect(toast(page)).toHaveText('加载失败，请重试')
  await tap(page, '查看公示表 2')
  await expect(page.getByAltText('图片 2')).toBeInViewport()
})

test('a web page starts alone, and its address can be reloaded and shared', async ({ page }) => {
  // The encoded & and + would split or change the query if the app wrote them back decoded, so the
  // address is compared in its encoded form.
  const address = '/page_verify/verify?note=%E4%BD%A0%26%2B'
  await openWeb(page, address)
  await openAbove(page, '/pages/vaziv/forget_pwd?secret=1')
  // The page opened above leaves the address alone, so neither its route nor its `secret` is in a
  // link that is passed on.
  await expect(page).toHaveURL(`/tq-vaziv/#${address}`)
  await page.reload()
  await onTop(page, address)
  // The reload opens the page of the address by itself, without the one that lay above it.
  await expect(page.locator('.frame')).toHaveCount(1)
})

test('an address from outside opens only a page that is meant for it', async ({ page }) => {
  // The route does exist within the app, as another test opens it from inside. From an address it
  // is refused.
  const crafted = '/tq-vaziv/#/components/pv-dialog/dialog?content=x'
  await page.goto(crafted)
  await expect(page.getByRole('main')).toContainText('没有这个页面')
  await expect(page.locator('.frame')).toHaveCount(0)
  await page.getByRole('link', { name: '下载禾邻管家' }).click()
  await onTop(page, 'page_download/app_market_download')

  await page.goto('/tq-vaziv/#/page_verify/verify')
  await onTop(page, 'page_verify/verify')
  await expect(page.getByRole('main')).toBeHidden()
  // Differs from the present address in its hash alone, so the document isn't loaded anew. The
  // open page stays, and the app puts its address back.
  await page.goto(crafted)
  await expect(toast(page)).toHaveText('没有这个页面')
  await expect(page).toHaveURL('/tq-vaziv/#/page_verify/verify')
  await onTop(page, 'page_verify/verify')
})

test('a page that breaks after it has opened keeps its title bar, and a tap tries again', async ({ page, faults }) => {
  faults.allow(/TypeError/)
  // The empty text and the null stand where the page expects objects, so it breaks when the reply
  // comes, after it has opened.
  await answer(page, '/custWorkEventItemQueryBatchQuery', { status: 's', result_code: '1000', work_event: { workList: ['', null] } })
  const { event_id } = await control(page, 'repair/next', { status: '待验收' })
  await open(page, `/page_repair/vaziv/repair_detail?id=${event_id}`, people.owner)
  await expect(top(page).getByRole('heading', { name: '进度追踪' })).toBeVisible()
  await tap(page, '页面出了点问题，点击屏幕重试')
  // The tap asks the server again and gets the real reply, which shows the button for the status
  // set above.
  await expect(button(page, '确认验收')).toBeVisible()
})

test('the preview shows the picture that was tapped, and a double tap on a popup\'s button taps nothing below it', async ({ page }) => {
  await open(page, '/page_repair/vaziv/repair_price', '13800000001')
  await top(page).getByRole('button', { name: '查看公示表 2' }).tap()
  await expect(page.getByAltText('图片 2')).toBeInViewport()

  await open(page, '/page_repair/vaziv/repair_add', '13800000001')
  await top(page).getByRole('button', { name: '预约上门时间' }).tap()
  const { x, y } = (await top(page).getByRole('button', { name: '确认' }).boundingBox())!
  await page.touchscreen.tap(x + 10, y + 10)
  // The first tap has closed the popup by now, so this one meets whatever lay beneath the button.
  await page.touchscreen.tap(x + 10, y + 10)
  await expect(top(page).getByRole('dialog')).toBeHidden()
})
