/*
 * Plays the two campaigns in which a prize is drawn in return for a task: the slot machine, with
 * its ladder of three orders, and the daily sign-in. Friends, orders and earlier sign-ins are set
 * up behind the page, and the page picks them up when it is opened or returned to. A draw is
 * waited out with runUntil on the page's installed clock, and the window, the reels and the
 * request bodies must then agree on the result. Prizes that are goods go on to the address form.
 */
import type { Page } from '@playwright/test'
import { answer, backKey, bodies, button, control, expect, fail, hold, lastRequest, open, openWeb, people, test, top } from './app'
import {
  buttonInside, followShare, giveAddress, openCampaign, openedWebPage, popup, prizeAddress, runUntil, sharedCard, shown, tapInside, tapTwice, toastInside,
} from './campaign'

const { owner, tenant } = people
const code = 'TQ_QLJ_TOPIC240218'
const DRAW = '/240218/topicPage/userRaffle'

const drawsLeft = (page: Page, count: number) => expect(shown(page).getByText('剩余抽奖次数')).toHaveText(`剩余抽奖次数：${count}次`)
/**
 * Reads the label of each reel from left to right as it is at that moment. It doesn't wait, so it
 * may be called only once a notice or a window shows that the spin is over.
 */
const faces = (page: Page) => shown(page).locator('[aria-roledescription=转轮]').evaluateAll(reels => reels.map(reel => reel.ariaLabel))

test('a friend earns a spin; a refusal, a win and a miss', async ({ page }) => {
  await page.clock.install()
  await openCampaign(page, 'activity0218', owner)
  await tapInside(page, '开始抽奖')
  await expect(popup(page)).toContainText('抽奖次数不足')
  await tapInside(page, '去做任务')
  await expect(buttonInside(page, '去分享')).toBeInViewport()
  await tapInside(page, '去分享')
  const { title, href } = await sharedCard(page)
  expect(title).toBe('快来帮我助力一下')
  await (await followShare(page, href, tenant)).close()
  await control(page, 'order', { who: owner })

  await openCampaign(page, 'activity0218', owner)
  // The friend's visit and the order are worth one spin each, and there were none at the start.
  await drawsLeft(page, 2)
  await expect(shown(page)).toContainText('分享给好友（1/3）')
  await answer(page, DRAW, { code: 1001, message: '活动太火爆' })
  await tapInside(page, '开始抽奖')
  await expect(toastInside(page)).toHaveText('活动太火爆')
  // A refused draw must leave the reels at their first faces. It costs no spin either: two were
  // left, and the win and the miss below use them up.
  expect(await faces(page)).toEqual(['无线耳机', '5元购物券', '水果礼盒'])

  await control(page, 'draw', { value: '柔软抱枕' })
  await tapTwice(buttonInside(page, '开始抽奖'))
  await runUntil(page, popup(page))
  await expect(popup(page)).toContainText('恭喜您获得柔软抱枕')
  expect(await faces(page)).toEqual(Array(3).fill('柔软抱枕'))
  // One body is the refused draw, the other the single draw of the double tap.
  expect(await bodies(page, DRAW)).toEqual(Array(2).fill({ raffleCode: code, serviceId: '561', activationCode: code }))
  await tapInside(page, '填写地址')
  await giveAddress(page)
  expect(await bodies(page, '/raffleRecordBindingAddress')).toEqual([{ raffleRecordId: expect.stringMatching(/^\d+$/), serviceId: '561', ...prizeAddress }])
  await tapInside(page, '我的奖品')
  await tapInside(page, '查看地址')
  await expect(shown(page).getByRole('textbox', { name: '收货地址' })).toHaveValue(prizeAddress.address)
  await tapInside(page, '返回')
  await expect(popup(page)).toBeHidden()

  await control(page, 'draw', { value: '谢谢参与' })
  await tapInside(page, '开始抽奖')
  await runUntil(page, popup(page))
  await expect(popup(page)).toContainText('很遗憾，没有抽中')
  // A miss must show three different faces. Two alike would already make the set smaller than 3.
  expect(new Set(await faces(page)).size).toBe(3)
  await drawsLeft(page, 0)
})

test('three orders climb the ladder to a gift', async ({ page }) => {
  const ladder = shown(page).getByRole('region', { name: '下单有礼' })
  // Until the person has joined, the count of orders is refused; 我要试试 is what registers them.
  await answer(page, '/queryUserOrderCount', { code: 1001, message: '尚未参加' }, 2)
  await openCampaign(page, 'activity0218', owner)
  await tapInside(page, '我要试试')
  await ladder.getByRole('button', { name: '去下单' }).click()
  await openedWebPage(page, '禾品买买')
  expect(await bodies(page, '/userRegistration')).toEqual([{ TopicPageCode: code, serviceId: '561' }])

  // The page asks twice on a return: the first answer tells of the order, and comes after the second question.
  await control(page, 'order', { who: owner })
  await control(page, 'trouble', { path: '/queryUserOrderCount', delay: 500 })
  // With the second question failing, only the late first answer can tell of the order. A page
  // that dropped it for being older would never announce 第1单.
  await fail(page, '/queryUserOrderCount')
  await backKey(page)
  await expect(popup(page)).toContainText('您已完成第1单')
  // The hint that one more order is enough belongs to the second step, so after one order of three
  // it must not show yet.
  await expect(shown(page).getByAltText('再下一单即可领取')).toBeHidden()

  await control(page, 'order', { who: owner })
  await openWeb(page, '/page_activity_topic/activity0218', owner)
  await expect(top(page).getByRole('dialog')).toContainText('您已完成第2单')
  await expect(top(page).getByAltText('再下一单即可领取')).toBeVisible()
  await control(page, 'order', { who: owner })
  await openCampaign(page, 'activity0218', owner)
  await expect(popup(page)).toContainText('恭喜完成三单，快去领取好礼')
  await tapInside(page, '去领取')
  await expect(buttonInside(page, '立即领取')).toBeInViewport()
  await tapInside(page, '立即领取')
  await giveAddress(page)
  await expect(buttonInside(page, '查看领取详情')).toBeVisible()
  expect(await bodies(page, '/userAddAddress')).toEqual([{ TopicPageCode: code, serviceId: '561', ...prizeAddress }])

  await open(page, '/page_winning_record/index', owner)
  // The record is matched by gift and campaign together, in whichever order its name gives them.
  await button(page, /白瓷茶壶.*2月禾礼节|2月禾礼节.*白瓷茶壶/).click()
  await expect(top(page).getByRole('textbox', { name: '收件地址' })).toHaveValue(prizeAddress.address)
})

test('the second daily sign-in earns a spin, and its coupon leads to the partner\'s products', async ({ page }) => {
  const today = new Date('2023-11-20T12:00+08:00')
  const activationCode = 'TQTQJ1118001'
  await page.clock.install({ time: today })
  // Moves the clock behind the page to the same day as the browser's. Date.now() runs in the test
  // itself, which page.clock doesn't touch, so the difference is taken from the real time; a day
  // in the past gives negative minutes.
  await control(page, 'clock', { minutes: Math.round((+today - Date.now()) / 60_000) })
  // With this one day signed, the calendar starts at the 18th: signed, then the 19th missed, then
  // today, the 20th, as the third entry. The range up to the 27th covers ten days.
  await control(page, 'sign-in', { who: tenant, day: '2023-11-18' })
  // Both waits are set up before the page opens, because these requests go out while it loads.
  const calendarAsked = page.waitForRequest(/detailByTime/)
  const pointsKnown = page.waitForResponse(/searchDetail/)
  await fail(page, '/queryRafflePrizeConfigByCode')
  const answerPrizes = await hold(page, '/queryRafflePrizeConfigByCode')
  await openCampaign(page, 'one_eight_festival_special/index', tenant)

  const days = shown(page).getByRole('list', { name: '签到日历' }).getByRole('listitem')
  await expect(days.nth(2)).toHaveText('今日')
  for (const [at, state] of ['已签到', '漏签', '待签到'].entries()) await expect(days.nth(at).getByRole('img')).toHaveAttribute('alt', state)
  expect((await calendarAsked).headers().token).toBeUndefined()
  expect((await calendarAsked).postDataJSON()).toEqual({ userPhone: tenant, startTime: '2023-11-18', endTime: '2023-11-27' })
  // No draw may start before the prizes are known. When loading them fails, the retry has to bring
  // them.
  await expect(buttonInside(page, '立即抽奖')).toBeDisabled()
  answerPrizes()
  await shown(page).getByRole('button', { name: '点击重试' }).click()

  // Awaited before the tap, because the sign-in sends the points as its value.
  await pointsKnown
  await tapInside(page, '立即签到')
  await expect(toastInside(page)).toHaveText('签到成功！获得5禾豆')
  await expect(buttonInside(page, '今日已签')).toBeVisible()
  // Today's is the second sign-in, and with moduloDays at 2 every second one earns a draw. The
  // missed day in between doesn't matter.
  await expect(shown(page)).toContainText('您还有1次抽奖机会')
  expect(await bodies(page, '/visit/sign')).toEqual([{ userPhone: tenant, value: 5 }])
  expect((await lastRequest(page, '/signInObtainRaffleCount')).body)
    .toEqual({ serviceId: '561', activationCode, activationSignStartDate: '2023-11-18', activationSignEndDate: '2023-11-27', moduloDays: 2 })

  await control(page, 'draw', { value: '满500减50' })
  await tapTwice(buttonInside(page, '立即抽奖'))
  await runUntil(page, popup(page))
  await expect(popup(page)).toContainText('禾邻旅行满减券50元满500减50有效期2023.11.20-2023.12.20')
  // Here the raffle and the activity have different codes, whereas the slot machine sends one code
  // for both.
  expect(await bodies(page, '/subjectBurialPoint/userRaffle')).toEqual([{ serviceId: '561', raffleCode: 'Integral0003', activationCode }])
  await tapInside(page, '去逛逛')
  await expect(shown(page).getByRole('tab', { name: '自在出游', selected: true })).toBeInViewport()
  await tapInside(page, '中奖记录')
  // The entry's text runs together: the coupon's name 满500减50, followed by its worth, 50.00元.
  await expect(shown(page).getByRole('listitem')).toHaveText(['满500减5050.00元'])
})
