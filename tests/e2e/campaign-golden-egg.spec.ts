/*
 * Drives the puzzle campaign in a browser, from drawing pieces to opening the egg they make, and
 * then the sharing link that gives a friend and the owner more draws. The control calls set the
 * server's state before the page is opened or a button is tapped, and the request bodies are read
 * back to prove that double taps and lost replies cost nothing extra. Both tests use the same
 * campaign code and the same raffle codes. Order matters: faults and rigged draws have to be in
 * place before the tap that meets them.
 */
import type { Page } from '@playwright/test'
import { answer, bodies, control, cutReply, expect, fail, lastRequest, openWeb, people, test } from './app'
import { buttonInside, openCampaign, openedWebPage, popup, runUntil, sharedCard, shown, tapInside, tapTwice, toastInside } from './campaign'

const { owner, tenant } = people
const code = 'TQSDJ1222001'
/**
 * Two raffles share one activation code: drawing a piece goes to the first, and opening the
 * finished egg to the second.
 */
const [PIECES, FINAL] = ['DoubleFestivalJigsaw0001', 'DoubleFestivalJigsaw0002']
const fields = { serviceId: '561', activationCode: code }

const picture = (page: Page, name: string) => shown(page).getByRole('img', { name, exact: true })
const cards = (page: Page) => shown(page).getByRole('list', { name: '我的卡片' }).getByRole('listitem')

test('four pieces make an egg, which is opened once', async ({ page }) => {
  await page.clock.install()
  // Five draws in this order give piece 3 twice and the others once, so the cards must end as x1,
  // x1, x2, x1.
  await control(page, 'jigsaw/pieces', { pieces: '3,3,1,4,2' })
  await control(page, 'order', { who: owner })
  await openCampaign(page, 'doubleDenier', owner)
  // The draw still counts on the server although its reply is lost, so the page must find piece 3
  // by asking again and not by drawing again.
  await cutReply(page, '/userRaffleDoubleFestivalJigsaw')
  await tapInside(page, '抽卡 x5')
  await expect(toastInside(page)).toHaveText('没有收到回复，已重新查询')
  await expect(picture(page, '金蛋碎片3')).toBeVisible()
  await expect(cards(page)).toHaveText(['', '', 'x1', ''])

  await tapTwice(buttonInside(page, '抽卡 x4'))
  await expect(popup(page)).toContainText('抽中卡片*1')
  await expect(cards(page)).toHaveText(['', '', 'x2', ''])
  // Two bodies stand for two draws, the one with the lost reply and the double tap, which may send
  // only one.
  expect(await bodies(page, '/userRaffleDoubleFestivalJigsaw')).toEqual(Array(2).fill({ ...fields, raffleGameCode: PIECES, raffleCode: PIECES }))
  // Set before the last piece is drawn, because completing the set is what sends this request.
  await fail(page, '/saveCustRaffleCountOneTime')
  for (const left of [3, 2, 1]) {
    await tapInside(page, '继续抽卡')
    await tapInside(page, `抽卡 x${left}`)
  }
  await expect(picture(page, '抽中的碎片')).toHaveAttribute('src', /debris2/)
  // The set is complete, so no further draw is offered. In the next test the same button stays
  // even with no chances left, because pieces are still missing.
  await expect(buttonInside(page, '继续抽卡')).toBeHidden()
  await tapInside(page, '关闭')
  await tapInside(page, '加载失败，点击重试')
  await expect(cards(page)).toHaveText(['x1', 'x1', 'x2', 'x1'])
  expect(await bodies(page, '/saveCustRaffleCountOneTime')).toEqual(Array(2).fill({ ...fields, raffleGameCode: FINAL }))
  await runUntil(page, shown(page).locator('canvas'), 300)
  await page.clock.runFor(2500)
  await expect(popup(page)).toHaveCount(0)
  await expect(picture(page, '完整的金蛋')).toBeVisible()

  await control(page, 'draw', { value: '新年马克杯' })
  await tapTwice(buttonInside(page, '查看抽奖结果'))
  await expect(popup(page)).toHaveText('恭喜您获得豪礼新年马克杯价值¥19.9')
  await tapInside(page, '去使用')
  await openedWebPage(page, '禾品买买')
  // The page number and size are strings here but numbers in the request for all winners below,
  // and toEqual does not convert between them.
  expect(await bodies(page, '/queryRaffleWinningRecordByRaffleCode')).toEqual([{ userId: owner, pageNum: '1', pageSize: '1', raffleConfigCode: FINAL }])

  await openCampaign(page, 'doubleDenier', owner)
  await tapInside(page, '查看抽奖结果')
  await expect(popup(page)).toContainText('新年马克杯')
  // One body after a double tap and a second visit: the later look at the result shows the stored
  // prize and does not draw again.
  expect(await bodies(page, '/userRaffleDoubleFestival')).toEqual([{ ...fields, raffleGameCode: FINAL, raffleCode: FINAL }])
  await expect(shown(page).getByRole('region', { name: '中奖名单' }).getByRole('listitem').first()).toHaveText('周*禾新年马克杯138****0001')
  expect((await lastRequest(page, '/queryRaffleWinningRecordAll')).body).toEqual({ service_id: '561', pageNum: 1, pageSize: 12, raffleConfigCode: FINAL })
})

test('a friend brings both a chance, once', async ({ page, context }) => {
  // Leaves the owner with a single draw after the friend's visit, so one tap reaches the state
  // without chances.
  await control(page, 'campaign/chances', { who: owner, code, chances: -4 })
  await openCampaign(page, 'doubleDenier', owner)
  await tapInside(page, '分享好友获取机会')
  const { title, href } = await sharedCard(page)
  expect(title).toBe('双旦禾你迎新岁')
  expect(href).toBe(`${new URL(page.url()).origin}/tq-vaziv/#/page_invite/invite_doubleDenier?invitionCustPhone=${owner}`)

  const friend = await context.newPage()
  const link = `/page_activity_topic/doubleDenier?invitionCustPhone=${owner}`
  await openWeb(friend, link, tenant)
  await expect(friend.getByRole('button', { name: '抽卡 x5' })).toBeVisible()
  // The same link a second time must not help again, only say that it already has.
  await openWeb(friend, link, tenant)
  await expect(friend.locator('.toast')).toHaveText('您已经为该好友助力过啦')
  await friend.close()
  // The friend's page sent this, and customerId names the owner who is helped. The later serviceId
  // replaces the one spread from fields.
  expect((await lastRequest(page, '/addCustInvationOtherJigsawCount')).body)
    .toEqual({ ...fields, serviceId: expect.any(String), raffleGameCode: PIECES, customerId: owner })

  // The list is null and not empty, and the page must still show its text for no winners.
  await answer(page, '/queryRaffleWinningRecordAll', { code: 1000, result: { list: null } })
  await openCampaign(page, 'doubleDenier', owner)
  await expect(shown(page).getByText('暂无中奖用户')).toBeVisible()
  await tapInside(page, '抽卡 x1')
  await expect(buttonInside(page, '分享好友获取机会')).toBeVisible()
  await tapInside(page, '继续抽卡')
  await expect(toastInside(page)).toHaveText('您暂无抽奖机会，快去和好友分享获得机会吧~')
})
