/*
 * Plays the spring outing campaign from first tap to last reward: a visitor without a house, the
 * first four sights, then the last sight and the box. The steps of a test build on each other,
 * because a sight lit in one step decides which task the next tap on 立即点亮 offers. Server state is
 * moved through control, while answer, fail and cutReply bend single replies. Dialogs are checked
 * for what the user reads, and bodies for what was really posted, so a double tap that sends twice
 * is caught.
 */
import type { Page } from '@playwright/test'
import { answer, backKey, bodies, control, cutReply, expect, fail, onTop, people, test, top, view } from './app'
import { buttonInside, followShare, openCampaign, openedWebPage, sharedCard, shown, tapInside, tapTwice, toastInside } from './campaign'

const { owner, tenant, visitor } = people
const code = 'TQ_QLJ_TOPIC240325'
/**
 * Spread into the expected bodies below, which toEqual compares whole: a request with one field
 * more or less than listed fails.
 */
const fields = { TopicPageCode: code, serviceId: '561' }

/**
 * The name must be exact, since 宝箱 would otherwise also match the dialog 宝箱未解锁.
 */
const dialog = (page: Page, name: string) => shown(page).getByRole('dialog', { name, exact: true })
const refresh = (page: Page) => buttonInside(page, '刷新任务状态').first().click()

/**
 * Returns only once the dialog is gone. 点亮景点成功 comes up several times in a row, and the next call
 * must not find the one just closed.
 */
async function dismiss(page: Page, name: string, text: string) {
  await expect(dialog(page, name)).toContainText(text)
  await dialog(page, name).getByRole('button', { name: '关闭' }).click()
  await expect(dialog(page, name)).toBeHidden()
}

test('somebody without a house is sent to prove one', async ({ page }) => {
  await openCampaign(page, 'springOuting', visitor)
  await tapInside(page, '立即参与')
  await tapInside(page, '去完成身份绑定')
  await onTop(page, '/page_house/my_house')
})

test('a check-in, two visits and a friend light the first four sights', async ({ page }) => {
  const today = new Date('2024-04-05T12:00+08:00') // the calendar writes it "04-05"
  // Installed before the campaign opens, so that its scripts see 5 April from their first line.
  await page.clock.install({ time: today })
  // The server takes an offset in minutes, not a date. Date.now() is read in the test process,
  // which page.clock doesn't touch: run two hours before the target, this gives 120, and run after
  // it, a negative number.
  await control(page, 'clock', { minutes: Math.round((+today - Date.now()) / 60_000) })
  await openCampaign(page, 'springOuting', owner)
  await tapInside(page, '立即参与')
  await tapInside(page, '开启宝箱')
  await dismiss(page, '宝箱未解锁', '抱歉，需要点亮全部景点才可以开启宝箱，100%中奖哦')

  await tapInside(page, '立即点亮')
  await tapInside(page, '立即打卡签到')
  await onTop(page, '/page_integration/integral_paradise')
  // The check-in is made on the server while the points page is on top, so the campaign can learn
  // of it only after the way back.
  await control(page, 'sign-in', { who: owner })
  await backKey(page)
  await dismiss(page, '点亮景点成功', '10禾豆')
  await tapTwice(buttonInside(page, '领取'))
  await dismiss(page, '景点奖励', '恭喜成功领取【10禾豆】')
  await expect(buttonInside(page, '已领取')).toBeDisabled()
  // Two clicks in one go, one request: the second must be dropped before the first is answered.
  expect(await bodies(page, '/receiveActiveGift')).toEqual([{ ...fields, giftCode: 'TQ240325_1' }])

  for (const [link, reward] of [['/home/index.html?v1.2', '5元购物券'], ['/xianlu/more.html?lx=%E5%9B%BD%E5%86%85&toviType=home', '20禾豆']]) {
    await tapInside(page, '立即点亮')
    await tapInside(page, '立即前往')
    expect(await openedWebPage(page, '旅游出行')).toContain(link)
    await backKey(page)
    await dismiss(page, '点亮景点成功', reward)
  }
  // The check-in and both visits have been reported once each and in order; looking for tasks
  // again after each return must not report an old one twice.
  expect(await bodies(page, '/240325/topicPage/completeTask')).toEqual([1, 2, 3].map(taskCode => ({ ...fields, taskCode })))

  await tapInside(page, '立即点亮')
  await expect(dialog(page, '点亮任务')).toContainText('已完成助力0人，还差1人即可助力成功')
  await tapInside(page, '立即邀请')
  const { title, href } = await sharedCard(page)
  expect(title).toBe('来帮我助力一下吧~')
  // followShare resolves after the friend's help was answered. Refreshing the owner's page earlier
  // could still find 0 helpers.
  const friend = await followShare(page, href, tenant)
  await expect(top(friend).getByRole('dialog')).toContainText('恭喜助力成功')
  await friend.close()
  await refresh(page)
  await dismiss(page, '点亮景点成功', '10元购物券')

  await tapInside(page, '奖品')
  await tapInside(page, '去使用')
  await onTop(page, '/page_integration/integral_paradise')
})

test('orders light the last sight, and the box gives one coupon for an SMS code', async ({ page }) => {
  const CLAIM = '/checkAuthCodeReceiveRafflePrize'
  const field = (name: string) => shown(page).getByRole('textbox', { name })
  // Seven of the eight sights are lit beforehand, so that the order task is the one left.
  await control(page, 'spring-outing/light', { who: owner, spots: 7 })
  await openCampaign(page, 'springOuting', owner)
  await dismiss(page, '点亮景点成功', '100禾豆')
  // The page works out the rest itself: 37.5 spent and 162.50 to go make a goal of 200.
  await answer(page, '/getCustActiveOrderPrice', { code: 1000, result: 37.5 })
  await tapInside(page, '立即点亮')
  await expect(dialog(page, '点亮任务')).toContainText('已完成37.5元，还剩162.50元')
  // These orders go straight to the server, and the campaign is opened afresh below to notice
  // them.
  for (const goods of ['茶壶', '茶壶', '蜂蜜']) await control(page, 'order', { who: owner, goods })

  await openCampaign(page, 'springOuting', owner)
  await dismiss(page, '点亮景点成功', '视频会员季卡')
  // Fixes the outcome of the draw, so that the coupon's text can be compared.
  await control(page, 'draw', { value: '500' })
  await fail(page, '/240325/topicPage/queryTopicPageTaskInfo')
  await tapTwice(buttonInside(page, '开启宝箱'))
  await dismiss(page, '宝箱', '恭喜您抽中¥500满500.1元可用')
  // The task levels have not come: the box must not go by the old ones.
  await tapInside(page, '开启宝箱')
  await expect(dialog(page, '宝箱')).toContainText('¥500')
  // Three taps on the box, two of them at once, have led to a single draw.
  expect(await bodies(page, '/240325/topicPage/userRaffle')).toEqual([{ raffleCode: code, activationCode: code, serviceId: '561' }])

  await tapInside(page, '立即领取')
  await expect(field('手机号')).toHaveValue(owner)
  // Eleven digits long, so a check of the length alone would let it through.
  await field('手机号').fill('12012345678')
  await tapInside(page, '获取验证码')
  await expect(toastInside(page)).toHaveText('请输入正确的手机号码')
  // Not the number of the account: the claim below must carry what stands in the field.
  await field('手机号').fill(tenant)
  await tapInside(page, '获取验证码')
  await expect(dialog(page, '手机验证')).toContainText(/已发送\(\d+s\)/)
  await field('验证码').fill('0000')
  await tapInside(page, '确认领取')
  await expect(toastInside(page)).toHaveText('验证码错误或已过期')
  const [{ code: sms }] = await view<{ code: string }[]>(page, 'codes')
  await field('验证码').fill(sms)
  // The claim reaches the server and only its reply is lost. The page has to ask again instead of
  // claiming again, hence just two bodies below: the wrong code and the right one.
  await cutReply(page, CLAIM)
  await tapInside(page, '确认领取')
  await expect(toastInside(page)).toHaveText('没有收到回复，已重新查询')
  await tapInside(page, '开启宝箱')
  await expect(dialog(page, '大额优惠券')).toContainText('恭喜成功领取【500元优惠券】')
  expect(await bodies(page, CLAIM)).toEqual(['0000', sms].map(rafflePrizeAuthCode => ({ ...fields, rafflePrizePhoneNumber: tenant, rafflePrizeAuthCode })))

  await openCampaign(page, 'springOuting', owner)
  // Seven sights lit by control and one by orders, none of their rewards collected yet.
  await expect(buttonInside(page, '领取')).toHaveCount(8)
  await tapInside(page, '开启宝箱')
  await tapInside(page, '去使用')
  await openedWebPage(page, '旅游出行')
  await backKey(page)
  await expect(dialog(page, '大额优惠券')).toContainText('¥500')
})
