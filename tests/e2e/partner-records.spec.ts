/*
 * Covers what the owner has with partners: coupons, orders, prizes and the fee voucher, and the
 * web pages these open. The same partner look-up matters differently: a coupon doesn't open the
 * shop without it, while an order falls back on its own link. Lists are checked by their cards and
 * by the exact requests behind them, which shows what is kept in memory and what is asked for
 * anew. Replies that are held back or replaced in mid-test bring out rows that are out of date or
 * belong to another tab.
 */
import type { Page } from '@playwright/test'
import {
  answer, backKey, bodies, button, expect, fail, hold, inside, lastRequest, onTop, open, people, queryOnTop, tap, test, toast, top,
} from './app'

const WEB = '/pages/common/pv_webview'
const LOOKUP = '/thirdPageLogin/queryConfigCodeList'
const ORDERS = '/queryMyThiredOrderListNew'
/**
 * The owner's entry is also what the web pages greet with, and what the prize form takes as a
 * phone number.
 */
const userId = people.owner

/**
 * Without exact, Playwright would accept a tab whose name merely contains the text.
 */
const tab = (page: Page, name: string) => top(page).getByRole('tab', { name, exact: true })

test('coupons load once for all tabs, and open the shop signed in', async ({ page }) => {
  await open(page, '/page_newCoupon/my_coupon_list', people.owner)
  const panel = top(page).getByRole('tabpanel', { name: '禾品买买' })
  const coupons = panel.getByRole('article')
  await expect(coupons).toHaveCount(10)
  await expect(coupons.first()).toContainText(/满50元可用有效期至 \d{4}.*去使用/)
  // The panel scrolls, not the window, so its own position has to change. Ten coupons become
  // twelve.
  await panel.evaluate(list => list.scrollTo(0, list.scrollHeight))
  await expect(coupons).toHaveCount(12)
  await expect(panel).toContainText('无更多数据')
  await expect(coupons.last().getByAltText('已过期')).toBeAttached()
  await expect(coupons.last().getByRole('button')).toHaveCount(0)
  await tab(page, '禾客到家').click()
  await tab(page, '禾品买买').click()
  const asked = await bodies(page, '/myCouponList')
  // Four requests: the first page of three sources, and the second page of the first. Going to
  // another tab and back added none. They are sorted because the sources may be asked in any
  // order; subtraction turns the source strings into numbers.
  expect(asked.sort((a, b) => a.page - b.page || a.source - b.source))
    .toEqual([['1', 1], ['2', 1], ['3', 1], ['1', 2]].map(([source, number]) => ({ userId, page: number, limit: 10, source })))

  // A pull refreshes only from the top of the list, which had been scrolled to its end.
  await panel.evaluate(list => list.scrollTo(0, 0))
  await answer(page, '/myCouponList', { code: 1001, message: '系统繁忙' })
  // Two pulls. The first meets an error and must keep the twelve coupons; the second succeeds and
  // starts over with the first ten.
  for (const count of [12, 10]) {
    // A finger that goes down at 100 and comes up at 300 has pulled 200 pixels downwards.
    await panel.dispatchEvent('touchstart', { touches: [{ identifier: 0, clientY: 100 }] })
    await panel.dispatchEvent('touchend', { changedTouches: [{ identifier: 0, clientY: 300 }] })
    if (count === 12) await expect(toast(page)).toHaveText('系统繁忙')
    await expect(coupons).toHaveCount(count)
    // The refresh has to be over before the next pull begins.
    await expect(top(page).getByRole('status', { name: '刷新中' })).toHaveCount(0)
  }
  expect((await bodies(page, '/myCouponList')).slice(4)).toEqual(Array(2).fill({ userId, page: 1, limit: 10, source: '1' }))

  // The first click ends in a message instead of a shop that isn't signed in, and the second click
  // looks up again.
  await fail(page, LOOKUP)
  await coupons.first().getByRole('button').click()
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  await coupons.first().getByRole('button').click()
  await expect(inside(page).getByText(people.owner)).toBeVisible()
  expect(await queryOnTop(page)).toMatchObject({ title: '禾品买买', webviewType: 'hpmm' })
  expect((await lastRequest(page, LOOKUP)).body).toEqual({ path: expect.stringContaining('/partner/shop/'), thirdPathTypeCode: '2', serviceId: 561 })
})

test('orders are filtered by status and by title, and open even without the look-up', async ({ page, baseURL }) => {
  await open(page, '/page_orderForm/my_orderForm', people.owner)
  const orders = top(page).locator('.order-card')
  await expect(orders).toHaveCount(2)
  // The title filter works on orders already loaded: typing and clearing add no request to those
  // compared below.
  await top(page).getByRole('searchbox').fill('水果')
  await expect(orders).toHaveText([/水果礼盒.*待收货/])
  // The title still applies after the change of status, so nothing is left until it is cleared.
  await tab(page, '已完成').click()
  await expect(top(page).getByText('暂无数据')).toBeVisible()
  await tap(page, '清除')
  await expect(orders).toHaveText([/东北新米/])
  const first = { userId, source: 1, limit: 10, page: 1 }
  expect(await bodies(page, ORDERS)).toEqual([first, { ...first, orderStatus: '3' }])

  await tab(page, '文旅').click()
  await expect(orders).toHaveText([/农场采摘/])
  // The first two requests belong to 零售 and are skipped. 文旅 sends two of its own, one without a
  // status and one with '-1'.
  expect((await bodies(page, ORDERS)).slice(2)).toEqual([{ ...first, source: 2 }, { ...first, source: 2, orderStatus: '-1' }])
  await tab(page, '零售').click()
  // The chosen status is remembered for each service, and coming back finds it as it was left.
  await expect(tab(page, '已完成')).toHaveAttribute('aria-selected', 'true')

  await button(page, '查看详情').click()
  await expect(inside(page).getByText('¥39.90')).toBeVisible()
  // Changes the order while its page is open, so the new state can only show if the list is loaded
  // again on return.
  await answer(page, ORDERS, { code: 1000, result: { list: [{ goodsTitle: '东北新米', orderStatus: '已评价', link: `${baseURL}/outside/order?id=7002` }] } })
  await backKey(page)
  await expect(orders).toHaveText([/已评价/]) // done on the partner's page
  await fail(page, LOOKUP)
  await button(page, '查看详情').click()
  await onTop(page, WEB)
  // With the look-up failed, the page gets the order's own link.
  expect(await queryOnTop(page)).toEqual({ title: '我的订单', url: `${baseURL}/outside/order?id=7002`, webviewType: 'hpmm', isNav: 'true' })
})

test('a late reply stays with its own service', async ({ page }) => {
  // Holds back the orders until the reader has moved on twice, so that replies for services
  // already left arrive last or together.
  const release = await hold(page, ORDERS)
  await open(page, '/page_orderForm/my_orderForm', people.owner)
  await tab(page, '文旅').click()
  await tab(page, '到家').click()
  release()
  // All the requests must be out before the cards are judged, otherwise a stray reply could still
  // change them.
  await expect.poll(() => bodies(page, ORDERS)).toHaveLength(4)
  await expect(top(page).locator('.order-card')).toHaveText([/日常保洁/])
  await expect(top(page).getByRole('tab')).toHaveText(['零售', '文旅', '到家', '全部', '待付款', '待服务', '已完成', '已取消'])
})

test('each prize leads to what is left to do with it', async ({ page }) => {
  const RECORDS = '/page_winning_record/index'
  const prizes = top(page).locator('.prize')
  await open(page, RECORDS, people.owner)
  await expect(button(page, '时令鲜果')).toBeVisible()
  await button(page, '白瓷茶壶').click()
  await tap(page, '确认兑换')
  await expect(toast(page)).toHaveText('请完善信息')
  for (const [field, text] of [['请输入姓名', '周雨禾'], ['请输入收货地址', '1幢#101&后门'], ['请输入联系电话', people.owner]])
    await top(page).getByPlaceholder(field).fill(text)
  // Holds the reload that follows a saved address, which makes the moment between return and reply
  // long enough to check.
  const release = await hold(page, '/byCodeAndUserId')
  await button(page, '确认兑换').dblclick()
  await onTop(page, RECORDS)
  await expect(prizes).toHaveCount(0) // the old row would ask for the address again
  release()
  // One request from opening the page and one from the saved address.
  await expect.poll(() => bodies(page, '/byCodeAndUserId')).toEqual(Array(2).fill({ pageNum: 1, pageSize: 10, raffleConfigCode: '' }))
  await expect(prizes).toHaveCount(3)
  // The double click saved the address once, with & and # intact.
  expect(await bodies(page, '/addAddress')).toEqual([{ recordId: '6501', name: '周雨禾', address: '1幢#101&后门', phone: people.owner, company: '' }])

  // The prize that asked for an address before now leads to its details.
  await button(page, '白瓷茶壶').click()
  await expect(top(page).getByRole('heading', { name: '兑换详情' })).toBeVisible()
  await backKey(page)
  await button(page, '视频会员月卡').click()
  await expect(top(page)).toContainText('HL-6503-8826')
  await backKey(page)
  await button(page, '生鲜果蔬券').click()
  await expect(inside(page).getByText(people.owner)).toBeVisible()
  await backKey(page)
  await expect(prizes).toHaveCount(3)
  expect(await bodies(page, '/byCodeAndUserId'), 'only a saved address changes the list').toHaveLength(2)
})

test('a banner above the prizes is counted, and opens the shop signed in', async ({ page }) => {
  await open(page, '/page_winning_record/index', people.owner)
  await button(page, '时令鲜果').dispatchEvent('click') // wherever the banners have turned to by now
  await expect(inside(page).getByText('您好，小禾')).toBeVisible()
  expect(await queryOnTop(page)).toMatchObject({ title: '时令鲜果', webviewType: 'hpmm', sourcePage: '推荐页' })
  // Other records may go to the same path, so only this kind is compared: one click, one record.
  expect((await bodies(page, '/custAdLogExposureClickLog/o2o/mobile/add')).filter(log => log.adSumType === 2))
    .toEqual([{ adSumType: 2, custAdId: 7001, token: '***', orgId: 31, serviceId: 561 }])
})

test('a campaign narrows the prizes', async ({ page }) => {
  await answer(page, '/subjectList', { code: 1000, result: [{ name: '夏夜游园会', code: 'summerNight' }, { name: '空活动', code: 'none' }] })
  await open(page, '/page_winning_record/index', people.owner)
  for (const [name, count] of [['夏夜游园会', 1], ['空活动', 0], ['全部', 3]] as const) {
    await tap(page, '选择活动')
    await top(page).getByRole('dialog').getByText(name).click()
    await tap(page, '确认')
    // The closing text is awaited before the prizes are counted, because a count of 0 would also
    // fit a list still loading.
    await expect(top(page).getByText(count ? '没有更多了' : '暂无中奖记录')).toBeVisible()
    await expect(top(page).locator('.prize')).toHaveCount(count)
  }
})

test('the fee voucher leads to the property tab until it is used', async ({ page }) => {
  const VOUCHER = '/page_myCoupon/myCoupon'
  // This code means that there is nothing to show, so the page reads as empty and offers no retry.
  // The failure that follows does offer one.
  await answer(page, '/queryMyDeductList', { result_code: '1001', result_msg: '没有查询到数据' })
  await open(page, VOUCHER, people.owner)
  await expect(top(page).getByText('暂无优惠券')).toBeVisible()
  await fail(page, '/queryMyDeductList')
  await open(page, VOUCHER, people.owner)
  await button(page, '点击重试').click()
  await expect(top(page).getByRole('article')).toContainText(/HL20260088.*50元/)
  // The empty reply, the failed request and the retry make three.
  expect(await bodies(page, '/queryMyDeductList')).toEqual(Array(3).fill({ tokenObj: expect.stringMatching(/^\*{3}#\d\d$/) }))
  await tap(page, '去使用')
  await onTop(page, '/pages/vaziv/property')

  // A used voucher can't lead anywhere, so its button is disabled.
  await answer(page, '/queryMyDeductList', { result_code: 1000, data: { dataList: [{ voucher_code: 'A', voucher_amount: 5, STATUS: '已使用' }] } })
  await open(page, VOUCHER, people.owner)
  await expect(button(page, '已使用')).toBeDisabled()
})
