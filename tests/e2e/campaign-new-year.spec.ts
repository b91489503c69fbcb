/*
 * Plays the New Year wishing campaign in a browser: drawing wishes, earning more of them, fetching
 * drawn coupons and following the flash sales. Each test opens the campaign as the owner and waits
 * until two wishes are counted. It then sets up a draw, a failure or a delay before the tap that
 * is to meet it. Afterwards the screen is compared with the request bodies gathered for a path, so
 * that both the wording and the number of requests are checked.
 */
import type { Page } from '@playwright/test'
import { answer, backKey, bodies, control, cutReply, expect, fail, hold, inside, lastRequest, people, test } from './app'
import {
  buttonInside, followShare, giveAddress, openCampaign, openedWebPage, popup, prizeAddress, runUntil, sharedCard, shown, tapInside, tapTwice, toastInside,
} from './campaign'

const { owner, tenant } = people
const code = 'TQ_QLJ_TOPIC240122001'
const DRAW = '/subjectBurialPoint/userRaffle'

/**
 * A string given to toHaveText is compared with the whole text, so the dashes at both ends are
 * part of it.
 */
const wishesLeft = (page: Page, count: number) => expect(shown(page).getByText('你还剩余')).toHaveText(`-你还剩余${count}次许愿机会-`)
const prize = (page: Page) => shown(page).getByRole('dialog', { name: '许愿结果' })

// The page's clock has to be in place before the campaign opens. 25 January lies within
// 1月22日-1月31日 and before 2月1日, which is why the last test finds the first sale running and the
// second still to come.
test.beforeEach(({ page }) => page.clock.install({ time: '2024-01-25T10:00+08:00' }))

test('two wishes: goods that get an address, and a blank', async ({ page }) => {
  await openCampaign(page, 'NewYearShopping', owner)
  await wishesLeft(page, 2)
  // A refusal has a message, and the page shows it as it stands; the failure set up next has none,
  // and the page says that it has asked again. Neither costs a wish: the count of 2 falls to 1
  // only with the draw that wins.
  await answer(page, DRAW, { code: 1001, message: '活动太火爆' })
  await tapInside(page, '点我许愿')
  await expect(toastInside(page)).toHaveText('活动太火爆')
  await fail(page, DRAW)
  await tapInside(page, '点我许愿')
  await expect(toastInside(page)).toHaveText('没有收到回复，已重新查询')

  await control(page, 'draw', { value: '砂糖橘礼盒' })
  await tapTwice(buttonInside(page, '点我许愿'))
  await runUntil(page, shown(page).locator('canvas'), 500)
  await expect(prize(page)).toHaveText(/^砂糖橘礼盒.{8}$/)
  await wishesLeft(page, 1)
  // Three bodies stand for the refused draw, the failed one and the winning one. The double tap
  // may add just one, so a fourth body would mean that the second tap had drawn again.
  expect(await bodies(page, DRAW)).toEqual(Array(3).fill({ serviceId: '561', raffleCode: code, activationCode: code }))
  // The type is the prize's name as the hex of its UTF-8 bytes: five characters of three bytes
  // each give 30 digits.
  expect(await bodies(page, '/burial/subject/other')).toEqual([{ type: Buffer.from('砂糖橘礼盒').toString('hex') }])
  await tapInside(page, '领取')
  await giveAddress(page)
  expect(await bodies(page, '/raffleRecordBindingAddress')).toEqual([{ raffleRecordId: expect.stringMatching(/^\d+$/), serviceId: '561', ...prizeAddress }])

  await control(page, 'draw', { value: '谢谢参与' })
  await tapInside(page, '点我许愿')
  await runUntil(page, toastInside(page).getByText('谢谢参与'), 500)
  await expect(popup(page)).toBeHidden()
  await wishesLeft(page, 0)
  await tapInside(page, '点我许愿')
  await expect(toastInside(page)).toHaveText('您的许愿机会已用完,可以去完成任务获得更多许愿机会')
  await expect(buttonInside(page, '立即前往')).toBeInViewport()
  // The blank made the fourth draw. The tap with no wishes left was turned down without a request.
  expect(await bodies(page, DRAW)).toHaveLength(4)
  await control(page, 'order', { who: owner })
  await control(page, 'draw', { value: '谢谢参与' })
  await tapInside(page, '点我许愿') // the order's wish is found at the tap
  await runUntil(page, toastInside(page).getByText('谢谢参与'), 500)
  await tapInside(page, '我的奖品')
  // An array demands exactly as many items as it has, so the two blanks must leave no entry among
  // the prizes.
  await expect(shown(page).getByRole('listitem')).toHaveText(['砂糖橘礼盒详情'])
})

test('a friend and an order earn wishes; a coupon whose claim failed is fetched', async ({ page }) => {
  await openCampaign(page, 'NewYearShopping', owner)
  await wishesLeft(page, 2)
  await tapInside(page, '立即分享')
  const { title, href } = await sharedCard(page)
  expect(title).toBe('zorplus邀您闹新春啦')
  await (await followShare(page, href, tenant)).close()
  expect(await bodies(page, '/userSharing')).toEqual([{ TopicPageCode: code, serviceId: expect.any(String), shareCode: 'FX20001', taskCode: 'HD0001' }])
  await tapInside(page, '立即前往')
  await openedWebPage(page, '禾品买买')
  await inside(page).getByRole('button', { name: '下单' }).first().click()
  await expect(inside(page).getByText('下单成功')).toBeVisible()
  await backKey(page)
  // Nothing has been drawn yet, so the four are the two from the start, one for the friend and one
  // for the order.
  await wishesLeft(page, 4)
  await expect(shown(page).getByText('可获得1次抽奖机会（1/1）')).toHaveCount(2)
  expect((await lastRequest(page, '/queryOrderTaskResult')).body).toEqual({ TopicPageCode: code, serviceId: '561', taskCode: 'HD0002' })

  await control(page, 'draw', { value: '10元年货优惠券' })
  // The draw itself succeeds and only the claim behind it fails. That is why the prize's window
  // still opens, while the coupon is listed as not arrived once the window is closed.
  await fail(page, '/exchangeGiftPackageByCode')
  await tapInside(page, '点我许愿')
  await expect(toastInside(page)).toHaveText('没有收到回复，已重新查询')
  await runUntil(page, prize(page))
  await expect(prize(page)).toHaveText(/^.{8}$/)
  await tapInside(page, '关闭')
  await expect(shown(page).getByText('您有1张优惠券未到账')).toBeVisible()
  await tapInside(page, '领取')
  await expect(shown(page).getByText('未到账')).toBeHidden()
  const claim = { giftPackCode: code, serviceId: '561', giftPackType: '5' }
  // One claim failed behind the draw and the other came from tapping 领取, both with the same body.
  expect(await bodies(page, '/exchangeGiftPackageByCode')).toEqual([claim, claim])

  // The reply gets lost, but the coupon is there: nothing is claimed again.
  await control(page, 'draw', { value: '10元年货优惠券' })
  await cutReply(page, '/exchangeGiftPackageByCode')
  await tapInside(page, '点我许愿')
  await runUntil(page, prize(page))
  await tapInside(page, '领取')
  await openedWebPage(page, '禾品买买')
  await backKey(page)
  await expect(shown(page).getByText('未到账')).toBeHidden()
  // Two claims went before, and the one whose reply was cut is the third.
  expect(await bodies(page, '/exchangeGiftPackageByCode')).toHaveLength(3)
})

test('a drawn coupon is claimed once on a slow line', async ({ page }) => {
  const CLAIM = '/exchangeGiftPackageByCode'
  await openCampaign(page, 'NewYearShopping', owner)
  await wishesLeft(page, 2)
  await control(page, 'draw', { value: '10元年货优惠券' })
  // The claim stays unanswered until release is called, so the partner's page can be visited and
  // left again while it is under way.
  const release = await hold(page, CLAIM)
  await tapInside(page, '点我许愿')
  await runUntil(page, prize(page))
  // The page has a 领取 of its own while the coupon is outstanding, so the button is looked for
  // within the prize's window.
  await prize(page).getByRole('button', { name: '领取' }).click()
  await openedWebPage(page, '禾品买买')
  await backKey(page)
  await expect(buttonInside(page, '点我许愿')).toBeDisabled() // the next one's claim would be dropped
  await expect(buttonInside(page, '领取')).toBeDisabled()
  release()
  await expect(shown(page).getByText('未到账')).toBeHidden()
  expect(await bodies(page, CLAIM)).toHaveLength(1)
})

test('a coupon whose draw got no reply waits for the next visit', async ({ page }) => {
  await openCampaign(page, 'NewYearShopping', owner)
  await wishesLeft(page, 2)
  await control(page, 'draw', { value: '10元年货优惠券' })
  // Here the draw counts but its reply is lost, so the page can't know that there is a coupon to
  // claim. Only the next opening brings it up, and the single claim at the end is the one tapped
  // there.
  await cutReply(page, DRAW)
  await tapInside(page, '点我许愿')
  await expect(toastInside(page)).toHaveText('没有收到回复，已重新查询')
  await openCampaign(page, 'NewYearShopping', owner)
  await expect(shown(page).getByText('您有1张优惠券未到账')).toBeVisible()
  await tapInside(page, '领取')
  await expect(shown(page).getByText('未到账')).toBeHidden()
  expect(await bodies(page, '/exchangeGiftPackageByCode')).toHaveLength(1)
})

test('the flash sales follow their tabs; the January page opens signed in', async ({ page }) => {
  await openCampaign(page, 'NewYearShopping', owner)
  await wishesLeft(page, 2)
  const tabs = shown(page).getByRole('tab')
  await expect(tabs).toHaveText(['1月22日-1月31日抢购中', '2月1日-2月17日即将开始'])
  await tabs.last().click()
  await expect(buttonInside(page, '未开始')).toBeDisabled()
  await tabs.first().click()
  await tapInside(page, '立即前往抢购')
  expect(await openedWebPage(page, '禾品买买')).toContain('/wap-group/#/pagesb/activity/seckill/index?company=100100&id=589')
  await page.goBack()
  await tapInside(page, '前往活动')
  await openedWebPage(page, '禾邻节')
  await expect(buttonInside(page, '礼品1')).toBeVisible()
  const reports = (await bodies(page, '/UVPV')).filter(one => one.version === '1-8')
  // The comparison covers order and number, so a repeated report under this version would fail it
  // just as a missing one would.
  expect(reports).toEqual(['event', 'secSkillEvent', 'moreEventClick'].map(type => ({ version: '1-8', type, timeValue: 0, userName: owner })))
})
