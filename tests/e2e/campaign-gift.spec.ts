/*
 * Plays the activity0118 campaign: a resident chooses a gift, a friend helps through a shared
 * link, the gift is claimed, and coupons lead on to products. Further tests make single requests
 * fail or hold them back, to see what still loads and whose profile the page ends up with. The
 * last part covers visits without a sign-in, with one test made for each entry in a table of other
 * campaigns. Recorded requests are often compared as whole lists, so one too many fails a test
 * just as a missing one does.
 */
import type { Page } from '@playwright/test'
import {
  answer, backKey, bodies, button, changeReply, control, cutReply, expect, fail, hold, inside, lastRequest, onTop, open, openWeb, people, pretend, queryOnTop, received, test, toast, top, withSignIn,
} from './app'
import { buttonInside, followShare, openCampaign, openedWebPage, popup, sharedCard, shown, tapInside, tapTwice, toastInside } from './campaign'

const { owner, tenant } = people
const HOME = '/pages/vaziv/commerce'
const code = 'TQ_QLJ_TOPIC240118001'
const fields = { TopicPageCode: code, serviceId: '561' }
const report = (type: string, userName: string) => ({ version: '1-7', type, timeValue: 0, userName })

const gifts = (page: Page) => shown(page).getByRole('group', { name: '礼品' }).getByRole('button')

async function openGifts(page: Page) {
  await openCampaign(page, 'activity0118', owner)
  await expect(shown(page).getByText('东北新米')).toBeVisible()
}

test('a resident chooses a gift, has a friend help, and claims it', async ({ page, context, baseURL }) => {
  await control(page, 'home/popup', { status: 0 })
  await open(page, HOME, owner)
  await button(page, '禾礼节').first().dispatchEvent('click') // the banners turn
  await expect(shown(page).getByText('东北新米')).toBeVisible()
  expect(await bodies(page, '/qry_cust_info')).toContainEqual({ token: '***#21', reqType: 'queryDatum', service_id: '561' })
  expect(await bodies(page, '/queryCommodityWaterfallArea'))
    .toEqual([{ subjectConfigId: 7, activitySubjectConfigType: 4, activitySubjectConfigCode: code }])
  await expect.poll(() => bodies(page, '/UVPV')).toContainEqual(report('event', owner))

  await tapInside(page, '规则')
  await expect(shown(page).getByRole('heading', { name: '活动规则' })).toBeVisible()
  await expect(shown(page).locator('li strong')).toHaveText('0.1元')
  await tapInside(page, '返回')

  await tapInside(page, '选择礼品')
  await expect(toastInside(page)).toHaveText('请选择礼品')
  await gifts(page).first().click()
  await expect(popup(page)).toHaveText('需要邀请1个好友助力才可以领取礼品哦')
  await tapInside(page, '关闭')
  // Coming back from the rules asks for the list again. Without waiting for that reply, the check
  // below could pass on the old list before the choice was lost.
  const asked = page.waitForResponse(/queryTopicPageProductList/)
  await tapInside(page, '规则')
  await tapInside(page, '返回')
  await asked
  await expect(gifts(page).first()).toHaveAttribute('aria-pressed', 'true')
  // Keeps the page busy long enough to see the button disabled; with a quick reply that state
  // could pass unseen.
  const release = await hold(page, '/queryTopicPageProductExchangeInfo')
  await tapInside(page, '选择礼品')
  await expect(buttonInside(page, '选择礼品')).toBeDisabled()
  release()
  await expect(shown(page)).toContainText('0人已助力，还差1人即可助力成功')
  await expect(buttonInside(page, '待助力')).toHaveCount(1)
  // A single entry: the tap with nothing chosen sent no request.
  expect(await bodies(page, '/selectProduct')).toEqual([{ ...fields, productId: 11801 }])

  await tapInside(page, '邀请好友助力')
  const { title, href } = await sharedCard(page)
  expect(title).toBe('好友邀请你帮忙助力啦~')
  // decodeURI turns the title back into characters but leaves escaped separators such as %26 as
  // they are, so a link with its separators escaped still fails.
  expect(decodeURI(String(href)))
    .toBe(`${baseURL}/tq-vaziv/#/page_invite/invite_activity0118?activityShareCode=FX20001&activityPath=activity0118&activityTitle=禾礼节`)
  expect(await bodies(page, '/queryShareCode')).toEqual([{ serviceId: '561' }])
  const friend = await context.newPage()
  await open(friend, HOME, tenant)
  // The app link takes over everything after the one question mark in the shared link, so the
  // friend arrives with activityShareCode=FX20001.
  await pretend(friend, { launchLink: `tqowner://activityShare?&${String(href).split('?')[1]}` })
  await openedWebPage(friend, '禾礼节')
  expect((await lastRequest(page, '/invitationFriends')).body).toEqual({ ...fields, shareCode: 'FX20001' })
  await expect.poll(() => bodies(page, '/clickNum')).toEqual(expect.arrayContaining([report('sendAssist', owner), report('successAssist', tenant)]))
  await expect(toast(await followShare(page, href, tenant))).toHaveText('您已经为该好友助力过啦')

  await openGifts(page)
  await expect(buttonInside(page, '已完成')).toHaveCount(1)
  await expect(shown(page)).toContainText('恭喜您完成助力，快去领取礼品吧～')
  await tapTwice(buttonInside(page, '领取礼品'))
  await popup(page).getByRole('button', { name: '去使用' }).click()
  await openedWebPage(page, '禾品买买')
  await expect(inside(page).getByText('您好，小禾')).toBeVisible()
  expect(await bodies(page, '/exchangeProduct')).toEqual([fields])
  await page.goBack()
  await expect(shown(page)).toContainText('恭喜您成功领取礼品！')
  await tapInside(page, '重新选择')
  await expect(gifts(page).first()).toHaveCSS('opacity', '0.5')
  await gifts(page).first().click()
  await expect(toastInside(page)).toHaveText('该礼品已领取')

  await gifts(page).last().click()
  await tapInside(page, '关闭')
  await tapInside(page, '选择礼品')
  // The last gift needs 20 helpers where the first needed 1, so the number of slots also shows
  // that the new choice took effect.
  await expect(buttonInside(page, '待助力')).toHaveCount(20)
  await tapInside(page, '重新选择助力礼品')
  await control(page, 'campaign/trouble', { message: '活动已结束' })
  await tapInside(page, '确认更换')
  // The refusal is shown in the server's words and the popup stays, so the same button can be
  // tapped again.
  await expect(toastInside(page)).toHaveText('活动已结束')
  await cutReply(page, '/updateProduct')
  await tapInside(page, '确认更换')
  await expect(gifts(page)).toHaveCount(6)
  await expect(popup(page)).toBeHidden()
})

test('coupons are claimed once and lead to their products, which open even without the partner\'s sign-in', async ({ page, baseURL }) => {
  await fail(page, '/queryCouponInfo')
  await answer(page, '/receiveCouponStatusForSubjectActivity', { code: 1001 }, 2) // the claims go out all the same
  await openGifts(page)
  await shown(page).getByRole('button', { name: '点击重试' }).click()
  const travel = shown(page).getByRole('listitem').filter({ hasText: '可用于禾邻旅行' }).getByRole('button')
  await answer(page, '/receiveCouponForSubjectActivity', { code: 1001, message: 'coupon service: 502' })
  await travel.click()
  // The toast shows a general message, not the reply's own text about the coupon service.
  await expect(toastInside(page)).toHaveText('网络异常')
  // While the coupons' state is being read again after a claim, the other coupon can't be claimed
  // either; its button is free only after the release.
  const release = await hold(page, '/receiveCouponStatusForSubjectActivity')
  await tapTwice(travel)
  await expect(toastInside(page)).toHaveText('领取成功')
  const cleaning = shown(page).getByRole('listitem').filter({ hasText: '可用于禾客到家' }).getByRole('button')
  await expect(cleaning).toBeDisabled()
  release()
  const claim = { custPhone: owner, couponId: 118004, serviceId: '561', serviceName: '', source: 2 }
  // Three taps, two requests: the claim that was refused and one for the double tap.
  expect(await bodies(page, '/receiveCouponForSubjectActivity')).toEqual([claim, claim])
  await cutReply(page, '/receiveCouponForSubjectActivity')
  await cleaning.click()
  await expect(toastInside(page)).toHaveText('没有收到回复，已重新查询')
  await expect(cleaning).toHaveText('立即使用')

  await shown(page).getByRole('button', { name: '无门槛优惠券' }).click()
  expect((await lastRequest(page, '/exchangeGiftPackageByCode')).body).toEqual({ giftPackCode: code, serviceId: '561', giftPackType: '5' })

  await openGifts(page)
  await expect(travel).toHaveText('立即使用')
  await travel.click()
  await expect(shown(page).getByRole('tab', { name: '自在出游', selected: true })).toBeInViewport()
  await fail(page, '/queryConfigCodeList')
  await buttonInside(page, '立即购买').first().click()
  // The same address is expected twice: as what opens when the partner's sign-in fails, and as the
  // path that was sent to ask for it.
  const plain = `${baseURL}/partner/travel/goods?name=${encodeURIComponent('古镇一日游')}`
  expect(await openedWebPage(page, '禾邻旅行')).toBe(plain)
  expect(await bodies(page, '/thirdPageLogin/queryConfigCodeList')).toEqual([{ path: plain, thirdPathTypeCode: '3', serviceId: '561' }])

  await page.goBack()
  await shown(page).getByRole('tab', { name: '家政服务' }).click()
  await tapInside(page, '点击查看更多优质商品')
  await openedWebPage(page, '到家服务')
  expect(await bodies(page, '/queryThirdPageLoginByCrmeb'))
    .toEqual([{ path: `${baseURL}/partner/home/wap.php?g=Wap&c=Home&a=index&no_house=1`, thirdPathTypeCode: '3', serviceId: '561' }])
})

test('a failed profile ends the visit; one without a record goes on, and never as the person before', async ({ page }) => {
  await fail(page, '/qry_cust_info')
  await openWeb(page, '/page_activity_topic/activity0118', owner)
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  await expect(top(page)).toContainText('加载失败，点击重试')
  expect(await received(page, '/riru-dare/*')).toEqual([])

  // Here only the gifts fail: the products still show, and the retry brings the gifts back.
  await fail(page, '/queryTopicPageProductList')
  await openWeb(page, '/page_activity_topic/activity0118', owner)
  await expect(top(page).getByText('东北新米')).toBeVisible()
  await button(page, '点击重试').click()
  await expect(button(page, '礼品1')).toBeVisible()

  await changeReply(page, '/qry_cust_info', reply => ({ ...reply, datumList: [] }))
  await openWeb(page, '/page_activity_topic/activity0118', tenant)
  await expect(top(page).getByText('东北新米')).toBeVisible()
  // Two reports for three visits: the failed one sends none, the second carries the owner, and the
  // third an empty name rather than the owner's from the visit before.
  await expect.poll(() => bodies(page, '/UVPV')).toEqual([report('event', owner), report('event', '')])
})

test('a profile that comes after the next person\'s link is dropped', async ({ page }) => {
  const address = '/page_activity_topic/activity0118'
  const next = await withSignIn(page, address, tenant)
  // Does nothing until the handler below has its reply in hand and puts the real one here.
  let release = () => {}
  // The reply is fetched at once but kept back. The limit of one time applies this to the owner's
  // request alone, so the tenant's own profile comes through.
  await page.route('**/qry_cust_info', async route => {
    const response = await route.fetch()
    await new Promise<void>(resolve => (release = resolve))
    await route.fulfill({ response })
  }, { times: 1 })
  await openWeb(page, address, owner)
  await expect.poll(() => received(page, '/qry_cust_info')).toHaveLength(1)
  // Only the hash changes, so the page isn't loaded anew and the owner's request stays open.
  await page.evaluate(link => (location.hash = link), next)
  await expect.poll(() => bodies(page, '/UVPV')).toEqual([report('event', tenant)])

  // Waited for from before the release, and read to its end, so the storage is looked at only
  // after the late profile has arrived.
  const late = page.waitForResponse('**/qry_cust_info')
  release()
  await (await late).finished()
  expect(await page.evaluate(() => JSON.parse(localStorage['web.vaziv.userInfo']).phone)).toBe(tenant)
})

test('a visit without a token loads nothing and leaves the app in the next tab signed in', async ({ page, context }) => {
  await open(page, '/page_myService/myService', owner)
  const tab = await context.newPage()
  await openWeb(tab, '/page_activity_topic/activity0118?serviceId=561')
  await expect(top(tab)).toContainText('登录后查看')
  await expect.poll(() => bodies(page, '/UVPV')).toContainEqual(report('event', ''))
  expect(await received(page, '/queryActivityThematicConfig')).toEqual([])
  // Both tabs share one localStorage: a visit that cleared the token there would take it from the
  // app as well.
  expect(await page.evaluate(() => localStorage.getItem('app.vaziv.accessToken'))).toMatch(/\w{20}/)
  await onTop(page, 'page_myService/myService')
})

/**
 * Each key is the campaign's path and is looked for in the return address too; each list holds the
 * labels a guest taps, in turn.
 */
const guestTaps = {
  NewYearShopping: ['点我许愿', '我的奖品'], activity0218: ['开始抽奖', '我的奖品'], activity0318: ['领取红包'], labourDay: ['掷色子', '奖品'],
  springOuting: ['开启宝箱', '奖品'], NewYearEve: ['抢红包剩余0次', '立即兑换'], lanternFestival: ['猜灯谜', '立即兑换'], ThanksgivingDay: ['开始抽奖'], staffWelfare3: ['登录后查看'], 'one_eight_festival_special/index': ['立即抽奖'],
}
for (const [campaign, actions] of Object.entries(guestTaps)) {
  test(`${campaign}: a guest's taps lead to the sign-in, and back`, async ({ page }) => {
    await openCampaign(page, campaign)
    for (const action of actions) {
      await buttonInside(page, action).first().click()
      await onTop(page, '/pages/login/login')
      expect(await queryOnTop(page)).toMatchObject({ pageType: 'activity', pageUrl: expect.stringContaining(`/page_activity_topic/${campaign}?tovi_type=activity`) })
      // The next label is on the campaign page, not on the sign-in, so each round has to end back
      // there.
      await backKey(page)
    }
  })
}
