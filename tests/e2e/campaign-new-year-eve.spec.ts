/*
 * Plays a game of falling red packets with a clock that the test moves, and follows the score from
 * the catch to the exchange for goods. A game uses up a chance when it starts and saves its score
 * when it ends, and these two requests are cut, held or taken offline in turn. The tests then
 * check that a chance is spent once, that scores add up, and that leaving does not have to wait
 * for the server. The last test spends packets, with an employee check, an address form and lost
 * replies on the way.
 */
import type { Page } from '@playwright/test'
import { answer, backKey, bodies, changeReply, control, cutReply, expect, hold, lastRequest, openAbove, people, tap, test } from './app'
import { buttonInside, openCampaign, openedWebPage, popup, runUntil, shown, tapInside, tapTwice, toastInside } from './campaign'

const { owner } = people
const code = 'TQ_QLJ_TOPIC240209'
const game = { activationCode: code, raffleGameCode: 'TQ_XCQG_GAME_HB', serviceId: '561' }
const SAVE = '/saveCustRaffleGameIntegral'

const startButton = (page: Page) => shown(page).getByRole('button', { name: '抢红包' })
const packets = (page: Page) => shown(page).getByText('我的红包')
const card = (page: Page, name: string) => shown(page).getByRole('listitem').filter({ hasText: name })
/**
 * Sends the event directly, because a normal click waits for its target to stand still and a
 * falling packet does not. Where several drops share a name, the last in the document is taken.
 */
const catchDrop = (page: Page, name: string) => buttonInside(page, name).last().dispatchEvent('pointerdown')

async function openGame(page: Page) {
  // The clock must be installed before the page sets its timers, or pausing it later would not
  // stop the game.
  await page.clock.install()
  await openCampaign(page, 'NewYearEve', owner)
  await expect(startButton(page)).toHaveText('抢红包剩余2次')
  await startButton(page).click()
  await expect(buttonInside(page, '开始游戏')).toBeVisible()
}

/** Begins the game that is open, or opens it first, and stops the clock: from here on the test moves it. */
async function startPlaying(page: Page, isOpen = false) {
  // A game that is already open must skip this step, which would install the clock again and
  // expect both chances to be unused.
  if (!isOpen) await openGame(page)
  // The time is read in the page, whose clock is the one being moved. It lies five seconds ahead
  // because the clock can only be paused at a moment still to come.
  await page.clock.pauseAt(await page.evaluate(() => Date.now() + 5000))
  // Tapped twice to show that an impatient player starts one game and spends one chance.
  await tapTwice(buttonInside(page, '开始游戏'))
  await expect(shown(page).getByText('ready')).toBeVisible()
}

test('two games of red-packet rain add up', async ({ page }) => {
  // Has to be registered before the page loads, so that the game's own code finds the fixed value
  // and the drops come in the same order each time.
  await page.addInitScript(() => (Math.random = () => 0)) // the big packets come sixth to eleventh
  await startPlaying(page)
  await page.clock.runFor(1100)
  await expect(shown(page).getByText('Go')).toBeVisible()
  await page.clock.runFor(1750)
  await catchDrop(page, '小红包')
  await catchDrop(page, '小红包')
  await catchDrop(page, '大红包')
  await page.clock.runFor(1500)
  // Two small packets and a big one come to 6. The second game shows that a small one alone is
  // worth 1.
  await expect(shown(page).getByLabel('接到的红包')).toHaveText('6')
  // The bomb ends the game early but takes nothing away: the result still says 6.
  await catchDrop(page, '炸弹')
  await page.clock.runFor(1100)
  await expect(popup(page)).toContainText('恭喜您接到红包6个')

  // The clock is still paused, so the second game also moves only as far as the test lets it.
  await tapInside(page, '再玩一次')
  await expect(shown(page).getByText('ready')).toBeVisible()
  await page.clock.runFor(2000)
  await catchDrop(page, '小红包')
  // Jumps over the rest of the game, so that this one ends by running out of time and not by a
  // bomb or a button.
  await page.clock.fastForward(18_000)
  await page.clock.resume()
  // With both chances spent, the button for another game is missing. The empty text belongs to a
  // button without a caption.
  await expect(popup(page).getByRole('button')).toHaveText(['去兑换', ''])
  await tapInside(page, '去兑换')
  await expect(packets(page)).toHaveText('我的红包：7个')
  // Choosing the exchange scrolls down to the goods, which moves the start button out of view.
  await expect(startButton(page)).not.toBeInViewport()
  expect(await bodies(page, '/consumeGameCount')).toEqual([game, game])
  // One save for each game, 6 and then 1, which gives the 7 shown above. The keys are made at run
  // time, so only their type is checked.
  expect(await bodies(page, SAVE)).toEqual([6, 1].map(gameIntegralCount => ({ ...game, gameIntegralCountKey: expect.any(String), gameIntegralCount })))
  expect(await bodies(page, '/UVPV')).toContainEqual({ version: '1-9', type: 'redPacketEvent', timeValue: 0, userName: owner })

  await startButton(page).click()
  await expect(popup(page)).toContainText('很遗憾，今天接红包机会已经用完啦，请明天再来哦~')
  await tapInside(page, '我知道了')
  await control(page, 'campaign/chances', { who: owner, code, chances: 1 }) // as after midnight
  // The campaign is not opened again, so the page itself has to notice that a chance has been
  // added.
  await startButton(page).click()
  await expect(buttonInside(page, '开始游戏')).toBeVisible()
})

test('a score outlasts a cut network', async ({ page, context }) => {
  await startPlaying(page)
  // Cut only after the game has begun, because starting it needs the server.
  await context.setOffline(true)
  await page.clock.runFor(2000)
  await catchDrop(page, '小红包')
  await tapInside(page, '结束')
  await runUntil(page, toastInside(page).getByText('手机网络异常，操作失败'), 300)
  // The result comes from the game on the page, so it appears even though saving it has failed.
  await expect(popup(page)).toContainText('恭喜您接到红包1个')
  await page.clock.resume()
  await context.setOffline(false)
  await tapInside(page, '再玩一次')
  await catchDrop(page, '小红包')
  await context.setOffline(true)
  await tapInside(page, '结束')
  await tapInside(page, '关闭')
  await expect(toastInside(page)).toHaveText('网络异常，请求失败')
  await context.setOffline(false)
  // Nothing is tapped after the network returns. Both scores of 1 have to be sent by the page on
  // its own and add up to 2.
  await expect(packets(page)).toHaveText('我的红包：2个')
})

test('a chance and a score are taken once, though nobody hears of it', async ({ page }) => {
  await openGame(page)
  // The server takes the chance but the page does not hear of it. The next start must use that
  // chance and not take another.
  await cutReply(page, '/consumeGameCount')
  await tapInside(page, '开始游戏')
  await expect(toastInside(page)).toHaveText('没有收到回复，已重新查询')
  await startPlaying(page, true)
  // Still one request, although the start button was tapped once before and twice now.
  expect(await bodies(page, '/consumeGameCount')).toHaveLength(1)
  await page.clock.runFor(2000)
  await catchDrop(page, '小红包')
  await cutReply(page, SAVE)
  await tapInside(page, '结束')
  await page.clock.runFor(1100)
  await page.clock.resume()
  await tapInside(page, '去兑换')
  await expect(packets(page)).toHaveText('我的红包：1个')
  await expect(startButton(page)).toHaveText('抢红包剩余1次')
  // The score was stored although its reply was lost. Sending it again could count it twice, so
  // the page has to look it up instead.
  expect(await bodies(page, SAVE)).toHaveLength(1)

  // A chance that was used on another phone starts no game here.
  await startButton(page).click()
  await expect(buttonInside(page, '开始游戏')).toBeVisible()
  // Uses up the remaining chance while the start screen is already open and still believes in it.
  await control(page, 'campaign/chances', { who: owner, code, chances: -1 })
  await tapInside(page, '开始游戏')
  await expect(toastInside(page)).toHaveText('今日机会已用完')
  await expect(buttonInside(page, '机会已用完')).toBeVisible()
})

test('the back key ends a game, keeps its score and leads to the campaign', async ({ page }) => {
  await startPlaying(page)
  await page.clock.runFor(2000)
  await catchDrop(page, '小红包')
  await page.clock.runFor(100)
  await page.clock.resume()
  // Going back in the middle of a game ends it and saves the one packet. It leads to the campaign,
  // and only the second press leaves that too.
  await backKey(page)
  await expect(packets(page)).toHaveText('我的红包：1个')
  await backKey(page)
  await expect(startButton(page)).toHaveCount(0)
})

test('the cross in the title bar closes the campaign, and the score of the game counts', async ({ page }) => {
  await startPlaying(page)
  await page.clock.runFor(2000)
  await catchDrop(page, '小红包')
  await page.clock.resume()
  // This is the cross outside the campaign's own page, so the game gets no tap of its own and must
  // save while it is being closed.
  await tap(page, '关闭')
  await expect(startButton(page)).toHaveCount(0)
  await openCampaign(page, 'NewYearEve', owner)
  await expect(packets(page)).toHaveText('我的红包：1个')
  // Closing saves the score once, and opening the campaign again does not send it a second time.
  expect(await bodies(page, SAVE)).toHaveLength(1)
})

test('nobody waits for a start to leave, and its chance is kept', async ({ page }) => {
  await openCampaign(page, 'NewYearEve', owner)
  await startButton(page).click()
  const release = await hold(page, '/consumeGameCount')
  await tapInside(page, '开始游戏')
  await tapInside(page, '关闭')
  // The reply is still held, so the page goes on showing 2 chances and does not make the player
  // wait.
  await expect(startButton(page)).toHaveText('抢红包剩余2次')
  release()
  // Polled, since the request is recorded only some time after it is let go.
  await expect.poll(() => bodies(page, '/consumeGameCount')).toHaveLength(1)
  await startButton(page).click()
  await tapInside(page, '开始游戏')
  await tapInside(page, '结束')
  await tapInside(page, '去兑换')
  await expect(startButton(page)).toHaveText('抢红包剩余1次')
  // The second start plays on the chance taken by the first one, so there is still a single
  // request and one chance left.
  expect(await bodies(page, '/consumeGameCount')).toHaveLength(1)

  // The same where nothing is ever heard of the start.
  await startButton(page).click()
  const lose = await hold(page, '/consumeGameCount')
  // Added to the hold, so that the player leaves first and the reply is lost afterwards.
  await cutReply(page, '/consumeGameCount')
  await tapInside(page, '开始游戏')
  await tapInside(page, '关闭')
  lose()
  await expect.poll(() => bodies(page, '/consumeGameCount')).toHaveLength(2)
  await startButton(page).click()
  await tapInside(page, '开始游戏')
  await tapInside(page, '结束')
  await expect(popup(page).getByRole('button')).toHaveText(['去兑换', '']) // it was the last one
  // The third game runs on the chance whose reply was lost. A third request would mean that it had
  // been forgotten.
  expect(await bodies(page, '/consumeGameCount')).toHaveLength(2)
})

test('nobody waits for a score to leave the game', async ({ page }) => {
  await startPlaying(page)
  await page.clock.runFor(2000)
  await catchDrop(page, '小红包')
  // Keeps the first score from being stored until a second game has been played and left.
  const release = await hold(page, SAVE)
  await tapInside(page, '结束')
  await page.clock.runFor(1100)
  await page.clock.resume()
  await tapInside(page, '关闭')
  // Still 0, because the server has not confirmed the score. The count is not guessed in advance.
  await expect(packets(page)).toHaveText('我的红包：0个')
  await startButton(page).click()
  await startPlaying(page, true)
  await page.clock.runFor(2000)
  await catchDrop(page, '小红包')
  await tapInside(page, '结束')
  await page.clock.runFor(1100)
  await page.clock.resume()
  await tapInside(page, '关闭')
  release()
  // Both scores of 1 must arrive. If the second replaced the waiting first, this would show 1.
  await expect(packets(page)).toHaveText('我的红包：2个')
})

test('an employee exchanges packets for goods, a card and a coupon', async ({ page }) => {
  const field = (name: string) => shown(page).getByRole('textbox', { name, exact: true })
  const press = (name: string) => card(page, name).getByRole('button').click()
  await control(page, 'campaign/chances', { who: owner, code, points: 40 })
  await openCampaign(page, 'NewYearEve', owner)
  // Goods that have run out cannot be pressed at all, unlike in the lantern campaign, where a tap
  // brings a message.
  await expect(card(page, '龙年毛绒公仔').getByRole('button', { name: '已售罄' })).toBeDisabled()
  await press('坚果')
  await tapInside(page, '前往认证')
  await field('员工工号').fill('10009001')
  await shown(page).getByPlaceholder('密码').fill('Heling#2024')
  // Holds back the count of packets, so that the goods can be pressed while it is unknown.
  const release = await hold(page, '/queryCustRaffleGameIntegral')
  await tapInside(page, '认证')
  await expect(toastInside(page)).toHaveText('员工工号认证成功')
  await press('手表') // nobody knows yet whether there are enough by now
  // With the count unknown, the page offers the normal choice and does not claim that there are
  // too few.
  await tapInside(page, '再想想')
  // Starts listening before the reply is let go, as it could otherwise arrive unnoticed.
  const known = page.waitForResponse(/queryCustRaffleGameIntegral/)
  release()
  await known
  await press('手表')
  await expect(popup(page)).toContainText('红包数不足')
  await tapInside(page, '我知道了')

  await press('坚果')
  await tapTwice(buttonInside(page, '确认兑换'))
  // 40 packets less the 20 that the nuts cost. A double exchange would have left none.
  await expect(packets(page)).toHaveText('我的红包：20个')
  expect(await bodies(page, '/exchangePrize')).toEqual([{ serviceId: '561', prizeId: 20901, checkJob: '1' }])
  await tapInside(page, '填写地址')
  await shown(page).getByRole('button', { name: '员工认证本人所归属公司' }).click()
  await tapInside(page, '禾邻科技')
  for (const [name, value] of [['收件人', '林小禾'], ['收件地址', '禾邻花园3栋'], ['收件人联系方式', owner]]) await field(name).fill(value)
  await tapInside(page, '确认兑换')
  await expect(toastInside(page)).toHaveText('提交成功')
  await expect(card(page, '坚果')).toContainText('剩余59份查看详情')
  await expect(popup(page)).toBeHidden()
  await press('坚果')
  await expect(field('收件地址')).toHaveValue('禾邻花园3栋')
  // An address that has been submitted can be read but no longer changed.
  await expect(field('收件地址')).not.toBeEditable()
  // Where it may be taken twice, the second one needs an address too.
  const second: object[] = []
  // Raises the limit for the nuts to 3 and adds whatever the second list holds at the time of the
  // reply. It is empty now, so a record pushed into it later shows up with the next reload.
  await changeReply(page, '/userList', ({ result, ...reply }) => ({
    ...reply,
    result: result.map((item: { id: number, recordList: object[] }) =>
      (item.id === 20901 ? { ...item, exchangeCount: 3, recordList: [...item.recordList, ...second] } : item)),
  }))
  await tapInside(page, '返回')
  const asked = page.waitForResponse(/userList/)
  await openAbove(page, '/page_search/search') // whatever covers the campaign may have changed something
  await backKey(page)
  await asked
  await press('坚果')
  await answer(page, '/exchangePrize', { code: 1000, result: { id: 1 } })
  // Must come before the confirmation, because the list is reloaded right after the exchange and
  // has to contain the new record.
  second.push({ id: 1 })
  const renewed = page.waitForResponse(/userList/)
  await tapInside(page, '确认兑换')
  await renewed
  await tapInside(page, '填写地址')
  await tapInside(page, '返回')
  // Leaving the form without an address must keep the way back to it open.
  await expect(buttonInside(page, '填写地址')).toBeVisible()
  await tapInside(page, '关闭')
  await press('坚果')
  // The first record already has its address and is locked, so an editable field shows that the
  // form belongs to the second.
  await expect(field('收件地址')).toBeEditable()
  await tapInside(page, '返回')

  await press('视频会员')
  await cutReply(page, '/exchangePrize')
  await tapInside(page, '确认兑换')
  await expect(toastInside(page)).toHaveText('没有收到回复，已重新查询')
  // The exchange went through although its reply was lost, so pressing the goods again shows the
  // card's code and does not offer to buy another.
  await press('视频会员')
  await expect(shown(page)).toContainText(/HL-\d+-8826/)
  await tapInside(page, '返回')

  await press('保洁券')
  await tapInside(page, '确认兑换')
  await tapInside(page, '去看看')
  // The coupon leads to the partner's page, so the address that was opened is checked as well as
  // its title.
  expect(await openedWebPage(page, '到家服务')).toContain('/partner/home/')
  expect((await lastRequest(page, '/thirdPageLogin/queryConfigCodeList')).body.thirdPathTypeCode).toBe('1')
  expect((await lastRequest(page, '/exchangeDetail')).body).toEqual({ prizeId: 20903, userPhone: owner })
})
