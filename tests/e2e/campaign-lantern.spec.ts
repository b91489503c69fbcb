/*
 * Walks through the riddle campaign: answering riddles, spending the points on goods, earning
 * chances through tasks, and drawing in a lottery. A chance is what an answer costs, and a point
 * is what a right answer brings and what goods and draws take. The tests open the campaign through
 * one helper that can grant points first, then compare the counts on the page with the requests
 * that were sent. Failed, refused and delayed replies are placed just before the tap they should
 * hit.
 */
import type { Page } from '@playwright/test'
import { answer, bodies, control, expect, fail, hold, inside, lastRequest, people, test } from './app'
import {
  buttonInside, followShare, giveAddress, openCampaign, openedWebPage, popup, prizeAddress, runUntil, sharedCard, shown, tapInside, tapTwice, toastInside,
} from './campaign'

const { owner, tenant } = people
const code = 'TQ_QLJ_TOPIC240222'
const game = { activationCode: code, raffleGameCode: 'TQ_YXJ_GAME_DM', serviceId: '561' }
const fields = { TopicPageCode: code, serviceId: '561' }

const row = (page: Page, text: string) => shown(page).getByRole('listitem').filter({ hasText: text })
const field = (page: Page) => popup(page).getByRole('textbox')
const hasChances = (page: Page, count: number) => expect(shown(page)).toContainText(`您今天还剩${count}次猜灯谜机会`)
/**
 * Other campaigns report to the same address under other versions, so only this one's entries are
 * kept, in the order they were sent.
 */
const reports = async (page: Page) => (await bodies(page, '/UVPV')).filter(one => one.version === '1-11').map(one => one.type)

async function openLanterns(page: Page, points = 0) {
  await control(page, 'campaign/chances', { who: owner, code, points })
  await openCampaign(page, 'lanternFestival', owner)
  // The task list arrives after the page itself, and waiting for one of its rows keeps a test from
  // acting on a half-loaded campaign.
  await expect(row(page, '分享好友')).toBeVisible()
}

async function close(page: Page) {
  await tapInside(page, '关闭')
  // Waits until the popup has gone, so that the next tap meets the page and not the layer above
  // it.
  await expect(popup(page)).toBeHidden()
}

test('each answer costs one chance, and a right one earns a point', async ({ page }) => {
  await openLanterns(page)
  await hasChances(page, 3)
  const centre = buttonInside(page, '猜灯谜')
  // The lantern in the middle is named for guessing and the others by number. Tapping the second
  // one brings it to the middle, which is why the first then appears under its number.
  await buttonInside(page, '第2盏灯笼').click({ position: { x: 125, y: 80 } })
  await expect(buttonInside(page, '第1盏灯笼')).toBeVisible()
  await centre.hover()
  await page.mouse.down()
  // Dragging to the left brings the third lantern to the middle: number 2 shows up again and
  // number 3 disappears.
  await page.mouse.move(20, (await centre.boundingBox())!.y + 100, { steps: 4 })
  await page.mouse.up()
  await expect(buttonInside(page, '第2盏灯笼')).toBeVisible()
  await expect(buttonInside(page, '第3盏灯笼')).toHaveCount(0)
  // Neither the turn nor the drag, though it began on the middle button, may count as a request
  // for a riddle.
  expect(await bodies(page, '/question')).toEqual([])

  await control(page, 'riddle', { solution: '汤圆' })
  await centre.click()
  await expect(popup(page)).toContainText('正月十五水里游(打一食品)')
  await tapInside(page, '提交答案')
  await expect(toastInside(page)).toHaveText('请输入答案')
  await field(page).fill('汤圆')
  await tapTwice(buttonInside(page, '提交答案'))
  await expect(toastInside(page)).toHaveText('恭喜您，答对啦')
  await expect(popup(page).getByRole('status')).toHaveText('汤圆')
  expect(await bodies(page, '/consumeGameCount')).toEqual([game])
  // One body only: the empty answer was stopped on the page and the double tap was sent once. The
  // key differs from run to run, so just its beginning is compared.
  expect(await bodies(page, '/checkCustAnswer'))
    .toEqual([{ ...game, lanternRiddlesAnswer: '汤圆', lanternRiddlesId: 2, custGameCountKey: expect.stringMatching(/^GAME/) }])
  await close(page)
  await hasChances(page, 2)
  await expect(shown(page)).toContainText('我可用的灯谜数1个')

  await centre.click()
  // The answer to the previous riddle must not be left in the field.
  await expect(field(page)).toHaveValue('')
  await field(page).fill('雪')
  await fail(page, '/checkCustAnswer')
  await tapInside(page, '提交答案')
  await expect(toastInside(page)).toHaveText('网络异常，请求失败')
  // After a failed check the text stays, so the same answer can be sent again.
  await expect(field(page)).toHaveValue('雪')
  await tapInside(page, '提交答案')
  await expect(popup(page).getByRole('status')).toHaveText('雨')
  await close(page)
  // The failed attempt and its repeat cost one chance together, from 2 to 1. The answer was wrong,
  // so the points stay at 1.
  await hasChances(page, 1)
  await expect(shown(page)).toContainText('我可用的灯谜数1个')
  expect(await reports(page)).toEqual(['event', 'guessLight', 'guessLight', 'guessLight'])

  // Takes the last chance away on the server, so that the next tap finds none.
  await control(page, 'campaign/chances', { who: owner, code, chances: -1 })
  await openLanterns(page)
  await centre.click()
  await expect(toastInside(page)).toHaveText('今日猜灯谜次数已用完')
})

test('points buy goods, a coupon and a card, as far as they reach', async ({ page }) => {
  const choose = (name: string) => row(page, name).getByRole('button').click()
  // Four points are too few for the gift box but enough for the three exchanges that follow it.
  await openLanterns(page, 4)
  await choose('玉兔毛绒公仔')
  await expect(toastInside(page)).toHaveText('已售罄')
  await choose('黑芝麻汤圆礼盒')
  await tapInside(page, '确认更换')
  await expect(shown(page).getByRole('dialog', { name: '灯谜数不足' })).toContainText('很抱歉，灯谜数不足，请挑战猜灯谜后再来吧~')
  await tapInside(page, '好的')
  await expect(popup(page)).toHaveCount(0)

  await choose('手提兔子灯')
  await expect(popup(page)).toContainText('是否确认消耗1灯谜兑换礼品')
  await tapTwice(buttonInside(page, '确认更换'))
  await giveAddress(page)
  // The double tap on the confirmation may exchange only once, since each exchange costs points.
  expect(await bodies(page, '/exchangePrize')).toEqual([{ serviceId: '561', prizeId: 22201, checkJob: 0 }])
  expect(await bodies(page, '/addAddress')).toEqual([{ recordId: expect.any(String), ...prizeAddress }])
  await expect(row(page, '手提兔子灯').getByRole('button')).toHaveText('查看兑换详情')
  // Polled because the list may be requested again slightly after the button has changed its text.
  await expect.poll(async () => (await bodies(page, '/userList')).length).toBe(4)

  await choose('10元购物券')
  await tapInside(page, '确认更换')
  await expect(shown(page).getByRole('heading', { name: '恭喜您获得10元购物券' })).toBeVisible()
  await tapInside(page, '去看看')
  await openedWebPage(page, '禾品买买')
  await page.goBack()

  await choose('手提兔子灯')
  await expect(shown(page).getByRole('textbox', { name: '收货地址' })).toHaveValue(prizeAddress.address)
  // Reloading the list on the way back is refused, and the rows loaded earlier must stay usable
  // for the next exchange.
  await answer(page, '/userList', { code: 1001 })
  await tapInside(page, '返回')
  await choose('视频会员月卡')
  await tapInside(page, '确认更换')
  await expect(shown(page)).toContainText(/HL-\d+-8826/)
})

test('a friend, a look at a partner and an order earn chances', async ({ page }) => {
  await openLanterns(page)
  await tapInside(page, '立即分享')
  const { title, href } = await sharedCard(page)
  expect(title).toBe('正月十五猜灯谜啦~')
  await followShare(page, href, tenant)
  expect(await bodies(page, '/userSharing')).toEqual([{ ...fields, shareCode: 'FX20001', taskCode: 'HD0001' }])

  await control(page, 'order', { who: owner })
  await openLanterns(page)
  // The friend's help and the order together raise the usual 3 chances to 7. The visit to the
  // partner below adds one more.
  await hasChances(page, 7)
  expect((await lastRequest(page, '/queryOrderTaskResult')).body).toEqual({ ...fields, taskCode: 'HD0002' })
  await row(page, '逛禾客到家 0/1').getByRole('button', { name: '立即浏览' }).click()
  await openedWebPage(page, '到家服务')
  // The partner's page greets the customer by name, so the visit arrived with the customer known.
  await expect(inside(page).getByText('您好，小禾')).toBeVisible()
  await page.goBack()
  await expect(row(page, '逛禾客到家 1/1')).toBeVisible()
  await hasChances(page, 8)
  expect(await bodies(page, '/completeTask')).toEqual([{ ...fields, taskCode: 'HD0004' }])
  expect((await reports(page)).filter(type => type !== 'event')).toEqual(['dailyShareTaskClick', 'dailyShareTaskClick', 'lookHomeService'])
})

test('the lottery takes a point for each draw and stops on the server\'s prize, however late', async ({ page }) => {
  const start = buttonInside(page, '开始抽奖')
  // The running light is found by aria-current, so the test sees the same mark as assistive
  // technology.
  const lit = shown(page).locator('[aria-current]')
  const hasPoints = (count: number) => expect(shown(page)).toContainText(`当前剩余灯谜值：${count}`)
  await page.clock.install()
  await openLanterns(page, 2)
  await tapInside(page, '灯谜抽奖')
  await hasPoints(2)
  // The prize fields must be loaded before a draw can stop on one of them.
  await expect(shown(page).getByText('谢谢参与')).toBeVisible()

  await control(page, 'draw', { value: '20元保洁券' })
  await tapTwice(start)
  // The point is gone as soon as the draw starts, before the light has stopped. Two taps take one
  // point, from 2 to 1.
  await hasPoints(1)
  await runUntil(page, popup(page))
  await expect(popup(page)).toContainText('恭喜您获得20元保洁券')
  expect(await bodies(page, '/userRaffle')).toEqual([{ raffleCode: 'TQ_YXJ_GAME_DM_RAFFLE', ...game }])
  await tapInside(page, '好的')
  await tapInside(page, '查看抽到的奖品')
  await expect(shown(page)).toHaveAttribute('data-route', 'page_activity_topic/prizeRecord')
  await expect(shown(page)).toContainText('20元保洁券')
  await tapInside(page, '返回')

  await answer(page, '/userRaffle', { code: 1001, message: '活动太火爆了' })
  await start.click()
  await expect(toastInside(page)).toHaveText('活动太火爆了')
  // A refused draw gives its point back, so the count returns to 1, no result opens and no field
  // stays lit.
  await runUntil(page, shown(page).getByText('当前剩余灯谜值：1'))
  await expect(popup(page)).toBeHidden()
  await expect(lit).toHaveCount(0)

  await control(page, 'draw', { value: '谢谢参与' })
  // Holds the reply back for ten seconds of page time. The light must keep running without a
  // result, as the prize is not yet known.
  const release = await hold(page, '/userRaffle')
  await start.click()
  await page.clock.runFor(10_000)
  await expect(popup(page)).toBeHidden()
  release()
  await runUntil(page, popup(page))
  await expect(popup(page)).toContainText('很遗憾 您没有中奖')
  // The light must rest on the field that the popup announces.
  await expect(lit).toHaveText('谢谢参与')
  await tapInside(page, '好的')
  await start.click()
  await expect(toastInside(page)).toHaveText('您的灯谜值不足，暂无抽奖机会~')
  await tapInside(page, '返回')
  // The count on the campaign page has to follow what the lottery spent: 2 points, two valid
  // draws, none left.
  await expect(shown(page)).toContainText('我可用的灯谜数0个')
})
