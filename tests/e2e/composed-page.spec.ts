/*
 * Checks a page that is drawn from the blocks in the reply of /topicDetail, along with its links
 * and coupons. It is met in three ways: opened from a banner, where the tests reach it through
 * shown and the Inside helpers, opened directly by its address, and as a tab of the app; in the
 * last two top and button find it. Some tests edit the reply by block position before the page
 * opens, so they depend on the order of the blocks. Coupon claims are followed from the block to
 * the list page and back, and the requests show which of them were sent.
 */
import type { Page } from '@playwright/test'
import { answer, backKey, bodies, button, changeReply, cutReply, expect, fail, onTop, open, openWeb, people, queryOnTop, received, tap, test, toast, top } from './app'
import { buttonInside, openedWebPage, shown, tapInside, tapTwice, toastInside } from './campaign'

const { owner } = people
const PAGE = '/page_diy/index/index'
const LOOKUP = '/queryThirdPageLoginByCrmeb'
const CLAIM = '/addCouponRecord'
/**
 * Both ids are strings when the page comes from a banner. As a tab it sends serviceId as a number,
 * so the last test can't use this object.
 */
const place = { topicId: '1', serviceId: '561' }

/**
 * The space after the amount is what tells the coupons apart: 5 must not match the card of 50.
 */
const card = (page: Page, amount: string) => shown(page).getByRole('button', { name: new RegExp(`¥ ?${amount} `) })

/**
 * Waiting for the coupon of 5 makes sure that the blocks are drawn before a test counts or taps
 * anything. An empty user opens the page as a guest.
 */
async function openFromBanner(page: Page, as = owner) {
  await open(page, '/pages/vaziv/commerce', as)
  await button(page, '邻里好物节').dispatchEvent('click') // the banners turn
  await expect(card(page, '5')).toBeVisible()
}

test('a banner opens the composed page, whose blocks lead into the app, to partners and to plain links', async ({ page, baseURL }) => {
  await changeReply(page, '/topicDetail', reply => {
    reply.result.value[1].swiperConfig.list.length = 1 // these two would turn away from the finger
    reply.result.value[2].listConfig.list.length = 1
    reply.result.value[3].interval.val = 0
    return reply
  })
  await openFromBanner(page)
  expect(await received(page, '/topicDetail')).toEqual([{ body: {}, query: { id: '1' } }])
  await expect(shown(page).getByRole('document')).toHaveAccessibleName('邻里好物节')
  await expect(shown(page).getByRole('main')).toHaveCSS('background-color', 'rgb(255, 241, 232)')
  await expect(shown(page).locator('main > *')).toHaveCount(17)
  await expect(shown(page).getByRole('heading')).toHaveText(['先领券 再下单', '邻居都在买', '今日主推'])

  await tapInside(page, '周六邻里市集开始报名啦')
  await onTop(page, '/page_activity/myActivity')
  await backKey(page)

  await tapInside(page, '东北新米')
  const path = `${baseURL}/partner/shop/goods?name=${encodeURIComponent('东北新米')}`
  // The address differs from the block's own link because the lookup has supplied another one for
  // the partner. The link itself is what the lookup gets as path.
  expect(await openedWebPage(page, '禾品买买')).not.toBe(path)
  expect(await bodies(page, LOOKUP)).toEqual([{ path, thirdPathTypeCode: '1', serviceId: '561' }])
  await backKey(page)

  await tapInside(page, '服务保障')
  expect(await openedWebPage(page, '服务保障')).toBe(`${baseURL}/yhxy`)
  // Still one lookup, the one for the partner above: a plain link is opened as it stands.
  expect(await bodies(page, LOOKUP)).toHaveLength(1)
  await backKey(page)

  // If the lookup fails, the partner's page opens all the same, under the plain link.
  await fail(page, LOOKUP)
  await tapInside(page, '旅游出行')
  expect(await openedWebPage(page, '旅游出行')).toBe(`${baseURL}/partner/travel/goods?name=${encodeURIComponent('海岛三日游')}`)
  await backKey(page)

  await shown(page).getByRole('tab', { name: '家政服务' }).click()
  await shown(page).getByRole('button', { name: /家电清洗.*129.*已售 311$/ }).click()
  await openedWebPage(page, '到家服务')
  await backKey(page)

  await tapInside(page, '下一条')
  await expect(buttonInside(page, '每天签到还能领禾豆')).toBeVisible()
  await expect(buttonInside(page, '会场')).toHaveAttribute('aria-current', 'page')
  // 会场 is the entry already marked as current, so tapping it leaves the page where it is and 我的
  // can be tapped right after.
  await tapInside(page, '会场')
  await tapInside(page, '我的')
  await onTop(page, '/pages/vaziv/mine')
})

test('coupons are claimed once, in the block or on the list page, and the block knows of both', async ({ page }) => {
  await openFromBanner(page)
  expect(await bodies(page, '/receiveList')).toEqual([place])
  // The block doesn't offer the coupon of 100, which the list page shows under 禾邻旅行.
  await expect(card(page, '100')).toHaveCount(0)

  // The refusal's own text, 库存不足, isn't shown; the page says 领取失败 and lets the coupon be tried
  // again.
  await answer(page, CLAIM, { code: 1001, message: '库存不足' })
  await card(page, '5').click()
  await expect(toastInside(page)).toHaveText('领取失败')
  // Two quick taps may send one claim only, which the list of requests at the end confirms.
  await tapTwice(card(page, '5'))
  await expect(toastInside(page)).toHaveText('领取成功')
  await expect(card(page, '5')).toHaveCSS('background-color', 'rgb(215, 215, 215)')
  await card(page, '5').click()
  await expect(toastInside(page)).toHaveText('已领取')

  await tapInside(page, '查看更多卡券')
  const tab = (name: string) => shown(page).getByRole('tab', { name })
  await expect(shown(page).getByRole('tab')).toHaveText(['禾品买买', '禾客到家', '禾邻旅行'])
  await expect(card(page, '5')).toContainText('无门槛已领取')
  await expect(card(page, '19.99')).toContainText('满100元可用立即领取')
  await tab('禾客到家').click()
  // The full ratio waits until the tab's panel has slid in completely; a panel halfway in would
  // already count as visible.
  await expect(shown(page).getByText('暂无数据')).toBeInViewport({ ratio: 1 })
  await tab('禾邻旅行').click()
  await expect(card(page, '100')).toBeInViewport({ ratio: 1 })
  // The claim counts although its answer is lost, so the card has to end up as claimed.
  await cutReply(page, CLAIM)
  await card(page, '50').click()
  await expect(card(page, '50')).toContainText('已领取')

  // Playwright's own clicks can't swipe, so the touches are sent through Chromium's DevTools
  // protocol. The finger goes left from 340 to 40, and the end carries no point, as the finger is
  // up. Swiping on from the last tab leads round to the first.
  const finger = await page.context().newCDPSession(page)
  for (const [type, x] of [['touchStart', 340], ['touchMove', 250], ['touchMove', 40], ['touchEnd']] as const) {
    await finger.send('Input.dispatchTouchEvent', { type, touchPoints: x ? [{ x, y: 600 }] : [] })
  }
  await expect(tab('禾品买买')).toHaveAttribute('aria-selected', 'true')

  await tapInside(page, '返回')
  await expect(buttonInside(page, '查看更多卡券')).toBeVisible()
  await expect(card(page, '50')).toContainText('已领取')
  // Source 1 stands for the block and 2 for the list page. Coupon 501 appears twice, for the
  // refused try and the successful one; the second quick tap and the tap on the claimed card sent
  // nothing.
  expect(await bodies(page, CLAIM)).toEqual([[501, 1], [501, 1], [502, 2]].map(([couponId, source]) => ({ couponId, source, ...place })))
})

test('what can\'t be loaded or drawn leaves the rest alone', async ({ page }) => {
  await openWeb(page, `${PAGE}?id=9`)
  await expect(toast(page)).toHaveText('暂无数据')

  await fail(page, '/topicDetail')
  await openWeb(page, `${PAGE}?id=2`)
  await expect(toast(page)).toHaveText('网络异常')
  await expect(page.getByRole('status')).toHaveCount(0)
  await button(page, '点击重试').click()
  await expect(top(page).getByRole('heading')).toHaveText(['周末特惠', '周末专享券'])
  await expect(top(page).locator('main > *')).toHaveCount(4)
  await expect(top(page).getByText('仅限周六')).toHaveCSS('color', 'rgb(233, 51, 35)')
  await expect(button(page, '立即领取')).toHaveCount(4)
  expect(await page.evaluate(() => ['intruder' in window, JSON.parse(localStorage['web.vaziv.pageFoot']).name])).toEqual([false, 'pageFoot'])
  // Four coupons are on show, yet a guest causes no request for the coupon list.
  expect(await bodies(page, '/receiveList')).toEqual([])

  // For a signed-in user the block depends on that list: when it is refused, no coupon is offered
  // there, while the list page still shows its five.
  await answer(page, '/receiveList', { code: 1001, message: '系统繁忙' })
  await openWeb(page, `${PAGE}?id=2`, owner)
  await expect(toast(page)).toHaveText('获取优惠券列表失败')
  await expect(button(page, '立即领取')).toHaveCount(0)
  await tap(page, '查看更多卡券')
  await expect(button(page, '立即领取')).toHaveCount(5)
})

test('a guest who claims on the list page returns from the sign-in to the composed page, which takes the sign-in over', async ({ page }) => {
  await openFromBanner(page, '')
  await tapInside(page, '查看更多卡券')
  await card(page, '5').click()
  await onTop(page, '/pages/login/login')
  // The claim was tapped on the list page, but the way back has to name the composed page around
  // it.
  expect((await queryOnTop(page)).pageUrl).toContain(`${PAGE}?`)
})

test('a poster without blocks shows its picture', async ({ page }) => {
  // With its value undefined, the reply gives the page no blocks to draw, and the main area falls
  // back to the poster's picture as its background.
  await changeReply(page, '/topicDetail', ({ result, ...reply }) => ({ ...reply, result: { ...result, value: undefined } }))
  await openWeb(page, `${PAGE}?id=1`)
  await expect(top(page).getByRole('main')).toHaveCSS('background-image', /^url/)
})

test('another composed page lies above the one that leads there', async ({ page }) => {
  await changeReply(page, '/topicDetail', reply => {
    // Both composed pages load through the same path, so the title picks the one to change. The
    // menu entry of the first page then leads to the second.
    if (reply.result.title === '邻里好物节') Object.assign(reply.result.value[17].menuList.list[1], { link: `${PAGE}?id=2`, linkSource: '' })
    return reply
  })
  await openFromBanner(page)
  await tapInside(page, '商城')
  await expect(shown(page).getByRole('heading')).toHaveText(['周末特惠', '周末专享券'])
  await backKey(page)
  await expect(card(page, '5')).toBeVisible()
})

test('a menu icon that is still on its way keeps its place above its label, and a picture grid leaves the room to others', async ({ page }) => {
  await changeReply(page, '/topicDetail', reply => {
    reply.result.value[3].interval.val = 0
    // The chained assignment gives the menu icon and the grid's picture the same address, so both
    // are left waiting.
    reply.result.value[3].menus.list[0].img = reply.result.value[8].picStyle.picList[0].image = '/slow.png'
    return reply
  })
  // A handler that neither answers nor continues keeps the request open, so the picture is still
  // loading whenever the test measures. The route has to stand before the page asks for it.
  await page.route('**/slow.png', () => {})
  await openWeb(page, `${PAGE}?id=1`)
  const [slow, next] = [0, 1].map(at => top(page).locator('.menu-icon').nth(at))
  await expect(slow).toBeVisible()
  const [icon, label] = [await slow.locator('img').boundingBox(), await slow.locator('span').boundingBox()]
  // The icon's lower edge must lie above the label's upper edge. An icon without reserved room
  // would let the label slip up.
  expect(icon!.y + icon!.height).toBeLessThan(label!.y)
  expect(icon!.x).toBeLessThan((await next.boundingBox())!.x)
  await expect(top(page).locator('.picture-cube').nth(1)).toHaveCSS('height', '0px')
})

test('as a tab of the app it shows the template that the menu names, keeps the sign-in and opens links itself', async ({ page }) => {
  await changeReply(page, '/queryCustAppPrivilege', reply => {
    Object.assign(reply.result[1], { privilegeName: '特惠', privilegePath: `${PAGE}?id=2` })
    return reply
  })
  await open(page, '/pages/vaziv/commerce', owner)
  await tap(page, '特惠')
  await expect(button(page, '立即领取')).toHaveCount(4)
  // The template number comes from the path in the menu, here 2, and one request shows that the
  // app's sign-in was taken over.
  expect(await bodies(page, '/receiveList')).toEqual([{ topicId: '2', serviceId: 561 }])

  await tap(page, '禾品买买')
  await openedWebPage(page, '禾品买买')
  await backKey(page)
  await tap(page, '邻里圈子')
  await onTop(page, '/page_ugc/ugc_home')
  await backKey(page)
  await tap(page, '我的')
  await expect(top(page)).toContainText('小禾')
})
