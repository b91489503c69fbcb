/*
 * Plays through the points pages as different people: signing in, exchanging packs, doing tasks,
 * drawing prizes and reading rules and records. The tests check what the page shows and also the
 * request bodies, which reveal a double booking that the screen might hide. Balances run on
 * through a test, so each expected number follows from the steps before it. Failures and altered
 * replies are set up ahead of the tap or page load that meets them.
 */
import type { Page } from '@playwright/test'
import {
  answer, answerBooked, backKey, bodies, button, changeReply, control, expect, fail, held, inside, lastRequest, onTop, open, people, queryOnTop, received, scrollToEnd, sent, tab, tap, test, toast, top,
} from './app'

const PARADISE = '/page_integration/integral_paradise'
const MY_POINTS = '/page_integration/my_integration'
const RECORDS = '/page_integration/draw_record'
const DRAW = '/subjectBurialPoint/userRaffle'
const raffle = { serviceId: 561, raffleCode: 'Integral0001' }

/**
 * A string given to `toHaveText` must be the whole text, so a balance of 10 doesn't pass for 100.
 */
const expectBalance = (page: Page, points: number) => expect(top(page).getByText('我的禾豆 |')).toHaveText(`我的禾豆 |${points}`)
/**
 * A string matches anywhere in a row. Amounts are therefore passed as anchored patterns: /^30禾豆/
 * can't hit a row that starts with 130.
 */
const row = (page: Page, text: string | RegExp) => top(page).getByRole('listitem').filter({ hasText: text })
const rowButton = (page: Page, text: string | RegExp) => row(page, text).getByRole('button')
const amounts = (page: Page) => top(page).locator('.amount-row b')
const prizePopup = (page: Page) => top(page).getByRole('dialog', { name: '抽奖结果' })

/** Taps the machine's button twice, and lets the eggs tumble and one drop. */
async function draw(page: Page, prize: string) {
  // The prize is fixed before the tap, since the tap requests the draw.
  await control(page, 'draw', { value: prize })
  await button(page, '扭一次').click()
  // `dispatchEvent` skips the checks of a normal click, which would wait for a disabled or covered
  // button. The second tap thus arrives while the first is being handled.
  await button(page, '扭一次').dispatchEvent('click')
  // Moves the page's timers by hand. Tests that call `draw` install the clock before they open the
  // page, so the animation's timers are under its control.
  await page.clock.runFor(2500)
}

test('a resident signs in, exchanges a pack, reads a notice, and finds it all in the ledger', async ({ page }) => {
  await open(page, PARADISE, people.owner)
  await expectBalance(page, 100)
  await expect(row(page, '今天')).toBeInViewport({ ratio: 1 })
  // Only the first attempt is lost. The page must look up the state again instead of claiming
  // success, and leave the button usable for the second tap.
  await fail(page, '/visit/sign')
  await tap(page, '立即签到')
  await expect(toast(page)).toHaveText('没有收到回复，已重新查询')
  await tap(page, '立即签到')
  await expect(toast(page)).toHaveText('签到成功！获得5禾豆')
  await expectBalance(page, 105)
  await expect(button(page, '已签到')).toBeDisabled()
  expect((await lastRequest(page, '/visit/sign')).body).toEqual({ userPhone: people.owner, userName: '周雨禾', value: 5 })

  await expect(rowButton(page, /^80禾豆/)).toHaveText('已领完')
  // 105 points are too few for 200, so this is refused without a question.
  await rowButton(page, /^200禾豆/).click()
  await expect(toast(page)).toHaveText('禾豆不足，去做任务获取')
  await rowButton(page, /^30禾豆/).click()
  await expect(top(page).getByText('确认使用30禾豆兑换权益？')).toBeVisible()
  // `isVisible` looks once. A retrying assertion would wait until the message had gone and so
  // prove nothing.
  expect(await toast(page).isVisible(), 'a message over the question').toBe(false)
  // Both clicks run in one script, leaving the page no time to redraw between them. A single body
  // below shows that only one got through.
  await button(page, '确认兑换').evaluate((confirm: HTMLElement) => [confirm.click(), confirm.click()])
  await expect(toast(page)).toHaveText('恭喜您获得禾穗专属券包，可前往我的优惠券查看')
  // 105 - 30 = 75; a double exchange would leave 45.
  await expectBalance(page, 75)
  expect(await bodies(page, '/exchangeIntegralGiftPackageByCode')).toEqual([{ giftPackCode: 'POINTS30', giftPackType: 3, serviceId: 561 }])

  await rowButton(page, '查看公告').click()
  await button(page, '供水水箱').click()
  await expect(toast(page)).toHaveText('任务完成！获得5禾豆')
  // Once to leave the notice, once to leave the list of notices.
  await backKey(page)
  await backKey(page)
  await expect(rowButton(page, '查看公告')).toHaveText('已完成')
  await expectBalance(page, 80)

  await button(page, '查看更多任务').click()
  await tab(page, '禾豆明细').click()
  // Newest first: notice, exchange, sign-in and the opening 100, which add up to the 80 shown
  // before.
  await expect(amounts(page)).toHaveText(['+5', '-30', '+5', '+100'])
  await tap(page, '积分规则')
  await expect(top(page).getByRole('heading', { name: '积分规则' })).toBeVisible()
  await backKey(page)
  await expect(tab(page, '禾豆任务')).toHaveAttribute('aria-selected', 'true')

  // Loaded afresh, the page must learn from the server that today's sign-in is done.
  await open(page, PARADISE, people.owner)
  await expect(button(page, '已签到')).toBeDisabled()
  await rowButton(page, /^30禾豆/).click()
  await tap(page, '确认兑换')
  await expect(rowButton(page, /^30禾豆/)).toHaveText('已兑换')
  await button(page, '中奖').click()
  await tab(page, '兑换记录').click()
  // Each exchange yields two coupons, of 1.5 and 3 yuan, and there have been two exchanges.
  await expect(amounts(page)).toHaveText(['1.5元', '3元', '1.5元', '3元'])
  expect(await bodies(page, '/queryCouponReceiveRecord')).toEqual([{ page: 1, limit: 20, receiveSourceCode: '' }])

  await open(page, '/page_newCoupon/my_coupon_list', people.owner)
  await expect(top(page).getByRole('article').filter({ hasText: '禾品买买3元券' })).toHaveText([/满29元可用.*去使用/, /满29元可用.*去使用/])
})

test('a partner\'s task opens signed in and is done on return; who may not do a task is told', async ({ page, baseURL }) => {
  await open(page, MY_POINTS, people.owner)
  await rowButton(page, '禾品买买').click()
  await expect(inside(page).getByText('您好，小禾')).toBeVisible()
  expect(await queryOnTop(page)).toMatchObject({ title: '禾品买买', webviewType: 'hpmm' })
  expect((await lastRequest(page, '/queryConfigCodeList')).body).toEqual({ path: '/pages/index/index', thirdPathTypeCode: 2, serviceId: 561 })
  // The task goes back as a whole with `isComplete` set, joined by the user's phone and name.
  expect((await lastRequest(page, '/thirdTaskComplete')).body.list[0]).toEqual({
    id: 1, taskCode: 'QD00001', taskValue: 1, taskName: '每日访问', description: '打开首页即可', url: '/pages/vaziv/commerce', isComplete: true,
    privilegeName: null, privilegePath: null, userId: people.owner, type: 0, userName: '周雨禾',
  })
  await backKey(page)
  await expect(rowButton(page, '禾品买买')).toHaveText('已完成')
  // 100 points and 3 for the task.
  await expect(top(page).getByText('可用禾豆')).toContainText('103')
  await tab(page, '禾豆明细').click()
  await tap(page, '积分规则')
  await backKey(page)
  await expect(rowButton(page, '禾品买买')).toHaveText('已完成')
  // Shown three times: on opening, on return from the partner and on return from the rules.
  await expect.poll(() => bodies(page, '/thirdTaskComplete'), 'each showing hands the list over once').toHaveLength(3)

  await fail(page, '/queryConfigCodeList')
  await rowButton(page, '禾邻旅行').click()
  await onTop(page, '/pages/common/pv_webview')
  // Without the partner's configuration the page still opens, at the plain address and without
  // sign-in data.
  expect(await queryOnTop(page)).toEqual({ title: '逛逛禾邻旅行', url: `${baseURL}/partner/travel/`, isNav: 'true' })

  // Reporting the task fails here, and the visitor must reach the message page all the same.
  await fail(page, '/thirdTaskComplete')
  await open(page, MY_POINTS, people.visitor)
  await rowButton(page, '查看消息').click()
  await onTop(page, '/page_msg/msg_center')
  expect(await received(page, '/getEsmpServiceList'), 'what is open to everybody waits for no estate').toEqual([])
  await backKey(page)
  await rowButton(page, '审核住户').click()
  await expect(toast(page)).toHaveText('当前功能仅供业主使用')
  await rowButton(page, '报事报修').click()
  await onTop(page, '/page_house/select_identity')
})

test('the paradise is shared; in November 2023 a second sign-in leads to the campaign', async ({ page, baseURL }) => {
  const DAYS = '/userSign/detailByTime'
  // Months count from 0, so 10 is November. `setFixedTime` freezes the date only; timers go on
  // running.
  await page.clock.setFixedTime(new Date(2023, 10, 27, 12))
  // With the list of sign-ins emptied, the page offers "立即签到" whatever the server has recorded.
  await changeReply(page, '/searchDetail', reply => ({ ...reply, data: { ...reply.data, dailySignVos: [] } }))
  await open(page, PARADISE, people.owner)
  await tap(page, '分享')
  await tap(page, '微信好友')
  expect(await sent(page, 'shareCard')).toMatchObject([
    { title: '积分乐园', scene: 'WXSceneSession', href: `${baseURL}/tq-vaziv/#/page_invite/invite_integral_paradise` },
  ])

  await open(page, PARADISE, people.owner)
  await answer(page, DAYS, { code: 200, data: { days: 2 } })
  // Waiting starts before the tap, or the request might be over before anyone listens.
  const asked = page.waitForRequest(`**${DAYS}`)
  await tap(page, '立即签到')
  await expect(toast(page)).toHaveText('签到成功！')
  // This query must go out without the resident's token, unlike the campaign address below, which
  // carries an access token.
  expect((await asked).headers()).not.toHaveProperty('token')
  await tap(page, '去参加')
  expect(await bodies(page, DAYS)).toEqual([{ userPhone: people.owner, startTime: '2023-11-18', endTime: '2023-11-27' }])
  expect((await queryOnTop(page)).url).toMatch(/special\/index\?tovi_type=activity&subjectConfigId=1&accessToken=.+&serviceId=561&userPhone=138/)
})

test('the egg machine draws once for two taps, and what was won is on record', async ({ page }) => {
  // Installed before the page loads, so that timers started on loading obey it too.
  await page.clock.install()
  await open(page, PARADISE, people.owner)
  await expectBalance(page, 100)
  await draw(page, '5元优惠券')
  await expect(prizePopup(page)).toContainText(/5元优惠券\s*奖品可在中奖记录查看/)
  // A draw costs 20, so two would have left 60.
  await expectBalance(page, 80)
  expect(await bodies(page, DRAW)).toEqual([raffle])
  // Asked twice, on opening and at the accepted tap.
  expect(await bodies(page, '/queryRaffleCount')).toEqual([raffle, raffle])
  await tap(page, '关闭')

  await draw(page, '谢谢参与')
  await expect(prizePopup(page)).toHaveText('很遗憾没有抽中')
  await expectBalance(page, 60)
  await tap(page, '关闭')

  // The server books the draw, and the connection goes before its reply.
  await page.route(`**${DRAW}`, async route => {
    // The server handles the request before the connection goes; aborting alone would leave
    // nothing booked.
    await route.fetch()
    await page.context().setOffline(true)
    await route.abort()
  }, { times: 1 })
  await draw(page, '10禾豆')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  await page.clock.runFor(200)
  await page.context().setOffline(false)
  // 60 - 20 + 10 = 50. The draw counted although its reply was lost, and the page finds out once
  // it is online again.
  await expectBalance(page, 50)

  await answerBooked(page, DRAW, { code: 1001, message: '系统繁忙' })
  await draw(page, '谢谢参与')
  await expect(toast(page)).toHaveText('系统繁忙')
  // An error reply to a booked draw must not leave an old balance on screen, so the server's own
  // figure is the measure.
  const [owner] = await held<{ points: number }[]>(page, 'residents')
  await expectBalance(page, owner.points)

  await button(page, '中奖').click()
  // Newest first; the draws that won nothing are left out.
  await expect(amounts(page)).toHaveText(['10禾豆', '5元'])
})

test('too few points and five draws leave the eggs alone', async ({ page }) => {
  // Three replies: one for each of the two openings and one for the tap with 20 points. With 19
  // the tap is refused before the count is asked for.
  await answer(page, '/queryRaffleCount', { code: 1000, result: 5 }, 3) // the last at the tap
  // 19 and 20 lie on either side of the price of a draw, so the second passes the points check and
  // fails on the count.
  for (const [points, refusal] of [[19, '您的积分不足20，请赚取积分'], [20, '您的游戏次数已用尽,请明天再来']] as const) {
    await control(page, 'points/set', { who: people.owner, points })
    await open(page, PARADISE, people.owner)
    await expectBalance(page, points)
    await tap(page, '扭一次')
    await expect(toast(page)).toHaveText(refusal)
    await expect(page.locator('.tumbling')).toHaveCount(0)
  }
})

test('records come twenty at a time, and anew when the page is pulled down', async ({ page }) => {
  const WINS = '/queryRaffleWinningRecordByRaffleCode'
  // The wins are identical, so it doesn't matter in which order the parallel calls arrive.
  await Promise.all(Array.from({ length: 40 }, () => control(page, 'campaign/win', { who: people.owner, code: 'Integral0001', name: '券', yuan: 5 })))
  await open(page, RECORDS, people.owner)
  await expect(amounts(page)).toHaveCount(20)
  await scrollToEnd(page)
  await expect(amounts(page)).toHaveCount(40)
  await scrollToEnd(page)
  await expect(toast(page)).toHaveText('已经到底啦')
  // Two requests for 40 records: the third scroll ends in the message without asking for an empty
  // page.
  expect(await bodies(page, WINS)).toEqual([1, 2].map(pageNum => ({ pageNum, pageSize: 20, raffleConfigCode: 'Integral0001' })))

  const scroller = top(page).locator('.scroller')
  // The list is put back to its top first, where pulling down means refreshing. The made-up touch
  // then moves 200 pixels down.
  await scroller.evaluate(element => element.scrollTo(0, 0))
  await scroller.dispatchEvent('touchstart', { touches: [{ identifier: 0, clientY: 100 }] })
  await scroller.dispatchEvent('touchend', { changedTouches: [{ identifier: 0, clientY: 300 }] })
  // Back from 40 to 20, so the first page replaces the list instead of being added to it.
  await expect(amounts(page)).toHaveCount(20)
  await expect(top(page).getByRole('status', { name: '刷新中' })).toHaveCount(0)
})

test('a rule is paragraphs or a picture, and never a script', async ({ page, baseURL }) => {
  // The reply is set before the page opens, as the rule is fetched on loading.
  async function show(result: object) {
    await answer(page, '/crmebRuleConfig/info', { code: 1000, result })
    await open(page, '/page_integration/activity_rules?type=integral_park', people.owner)
  }
  await show({ ruleContent: '', ruleImage: `${baseURL}/public/app/images/integration/share_card.png` })
  await expect(top(page).getByRole('img', { name: '规则' })).toBeVisible()
  // Markup is kept, so the paragraph and its picture show, but the event handler must be stripped.
  await show({ ruleContent: '<p>每天五次<img src="data:," onerror="throw Error(1)"></p>' })
  await expect(top(page).getByText('每天五次').locator('img')).not.toHaveAttribute('onerror')
  await show({ ruleContent: '每天五次\n次日清零' })
  await expect(top(page).getByText('每天五次')).toBeVisible()
  await show({})
  await expect(top(page).getByText('暂无数据～')).toBeVisible()
})

test('the grid lottery\'s light stops on the last cell', async ({ page }) => {
  await page.clock.install()
  await open(page, '/pages/page_lottery/index', people.owner)
  await tap(page, '1.00元/次')
  // The light is still running, as the clock has not been moved on, so the second tap is turned
  // away.
  await tap(page, '1.00元/次')
  await expect(toast(page)).toHaveText('请勿频繁点击')
  await page.clock.runFor(4000)
  await expect(toast(page)).toHaveText('恭喜获得：10元优惠券')
  // The marked cell must name the same prize as the message.
  await expect(top(page).locator('[aria-current]')).toHaveText('10元优惠券')
  expect(await received(page, '/raffle/config/list')).toEqual([{ body: { page: 0, limit: 10 }, query: {} }])
})
