/*
 * Follows a red packet from its taking at 3 yuan, through the tasks that make it grow, to its
 * being claimed. Growth shows when the campaign is opened again or returned to, so the tests
 * change the state behind the page and then reopen it. takePacket has to come before the tasks and
 * the claim, and it closes the window it checks, as hasGrownTo does, to free the page for the next
 * tap. The last test takes the friend's side, where the thanks for helping and the friend's own
 * packet compete for the screen.
 */
import type { Page } from '@playwright/test'
import { answer, bodies, control, expect, fail, hold, inside, openWeb, people, tap, test, toast, top } from './app'
import { buttonInside, followShare, openCampaign, openedWebPage, popup, sharedCard, shown, tapInside, tapTwice, toastInside } from './campaign'

const { owner, tenant, visitor } = people
const fields = { TopicPageCode: 'TQ_QLJ_TOPIC240318', serviceId: '561' }

const openPacket = (page: Page) => openCampaign(page, 'activity0318', owner)

/**
 * Waits until the button can be used, taps it twice and expects the window with 3 yuan. Whether
 * the double tap took the packet only once is for the caller to check in the bodies of
 * /initCustTaskLevel.
 */
async function takePacket(page: Page) {
  await expect(buttonInside(page, '领取红包')).toBeEnabled()
  await tapTwice(buttonInside(page, '领取红包'))
  await expect(popup(page)).toContainText('领取成功恭喜获得大额红包~3元')
  await tapInside(page, '好的')
}

/**
 * The amount is the new total, not the increase. With 8, the window must name 8 yuan and the page
 * beneath must say 满8.1元可用, a tenth more than the packet. The window has to open by itself, as
 * nothing is tapped for it here.
 */
async function hasGrownTo(page: Page, yuan: number) {
  await expect(popup(page)).toContainText(`膨胀成功恭喜获得大额红包~${yuan}元`)
  await tapInside(page, '好的')
  await expect(shown(page)).toContainText(`满${yuan}.1元可用`)
}

test('the packet grows from 3 to 30 yuan by a visit, friends and an order', async ({ page }) => {
  test.slow() // the campaign is opened eight times
  await answer(page, '/240318/topicPage/queryTopicPageTaskInfo', { code: 1001, message: '尚未领取' })
  // The wait is set up before the page opens, as the response could otherwise pass before anyone
  // listens. The refusal means that no packet has been taken yet, and the page must not treat it
  // as a failure.
  const refused = page.waitForResponse(/240318\/topicPage\/queryTopicPageTaskInfo/)
  await openPacket(page)
  await (await refused).finished()
  // A trial click makes all the checks of a real one, among them that no other element would
  // receive it, but doesn't press.
  await buttonInside(page, '领取红包').click({ trial: true }) // no retry lies on it
  await takePacket(page)
  expect(await bodies(page, '/initCustTaskLevel')).toEqual([fields])
  await tapInside(page, '做任务膨胀红包')
  await expect(popup(page)).toHaveText('膨胀任务：浏览好物优选专区去看看')
  await tapInside(page, '去看看')
  await openedWebPage(page, '禾品买买')
  await expect(inside(page).getByText('您好，小禾')).toBeVisible()
  expect(await bodies(page, '/completeTask')).toEqual([{ ...fields, taskCode: '1' }])

  await page.goBack()
  await hasGrownTo(page, 8)
  await tapInside(page, '做任务膨胀红包')
  await expect(popup(page)).toContainText('累计邀请2位好友参与活动已完成助力0人')
  await tapInside(page, '去邀请')
  const { title, href } = await sharedCard(page)
  expect(title).toBe('来帮我助力一下吧')
  expect(await bodies(page, '/shareCodeForLink')).toEqual([fields])
  // The report may arrive later than the share card, hence the polling, and it may stand among
  // other reports on the same path.
  await expect.poll(() => bodies(page, '/clickNum')).toContainEqual({ version: '1-7', type: 'sendAssist', timeValue: 0, userName: owner })
  await expect(top(await followShare(page, href, tenant)).getByRole('dialog')).toContainText('恭喜助力成功')
  expect(await bodies(page, '/userSharing')).toEqual([{ ...fields, shareCode: 'FX20001' }])
  // The same friend can help only once: the second visit gets a notice instead of the thanks.
  await expect(toast(await followShare(page, href, tenant))).toHaveText('您已经为该好友助力过啦')
  await control(page, 'red-packet/helpers', { who: owner, count: 1 })
  // The open page still shows 8 yuan, and the growth is announced on the next opening. Over the
  // whole test the packet goes from 3 to 8, 10, 18 and 30.
  await openPacket(page)
  await hasGrownTo(page, 10)

  await control(page, 'red-packet/helpers', { who: owner, count: 3 })
  await openPacket(page)
  await hasGrownTo(page, 18)
  // For the last step a visit isn't enough. The helper is told to place an order, and the packet
  // reaches 30 after that order.
  await expect(toast(await followShare(page, href, visitor))).toHaveText('助力最后一击！随意下单即可！')
  await control(page, 'order', { who: visitor })
  await openPacket(page)
  await hasGrownTo(page, 30)
  await expect(buttonInside(page, '已膨胀至最高金额')).toBeDisabled()
})

test('a claim is asked about, counts once, and ends the growing', async ({ page }) => {
  // Unlike the refusal in the test above, a failure leaves a retry in the packet's section. The
  // packet can be taken all the same, without tapping the retry.
  await fail(page, '/240318/topicPage/queryTopicPageTaskInfo')
  await openPacket(page)
  const retry = shown(page).getByRole('region', { name: '现金红包' }).getByRole('button', { name: '点击重试' })
  await expect(retry).toBeVisible()
  await takePacket(page)
  await tapInside(page, '领取使用')
  await expect(popup(page)).toContainText('是否领取?')
  await tapInside(page, '我再想想')
  await tapInside(page, '领取使用')
  await fail(page, '/receiveActiveGift')
  await tapInside(page, '确认领取')
  await expect(toastInside(page)).toHaveText('没有收到回复，已重新查询')
  await tapInside(page, '领取使用')
  await tapTwice(buttonInside(page, '确认领取'))
  await expect(shown(page).getByRole('dialog', { name: '我的红包' })).toContainText('恭喜获得现金红包3元')
  const claim = { ...fields, receiveGiftPrice: 3 }
  // The two bodies are the failed claim and the one that went through. Backing out with 我再想想 sent
  // nothing, and the double tap sent one claim.
  expect(await bodies(page, '/receiveActiveGift')).toEqual([claim, claim])
  await tapInside(page, '去看看')
  // Without exact the name would also match longer headings that contain it.
  await expect(shown(page).getByRole('heading', { name: '现金红包', exact: true })).not.toBeInViewport()
  await expect(shown(page).getByRole('heading', { name: '必买爆款' })).toBeInViewport()

  // With the query held the button reads 加载中, so the tap comes before the page knows that the
  // packet has been claimed. Once the answer is there, the button must settle as disabled.
  const release = await hold(page, '/queryTopicPageTaskInfo')
  await openPacket(page)
  await tapInside(page, '加载中')
  release()
  await expect(buttonInside(page, '红包已领取 无法膨胀')).toBeDisabled()
  await tapInside(page, '查看我的红包')
  await expect(popup(page)).toHaveText('3元去看看')
  await tapInside(page, '关闭')
  await tapInside(page, '查看使用规则')
  await expect(shown(page).getByRole('dialog', { name: '使用规则' })).toContainText('优惠券有效期15天')
  await tapInside(page, '好的')
  await tapInside(page, '分享')
  expect(await sharedCard(page)).toMatchObject({ title: '3月禾礼节，快来参加！', href: expect.stringContaining('?activityShareCode=&') })
  // The campaign was opened twice in this test and each opening posted an empty body; sharing then
  // added the code.
  await expect.poll(() => bodies(page, '/recordUserOperation')).toEqual([{}, {}, { operationCode: '240318_sharing' }])
})

test('the thanks for a help lie above one\'s own grown packet, even where that comes later', async ({ page }) => {
  await answer(page, '/queryTopicPageTaskInfo', { code: 1000, result: { custLevelPrice: '8', custReceiveStatus: 0, taskPointStatus: 1 } })
  // Holding this answer lets the thanks appear first and the window of the tenant's own packet
  // second. The later one must still lie underneath: closing the thanks with 我也要参加 leaves the
  // grown packet's window.
  const release = await hold(page, '/queryTopicPageTaskInfo')
  await openWeb(page, '/page_activity_topic/activity0318?activityShareCode=FX20001', tenant)
  await expect(top(page).getByRole('dialog')).toContainText('恭喜助力成功')
  release()
  await expect(top(page).getByRole('dialog')).toHaveCount(2)
  await tap(page, '我也要参加')
  await expect(top(page).getByRole('dialog')).toHaveCount(1)
  await expect(top(page).getByRole('dialog')).toContainText('膨胀成功')
})
