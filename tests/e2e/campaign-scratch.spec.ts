/*
 * Plays the scratch card campaign: choosing four wishes, scratching a card, earning another
 * through a friend and raising the odds by tasks. The wishes come first, because no card can be
 * scratched without them, and openWithWishes takes the tests that aren't about choosing past that
 * step. The draw is made when the card is started, while wipe only uncovers its result. Choosing
 * the wishes anew sets the odds back to 0, so that comes at the end of the test on the tasks.
 */
import type { Page } from '@playwright/test'
import { answer, bodies, control, cutReply, expect, fail, hold, inside, lastRequest, people, test } from './app'
import {
  buttonInside, followShare, giveAddress, openCampaign, openedWebPage, popup, prizeAddress, sharedCard, shown, tapInside, tapTwice, toastInside,
} from './campaign'

const { owner, tenant } = people
const code = 'TQ_QLJ_TOPIC240418'
const fields = { TopicPageCode: code, serviceId: '561' }
const DRAW = '/240418/topicPage/userRaffle'

const chancesLeft = (page: Page, count: number) => expect(shown(page).getByText('当前剩余刮奖次数')).toHaveText(`当前剩余刮奖次数：${count}`)
const odds = (page: Page, value: number) => expect(shown(page).getByRole('progressbar')).toHaveAttribute('aria-valuenow', String(value))

/**
 * Taps the named buttons strictly one after another, as later ones may appear or change only
 * through earlier ones. It serves for confirming, closing and going back as well as for prizes.
 */
async function choose(page: Page, ...names: string[]) {
  for (const name of names) await tapInside(page, name)
}

/**
 * Gets a page with four wishes chosen and one card to scratch. The first two queries are answered
 * as not yet chosen, and the one after confirming is held. In that gap the choice must already be
 * on the page, while the button that raises the odds has to wait for the answer.
 */
async function openWithWishes(page: Page) {
  await answer(page, '/queryWishPrize', { code: 1001, message: '尚未选择' }, 2)
  await openCampaign(page, 'activity0418', owner)
  await tapInside(page, '选择心愿奖品')
  await choose(page, '10元购物券', '晴雨伞', '视频月卡', '蓝牙耳机')
  const release = await hold(page, '/queryWishPrize')
  await tapInside(page, '确认')
  await expect(buttonInside(page, '一键提高中奖概率')).toBeDisabled()
  await expect(shown(page).getByText('待选择')).toBeHidden()
  release()
  await chancesLeft(page, 1)
}

/** Each stroke takes a sixth of the cover. */
async function wipe(page: Page, strokes: number) {
  // While the start button is there, no card is under way and there is nothing to wipe.
  await expect(buttonInside(page, '点我刮卡')).toBeHidden()
  const cover = shown(page).getByRole('img', { name: '刮奖区' })
  // Hovering scrolls the cover into view. The box is measured afterwards, since its coordinates
  // are relative to the viewport and would be stale after a scroll.
  await cover.hover()
  const { x, y, width, height } = (await cover.boundingBox())!
  for (let at = 0; at < strokes; at++) {
    // Each stroke runs along the middle of its strip: on a cover 120 pixels high the first two lie
    // at 10 and 30 from the top. Every call begins at the top again, so a second call goes over
    // the same strips before it reaches new ones.
    await page.mouse.move(x + 2, y + height * (at + 0.5) / 6)
    await page.mouse.down()
    await page.mouse.move(x + width - 2, y + height * (at + 0.5) / 6)
    await page.mouse.up()
  }
}

test('four wishes are chosen, one is scratched free and gets an address', async ({ page }) => {
  // With the query held, the page doesn't know whether wishes have been chosen. A tap must then
  // show that it is loading, and the request to choose may appear only after the answer.
  const release = await hold(page, '/queryWishPrize')
  await openCampaign(page, 'activity0418', owner)
  await tapInside(page, '点我刮卡')
  await expect(inside(page).getByText('加载中', { exact: true })).toBeVisible()
  release()
  await expect(popup(page)).toContainText('先选择心愿奖品，再进行刮刮乐抽奖')
  await tapInside(page, '去选择')
  await expect(shown(page).getByText('（0/4）')).toBeVisible()
  await choose(page, '10元购物券', '蓝牙耳机', '露营帐篷', '确认')
  await expect(toastInside(page)).toHaveText('请选中四个心愿奖品')
  await choose(page, '白瓷茶具')
  await expect(toastInside(page)).toHaveText('当前奖品最多可选2种')
  // A press of 900 ms opens the prize's details, where a short tap would choose it.
  await buttonInside(page, '晴雨伞').click({ delay: 900 })
  await expect(popup(page)).toHaveText('晴雨伞（1份）')
  await tapInside(page, '关闭')
  // Taking out 蓝牙耳机 makes room for 白瓷茶具, which was refused above for the limit of two. The request
  // that follows must hold exactly four ids in the order listed.
  await choose(page, '晴雨伞', '柔韧卷纸', '移除蓝牙耳机', '白瓷茶具', '确认')
  await chancesLeft(page, 1)
  expect(await bodies(page, '/setupWishPrize')).toEqual([{ ...fields, prizeIdList: [4100, 4202, 4201, 4104] }])

  await control(page, 'draw', { value: '露营帐篷' })
  await tapTwice(buttonInside(page, '点我刮卡'))
  await wipe(page, 2)
  await expect(shown(page).getByText('恭喜您，中奖啦！！')).toBeVisible()
  await expect(popup(page)).toBeHidden()
  // These strokes repeat the first two strips and add a third, so half the cover is gone in all. A
  // third of it already lets the result be read, but the window comes only now.
  await wipe(page, 3)
  await expect(popup(page)).toContainText(/哇！恭喜您中奖啦\s*露营帐篷/)
  expect(await bodies(page, DRAW)).toEqual([fields])
  await tapInside(page, '查看详情')
  await giveAddress(page)
  await choose(page, '奖品', '查看详情')
  await expect(shown(page).getByRole('textbox', { name: '收货地址' })).toHaveValue(prizeAddress.address)
  await choose(page, '返回', '点我刮卡')
  await expect(toastInside(page)).toHaveText('请获取刮奖机会')
})

test('a lost reply has cost its card, a friend brings another, and a blank says so', async ({ page }) => {
  await openWithWishes(page)
  // The draw took place and only its reply was lost, so asking again must show 0 cards left, not
  // 1.
  await cutReply(page, DRAW)
  await tapInside(page, '点我刮卡')
  await expect(toastInside(page)).toHaveText('没有收到回复，已重新查询')
  await chancesLeft(page, 0)

  await choose(page, '获取刮卡机会', '去邀请')
  const { title, href } = await sharedCard(page)
  expect(title).toBe('快来帮我助力一下')
  const friend = await followShare(page, href, tenant)
  await expect(friend.locator('.toast')).toHaveText('助力成功')
  await friend.close()
  // The later serviceId replaces the one from fields, because the friend's may differ from the
  // owner's.
  expect(await bodies(page, '/userHelpFriend')).toEqual([{ ...fields, serviceId: expect.any(String), shareCode: 'FX20001' }])
  await openCampaign(page, 'activity0418', owner)
  await chancesLeft(page, 1)

  await control(page, 'draw', { value: '未中奖' })
  await tapInside(page, '点我刮卡')
  await expect(shown(page).getByText('很遗憾未中奖，感谢您的参与')).toBeVisible()
  await wipe(page, 3)
  await expect(popup(page)).toContainText('请再接再厉')
  await tapInside(page, '我知道了')
  await chancesLeft(page, 0)
})

test('tasks raise the odds until the wishes are chosen anew; the shops lead to their partners', async ({ page }) => {
  await fail(page, '/queryOrderTaskResult')
  // With these failures set up, the first tap on 去浏览 gives only the network notice, and the same
  // tap repeated leads to the page.
  await fail(page, '/240418/topicPage/queryTopicPageTaskInfo', 2)
  await openWithWishes(page)
  await choose(page, '一键提高中奖概率', '去浏览')
  await expect(toastInside(page)).toHaveText('网络异常，请求失败')
  await tapInside(page, '去浏览')
  await openedWebPage(page, '旅游出行')
  await page.goBack()
  await expect(popup(page).getByRole('listitem').first()).toContainText('已完成')
  await odds(page, 10)
  // The tap that failed must not have reported the task as done: two taps, one completion.
  expect(await bodies(page, '/completeViewingPageTask')).toEqual([{ ...fields, taskCode: 'GL0001' }])

  for (const name of ['晴雨伞', '蓝牙耳机']) await control(page, 'campaign/win', { who: owner, code, name })
  await fail(page, '/queryWishPrize')
  await openCampaign(page, 'activity0418', owner)
  await expect(popup(page)).toContainText('浏览页面成功提升10%中奖机会')
  await choose(page, '去刮奖', '一键提高中奖概率') // asks again, and doesn't let the wishes be chosen anew
  await odds(page, 10)
  await tapInside(page, '一键提高中奖概率')
  await expect(popup(page)).toContainText('您已经中奖两次啦')
  await tapInside(page, '关闭')
  await expect(popup(page)).toBeHidden()
  // The notice about two wins is no barrier. Once it is closed, the same button leads to the
  // tasks.
  await tapInside(page, '一键提高中奖概率')
  await expect(buttonInside(page, '去下单')).toHaveCount(5)
  // Cancelling keeps the 10 percent. Going on leads to the list with the former wishes still
  // pressed, and only confirming there brings the odds to 0.
  await choose(page, '关闭', '重选奖品', '取消')
  await odds(page, 10)
  await choose(page, '重选奖品', '确认')
  await expect(buttonInside(page, '晴雨伞')).toHaveAttribute('aria-pressed', 'true')
  await tapInside(page, '确认')
  await odds(page, 0)

  await tapInside(page, '家居清洁洗刷刷')
  await buttonInside(page, '立即购买').first().click()
  await openedWebPage(page, '到家服务')
  expect((await lastRequest(page, '/recordUserOperation')).body).toEqual({ operationCode: '240418_browse_2' })
})
