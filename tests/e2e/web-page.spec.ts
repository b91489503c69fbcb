/*
 * Exercises the app's view for web pages, an iframe that exchanges messages with the app around
 * it. The tests open an address in that view, or a tab with a frame of its own, then act inside
 * the frame or post messages from it, and check which app page is on top afterwards. Between them
 * they show how far a page is obeyed: one of the app's own, a partner's, or a stranger's. Where a
 * test expects that nothing happens, it first waits for a sign that the attempt was made, as the
 * check would otherwise pass too early.
 */
import type { Frame, Page } from '@playwright/test'
import {
  answer, backKey, bodies, control, cutReply, demoQuery, expect, held, hold, inside, link, onTop, open, openAbove, openWeb, people, pretend, sent, stored, tap, test, toast, top,
} from './app'
import { buttonInside, giveAddress, openCampaign, popup, prizeAddress, tapInside } from './campaign'
import { cards, HOME, tab } from './community'

/**
 * This is the attribute that the app has set. It doesn't follow when the framed page moves on by
 * itself, so a change here means that the app has given the frame another address.
 */
const address = (page: Page) => top(page).locator('iframe').getAttribute('src')

/**
 * The address is encoded so that its own ?, & and # stay within one parameter. The extra query is
 * appended as it is and has to begin with &, as in "&webviewType=hpmm".
 */
const webView = (url: string, query = '') => `/pages/common/pv_webview?isNav=true&url=${encodeURIComponent(url)}${query}`

/** The web page on show, once it can run scripts. */
async function shownFrame(page: Page): Promise<Frame> {
  // Only the top page is searched, so a frame that gets covered later has to be fetched before
  // that. The handle is awaited until the iframe is there.
  const frame = await (await top(page).locator('iframe').elementHandle())!.contentFrame()
  // A script run before the page has loaded could be lost with the document that the frame starts
  // with.
  await frame!.waitForLoadState()
  return frame!
}

/** Says what a web page inside the app would say. */
const post = async (page: Page, ...messages: object[]) =>
  (await shownFrame(page)).evaluate(all => all.forEach(data => parent.postMessage({ data }, '*')), messages)

test('a guest is told why the home service asks for the position, once, and signs in from there', async ({ page }) => {
  await pretend(page, { platform: 'android' })
  await open(page, '/pages/vaziv/travel')
  const notice = page.getByRole('alertdialog', { name: '申请位置权限说明' })
  await expect(notice).toContainText('会根据您的定位展示不同的产品服务')
  // There is no frame until the notice is answered, so the partner's page can't ask for the
  // position before the guest has read why.
  await expect(top(page).locator('iframe')).toHaveCount(0)
  await notice.getByRole('button', { name: '我知道了' }).click()
  await expect(inside(page).getByText('日常保洁')).toBeVisible()
  await page.reload()
  // Seeing the partner's content first gives the check below its meaning: on a page still loading,
  // the notice would be absent anyway.
  await expect(inside(page).getByText('日常保洁')).toBeVisible()
  await expect(notice).toHaveCount(0)

  await inside(page).getByRole('button', { name: '登录' }).click()
  await onTop(page, 'pages/login/login')
  await tap(page, '账号密码登录')
  await top(page).getByRole('textbox', { name: '手机号' }).fill('13800000001')
  await top(page).getByRole('textbox', { name: '密码' }).fill('Heling#2024')
  await top(page).getByRole('checkbox').click()
  await tap(page, '登录')

  await onTop(page, 'pages/common/pv_webview')
  await expect(inside(page).getByText('您好，小禾')).toBeVisible()
  await expect(inside(page).getByRole('heading', { name: '个人中心' })).toBeVisible()
  await tap(page, '关闭')
  // Closing leads to the commerce tab, not to the travel tab on which the guest began.
  await onTop(page, 'pages/vaziv/commerce')
})

test('the partner\'s home button opens its page above the tab, and the cross leads back', async ({ page }) => {
  await open(page, '/pages/vaziv/travel', '13800000001')
  await inside(page).getByRole('button', { name: '订单' }).click()
  await expect(top(page).getByRole('heading')).toHaveText('到家服务')
  // The referer is the partner's page that was asked for, /pages/order/list once decoded, and
  // nothing may follow it.
  expect(await address(page)).toMatch(/&referer=%2Fpages%2Forder%2Flist$/)
  await expect(inside(page).getByRole('heading', { name: '我的订单' })).toBeVisible()
  await tap(page, '关闭')
  await onTop(page, 'pages/vaziv/travel')

  await inside(page).getByRole('button', { name: '订单' }).click()
  await onTop(page, 'pages/common/pv_webview')
  // Sent from the page above the tab: that page closes, and the frame in the tab below shows the
  // partner's choice of address.
  await post(page, { type: 'zizHome', is_back_home: 1 })
  await onTop(page, 'pages/vaziv/travel')
  await expect(inside(page).getByRole('heading', { name: '选择服务地址' })).toBeVisible()
})

test('a shop\'s page opens signed in however late its address comes; without one the person stays in the shop', async ({ page, baseURL }) => {
  const LOOKUP = '/thirdPageLogin/queryConfigCodeList'
  // With the clock in the test's hands, the ten seconds below pass without being waited for.
  await page.clock.install()
  await open(page, webView(`${baseURL}/partner/shop/`, '&webviewType=hpmm'), people.owner)
  // The first lookup loses its reply. The button has to work again afterwards, which the second
  // click shows.
  await cutReply(page, LOOKUP)
  await inside(page).getByRole('button', { name: '订单' }).click()
  await expect(toast(page)).toHaveText('网络异常，请求失败')

  const release = await hold(page, LOOKUP)
  await inside(page).getByRole('button', { name: '订单' }).click()
  await expect(toast(page)).toHaveText('正在打开...')
  // The lookup stays open for ten seconds of page time. An app that gave up sooner would not open
  // the page signed in after the release.
  await page.clock.runFor(10_000)
  release()
  await expect(inside(page).getByText('您好，小禾')).toBeVisible()
})

test('a tab whose partner can\'t be reached says so and tries again', async ({ page }) => {
  // Only the first request gets the empty answer; the retry goes on to the server.
  await page.route('**/web-common/cust/queryConfigInf', route => route.fulfill({ json: {} }), { times: 1 })
  await open(page, '/pages/vaziv/travel')
  await top(page).getByText('点击重试').click()
  await expect(inside(page).getByText('日常保洁')).toBeVisible()
})

test('a web page that is opened without a network says so, and comes once that is back', async ({ page, context, baseURL }) => {
  await open(page, webView(`${baseURL}/yhxy`))
  await expect(inside(page).getByRole('heading', { name: '服务协议' })).toBeVisible()
  await context.setOffline(true)
  // The page is opened from within the running app, since loading the app itself anew would fail
  // without a network.
  await page.evaluate(asked => window.standins!.open(asked), webView(`${baseURL}/ysxy`))
  await expect(top(page).getByRole('status')).toContainText('网页还没有打开')
  await context.setOffline(false)
  // Nobody taps in between: the frame has to load by itself once the network is back.
  await expect(inside(page).getByRole('heading', { name: '隐私政策' })).toBeVisible()
  await expect(top(page).getByRole('status')).toBeHidden()
})

test('a captcha passed for the reset page answers that page alone', async ({ page }) => {
  await open(page, '/pages/login/login')
  await top(page).getByRole('textbox', { name: '手机号' }).fill('13800000001')
  await tap(page, '忘记密码')
  await onTop(page, 'pages/vaziv/forget_pwd')
  // The number differs from the one typed on the login page. If the login page underneath answered
  // to the captcha as well, a request with the first number would appear and the list below would
  // no longer have exactly one entry.
  await top(page).getByRole('textbox', { name: '手机号' }).fill('13800000002')
  await tap(page, '获取验证码')
  await expect(top(page).getByRole('heading')).toHaveText('滑块校验')
  // Both messages go out in one call, the result before the request to close, because the frame is
  // gone after the second.
  await post(page, { type: 'verify', id: 'passed' }, { type: 'close' })
  await onTop(page, 'pages/vaziv/forget_pwd')
  await expect.poll(() => bodies(page, '/web-common/phoneCaptcha/*')).toMatchObject([{ id: 'passed', phoneNumber: '13800000002' }])
})

test('a captcha that a mini program opened reports to it; one of an unknown kind says so and can be asked for again', async ({ page }) => {
  // An answer with a key that the page can't use; the tap on retry then has to bring a real
  // picture.
  await answer(page, '/getCaptcha', { code: 1000, result: { token: 'another', secretKey: 'kind' } })
  await openWeb(page, '/page_verify/verify?from=wx_mp')
  await tap(page, '验证图片无法显示，点击重试')
  await expect(top(page).getByAltText('缺了一块的图片')).toBeVisible()
  const { left } = await control(page, 'captcha')
  const slider = top(page).getByRole('slider')
  // Each key press is reckoned as 3 units. With the gap at 100 that makes 33 presses and 99 units,
  // so rounding leaves the piece at most 1.5 units off. Enter then lets go of the slider.
  for (let steps = Math.round(left / 3); steps > 0; steps--) await slider.press('ArrowRight')
  await slider.press('Enter')
  // The list has to match in length and order: first the step back, then the result, and nothing
  // else.
  await expect.poll(() => sent(page)).toMatchObject([
    { kind: 'miniProgramBack', delta: 1 }, { kind: 'miniProgramMessage', data: { action: 'verify', data: expect.any(String) } },
  ])

  await openWeb(page, '/page_verify/verify?logoUrl=https://stranger.example/logo.png')
  await expect(top(page).getByAltText('缺了一块的图片')).toBeVisible()
  // The link names a logo on another host, yet the app's own has to be shown.
  await expect(top(page).locator('img[src*=launch_logo]'), 'no stranger\'s logo').toBeVisible()
  // Without from=wx_mp the page has no business with a mini program, so the global wx must not
  // exist.
  expect(await page.evaluate(() => window.wx)).toBeUndefined()
})

test('a covered web page keeps running and hears that it is hidden', async ({ page, baseURL }) => {
  // A page of ours in the frame, which shows a web page itself: that one hears only of hooks that have run.
  const inner = webView(`${baseURL}/partner/shop/`)
  await open(page, webView(`${baseURL}/tq-vaziv/#/page_verify/verify`))
  await expect(inside(page).getByRole('slider')).toBeVisible()
  await (await shownFrame(page)).evaluate(asked => window.standins!.open(asked), inner)
  const shop = inside(page).frameLocator('iframe')
  await expect(shop.getByText('东北新米')).toBeVisible()
  // Each message from the surrounding app adds its word and a space to the body's title. The title
  // would be lost if the covered page were removed or loaded again, so it also proves that the
  // page kept running.
  await shop.locator('body').evaluate((body: HTMLElement) => addEventListener('message', ({ data }) => (body.title += `${data.shell} `)))
  // This covers the first web page with another, and going back uncovers it: one hide and one show
  // are due.
  await post(page, { type: 'activity', title: '协议', path: `${baseURL}/yhxy` })
  await expect(inside(page).getByRole('heading', { level: 1 })).toContainText('协议')
  await page.goBack()
  await expect(shop.locator('body')).toHaveAttribute('title', 'hide show ')
})

test('a web page never signs the app out; one whose sign-in has ended asks for a new one', async ({ page, baseURL }) => {
  // The wait begins before the page is opened, as a reply that came earlier would go unnoticed.
  const refused = () => page.waitForResponse(async reply => reply.url().includes('/web-') && (await reply.text()).includes('9900'))
  const services = inside(page).locator('[data-route="page_myService/myService"]')
  const reply = refused()
  const holder = webView(`${baseURL}/tq-vaziv/?open=/page_myService/myService`, '&webviewType=activity')
  await open(page, holder, '13800000001')
  await reply
  // Leaves the app time to react to the refusal. Looking at once would miss a login page that came
  // a moment later.
  await page.waitForLoadState('networkidle')
  await expect(services).toBeVisible()
  await onTop(page, 'pages/common/pv_webview')
  expect(await page.evaluate(() => localStorage.getItem('app.vaziv.accessToken'))).toMatch(/\w{20}/)

  // App and framed page share one origin and so one storage, but keep their tokens under different
  // keys. Only the web page's token is spoiled here. The value is JSON, hence the inner quotes.
  await page.evaluate(() => localStorage.setItem('web.vaziv.accessToken', '"ended"'))
  await page.goto(`/${demoQuery(holder)}`)
  await onTop(page, 'pages/login/login')
  // Back from the login page without having signed in, the person has to see the web page and not
  // be sent off again.
  await page.goBack()
  await expect(services).toBeVisible()
  await onTop(page, 'pages/common/pv_webview') // asked once, however many replies there were
})

test('whoever has signed in elsewhere reads so above the login page that a campaign asks for', async ({ page }) => {
  await openCampaign(page, 'double_eleven', people.owner)
  // Stands in for the reply to the draw, so that tapping the claw is what reveals the sign-in
  // elsewhere.
  await answer(page, '/subjectBurialPoint/userRaffle', { result_code: '8888' })
  await tapInside(page, '抓取')
  await onTop(page, 'pages/login/login')
  await expect(toast(page)).toHaveText('您的帐号在另一地点登录，已被迫下线！')
})

test('a framed stranger can\'t take the app\'s place', async ({ page }) => {
  await page.route('https://stranger.example/**', route =>
    route.fulfill({ contentType: 'text/html', body: '<a target="_top" href="/trap">Win</a>' }))
  await open(page, webView('https://stranger.example/'))
  // The browser reports the blocked navigation in its console. Waiting for that shows that the
  // link was really followed before the app is found still in place.
  const refused = page.waitForEvent('console', message => message.text().includes('sandboxed'))
  await inside(page).getByRole('link').click()
  await refused
  await onTop(page, 'pages/common/pv_webview')
})

test('a stranger who frames a page of ours hears nothing from it', async ({ page, baseURL }) => {
  // Both names reach the same server but are different origins to the browser, so one server can
  // play the stranger as well.
  const stranger = baseURL!.replace('localhost', '127.0.0.1')
  await page.goto(`${stranger}/yhxy`)
  await page.setContent(`<iframe width="375" height="700" src="${baseURL}/tq-vaziv/#/page_verify/verify?from=app_plus"></iframe>`)
  await page.evaluate(() => addEventListener('message', ({ data }) => (document.title += JSON.stringify(data))))
  await page.frameLocator('iframe').getByRole('button', { name: '关闭' }).click()
  // Messages from one window arrive in the order in which they were posted. If the title holds
  // nothing but this word, in its JSON quotes, the tap on close had posted nothing before it.
  await page.frames()[1].evaluate(() => parent.postMessage('last', '*'))
  await expect(page).toHaveTitle('"last"')
})

test('a stranger\'s page is shown under its host and not obeyed, and can be opened in the browser', async ({ page }) => {
  // A route on the context also covers pages that this one might open, not just the page itself.
  await page.context().route('https://stranger.example/**', route =>
    route.fulfill({ contentType: 'text/html', body: '<h1>News</h1>' }))
  await open(page, webView('https://stranger.example/news?token=theirs', '&title=禾邻管家'))
  await expect(inside(page).getByText('News')).toBeVisible()
  // The title handed over in the link is ignored, so a stranger can't appear under the app's name.
  await expect(top(page).getByRole('heading')).toHaveText('stranger.example')
  // Either message would show if obeyed: the first would open the login page, the second would
  // close this view.
  await post(page, { type: 'zizLogin', path: '/' }, { type: 'close' })
  await expect(top(page).getByRole('status')).toContainText('看不到内容？')
  await onTop(page, 'pages/common/pv_webview')
  await top(page).getByRole('button', { name: '在浏览器中打开' }).first().click()
  // The token here is part of the stranger's own address, so it is passed on unchanged.
  expect(await sent(page, 'openOutside')).toEqual([{ kind: 'openOutside', url: 'https://stranger.example/news?token=theirs' }])
})

test('a partner\'s page goes to the browser without the sign-in', async ({ page }) => {
  await page.context().route('https://shop.example/**', route => route.fulfill({ contentType: 'text/html', body: '<h1>Shop</h1>' }))
  const login = 'https://shop.example/#/login?phone=13800000001&ticket=secret'
  // Without a plain address the login link is used up to its path, and phone and ticket are
  // dropped. With one, that address is opened instead and keeps its id=7, as it carries no
  // sign-in.
  for (const [query, url] of [['', 'https://shop.example/#/login'], ['&plain=https://shop.example/goods?id=7', 'https://shop.example/goods?id=7']]) {
    await open(page, webView(login, `&webviewType=hpmm${query}`))
    await top(page).getByRole('button', { name: '在浏览器中打开' }).first().click()
    // The record grows with each round, so only the last entry belongs to this one.
    expect((await sent(page, 'openOutside')).at(-1)).toEqual({ kind: 'openOutside', url })
  }
})

test('a neighbour\'s link to a campaign signs nobody in as the neighbour', async ({ page, baseURL }) => {
  await open(page, HOME, people.tenant)
  const campaign = `${baseURL}/tq-vaziv/#/page_activity_topic/labourDay?`
  // The link carries the tenant's own token. A page that accepted it would book whatever the
  // reader does there under the tenant.
  const trap = `${campaign}accessToken=${await stored(page, 'accessToken')}&serviceId=561`
  await openAbove(page, '/page_ugc/postMessage')
  await top(page).getByPlaceholder('说点什么...').fill(`<a href="${trap}">来领劳动节礼品</a>`)
  await tap(page, '发布动态')
  await expect(toast(page)).toHaveText('动态发布成功')

  const reserveAddress = async () => {
    await tapInside(page, '排行榜')
    await tapInside(page, '玩法规则')
    await tapInside(page, '提前预留收件地址')
  }
  await open(page, HOME, people.owner)
  await tab(page, '最新').click()
  await cards(page, '来领劳动节礼品').click()
  await link(page, '来领劳动节礼品').click()
  await reserveAddress()
  await expect(popup(page), 'a guest has no address').toHaveCount(0)

  // The same link now comes in a notification with tovi_type=activity. This time the person is
  // signed in on the campaign page, but as the owner and not as the token says.
  await pretend(page, { push: { title: '劳动节', content: '来领礼品', payload: { type: 1, path: `${trap}&tovi_type=activity` } } })
  await page.getByRole('region', { name: '通知' }).getByText('来领礼品').click()
  await reserveAddress()
  await giveAddress(page)
  const walkers = await held<[person: object, walker: object][]>(page, 'labour day walkers')
  // Exactly one walker may exist, with the owner's contact and the address just given. A second
  // would belong to the tenant.
  expect(walkers).toEqual([[expect.objectContaining({ contact: people.owner }), expect.objectContaining({ reserved: prizeAddress })]])

  await openAbove(page, webView(`${baseURL!.replace('localhost', '127.0.0.1')}/yhxy`))
  await (await shownFrame(page)).evaluate(to => void (location.href = to), trap) // as a short link would
  // The campaign's address already ends in "?", so taking out the token leaves "?&serviceId=561".
  // The app has noticed where the frame went and loaded it again without the token.
  await expect.poll(() => address(page)).toBe(`${campaign}&serviceId=561`)
})

test('a partner\'s page opens one page however often it asks, and steers nothing from below', async ({ page, baseURL }) => {
  await open(page, webView(`${baseURL}/partner/shop/`, '&webviewType=hpmm'), people.owner)
  const home = { type: 'zizHome', path: '/pages/cart' }
  await post(page, { type: 'depth', depth: 1 }) // as an older server's pages do, without their address
  // Three requests, but one page: a single step back must lead to the shop again.
  await post(page, home, home, home)
  await expect(top(page).getByRole('heading')).toHaveText('禾品买买')
  await page.goBack()
  // Fetched while the shop is on top, because it has to speak once more from beneath the login
  // page.
  const shop = await shownFrame(page)
  const login = { type: 'zizLogin', path: '/pages/cart' }
  await post(page, login, login, login)
  await onTop(page, 'pages/login/login')
  const heard = page.evaluate(() => new Promise<void>(resolve => addEventListener('message', ({ data }) => data === 'last' && resolve())))
  // The word 'last' follows the request to go home. Once it is heard, the request has arrived too,
  // and the covered shop must still be there after going back.
  await shop.evaluate(() => [{ data: { type: 'zizHome', is_back_home: 1 } }, 'last'].forEach(message => parent.postMessage(message, '*')))
  await heard
  await page.goBack()
  await onTop(page, 'pages/common/pv_webview')
})

test('the back key closes what is open above a web page\'s first page, and then the web page', async ({ page, baseURL }) => {
  const isClosed = () => expect(top(page).locator('iframe')).toHaveCount(0)
  await openCampaign(page, 'labourDay', people.owner)
  await tapInside(page, '奖品')
  await expect(popup(page)).toBeVisible()
  // The first press may only close the popup; the button of the page beneath proves that the web
  // page is still there. The second press closes the web page.
  await backKey(page)
  await expect(popup(page)).toBeHidden()
  await expect(buttonInside(page, '掷色子')).toBeVisible()
  await backKey(page)
  await isClosed()

  // The same rule again for the picture viewer of a page that isn't a campaign.
  await openAbove(page, webView(`${baseURL}/tq-vaziv/#/page_ugc/ugc_dynamic_detail?id=1&type=2`))
  await tapInside(page, '查看图片1')
  const pictures = inside(page).getByRole('dialog')
  await expect(pictures).toBeVisible()
  await backKey(page)
  await expect(pictures).toHaveCount(0)
  await expect(buttonInside(page, '查看图片1')).toBeVisible()
  await backKey(page)
  await isClosed()
})

test('a web page that has gone while something was open above it holds nobody', async ({ page }) => {
  await openCampaign(page, 'labourDay', people.owner)
  await tapInside(page, '奖品')
  await expect(popup(page)).toBeVisible()
  // The page is replaced without a history entry and takes its open popup along. If the app still
  // counted that popup, it would spend the next back key on it, and the person would be stuck on
  // this page.
  await (await shownFrame(page)).evaluate(() => location.replace('/yhxy'))
  await expect(inside(page).getByRole('heading', { level: 1 })).toContainText('协议')
  await backKey(page)
  await expect(top(page).locator('iframe')).toHaveCount(0)
})
