/*
 * Visits the campaign pages that mostly show products and coupons, and checks what is claimed,
 * where links lead and how loading recovers. openShowcase waits for a product before a test goes
 * on, and couponButton and product then find what to tap. Leaving for a partner's page usually
 * goes through a look-up of its address, and the tests check both what is asked there and what
 * happens when it fails. The last tests open the pages with one request failing, so they don't
 * wait for products first.
 */
import type { Page } from '@playwright/test'
import { answer, bodies, button, changeReply, expect, fail, hold, inside, lastRequest, onTop, openWeb, people, tap, test, top, withSignIn } from './app'
import { buttonInside, openCampaign, openedWebPage, popup, sharedCard, shown, tapInside, tapTwice, toastInside } from './campaign'

const { owner } = people
const CLAIM = '/receiveCouponForSubjectActivity'
const LOOK_UP = '/thirdPageLogin/queryConfigCodeList'
const claimant = { custPhone: owner, serviceId: '561', serviceName: '' }

/**
 * The coupons' buttons share their wording, so the list item is picked by its text first.
 */
const couponButton = (page: Page, name: string) => shown(page).getByRole('listitem').filter({ hasText: name }).getByRole('button')
const product = (page: Page, name: string) => shown(page).getByRole('button', { name }).first()

/**
 * An empty string for the person opens the page as a guest. The default doesn't step in, because
 * it replaces only undefined.
 */
async function openShowcase(page: Page, route: string, as = owner) {
  await openCampaign(page, route, as)
  await expect(product(page, route === 'subShopping' ? '平谷大桃' : '东北新米')).toBeVisible()
}

test('an October coupon is claimed once; a guest is asked to sign in at a product and at a coupon', async ({ page }) => {
  await openShowcase(page, 'index_two', '')
  await product(page, '东北新米').click()
  await onTop(page, 'pages/login/login')
  // The sign-in page now lies on top, so the showcase is opened again for the guest's second try.
  await openShowcase(page, 'index_two', '')
  await couponButton(page, '零售好物券').click()
  await onTop(page, 'pages/login/login')

  await openShowcase(page, 'index_two')
  await tapTwice(couponButton(page, '零售好物券'))
  await expect(toastInside(page)).toHaveText('领取成功')
  expect(await bodies(page, CLAIM)).toEqual([{ ...claimant, couponId: 'MJ11299', source: 1 }])
  // Opening the page anew shows that the claim is remembered beyond the tap, and that the other
  // coupon wasn't marked along with it.
  await openShowcase(page, 'index_two')
  await expect(couponButton(page, '零售好物券')).toHaveText('已领取')
  await expect(couponButton(page, '到家好务券')).toHaveText('立即领取')
  await tapInside(page, '规则')
  await expect(popup(page)).toContainText('1.活动时间为10.18-10.25。')
  await tapInside(page, '关闭')
  await tapInside(page, '浏览禾客到家')
  await openedWebPage(page, '禾客到家')
  await expect(inside(page).getByText('您好，小禾')).toBeVisible()
})

// Both buttons need the person's number, one for a coupon and the other for a sign-in, so one test
// body serves for both.
for (const [route, name, path] of [['index_two', '立即领取', CLAIM], ['one_eight_festival_special/index', '立即签到', '/visit/sign']]) {
  test(`${name} is for the person, also when they tap before their profile has come`, async ({ page }) => {
    const address = await withSignIn(page, `/page_activity_topic/${route}`, owner)
    // The profile is held before the page opens, so the tap is sure to come first. The button must
    // stay disabled until the profile is there, and the request may go out only then.
    const release = await hold(page, '/qry_cust_info')
    await openWeb(page, address)
    await button(page, name).first().click()
    await expect(button(page, name).first()).toBeDisabled()
    release()
    // The two requests keep the number under different names, custPhone and userPhone, so it is
    // looked for among the values.
    expect(Object.values((await lastRequest(page, path)).body)).toContain(owner)
  })
}

test('December\'s travel coupon goes out with all 17 digits, and its links keep their titles', async ({ page, baseURL }) => {
  await openShowcase(page, 'activity1218')
  const travel = couponButton(page, '满100元可用')
  // The message is a technical one, so the page must show 网络异常 in its place and leave the coupon
  // to be claimed again.
  await answer(page, CLAIM, { code: 1001, message: 'coupon service: 502' })
  await travel.click()
  await expect(toastInside(page)).toHaveText('网络异常')
  await expect(travel).toHaveText('立即领取')
  // The wait begins before the tap, as the request could otherwise be missed.
  const claim = page.waitForRequest(`**${CLAIM}`)
  await travel.click()
  // The id is above 2^53, where neighbouring doubles are 2 apart: an odd id of this size would be
  // rounded, while this even one is kept. The raw text is checked, so the digits must be complete
  // and stand without quotes.
  expect((await claim).postData()).toContain('"couponId":17655092110016562,')
  await expect(travel).toHaveText('已领取')
  expect((await lastRequest(page, CLAIM)).body).toEqual({ ...claimant, couponId: 17655092110016562, source: 2 })

  await tapInside(page, '立即去拼团')
  await openedWebPage(page, '超值拼团折上折')
  const path = `${baseURL}/partner/shop/wap-group/#/pagesb/collage/index?company=100100&businessType=1&id=1218`
  expect(await bodies(page, LOOK_UP)).toEqual([{ path, thirdPathTypeCode: '2', serviceId: '561' }])
  await expect.poll(() => bodies(page, '/clickNum')).toContainEqual({ version: '1-5', type: 'eventGroupToolClick', timeValue: 0, userName: owner })
  await page.goBack()
  await product(page, '东北新米').click()
  await openedWebPage(page, '禾品买买')
  await page.goBack()
  // Without the look-up's answer the product must still open, now under its own name instead of
  // the partner's.
  await fail(page, LOOK_UP)
  await product(page, '东北新米').click()
  await openedWebPage(page, '东北新米')
})

test('a region\'s product opens at its partner, a plain one without a look-up', async ({ page }) => {
  await openShowcase(page, 'oneCity_oneProduct')
  await product(page, '产地直供东北新米').click()
  expect(decodeURI(await openedWebPage(page, '') ?? '')).toContain('/partner/shop/goods?name=产地直供东北新米')
  // Checked before the second product is tapped, so it speaks for the first one alone: its address
  // was opened without a look-up.
  expect(await bodies(page, LOOK_UP)).toEqual([])
  await page.goBack()
  await product(page, '古镇一日游').click()
  await openedWebPage(page, '旅游出行')
})

test('the cities\' vouchers are claimed one by one or all at once', async ({ page }) => {
  const fields = { TopicPageCode: 'TQ_QLJ_TOPIC240331', serviceId: '561' }
  await openShowcase(page, 'subShopping')
  await tapInside(page, '领取专属优惠券')
  await couponButton(page, '佛山馆').click()
  await tapInside(page, '查看详情')
  expect(decodeURI(await openedWebPage(page, '禾品买买') ?? '')).toContain('佛山馆代金券')
  await page.goBack()

  await tapInside(page, '领取专属优惠券')
  await fail(page, '/receiveCouponBatch')
  await tapInside(page, '一键领取')
  await expect(toastInside(page)).toHaveText('没有收到回复，已重新查询')
  // One of the six vouchers was claimed singly above, so five are left to claim. The failed
  // attempt on all of them must not change that.
  await expect(buttonInside(page, '领取使用')).toHaveCount(5)
  await tapTwice(buttonInside(page, '一键领取'))
  await expect(shown(page).getByRole('heading', { name: '5元代金券' })).toBeVisible()
  const all = { ...fields, prizeIdList: ['33101', '33102', '33103', '33104', '33105', '33106'] }
  // A single claim sends its id as a plain string, the claim for all sends an array. The array
  // names all six, including the 33102 already claimed, and the double tap adds one request to the
  // failed one.
  expect(await bodies(page, '/receiveCouponBatch')).toEqual([{ ...fields, prizeIdList: '33102' }, all, all])
  await tapInside(page, '查看详情')
  await onTop(page, 'page_newCoupon/my_coupon_list')
  await page.goBack()
  await tapInside(page, '领取专属优惠券')
  await expect(buttonInside(page, '去使用')).toHaveCount(6)
})

test('an area leads to the shop of the last city that it names, and the page is shared', async ({ page }) => {
  const titles = ['深圳与北京', '全国好物']
  // Only the names of the first two areas are replaced; the rest of their data stays as it came.
  // 深圳与北京 names two cities, so the address must hold the company of the second, 100004.
  await changeReply(page, '/queryCommodityWaterfallArea', reply =>
    ({ ...reply, result: titles.map((title, at) => ({ ...reply.result[at], activitySubjectModuleConfigName: title })) }))
  await openShowcase(page, 'subShopping')
  await tapInside(page, '查看更多商品>>')
  await openedWebPage(page, '禾品买买')
  expect(await bodies(page, LOOK_UP))
    .toEqual([{ path: '/pages/home/index?sourceType=coupon&company=100004', thirdPathTypeCode: '2', serviceId: '561' }])
  await page.goBack()
  // When the look-up fails, the page falls back to an address under /mall-ziz/ that keeps the same
  // path and company.
  await fail(page, LOOK_UP)
  await tapInside(page, '查看更多商品>>')
  expect(await openedWebPage(page, '禾品买买')).toContain('/mall-ziz/#/pages/home/index?sourceType=coupon&company=100004')
  await page.goBack()
  await tapInside(page, '分享活动')
  expect((await sharedCard(page)).title).toBe('一城一品专属优惠券上线啦')
  await expect.poll(() => bodies(page, '/recordUserOperation')).toEqual([{}, { operationCode: '240331_sharing' }])
})

// Each of these requests is needed before the products can show. Whichever one fails, a single tap
// on the retry has to bring them.
for (const step of ['/qry_cust_info', '/queryActivityThematicConfig', '/queryCommodityWaterfallArea']) {
  test(`after a failure of ${step} the products' box offers a retry, and doesn't pass for empty`, async ({ page }) => {
    const address = await withSignIn(page, '/page_activity_topic/oneCity_oneProduct', owner)
    await fail(page, step)
    await openWeb(page, address)
    await tap(page, '加载失败，点击重试')
    await expect(top(page)).toContainText('东北新米')
  })
}

test('a configuration that comes only once the network is back brings the products along', async ({ page, context }) => {
  await fail(page, '/queryActivityThematicConfig')
  await openWeb(page, '/page_activity_topic/oneCity_oneProduct', owner)
  await expect(top(page)).toContainText('加载失败，点击重试')
  // Going offline and back fires the browser's own events. Nothing is tapped, so the return of the
  // network alone must fetch the configuration and then the products that depend on it.
  await context.setOffline(true)
  await context.setOffline(false)
  await expect(top(page)).toContainText('东北新米')
})
