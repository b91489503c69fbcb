/*
 * Checks the Thanksgiving page: a wheel with eight prizes, turns earned by orders, and coupon
 * packs paid in 禾豆. The wheel's animation runs on an installed clock that the tests push forward,
 * so no test sits through it. Where the wheel stopped is read from its rotation and compared with
 * the prize that the server was told to draw. The number of draws is checked in the posted bodies,
 * since the page may only guess at the turns left and the server has the last word.
 */
import type { Page } from '@playwright/test'
import { answer, bodies, control, expect, fail, hold, inside, lastRequest, onTop, people, test } from './app'
import { buttonInside, openCampaign, openedWebPage, popup, runUntil, shown, tapInside, tapTwice, toastInside } from './campaign'

const { owner } = people
const fields = { serviceId: '561', activationCode: 'TQGNJ1123001' }
const DRAW = '/subjectBurialPoint/userRaffle'

/**
 * Exact, because 100禾豆 is also part of the button text 100禾豆兑换, and 50禾豆 of 150禾豆.
 */
const says = (page: Page, text: string) => expect(shown(page).getByText(text, { exact: true })).toBeVisible()
const disc = (page: Page) => shown(page).getByRole('list', { name: '转盘奖品' })

/** The sector below the pointer once the wheel is at rest. */
async function pointsAt(page: Page) {
  // The angle comes from the inline style and includes all full turns so far. Without a rotation
  // there, the match is null and the test throws.
  const angle = Number(/rotate\((.+?)deg/.exec(await disc(page).getAttribute('style') ?? '')![1])
  // Turning the disc clockwise moves the pointer backwards over the sectors of 45 degrees. An
  // angle of 1890 leaves 90, then 270, then sector 6. The outer remainder makes 360 into 0 for a
  // disc that stands straight.
  return (360 - angle % 360) % 360 / 45
}

test.beforeEach(async ({ page }) => {
  // Must precede the opening, or the page would keep the real timers and runFor would not move the
  // wheel.
  await page.clock.install()
  await openCampaign(page, 'ThanksgivingDay', owner)
  await says(page, '100禾豆')
  await says(page, '您有1次机会')
  // Tests start only with prizes, turns and balance loaded; a tap before that would just be told
  // that the prizes are missing.
  await expect(disc(page).getByRole('listitem')).toHaveCount(8)
})

test('the wheel stops on the drawn coupon, and an order earns another turn', async ({ page }) => {
  // A backslash and an n as two characters, not a line break. The popup has to show neither, as
  // the next check of its text proves.
  await control(page, 'draw', { value: '家政券\\n20元' })
  await tapTwice(buttonInside(page, '开始抽奖'))
  await runUntil(page, popup(page))
  await expect(popup(page)).toHaveText('家政券20元去使用可在【中奖记录】查看')
  expect(await pointsAt(page)).toBe(6)
  expect(await bodies(page, DRAW)).toEqual([{ ...fields, raffleCode: 'Integral0004' }])
  // The two counts take the same fields but start from different days, so a mix-up of the dates
  // shows here.
  expect((await lastRequest(page, '/placeOrderRaffleCount')).body).toEqual({ ...fields, activationSignStartDate: '2023-10-22 22:00:00' })
  expect((await lastRequest(page, '/addThacksGivingRaffleCount')).body).toEqual({ ...fields, activationSignStartDate: '2023-10-15 00:00:00' })
  await tapInside(page, '去使用')
  await openedWebPage(page, '禾客到家')
  expect(await bodies(page, '/queryConfigCodeList')).toEqual([{ path: expect.stringContaining('/partner/home/'), thirdPathTypeCode: 1, serviceId: '561' }])
  await page.goBack()

  await tapInside(page, '开始抽奖')
  await expect(toastInside(page)).toHaveText('下单购买商品可获得一次机会~')
  // Without a turn the wheel must not even start: it still points at the last prize.
  expect(await pointsAt(page)).toBe(6)
  await tapInside(page, '获取机会')
  await expect(buttonInside(page, '立即购买').first()).toBeInViewport()
  await buttonInside(page, '立即购买').first().click()
  await openedWebPage(page, '禾品买买')
  await inside(page).getByRole('button', { name: '下单' }).first().click()
  await expect(inside(page).getByText('下单成功')).toBeVisible()
  await page.goBack()
  await says(page, '您有1次机会')
  await tapInside(page, '开始抽奖')
  await runUntil(page, popup(page))
  await tapInside(page, '关闭')
  await control(page, 'order', { who: owner })
  await tapInside(page, '开始抽奖') // the new turn is found at the tap
  await runUntil(page, popup(page))
  // One draw from the first turn, one from the order in the shop, one from the order made by
  // control. The tap without a turn sent nothing.
  expect(await bodies(page, DRAW)).toHaveLength(3)
  await tapInside(page, '关闭')
  // Either count can be the one that fails, and each alone must be enough to leave the decision to
  // the server.
  for (const path of ['/addThacksGivingRaffleCount', '/placeOrderRaffleCount']) {
    await answer(page, DRAW, { code: 1001, message: '次数不足' })
    await fail(page, path)
    await tapInside(page, '开始抽奖') // nobody can tell: the server decides
    await expect(toastInside(page)).toHaveText('次数不足')
    // Lets wheel and toast finish; otherwise the first pass's toast could satisfy the check of the
    // second.
    await page.clock.runFor(10_000)
  }
  await tapInside(page, '中奖记录')
  await expect(shown(page).getByRole('listitem')).toContainText(['家政券20元'])
})

test('a prize that is new in the pool is told all the same', async ({ page }) => {
  // This uuid belongs to none of the eight sectors, so the wheel has no place to stop at, yet the
  // prize must be announced.
  await answer(page, DRAW, { code: 1000, result: { uuid: 'new', prizeName: '电子贺卡', prizeType: 5 } })
  await tapInside(page, '开始抽奖')
  await runUntil(page, popup(page))
  await expect(popup(page)).toContainText('电子贺卡')
})

test('a refused draw rests between two prizes; a slow one is waited for', async ({ page }) => {
  await answer(page, DRAW, { code: 1001, message: '活动太火爆' })
  await tapInside(page, '开始抽奖')
  await expect(toastInside(page)).toHaveText('活动太火爆')
  await page.clock.runFor(2500)
  // Half a sector means the line between two prizes: an angle of 337.5 leaves 22.5, and 22.5 / 45
  // is 0.5. A refused draw thus seems to promise nothing.
  await expect.poll(() => pointsAt(page)).toBe(0.5)
  await page.clock.runFor(3000)
  await expect(popup(page)).toBeHidden()

  await control(page, 'draw', { value: '50禾豆' })
  const release = await hold(page, DRAW)
  await tapInside(page, '开始抽奖')
  await page.clock.runFor(10_000)
  // While the reply is held back, the wheel keeps an even speed; it may slow down only when it
  // knows its goal.
  await expect(disc(page)).toHaveCSS('transition-timing-function', 'linear')
  release()
  await runUntil(page, popup(page))
  expect(await pointsAt(page)).toBe(5)
  // The balance follows the prize without a reload: 100 + 50.
  await says(page, '150禾豆')
})

test('after an outage one retry brings prizes, turns and 禾豆', async ({ page }) => {
  // The page was already loaded once before the test, so the failures take effect on this second
  // opening.
  await fail(page, '/queryActivityThematicConfig')
  await fail(page, '/placeOrderRaffleCount')
  await openCampaign(page, 'ThanksgivingDay', owner)
  await tapInside(page, '开始抽奖')
  await expect(toastInside(page)).toHaveText('奖品还没有加载好')
  // There may be several retry buttons. Pressing just the first must bring back everything that
  // failed.
  await shown(page).getByRole('button', { name: '点击重试' }).first().click()
  await expect(disc(page).getByRole('listitem')).toHaveCount(8)
  await says(page, '您有1次机会')
  await says(page, '100禾豆')
})

test('禾豆 buy a pack once, and too few lead to the page that earns more', async ({ page, context }) => {
  const pack = shown(page).getByRole('region', { name: '50禾豆券包' })
  await expect(pack.getByRole('listitem')).toHaveText(['¥20禾邻旅行满199元可用', '¥5禾品买买满39元可用', '¥10禾客到家满99元可用'])
  await context.setOffline(true)
  await tapInside(page, '50禾豆兑换')
  await expect(toastInside(page)).toContainText('网络异常')
  await context.setOffline(false)

  await tapTwice(buttonInside(page, '50禾豆兑换'))
  await expect(popup(page)).toContainText('可在【我的优惠券】查看')
  // Neither the offline try nor the second of the two taps has bought another pack.
  expect(await bodies(page, '/exchangeGiftPackageByCode')).toEqual([{ giftPackCode: '23ThanksgivingGiftPackage01', serviceId: '561', giftPackType: 4 }])
  await expect(shown(page).locator('header')).toContainText('50禾豆')
  await expect(buttonInside(page, '50禾豆兑换')).toBeDisabled()

  // After a fresh start the button can be grey only because the server remembers the purchase.
  await openCampaign(page, 'ThanksgivingDay', owner)
  await expect(buttonInside(page, '50禾豆兑换')).toBeDisabled()
  // 50禾豆 are left after the first pack, too few for this one.
  await tapInside(page, '100禾豆兑换')
  await expect(popup(page)).toContainText('您的禾豆不足')
  await tapInside(page, '立即前往')
  await onTop(page, '/page_integration/my_integration')
})
