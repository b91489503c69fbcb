/*
 * Plays the board game of the campaign and the offers around it: rolls and their prizes, tasks
 * that earn rolls, a flash sale, a countdown and a ranking with its rewards. Each test rigs the
 * server first, acts through the page, and then checks both what is shown and what was sent. A
 * second person's page is used where two people compete for one item. Addresses typed in one place
 * are expected to turn up again in another, so the steps of a test build on each other.
 */
import type { Page } from '@playwright/test'
import { answer, backKey, bodies, control, cutReply, expect, fail, openWeb, people, tap, test, toast, top } from './app'
import {
  buttonInside, followShare, giveAddress, openCampaign, openedWebPage, popup, prizeAddress, runUntil, sharedCard, shown, tapInside, tapTwice, toastInside,
} from './campaign'

const { owner, tenant } = people
const fields = { TopicPageCode: 'TQ_QLJ_TOPIC240501', serviceId: '561' }
const ROLL = '/240501/topicPage/userRaffle'

/**
 * The figure's accessible name holds its row and column, so finding the image also proves its
 * position.
 */
const figureOn = (page: Page, row: number, column: number) => shown(page).getByRole('img', { name: `第${row}行第${column}格` })
const rollsLeft = (page: Page, count: number) => shown(page).getByText(`剩余${count}次`)
const rowButton = (page: Page, name: string) => popup(page).getByRole('listitem').filter({ hasText: name }).getByRole('button')
const addressField = (page: Page) => shown(page).getByRole('textbox', { name: '收货地址' })

test('three rolls: a prize by post, one that has gone, and a reply that gets lost', async ({ page }) => {
  // Installed before the campaign opens, so that the timers the page sets are ones the test can
  // move.
  await page.clock.install()
  await openCampaign(page, 'labourDay', owner)
  await expect(rollsLeft(page, 3)).toBeVisible()
  await expect(figureOn(page, 17, 1)).toBeVisible()
  // A 4 takes the figure along row 17 from column 1 to column 5. The 2 below leads up to row 15 in
  // the same column, and the 3 back along that row to column 2.
  await control(page, 'draw', { value: '4' })
  await tapTwice(buttonInside(page, '掷色子'))
  await runUntil(page, popup(page))
  await expect(popup(page)).toContainText('恭喜您获得奖品无线耳机')
  await expect(figureOn(page, 17, 5)).toBeVisible()
  // The double tap may send only one roll.
  expect(await bodies(page, ROLL)).toEqual([fields])
  await tapInside(page, '填写收件信息')
  // Starts listening before the address is sent, since a quick reply would otherwise be missed.
  // Without the wait, the prize could be opened from records that lack the address.
  const reloaded = page.waitForResponse(/queryRaffleRecord/)
  await giveAddress(page)
  await reloaded
  await tapInside(page, '奖品')
  await tapInside(page, '查看详情')
  await expect(addressField(page)).toHaveValue(prizeAddress.address)
  await expect(buttonInside(page, '已提交')).toBeVisible()

  await openCampaign(page, 'labourDay', owner)
  await expect(rollsLeft(page, 2)).toBeVisible()
  await control(page, 'draw', { value: '2' })
  await tapInside(page, '掷色子')
  await runUntil(page, toastInside(page), 1000)
  await expect(toastInside(page)).toHaveText('您来晚了哦，这个奖品已经被别人领完了')
  // The figure moves even though the prize is gone, and the ratio of 1 demands that the whole of
  // it is in view.
  await expect(figureOn(page, 15, 5)).toBeInViewport({ ratio: 1 })

  await control(page, 'draw', { value: '3' })
  // The roll reaches the server and only its reply is lost, so the figure still has to move and
  // the roll is still spent.
  await cutReply(page, ROLL)
  await tapInside(page, '掷色子')
  await expect(figureOn(page, 15, 2)).toBeVisible()
  // The roll whose prize was gone cost one as well: 2 left, then 1, then 0.
  await expect(rollsLeft(page, 0)).toBeVisible()
  await tapInside(page, '掷色子')
  await expect(toastInside(page)).toHaveText('掷色子次数不足')
})

test('tasks earn rolls, and the last piece on sale goes to one person', async ({ page }) => {
  await openCampaign(page, 'labourDay', owner)
  await tapInside(page, '做任务')
  await rowButton(page, '逛禾邻旅行').click()
  await openedWebPage(page, '旅游出行')
  await backKey(page)
  await expect(rowButton(page, '逛禾邻旅行')).toHaveText('已完成')
  // One more than the 3 rolls the owner starts with in the first test.
  await expect(rollsLeft(page, 4)).toBeVisible()
  expect(await bodies(page, '/completeViewingPageTask')).toEqual([{ ...fields, taskCode: '2' }])

  await rowButton(page, '邀请好友助力(0/3)').click()
  const { title, href } = await sharedCard(page)
  expect(title).toBe('来帮我助力一下吧')
  const friend = await followShare(page, href, tenant)
  await expect(toast(friend)).toHaveText('助力成功')
  // The friend opens the sale before the owner buys, so that this list still offers the item after
  // it has gone.
  await tap(friend, '限时抢购')

  await tapInside(page, '关闭')
  await expect(popup(page)).toBeHidden()
  await tapInside(page, '限时抢购')
  await tapTwice(rowButton(page, '百花蜂蜜'))
  await expect(shown(page).getByRole('dialog', { name: '抢购成功' })).toContainText('恭喜抢到【百花蜂蜜】')
  // A double tap must buy one item, not ask for two.
  expect(await bodies(page, '/getSnapUpGoods')).toEqual([{ ...fields, prizeCode: 'QG2' }])
  await tapInside(page, '立即使用')
  await openedWebPage(page, '禾品买买')

  // A locator looks the button up anew at each use, so it serves for the outdated list now and for
  // the reloaded one after the sale is opened again.
  const late = top(friend).getByRole('dialog').getByRole('listitem').filter({ hasText: '百花蜂蜜' }).getByRole('button')
  await late.click()
  await expect(toast(friend)).toHaveText('手慢了，该商品已被抢完')
  await tap(friend, '限时抢购')
  await expect(late).toHaveText('已售罄')
})

test('a board that didn\'t come is asked for again; the sale pauses, and the group buying counts down on its last day', async ({ page }) => {
  // The countdown aims at 23:59:59 of this day: 14:50:57 plus 9 hours, 9 minutes and 2 seconds. A
  // fixed time keeps that text from changing while timers go on running.
  await page.clock.setFixedTime(new Date('2024-05-17T14:50:57+08:00'))
  await fail(page, '/queryLatticeGameConfig')
  // The goods are null here, not an empty list, and the region must still show its closing text.
  await answer(page, '/querySnapUpGoods', { code: 1000, result: { snapUpStatus: 3, snapUpGoodsInfo: null } })
  await openCampaign(page, 'labourDay', owner)
  await expect(shown(page).getByRole('region', { name: '0.1元抢购专区' })).toHaveText('活动已经结束啦，更多福利，请关注后续活动内容活动已结束')
  await expect(shown(page).getByRole('timer')).toHaveText('距离拼团活动结束还剩0天09时9分2秒')
  // There is no board to move on yet, so rolling stays locked until the retry has brought one.
  await expect(buttonInside(page, '掷色子')).toBeDisabled()
  await shown(page).getByRole('button', { name: '点击重试' }).click()
  await expect(figureOn(page, 17, 1)).toBeVisible()
  await expect(buttonInside(page, '掷色子')).toBeEnabled()
})

test('the ranking: an address in advance, and its end', async ({ page }) => {
  await openCampaign(page, 'labourDay', owner)
  await tapInside(page, '排行榜')
  // The patterns are anchored at the start, so they check the order of the names and leave open
  // what follows them.
  await expect(shown(page).getByRole('list', { name: '前三名' }).getByRole('listitem')).toHaveText([/^小满/, /^知夏/, /^老顾/])
  await expect(shown(page)).toContainText('我的排名:未上榜')
  await tapInside(page, '玩法规则')
  await tapInside(page, '提前预留收件地址')
  await giveAddress(page)
  expect(await bodies(page, '/addUserReservedAddress')).toEqual([{ ...fields, ...prizeAddress }])
  // Opening the form again shows that the address was kept and is filled in for changes.
  await tapInside(page, '玩法规则')
  await tapInside(page, '提前预留收件地址')
  await expect(addressField(page)).toHaveValue(prizeAddress.address)

  await control(page, 'labour-day/close', { who: owner })
  // With the ranking out of reach, the page is to say that results are being counted, while the
  // reward can still be claimed.
  await fail(page, '/queryIntegralRankingInfo')
  await openWeb(page, '/page_activity_topic/labourDay', owner)
  await expect(top(page).getByRole('dialog', { name: '排名奖励' })).toContainText('总积分第一，获得【足金金豆3克】')
  await top(page).getByRole('dialog', { name: '排名奖励' }).getByRole('button', { name: '关闭' }).click()
  await tap(page, '好的')
  await tap(page, '排行榜')
  await expect(top(page)).toContainText('排名统计中，敬请期待')
  await tap(page, '领取奖励')
  // The address reserved before the end is carried over into the claim, so the winner need not
  // type it again.
  await expect(top(page).getByRole('textbox', { name: '收货地址' })).toHaveValue(prizeAddress.address)
})
