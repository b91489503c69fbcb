/*
 * Exercises the home tab from the top bar down to the endless feed, and the ways into the app from
 * outside: scans, launch links and pushes. A typical test prepares replies or the pretended phone,
 * opens the tab as a guest or a given customer, taps, and checks which page came on top with back
 * and expectWebPage. Tests about time install Playwright's clock and move it by hand, so banners
 * and loading run only as far as the test lets them. Requests, native messages and stored values
 * are read afterwards to prove what went out, and what didn't.
 */
import type { Page } from '@playwright/test'
import { seedPassword } from '../../demo/core/seeds.ts'
import { signIn } from './account-forms'
import { stored } from './app'
import {
  answer, bodies, button, changeReply, control, demoQuery, expect, fail, feedHas, hold, inside, lastRequest, onTop, open, people, pretend, queryOnTop,
  received, sent, tap, test, toast, top,
} from './app.ts'

const HOME = '/pages/vaziv/commerce'
const LOGIN = '/pages/login/login'
const WEB = '/pages/common/pv_webview'
const GOODS = '/querySelectedCommoditiesList'

const cards = (page: Page) => top(page).locator('.goods-card')
const dialog = (page: Page, name: string) => top(page).getByRole('dialog', { name })
/**
 * The feed scrolls inside its own element, not with the window. The browser stops at the end, so a
 * huge offset such as 100_000 simply means the bottom.
 */
const scrollFeed = (page: Page, to: number) => top(page).locator('.recommend').evaluate((feed, offset) => feed.scrollTo(0, offset), to)

async function back(page: Page) {
  await page.goBack()
  await onTop(page, HOME)
}

/** The web page that has opened: its title and its link. */
async function expectWebPage(page: Page, title: string, link: string | RegExp) {
  await onTop(page, WEB)
  // A string has to equal the whole address, while a pattern only has to occur in it. Tests use
  // patterns where tokens or positions vary.
  await expect(top(page).locator('iframe')).toHaveAttribute('src', link)
  // An empty title skips this check, for pages opened without one.
  if (title) await expect(top(page).getByText(title, { exact: true })).toBeVisible()
}

/** The operator's only banner. */
const onlyBanner = (page: Page, ad: object) => changeReply(page, '/getAdsByLocation', reply =>
  ({ ...reply, result: reply.result.slice(0, 1).map((one: { adId: number }) => (one.adId === 1001 ? { ...one, ...ad } : one)) }))

test('a guest is led to the login page by every top button, the notices and a banner to an app page', async ({ page }) => {
  // Each reply is cut to its first ad, and only ad 1001 takes on these fields. It has to be set
  // before the tab opens and asks for its ads.
  await onlyBanner(page, { adTitle: '市集', gotoCd: '30', appLinkUrl: '/page_activity/myActivity' })
  await answer(page, '/mobileNoticeListQuery', { result_code: '1000', data: { dataList: [] } })
  await open(page, HOME)
  await expect(top(page).getByText('登录探索更多社区精彩活动')).toBeVisible()
  await expect(button(page, '小区公告')).toHaveText('欢迎使用zorPlus')
  // Each name must lead to the login page and one step back must reach the home tab again, or the
  // next name would not be found.
  for (const name of ['去登录', '签到', '扫一扫', '消息', '邻里圈子', '小区公告 欢迎使用zorPlus', '市集']) {
    await tap(page, name)
    await onTop(page, LOGIN)
    await back(page)
  }
  await tap(page, '邀请好友得礼包')
  await onTop(page, '/page_invite/invite_user')

  expect((await lastRequest(page, '/mobileNoticeListQuery')).query).toMatchObject({ service_id: '-1', token: '', cust_id: '', cust_type: '' })
  // Popups, points and door keys belong to a customer, so none of them may even be requested for a
  // guest.
  for (const path of ['/popup/config/mobile/info', '/addPoints', '/queryBlueToothKey']) expect(await received(page, path)).toEqual([])

  await onTop(page, LOGIN) // alone: the page that needs a sign-in is gone
  await back(page)
})

test.describe('with popups', () => {
  // The option is set for this group alone; the tests outside it run with whatever the fixture has
  // by default.
  test.use({ popups: true })

  test('the first launch greets with three popups, one above the other; the second with the home popup alone', async ({ page }) => {
    await control(page, 'home/new-customer', { who: people.owner })
    await open(page, HOME, people.owner)
    const gift = dialog(page, '焕新升级大礼包')
    await expect(gift.getByRole('listitem')).toHaveText([/10元无门槛好物立减券\d{4}-\d\d-\d\d 前有效/, /20元满99元可用/, /50元/])
    expect(await bodies(page, '/receiveCoupon')).toEqual([{ userId: people.owner, custId: 20001, custName: '周雨禾', couponMark: 2 }])
    // A click beside the gift must not dismiss it: the button inside is tapped right after.
    await page.mouse.click(10, 400)
    await tap(page, '开心收下')
    await expect(gift).toBeHidden()
    // With the gift gone the next popup is on top, and the welcome below it stays out of reach
    // until that one is closed too.
    await expect(dialog(page, '欢迎来到禾邻管家')).toBeHidden()
    await dialog(page, '禾礼节').getByRole('button', { name: '关闭' }).click()
    await dialog(page, '欢迎来到禾邻管家').getByRole('button', { name: '关闭' }).click()
    await expect(top(page).getByRole('dialog')).toHaveCount(0)

    await page.reload()
    await expect(dialog(page, '禾礼节')).toBeVisible()
    // The CSS selector also counts dialogs that are hidden from the accessibility tree, which
    // getByRole would pass over. A second popup waiting underneath would be noticed.
    await expect(top(page).locator('[role=dialog]')).toHaveCount(1)
    await dialog(page, '禾礼节').getByRole('button', { name: '禾礼节' }).click()
    await expectWebPage(page, '禾礼节', /tovi_type=activity&subjectConfigId=1&accessToken=.+&serviceId=561$/)
    // Clicks and exposures are reported on their own time, so the check polls, and it ignores both
    // their order and other entries.
    await expect.poll(async () => (await bodies(page, '/clickNum')).map(({ type }) => type))
      .toEqual(expect.arrayContaining(['bannerExposure', 'eventHomeExposure', 'eventHomeClick']))
  })
})

test('the first visit of the day gives points', async ({ page }) => {
  await open(page, HOME, people.tenant)
  await expect(toast(page)).toHaveText('任务完成！获得1禾豆')
})

test('the feed shows icons, notices, tiles and goods, and each leads somewhere', async ({ page }) => {
  await open(page, HOME, people.owner)
  await expect(top(page).locator('.icon-area .grid button')).toHaveCount(10)
  await expect(button(page, '小区公告')).toContainText('【云杉里】')
  await expect(button(page, '消息，有未读')).toBeVisible()
  await feedHas(page, 20)
  expect(await bodies(page, '/queryPorcelainModelNew')).toEqual([{ porcelainModelIdArrByApp: '31,561' }])
  // Both places must have been asked for with the customer's estate; other requests to the same
  // address are allowed.
  expect(await bodies(page, '/getAdsByLocation')).toEqual(
    expect.arrayContaining(['10', '40'].map(adLocationCd => ({ adLocationCd, adReleaseScopeCd: 561 }))))

  await tap(page, '物业缴费')
  await onTop(page, '/page_sporadicCollection/billPayList')
  await back(page)
  await tap(page, '租房买房')
  await expect.poll(() => sent(page, 'miniProgram')).toEqual([{ kind: 'miniProgram', id: 'gh_house_rent', path: 'bc/view/detail/detail', type: 0 }])
  // Two tiles have been tapped by now. find returns the earliest event, which is the one for the
  // first tile.
  expect((await sent(page, 'statistics')).find(({ event }) => event === 'Um_Event_ModularClick')?.fields).toEqual({
    Um_Key_ButtonName: '物业缴费', Um_Key_SourcePage: '首页', Um_Key_SourceLocation: '金刚区',
    Um_Key_UserID: people.owner, Um_Key_ProjectID: '561', Um_Key_ProjectName: '云杉里',
  })
  await tap(page, '周末去哪儿')
  await expectWebPage(page, '周末去哪儿', /partner\/travel\/index\?uid=20001/)
  await back(page)

  // Goods that are no longer sold give a message and leave the home tab in place, so the next card
  // can be tapped without going back.
  await cards(page).filter({ hasText: '德化白瓷茶壶' }).first().click()
  await expect(toast(page)).toHaveText('该商品已下架')
  await cards(page).first().click()
  await expectWebPage(page, '商品详情', /uid=20001.*&referer=http%3A.*id%3D1&longitude=\d+\.\d+&latitude=\d+\.\d+&sourcePage=/)
  await expect.poll(() => stored(page, 'cityInfo')).toMatchObject({ cityName: '浙江省-杭州市-余杭区-云杉路', cityCode: '浙江省', city: '杭州市' })
})

test('zooming in enlarges the text, and the icons keep their whole names', async ({ page }) => {
  await open(page, HOME, people.owner)
  const name = button(page, '报事报修').getByText('报事报修')
  const size = () => name.evaluate(element => parseFloat(getComputedStyle(element).fontSize))
  const before = await size()
  // Half the width in CSS pixels, each shown twice as large. With a text of 12px before, the size
  // now has to stay above 10.8px, so that it looks at least 1.8 times as big.
  await page.setViewportSize({ width: 188, height: 406 }) // what a browser does at 200%
  expect(await size() * 2).toBeGreaterThan(before * 1.8)
  // Content larger than its own box would be cut off, in width or in height.
  expect(await name.evaluate(element => element.scrollWidth <= element.clientWidth && element.scrollHeight <= element.clientHeight)).toBe(true)
})

test('while a shop takes its time another tap counts, and a shop that fails says so', async ({ page }) => {
  await open(page, HOME, people.owner)
  // The shop's sign-in stays unanswered, so the first tap is still pending when the second one is
  // made. The second must win.
  const release = await hold(page, '/qryBuyBuyLogin')
  await cards(page).first().click()
  await expect(toast(page)).toHaveText('正在打开...')
  await tap(page, '周末去哪儿')
  await expectWebPage(page, '周末去哪儿', /partner\/travel/)
  await back(page)
  release()
  await page.waitForResponse(/qryBuyBuyLogin/)
  await fail(page, '/qryBuyBuyLogin')
  // The card is tapped on the home tab again, so the late reply to the first tap must not have
  // opened the shop in the meantime.
  await cards(page).first().click()
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  await onTop(page, HOME)
})

test('goods come twenty at a time: at the end, after a rest, and once more after a failure', async ({ page }) => {
  await page.clock.install()
  await open(page, HOME)
  await feedHas(page, 20)
  // Time now stands still ten minutes ahead, and only runFor moves it. Loading that waits for a
  // rest can't slip in between the steps.
  await page.clock.pauseAt(Date.now() + 600_000)
  await fail(page, GOODS)
  await scrollFeed(page, 100_000)
  // Sends the event straight to the button, without Playwright's wait for it to be visible and
  // still.
  await button(page, '点击重试').dispatchEvent('click')
  await feedHas(page, 40)
  // Nobody scrolls here: the passing time alone brings the last 6 of the 46 goods.
  await page.clock.runFor(2000)
  await feedHas(page, 46)
  // 0 is the first page, the first 20 failed, the second 20 is the retry, and 40 fetches the rest.
  // The failed page must be asked for again, not skipped.
  expect((await bodies(page, GOODS)).slice(0, 4)).toEqual([0, 20, 20, 40].map(startNum => ({ serviceId: '', startNum, pageSize: 20 })))
})

test('a long feed keeps only the cards near the window, and shows the same ones on the way back', async ({ page }) => {
  // Notes the text and the rounded position of each card whose top edge lies within the window, so
  // that two moments can be compared card by card.
  const inSight = () => cards(page).evaluateAll(all => all
    .map(card => ({ text: card.textContent, top: Math.round(card.getBoundingClientRect().top) }))
    .filter(card => card.top > 0 && card.top < innerHeight))
  const scrollBy = (screens: number) => top(page).locator('.recommend').evaluate(async (feed, count) => {
    // Moves by steps of at most 600 pixels, so 3 screens are 1800 pixels in three steps. The
    // tolerance of one pixel allows for fractional positions. The goal must lie within the feed,
    // or the loop would never end.
    for (const goal = feed.scrollTop + count * 600; Math.abs(goal - feed.scrollTop) > 1;) {
      feed.scrollTop += Math.max(-600, Math.min(600, goal - feed.scrollTop))
      // Waits two frames after each step, so the list can swap its cards before the next one.
      await new Promise(resolve => requestAnimationFrame(() => requestAnimationFrame(resolve)))
    }
  }, screens)
  // A scroll of 18 screens in all needs far more goods than the usual feed holds.
  await control(page, 'home/goods', { count: 200 })
  await open(page, HOME)
  await feedHas(page, 20)
  await scrollBy(3)
  const before = await inSight()
  expect(before.length).toBeGreaterThan(3)

  await scrollBy(15)
  expect((await inSight()).length).toBeGreaterThan(3)
  // Hundreds of goods could be loaded by now, yet only the cards around the window may exist as
  // elements.
  expect(await cards(page).count()).toBeLessThan(30)
  await scrollBy(-15)
  // Same texts at the same heights: the space held for removed cards must match what they took up,
  // or the feed would jump.
  expect(await inSight()).toEqual(before)
})

test('banners turn and colour the header while the tab is shown, and are counted until the first is left', async ({ page }) => {
  // Lists the ads whose exposure was reported, in order and without 4001, which isn't one of the
  // turning banners expected below. Object() turns missing fields into an empty object, so reading
  // the id can't throw.
  const seen = async () => (await sent(page, 'statistics'))
    .filter(({ event }) => event === 'Um_Event_ADExposure').map(({ fields }) => Object(fields).Um_key_ADID).filter(id => id !== '4001')
  const header = top(page).locator('.top-bar')
  // Must come before the page opens: without it the banners stand still, as the next test shows.
  await page.emulateMedia({ reducedMotion: 'no-preference' })
  await page.clock.install()
  await page.clock.pauseAt(Date.now() + 600_000)
  await open(page, HOME, people.owner)
  await expect.poll(seen).toEqual(['1001'])
  await feedHas(page, 20)
  await expect(header).toHaveCSS('background-color', 'rgba(0, 0, 0, 0)')
  // At the very top the header is transparent. A scroll of 40 pixels is enough to give it the
  // colour of the banner shown.
  await scrollFeed(page, 40)
  await expect(header).toHaveCSS('background-color', 'rgb(55, 114, 236)')
  await page.clock.runFor(3200)
  await expect(header).toHaveCSS('background-color', 'rgb(22, 168, 102)')
  // 3200 and 3000 milliseconds pass, one turn each, which brings the second and then the third
  // banner.
  await page.clock.runFor(3000)
  expect(await seen()).toEqual(['1001', '1002', '1003'])

  await button(page, '时令鲜果到家').dispatchEvent('click')
  await expectWebPage(page, '时令鲜果到家', /referer=http%3A\/\/.*fruit&longitude=\d/)
  // Ten seconds are enough for three more turns, but the tab is covered by the web page, so
  // nothing more may be counted.
  await page.clock.runFor(10_000)
  expect(await seen()).toHaveLength(3)
  const logged = (await bodies(page, '/o2o/mobile/add')).filter(({ custAdId }) => custAdId !== 4001)
  // This log differs from the statistics above: 1003 was reported there as seen, but here it has
  // only the entry of type 2 and none of type 1.
  expect(logged.map(({ custAdId, adSumType }) => [custAdId, adSumType])).toEqual([[1001, 1], [1002, 1], [1003, 2]])
})

test('banners stand still while they are out of sight, and for whoever wants less motion', async ({ page }) => {
  /** Where the row of banners stands, or moves to. */
  const place = () => top(page).locator('.carousel .van-swipe__track').evaluate(track => (track as HTMLElement).style.transform)
  // Compares the position of the row before and after the given fake time, so any movement that is
  // left standing counts as a turn.
  async function turnsWithin(ms: number) {
    const before = await place()
    await page.clock.runFor(ms)
    return await place() !== before
  }
  /** The browser tells what is in sight with its next frame. */
  async function scroll(to: number) {
    await scrollFeed(page, to)
    // A new observer gets its first callback once the browser has worked out what is visible, so
    // the page's own observers had their chance as well. Then 600 milliseconds pass before
    // anything is measured.
    await page.evaluate(() => new Promise<void>(resolve => new IntersectionObserver(() => resolve()).observe(document.body)))
    await page.clock.runFor(600)
  }
  await page.clock.install()
  await open(page, HOME, people.owner)
  await feedHas(page, 20)
  expect(await turnsWithin(4000)).toBe(false)

  await page.emulateMedia({ reducedMotion: 'no-preference' })
  // The page starts afresh under the new motion setting, so the result doesn't depend on whether
  // it follows a change while open.
  await page.reload()
  await feedHas(page, 20)
  expect(await turnsWithin(4000)).toBe(true)
  await scroll(600)
  expect(await turnsWithin(4000)).toBe(false)
  await scroll(0)
  expect(await turnsWithin(4000)).toBe(true)
})

test('a campaign banner opens signed in, and a questionnaire asks a visitor for an identity', async ({ page, baseURL }) => {
  await onlyBanner(page, { adTitle: '抽奖' })
  await open(page, HOME, people.owner)
  await tap(page, '抽奖')
  await expectWebPage(page, '抽奖', /tovi_type=activity.*&accessToken=.+&serviceId=561$/)

  const h5LinkUrl = `${baseURL}/web-extend/mobile/html/ques/quesList.html`
  // Without a title the banner is found under the general name 广告, and the page it opens is called
  // 问卷调查.
  await onlyBanner(page, { adTitle: null, h5LinkUrl })
  await open(page, HOME, people.owner)
  await tap(page, '广告')
  // The address is compared in full: the questionnaire gets the channel, the customer and the
  // estate, and no access token.
  await expectWebPage(page, '问卷调查', `${h5LinkUrl}?release_channels_cd=20&cust_id=20001&service_id=561`)

  await open(page, HOME, people.visitor)
  await page.clock.install()
  await tap(page, '广告')
  await expect(page.getByText('请先进行身份认证')).toBeVisible()
  // Lets a second pass, in which a delayed loading message would have shown up over the question
  // about identity.
  await page.clock.runFor(1000)
  await expect(page.getByText('正在打开...'), 'a message over the question').toBeHidden()
  await page.getByRole('button', { name: '认证', exact: true }).click()
  await onTop(page, '/page_house/select_identity')
})

test('a partner pane loads when it is first shown, signed in; Android explains the position first', async ({ page }) => {
  const pane = (name: string) => top(page).getByRole('tabpanel', { name }).locator('iframe')
  // The platform is set before the page opens, since only Android has to show its explanation
  // ahead of the request for the position.
  await pretend(page, { platform: 'android' })
  await open(page, HOME, people.owner)
  await top(page).getByRole('tab', { name: '旅游出行' }).click()
  await expect(inside(page).getByText('您好，小禾')).toBeVisible()
  await expect(pane('旅游出行')).toHaveAttribute('src', /referer=\/pages\/index\/index\?v=1\.2$/)
  // The shop's pane hasn't been shown yet, so its sign-in must not have been requested, while the
  // travel pane has used its own exactly once.
  expect(await received(page, '/qryBuyBuyLogin')).toEqual([])
  expect(await bodies(page, '/qryWenLvLogin')).toEqual([
    { functionId: '1', phone: people.owner, cust_id: 20001, token: '***', service_id: 561, is_login: 1 },
  ])
  // A link inside the pane doesn't navigate the pane: it opens as a web page above the home tab,
  // with the order list as its referer.
  await inside(page).getByRole('button', { name: '订单' }).click()
  await expectWebPage(page, '旅游出行', /referer=%2Fpages%2Forder%2Flist&v=1\.2$/)
  await back(page)

  await top(page).getByRole('tab', { name: '好物优选' }).click()
  await expect(page.getByText('定位权限')).toBeVisible()
  await page.getByRole('button', { name: '允许' }).click()
  await expect(pane('好物优选')).toHaveAttribute('src', /uid=20001.*&longitude=\d.*&toviType=home$/)
  // The panes lie side by side and may all be attached, so being in the viewport is what proves
  // that this one was turned to.
  await expect(pane('好物优选')).toBeInViewport({ ratio: 0.9 })

  // The value is stored as JSON, hence the inner quotes. On the next load it selects the travel
  // pane once, and is then blanked so that later visits start as usual.
  await page.evaluate(() => localStorage.setItem('app.vaziv.goback', '"lycx"'))
  await page.goto(`/${demoQuery(HOME)}`)
  await expect(pane('旅游出行')).toBeInViewport({ ratio: 0.9 })
  expect(await stored(page, 'goback')).toBe('')
})

test('a guest who signs in from the shop is signed in on its pane too', async ({ page }) => {
  await open(page, HOME)
  await top(page).getByRole('tab', { name: '好物优选' }).click()
  await inside(page).getByRole('button', { name: '登录' }).click()
  await signIn(page)
  await onTop(page, WEB)
  await inside(page).getByRole('button', { name: '首页' }).click()
  // Waits until the page has dropped goback from its query before closing it, as the tap inside
  // the frame takes effect a moment later.
  await expect.poll(async () => (await queryOnTop(page)).goback).toBeUndefined()
  await tap(page, '关闭')
  await onTop(page, HOME)
  await expect(inside(page).getByText('您好，小禾')).toBeVisible()
})

test('a scanned link opens, and only our own evaluation page learns who has scanned it', async ({ page, baseURL }) => {
  // Answers the foreign host within the test, so no scan depends on the network.
  await page.route('https://stranger.example/**', route => route.fulfill({ body: '' }))
  await open(page, HOME, people.owner)
  const code = '/tq-vaziv/#/page_evaluate/evaluate?two_dimensional_code_id=1&service_id=561'
  for (const [nextScan, title, added] of [
    ['https://stranger.example/a?b=38', 'stranger.example', ''], // a code that reads only upside down
    [`https://stranger.example${code}`, 'stranger.example', ''],
    [baseURL + code, '评价', '&cust_id=20001'],
  ]) {
    await pretend(page, { nextScan })
    await tap(page, '扫一扫')
    // The second case has the same path and query as the third but another host, and it must open
    // without cust_id. The full comparison would reveal any addition.
    await expectWebPage(page, title, nextScan + added)
    await back(page)
  }
})

test('door keys and the icon are fetched with the tab; the keys go with the sign-in', async ({ page }) => {
  // Set before the tab opens, because the icon is asked for along with it.
  await answer(page, '/getAppLogo', { code: 1000, result: [{ imgCode: 'icon_spring' }] })
  await open(page, HOME, people.owner)
  await expect.poll(() => stored(page, 'doors_certification_info_by_service')).toBe('pass-561-20001')
  await expect.poll(() => stored(page, 'doors_info_by_service')).toHaveLength(4)
  expect((await lastRequest(page, '/queryBlueToothKey')).query).toEqual({ cust_id: '20001', service_id: '561' })
  expect(await bodies(page, '/getAuthorization')).toEqual([{ projectId: 561, phone: people.owner }])
  await expect.poll(() => page.evaluate(() => window.standins!.appIcon)).toBe('icon_spring')

  await fail(page, '/queryBlueToothKey')
  await open(page, HOME, people.tenant)
  await expect.poll(() => stored(page, 'doors_certification_info_by_service')).toBe('pass-561-20002')
  // The tenant's request for keys fails, and the four keys of the owner must not remain in its
  // place. The pass, from a request of its own, is already the tenant's.
  expect(await stored(page, 'doors_info_by_service')).toBeNull()
})

test('another estate brings its own banners, notices and door keys', async ({ page }) => {
  await open(page, HOME, people.owner)
  await tap(page, '云杉里')
  await onTop(page, '/pages/vaziv/choose_project')
  await button(page, '澄塘雅苑').click()
  await onTop(page, HOME)
  await expect(button(page, '小区公告')).toContainText('【澄塘雅苑】')
  // The banner only has to exist: it may be waiting outside the visible part of the row. The click
  // further down is dispatched for the same reason.
  await expect(button(page, '焕新大扫除')).toBeAttached()
  await expect.poll(() => stored(page, 'doors_certification_info_by_service')).toBe('pass-562-20001')
  await expect.poll(async () => (await stored(page, 'doors_info_by_service'))[0].manufacturer_cd).toBe('2')

  await button(page, '焕新大扫除').dispatchEvent('click')
  await expectWebPage(page, '焕新大扫除', /partner\/home\/index\?uid=20001/)
  // Exactly one partner sign-in, and it names estate 562, the one just chosen.
  expect(await bodies(page, '/queryThirdPageLoginByCrmeb'))
    .toEqual([{ path: expect.stringMatching(/partner\/home\/index$/), thirdPathTypeCode: '3', serviceId: 562 }])
})

test.describe('from outside', () => {
  const post = { shareActivity: '1', id: '7', activityPath: '/page_ugc/ugc_dynamic_detail' }

  test('a launch link opens its page once the tabs are up, once; each kind leads to its own page', async ({ page }) => {
    await open(page, HOME, people.owner)
    await page.goto('/?link=tqowner://invitecode=AB12CD')
    await page.getByText('跳过').click()
    await onTop(page, '/page_invite/invite_user')
    // One step back reaches the home tab, so the page was laid over the tabs and the link wasn't
    // opened a second time.
    await back(page)

    // Everything after teamId= is one value: 9&x=1 arrives encoded as 9%26x%3D1 and can't add a
    // parameter of its own. The title of the last link is decoded before it is shown.
    for (const [link, title, address] of [
      ['teamId=9&x=1', '双十一活动', /double_eleven\?tovi_type=activity&subjectConfigId=1&teamId=9%26x%3D1&accessToken=.+&serviceId=561$/],
      ['invitionCustPhone=13800000002', '双旦活动', /doubleDenier\?.*&invitionCustPhone=13800000002&accessToken=/],
      ['activityShare?&activityShareCode=c1&activityPath=activity0118&activityTitle=%E7%A6%BE', '禾', /activity0118\?.*&activityShareCode=c1&access/],
    ] as const) {
      await pretend(page, { launchLink: `tqowner://${link}` })
      await expectWebPage(page, title, address)
      await back(page)
    }

    await pretend(page, { launchLink: `tqowner://ugcShare?params=${JSON.stringify({ activityPath: WEB, url: 'https://stranger.example' })}` })
    await pretend(page, { launchLink: `tqowner://ugcShare?params=${JSON.stringify(post)}` })
    await onTop(page, post.activityPath)
    // Two frames are the home tab and the post. The first of the two links names the web page with
    // a foreign address, and had it opened there would be a third.
    await expect(page.locator('.frame')).toHaveCount(2)
  })

  test('a guest with a launch link signs in first', async ({ page }) => {
    await page.goto('/?link=tqowner://invitecode=AB12CD')
    await page.getByText('跳过').click()
    await onTop(page, LOGIN)
    await tap(page, '账号密码登录')
    await top(page).getByRole('textbox', { name: '手机号' }).fill(people.owner)
    await top(page).getByLabel('密码', { exact: true }).fill(seedPassword)
    await top(page).getByRole('checkbox').click()
    await tap(page, '登录')
    await onTop(page, '/page_invite/invite_user')
    // The link was put by while the guest signed in. Once used it must be gone, or it would open
    // the page again later.
    expect(await stored(page, 'arguments')).toBeNull()
  })

  test('who closes what a link or a push has opened is back at the form below it', async ({ page, baseURL }) => {
    await open(page, '/pages/base_info/feed_back_add', people.owner)
    await top(page).getByRole('textbox').fill('希望增加夜间模式')
    // A launch link and a tapped push take turns over the same form, whose typed text must survive
    // both.
    for (const from of [
      { launchLink: 'tqowner://teamId=9' },
      { tappedPush: { title: '', content: '', payload: { type: '1', path: `${baseURL}/yhxy` } } },
    ]) {
      await pretend(page, from)
      await onTop(page, WEB)
      await tap(page, '关闭')
      await expect(top(page).getByRole('textbox')).toHaveValue('希望增加夜间模式')
    }
  })

  test('a tapped push selects a tab, opens a link or says its words; one that arrives is shown as a notification', async ({ page, baseURL }) => {
    // The tap comes before the app is loaded, so this is a push that starts the app.
    await pretend(page, { tappedPush: { title: '', content: '', payload: { type: '2', path: '/pages/vaziv/property' } } })
    await page.goto('/')
    await page.getByText('跳过').click()
    await onTop(page, '/pages/vaziv/property')
    await expect(top(page).locator('[aria-current=page]')).toHaveText('物业服务')

    // Here the type is a number, while the tapped push above has it as text; the app has to
    // understand both.
    const arrives = async (type: number, path: string) => {
      await pretend(page, { push: { title: '停水通知', content: '周六上午停水', payload: { type, path } } })
      await page.getByRole('region', { name: '通知' }).getByText('周六上午停水').click()
    }
    await arrives(3, '请提前储水')
    await expect(toast(page)).toHaveText('请提前储水')
    await arrives(1, `${baseURL}/yhxy`)
    await expectWebPage(page, '', `${baseURL}/yhxy`)
    // The plain page opened for a guest just before. With tovi_type=activity the same address
    // needs a customer, so it leads to the login page instead.
    await arrives(1, `${baseURL}/yhxy?tovi_type=activity`)
    await onTop(page, LOGIN)
  })
})
