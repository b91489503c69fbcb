/*
 * Plays the festival's draw on the index campaign, then its prize records, the ways in and out of
 * its hall, and the form that gives a won prize an address. The draw tests tap and let the fake
 * clock run on until the popup announces the result; the count of draws left and the recorded
 * requests then show whether anything was spent or added twice. The clock has to be installed
 * before the page opens, and a result set before the tap that uses it.
 */
import type { Page } from '@playwright/test'
import {
  answer, bodies, changeReply, control, cutReply, demoQuery, expect, fail, hold, inside, lastRequest, onTop, openAbove, openWeb, people, sent, scrollToEnd, tap, test,
  toast, top,
} from './app'
import { buttonInside, openCampaign, openedWebPage, popup, shown, tapInside, tapTwice, toastInside } from './campaign'

const { owner } = people
const drawsLeft = (page: Page) => shown(page).getByText('剩余抽奖次数')

/** Waits for the light, and moves the clock to the end of its longest run. */
async function runOut(page: Page) {
  // A popup left from the draw before would satisfy the loop at once, so it has to be gone first.
  await expect(popup(page)).toBeHidden()
  // One run may come too early, while the reply is still on its way, so the step is repeated: each
  // try moves the clock 6 seconds and then gives the popup half a second of real time.
  await expect(async () => {
    await page.clock.runFor(6000)
    await expect(popup(page)).toBeVisible({ timeout: 500 })
  }).toPass()
}

test('a resident draws a coupon, one more draw and a blank', async ({ page }) => {
  await page.clock.install()
  await openCampaign(page, 'index', owner)
  // The whole course from here: the coupon leaves 1, the extra draw spends that and adds 1, the
  // blank leaves 0, and the fourth start is refused, which makes three requests to /custRaffle.
  await expect(drawsLeft(page)).toHaveText('剩余抽奖次数2')
  expect(await bodies(page, '/accessActivationSubject')).toEqual([{ userId: owner, custServiceId: '561', id: 18 }])

  await control(page, 'draw', { value: '10元购物券' })
  await tapTwice(buttonInside(page, '开始抽奖'))
  await runOut(page)
  await expect(popup(page)).toContainText(/¥10满59元可用有效期至\d{4}\.\d\d\.\d\d禾品买买/)
  const name = expect.stringMatching(/./)
  expect(await bodies(page, '/custRaffle'))
    .toEqual([{ id: 18, createUserId: owner, createUserName: name, custServiceId: '561', takeDelivery: { name, phone: owner } }])
  await tapInside(page, '去使用')
  await openedWebPage(page, '禾品买买')
  await expect(inside(page).getByText('您好，小禾')).toBeVisible()
  expect((await lastRequest(page, '/thirdPageLogin/queryConfigCodeList')).body.thirdPathTypeCode).toBe('2')
  expect((await lastRequest(page, '/timeNum')).body)
    .toEqual({ version: '1-1', type: 'subjectPageStayTime', timeValue: expect.any(Number), userName: owner })
  await page.goBack()

  await control(page, 'draw', { value: '再抽一次' })
  await tapInside(page, '开始抽奖')
  await runOut(page)
  await expect(popup(page)).toContainText('恭喜您，再得一次抽奖机会')
  await expect(shown(page).locator('[aria-current] img')).toHaveAttribute('alt', '再抽一次')
  await control(page, 'draw', { value: '谢谢参与' })
  await tapInside(page, '再抽一次')
  await runOut(page)
  await expect(popup(page)).toContainText('很遗憾，这次没有抽中')
  expect(await bodies(page, '/raffleTimeCountAdd')).toEqual([{ userId: owner, custServiceId: '561' }])
  await tapInside(page, '浏览更多活动商品')
  await expect(shown(page).getByRole('heading', { name: '禾品买买' })).toBeInViewport()

  await shown(page).getByRole('tab', { name: '禾客到家' }).click()
  await expect(shown(page).getByRole('heading', { name: '禾客到家' })).toBeInViewport()
  await expect(shown(page).getByRole('tablist')).toBeInViewport({ ratio: 0.9 })
  await tapInside(page, '回到顶部')
  await expect(buttonInside(page, '回到顶部')).toBeHidden()

  await tapInside(page, '开始抽奖')
  await expect(toastInside(page)).toHaveText('您暂无抽奖机会～')
  expect(await bodies(page, '/custRaffle')).toHaveLength(3)
})

test('one more draw that was won is added once, whatever becomes of the request', async ({ page }) => {
  const winOneMore = async () => {
    await control(page, 'draw', { value: '再抽一次' })
    await tapInside(page, '开始抽奖')
    await runOut(page)
  }
  await page.clock.install()
  await openCampaign(page, 'index', owner)
  const release = await hold(page, '/raffleTimeCountAdd')
  await cutReply(page, '/raffleTimeCountAdd')
  await winOneMore()
  release()
  await control(page, 'draw', { value: '谢谢参与' })
  await tapInside(page, '再抽一次')
  await runOut(page)
  // From 2, the first draw leaves 1, the addition makes 2, and the blank leaves 1. With the
  // addition lost it would be 0, and with it made twice, 2.
  await expect(drawsLeft(page)).toHaveText('剩余抽奖次数1')
  expect(await bodies(page, '/raffleTimeCountAdd')).toHaveLength(1)
  await tapInside(page, '关闭')

  await control(page, 'campaign/chances', { who: owner, code: 'FESTIVAL_RAFFLE', chances: 1 })
  await fail(page, '/raffleTimeCountAdd', 2)
  await winOneMore()
  await control(page, 'draw', { value: '谢谢参与' })
  await tapInside(page, '再抽一次')
  await runOut(page)
  await expect(drawsLeft(page)).toHaveText('剩余抽奖次数0')
  await tapInside(page, '关闭')
  await control(page, 'draw', { value: '谢谢参与' })
  // The screen says 0, yet the draw still owed can be played: this start has to lead to a blank,
  // not to the refusal.
  await tapInside(page, '开始抽奖')
  await runOut(page)
  await expect(popup(page)).toContainText('很遗憾，这次没有抽中')
  // One from the first half and three from the second, where the first two fail and the next gets
  // through.
  expect(await bodies(page, '/raffleTimeCountAdd')).toHaveLength(4)
})

test('a result that fits no cell announces nothing, and the count is read again', async ({ page }) => {
  await page.clock.install()
  await openCampaign(page, 'index', owner)
  await expect(drawsLeft(page)).toHaveText('剩余抽奖次数2')
  // The reply names no prize, and its 7 differs from the 2 that are really left: seeing 7 and then
  // 2 shows that the count was first taken from the reply and then asked for again.
  await answer(page, '/custRaffle', { code: 1000, result: { raffleCount: 7 } })
  await tapInside(page, '开始抽奖')
  await expect(drawsLeft(page)).toHaveText('剩余抽奖次数7')
  await page.clock.runFor(3000)
  await expect(drawsLeft(page)).toHaveText('剩余抽奖次数2')
  await expect(popup(page)).toBeHidden()
})

test('the records come page by page, and the pool\'s rules run no script', async ({ page }) => {
  // The text has a bare %, which decodeURIComponent would refuse, and a bare &. The image can't
  // load, so its handler would run if the attribute were kept.
  await changeReply(page, '/qryRaffleConfigList', reply =>
    ({ ...reply, result: { ...reply.result, ruleContent: '<p>100% 有效 & 公平</p><img src="data:," onerror="throw Error()">' } }))
  // Two more are the owner's from the start.
  for (const name of [...Array(22).fill('水果礼盒'), '白瓷茶壶']) await control(page, 'campaign/win', { who: owner, code: 'FESTIVAL_RAFFLE', name })
  await openWeb(page, '/page_activity_topic/index', owner)
  await expect(top(page).getByRole('button', { name: '开始抽奖' })).toBeEnabled()
  await tap(page, '规则')
  await expect(top(page).getByText('100% 有效 & 公平')).toBeVisible()
  // Means something only after the text is visible: before that, a count of 0 would hold for an
  // empty page too.
  await expect(top(page).locator('[onerror]')).toHaveCount(0)
  await tap(page, '返回')

  await tap(page, '中奖记录')
  await onTop(page, 'page_activity_topic/WinningRecord')
  const rows = top(page).getByRole('listitem')
  // There are 25 records in all, 2 from the start and 23 won above: a page of 20, then one of 5.
  // The last one won stands first.
  await expect(rows).toHaveCount(20)
  await expect(rows.first()).toHaveText(/^白瓷茶壶[\d-]{10}前有效$/)
  await fail(page, '/myRafflePrizeList')
  await scrollToEnd(page)
  await top(page).getByText('点击重试').dispatchEvent('click') // scrolling to it would ask again as well
  await expect(rows).toHaveCount(25)
  await scrollToEnd(page)
  await expect(toast(page)).toHaveText('无更多数据')
  // Five rows on page 2 are fewer than the limit of 20, and the end is announced without a request
  // for page 3.
  expect((await bodies(page, '/myRafflePrizeList')).at(-1)).toEqual({ activityType: 1, userId: owner, page: 2, limit: 20 })
})

test('a guest signs in from a product and comes back; the hall leads to the other campaigns, signed in', async ({ page }) => {
  await openCampaign(page, 'index')
  await shown(page).getByRole('button', { name: '东北新米' }).first().click()
  await onTop(page, 'pages/login/login')
  await tap(page, '账号密码登录')
  await top(page).getByRole('textbox', { name: '手机号' }).fill(owner)
  await top(page).getByRole('textbox', { name: '密码' }).fill('Heling#2024')
  await top(page).getByRole('checkbox').click()
  await tap(page, '登录')
  expect(await openedWebPage(page, '专题页')).toMatch(/#\/page_activity_topic\/index\?tovi_type=activity&subjectConfigId=7&accessToken=\w+&serviceId=561$/)
  await expect(drawsLeft(page)).toHaveText('剩余抽奖次数2')

  await tapInside(page, '美居分会场')
  await expect.poll(() => sent(page, 'miniProgram')).toMatchObject([{ id: 'gh_meiju', path: 'pages/index/index' }])
  await expect.poll(() => bodies(page, '/clickNum')).toContainEqual({ version: '1-1', type: 'jumpFurnitureClick', timeValue: 0, userName: owner })
  await tapInside(page, '1月禾礼节')
  await openedWebPage(page, '1月禾礼节')
  await expect(buttonInside(page, '礼品1')).toBeVisible()
})

test('a prize gets its address once, and nothing typed is lost on the way', async ({ page, context }) => {
  const code = 'TQ_QLJ_TOPIC240122001'
  const { id } = await control(page, 'campaign/win', { who: owner, code, name: '白瓷茶壶' })
  await control(page, 'campaign/win', { who: owner, code, name: '5元优惠券', yuan: 5 })
  await page.goto(`/tq-vaziv/${demoQuery('/page_activity_topic/newYearPrizeRecord?serviceId=561', owner)}&alone`)
  await expect(top(page).getByRole('listitem')).toHaveText(['5元优惠券去使用', '白瓷茶壶去领取'])
  expect(await bodies(page, '/address/queryRaffleWinningRecordByRaffleCode')).toEqual([{ pageNum: 1, pageSize: 999, raffleConfigCode: code }])

  const field = (name: string) => top(page).getByRole('textbox', { name })
  // Space, #, & and ? have a meaning in web addresses; the request and the form shown afterwards
  // must both have them unchanged.
  const to = { name: '林小禾', phone: '13800000001', address: '禾邻花园 3#楼 A&B座 1201?' }
  await tap(page, '去领取')
  await tap(page, '确认提交')
  await expect(toast(page)).toHaveText('请完善信息')
  await field('联系电话').fill('1380000000')
  await field('姓名').fill(to.name)
  await expect(top(page).getByText('请输入正确的手机号')).toBeVisible()
  await field('联系电话').fill(to.phone)
  await field('收货地址').fill(to.address)
  // Offline, then a lost reply, then a double tap: the fields are not filled again in between, so
  // each new try proves that they kept their text.
  await context.setOffline(true)
  await tap(page, '确认提交')
  await expect(toast(page)).toContainText('网络异常')
  await context.setOffline(false)
  await cutReply(page, '/raffleRecordBindingAddress')
  await tap(page, '确认提交')
  await expect(toast(page)).toContainText('没有收到回复')
  await tapTwice(top(page).getByRole('button', { name: '确认提交' }))
  await expect(toast(page)).toHaveText('提交成功')
  await tap(page, '详情')
  // Two requests: the one whose reply was lost and one for the double tap. Neither the empty form
  // nor the offline try adds to them.
  expect(await bodies(page, '/raffleRecordBindingAddress')).toEqual(Array(2).fill({ raffleRecordId: String(id), serviceId: '561', ...to }))
  await expect(field('收货地址')).toHaveValue(to.address)
  await expect(field('收货地址')).not.toBeEditable()
  await expect(top(page).getByRole('button', { name: '已提交' })).toBeDisabled()

  await openAbove(page, `/page_activity_topic/prizeRecord?raffleConfigCode=${code}`)
  await expect(top(page).getByRole('listitem')).toHaveText(['5元优惠券5.00元', '白瓷茶壶'])
})
