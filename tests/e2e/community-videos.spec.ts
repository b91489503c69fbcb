import type { Page } from '@playwright/test'
import {
  backKey, bodies, button, changeReply, expect, fail, hold, lastRequest, onTop, open, openWeb, people, pretend, queryOnTop, received, sent, tap,
  test, toast, top,
} from './app'
import { signIn } from './account-forms'
import { cards, comments, HOME, input, say, tab, video, writer } from './community'

const COMMENTS = '/commentlistByArticleId'
const player = (page: Page) => top(page).locator('video')
const sheet = (page: Page) => top(page).getByRole('dialog', { name: '评论', exact: true })
const heightOf = async (page: Page, selector: string) => Math.round((await top(page).locator(selector).boundingBox())!.height)

/** Waits until the picture on show has moved on. */
const runs = (page: Page) => player(page).evaluate((element: HTMLVideoElement) =>
  new Promise(resolve => element.addEventListener('timeupdate', () => !element.paused && element.currentTime && resolve(undefined))))

test('a video plays, pauses, seeks, rests while covered, and its like reaches the card', async ({ page }) => {
  await open(page, HOME, people.owner)
  await cards(page, '海边露营').click()
  await runs(page)
  await expect(player(page)).toHaveCSS('object-fit', 'cover')
  const slider = top(page).getByRole('slider')
  await expect(slider).toBeHidden()
  await tap(page, '暂停')
  await expect(player(page)).toHaveJSProperty('paused', true)
  const seeking = player(page).evaluate((element: HTMLVideoElement) =>
    new Promise(resolve => element.addEventListener('seeked', () => resolve(Math.round(element.currentTime)))))
  await slider.click({ position: { x: 256, y: 12 } })
  expect(await seeking).toBe(6)
  await runs(page)

  await tap(page, '清屏')
  await expect(top(page).getByText('海边露营')).toBeHidden()
  await tap(page, '清屏')
  await expect(button(page, '#')).toHaveCount(0)
  await tap(page, '展开全文')
  await tap(page, '打赏')
  await button(page, '2 禾豆').click()
  await tap(page, '确认打赏')
  await expect(toast(page)).toHaveText('打赏成功')

  const element = (await player(page).elementHandle())!
  await button(page, '#').click()
  expect(await queryOnTop(page)).toMatchObject({ id: '711', type: 'circle_topic' })
  await expect.poll(() => element.evaluate((covered: HTMLVideoElement) => covered.paused)).toBe(true)
  await backKey(page)
  await runs(page)
  await tap(page, '收起')

  await button(page, '点赞').click()
  await expect(button(page, '点赞')).toHaveText('2')
  await tap(page, '返回')
  await expect(cards(page, '海边露营').locator('img[src*="heart-filled"]')).toBeVisible()
  expect((await received(page, '/post/info'))[0].query).toEqual({ id: '5', type: '3', userPhone: people.owner })
  const place = { belongingPlaceName: expect.any(String), belongingPlaceCode: expect.any(String) }
  expect(await bodies(page, '/likeOrCollect')).toEqual([
    { id: '5', userId: 20001, operateType: '5', businessType: 2, serviceId: 561, ...place },
    { id: 5, operateType: '1', businessType: 2, serviceId: 561 },
  ])
})

test('the comments lie in a sheet that follows the finger, with the video above it', async ({ page }) => {
  await open(page, video(5, 1), people.owner)
  await button(page, '查看评论').click()
  await expect(tab(page, '评论 5')).toBeVisible()
  await expect(top(page).getByRole('tab')).toHaveCount(1)
  expect(await heightOf(page, 'video')).toBe(812 - 570)
  await tap(page, '按时间排序')
  await expect(comments(page).first()).toContainText('哪个营地')
  expect((await lastRequest(page, COMMENTS)).body)
    .toEqual({ articleId: '5', pageSize: 10, pageNumber: 1, serviceId: 561, commentSource: 2, statusCode: [1, 2], orderType: 'hot' })

  await comments(page, '哪个营地').getByRole('button', { name: '回复' }).click()
  await backKey(page)
  await expect(input(page)).toBeHidden()
  await comments(page, '哪个营地').getByRole('button', { name: '回复' }).click()
  await say(page, '同问')
  await expect(comments(page).nth(1)).toContainText('同问')

  await top(page).locator('.handle').hover()
  await page.mouse.down()
  await page.mouse.move(187, 257 + 200)
  expect([await heightOf(page, '.popbox'), await heightOf(page, 'video')]).toEqual([370, 442])
  await page.mouse.move(187, 100)
  expect(await heightOf(page, '.popbox')).toBe(570)
  await page.mouse.move(187, 700)
  await page.mouse.up()
  await expect(sheet(page)).toBeHidden()

  for (const close of [() => page.mouse.click(187, 100), () => backKey(page)]) {
    await button(page, '查看评论').click()
    expect(await heightOf(page, '.popbox')).toBe(570)
    await close()
    await expect(sheet(page)).toBeHidden()
  }
  await runs(page)
})

test('the sheet brings further comments at its end', async ({ page }) => {
  await changeReply(page, COMMENTS, reply => ({ ...reply, result: { ...reply.result, total: 11 } }))
  await open(page, video(5, 1), people.owner)
  await button(page, '查看评论').click()
  await expect(comments(page)).toHaveCount(6)
  await comments(page).last().hover()
  await page.mouse.wheel(0, 1000)
  await expect(sheet(page).getByText('没有更多了')).toBeVisible()
  expect((await lastRequest(page, COMMENTS)).body.pageNumber).toBe(2)
})

test('a video article without comments opens the input; one that can not be loaded is tried again', async ({ page }) => {
  await fail(page, '/clips/*', 1)
  await open(page, video(3, 0), people.owner)
  await expect(top(page).locator('.cover')).toBeVisible()
  await tap(page, '播放')
  await runs(page)
  await expect(top(page).locator('.cover')).toBeHidden()
  await expect(player(page)).toHaveCSS('object-fit', 'contain')

  await button(page, '查看评论').click()
  await say(page, '学到了')
  await expect(toast(page)).toHaveText('发布成功')
  await expect(button(page, '查看评论')).toHaveText('1')
  expect(await bodies(page, '/commentAdd')).toEqual([{
    ...writer, articleId: 3, commentSource: 1, commentContent: '学到了', isChildComment: 0,
    articleContent: expect.stringMatching(/^一分钟学会用灭火器 +提、拔[^<]*$/),
  }])

  await tap(page, '分享')
  await tap(page, '微信好友')
  await expect.poll(() => sent(page, 'shareCard')).toMatchObject([{
    title: '一分钟学会用灭火器', summary: '提、拔、握、压，记住四个字。', href: expect.stringContaining('video?shareActivity=1&id=3&source=0&activityPath='),
  }])
})

test('a message opens the sheet of its author on the likes; the author gets no reward button', async ({ page }) => {
  await open(page, video(63, 1, '&operateTarget=2&operateId=1&viewSource=0&ismsgLike=1'), people.owner)
  await expect(tab(page, '赞和收藏 3')).toHaveAttribute('aria-selected', 'true')
  await expect(sheet(page).getByText('点赞了你的动态')).toHaveCount(3)
  expect((await lastRequest(page, '/post/info')).query).toEqual({ id: '63', type: '3', userPhone: people.owner, operateId: '1', viewSource: '0' })
  await backKey(page)
  await tap(page, '展开全文')
  await expect(button(page, '收起')).toBeVisible()
  await expect(button(page, '打赏')).toHaveCount(0)
})

test('a shared link asks for the details alone, waits where the browser refuses to start, and tells of a deleted video', async ({ page }) => {
  await page.addInitScript(() => {
    const { play } = HTMLMediaElement.prototype
    HTMLMediaElement.prototype.play = () => Promise.reject(new DOMException('', 'NotAllowedError'))
    addEventListener('click', () => (HTMLMediaElement.prototype.play = play), true)
  })
  await openWeb(page, video(5, 1, '&shareActivity=1'))
  await tap(page, '播放')
  await runs(page)
  await expect(button(page, '返回')).toHaveCount(0)
  await button(page, '查看评论').click()
  await expect(sheet(page)).toContainText('打开APP查看评论')
  expect((await received(page, '/riru-dare/ugc*')).map(one => one.query.id)).toEqual(['5'])

  await openWeb(page, video(999, 1))
  await expect(top(page).getByText('动态不存在')).toBeVisible()
})

test('a guest signs in before writing a comment, and comes back to the video', async ({ page }) => {
  await openWeb(page, video(5, 1, '&shareActivity=1'))
  await tap(page, '说点什么…')
  await signIn(page)
  await onTop(page, video(5, 1))
  await tap(page, '说点什么…')
  await say(page, '真好看')
  await expect(toast(page)).toHaveText('发布成功')
})

test('in the app, a video that asked for the sign-in has a way back', async ({ page }) => {
  await open(page, video(5, 1))
  await tap(page, '说点什么…')
  await signIn(page)
  await onTop(page, video(5, 1))
  await tap(page, '返回')
  await onTop(page, '/pages/vaziv/commerce')
})

test('a missing favourite shows no star, and a status locks a video also as a number', async ({ page }) => {
  const change = { isCollect: null, statusCode: 2 }
  await changeReply(page, '/post/info', reply => ({ ...reply, data: { appPostPageVo: { ...reply.data.appPostPageVo, ...change } } }))
  await open(page, video(5, 1), people.owner)
  await expect(button(page, '收藏')).toHaveAttribute('aria-pressed', 'false')

  change.statusCode = 3
  await open(page, video(5, 1), people.owner)
  await tap(page, '展开全文')
  await expect(button(page, /打赏|点赞|查看评论/)).toHaveCount(0)
})

const LIVE = '/page_tui/tui_live_list'
const liveCalls = async (page: Page) => (await sent(page, 'liveView')).map(one => one.call)
const liveUser = { kind: 'liveView', userID: people.owner, userSig: 'demo-signature-20001' }

test('a live room plays until it is left by its cross, and counts its viewer in and out', async ({ page }) => {
  await pretend(page, { platform: 'android' })
  await open(page, LIVE, people.owner)
  await button(page, '海边看日出').click()
  await runs(page)
  await expect(top(page).getByText('当前直播间：12人')).toBeVisible()
  await expect.poll(() => sent(page, 'liveView')).toContainEqual({ ...liveUser, call: 'loginIm' })
  expect((await sent(page, 'liveView'))[0]).toMatchObject({ call: 'addGroupId', groupId: 'live-1' })

  await tap(page, '退出直播间')
  await page.getByRole('button', { name: '取消' }).click()
  await runs(page)
  expect(await bodies(page, '/liveRoomReduceNum')).toEqual([])
  await tap(page, '退出直播间')
  await page.getByRole('button', { name: '确认' }).click()
  await onTop(page, LIVE)
  await lastRequest(page, '/liveRoomReduceNum')
  expect((await liveCalls(page)).slice(3)).toEqual(['stopPlayAndQuitGroup'])
  expect(await bodies(page, '/liveRoomPage')).toEqual([{ page: 0, limit: 20 }])
  expect(await bodies(page, '/saveLiveRoomUser')).toEqual([{ userPhone: people.owner, nick: '小禾' }])
  for (const path of ['/liveRoomAddNum', '/getLiveRoomPullUrl', '/liveRoomReduceNum']) expect(await bodies(page, path)).toEqual([{ id: 1 }])
})

test('on iOS the list signs in; the back key stops a room, and its late address starts nothing', async ({ page }) => {
  await pretend(page, { platform: 'ios' })
  await open(page, LIVE, people.owner)
  await expect.poll(() => sent(page, 'liveView')).toEqual([{ ...liveUser, call: 'loginIM' }])
  const release = await hold(page, '/getLiveRoomPullUrl')
  await button(page, '赶海').click()
  await expect(top(page).getByText('当前直播间：12人')).toBeVisible()
  await backKey(page)
  expect((await lastRequest(page, '/liveRoomReduceNum')).body).toEqual({ id: 3 })
  const late = page.waitForResponse('**/getLiveRoomPullUrl')
  release()
  await (await late).finished()
  await button(page, '海边看日出').click()
  await runs(page)
  expect(await liveCalls(page)).toEqual(['loginIM', 'addGroupId', 'stopPlayAndQuitGroup', 'addGroupId', 'startPlay'])
})
