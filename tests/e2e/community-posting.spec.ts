import { readFileSync } from 'node:fs'
import type { Page } from '@playwright/test'
import sharp from 'sharp'
import {
  answer, bodies, button, control, cutReply, expect, fail, feedHas, hold, lastRequest, onTop, open, openAbove, people, pretend, received, tap,
  tapIsRefused, test, toast, top,
} from './app'
import { signIn } from './account-forms'
import { cards, HOME, tab } from './community'
import { chooseFiles, type TestFile } from './files'

const EDITOR = '/page_ugc/postMessage'
const ADD = '/post/add'
const TEXT = '楼下的桂花开了'
const plainPost = {
  serviceId: 561, scope: '', postTypeCode: 1, postContent: TEXT, linkUrl: '', belongToCircleCode: 81, belongToCircleName: '有事问邻居',
  coverPicture: '', belongingPlaceName: '浙江省-杭州市-余杭区-云杉路', belongingPlaceCode: '0571', macAddress: '',
}

const text = (page: Page) => top(page).getByPlaceholder('说点什么...')
const inSheet = (page: Page, title: string, name: string) => page.getByRole('dialog', { name: title }).getByRole('button', { name }).click()
const sourceOf = async (page: Page, name: string) => (await button(page, name).locator('img').first().getAttribute('src'))!

async function write(page: Page) {
  await open(page, HOME, people.owner)
  await openAbove(page, EDITOR)
  await expect(top(page)).toContainText('有事问邻居')
  await text(page).fill(TEXT)
}

async function add(page: Page, tile: string, files: TestFile[]) {
  await tap(page, tile)
  await chooseFiles(page, () => inSheet(page, '上传图片/视频', '从相册选择'), files)
}

// Named as a phone would name it: the ending must not decide what it is.
const clip = { name: 'IMG_1.MOV', mimeType: 'video/webm', buffer: readFileSync('demo/clips/sunrise.webm') }
const addVideo = (page: Page) => add(page, '添加视频', [clip])

test('a post with pictures, a circle and a topic is published once, and stays within the estate', async ({ page }) => {
  await fail(page, '/content/setting/list')
  await write(page)
  await expect(top(page)).toContainText('每天可发布5条动态')
  await tap(page, '发布须知')
  await expect(top(page).getByRole('dialog')).toContainText('友善交流')
  await tap(page, '我知道了')

  await tap(page, '圈子')
  await top(page).getByPlaceholder('搜索圈子名称').fill(' 跳蚤 ')
  await page.keyboard.press('Enter')
  await expect(top(page).getByRole('listitem')).toHaveCount(1)
  await button(page, '跳蚤市场').click()
  await tap(page, '话题')
  await expect(top(page)).toContainText('该圈子暂无话题')
  await button(page, /今晚吃什么.*1\.5万次浏览/).click()
  await expect(top(page)).toContainText(/#今晚吃什么.*家常菜3条动态/)
  expect((await received(page, '/getCircleList')).map(one => one.query)).toEqual([{ ydMark: 'YSQZ' }, { circleName: '' }, { circleName: '跳蚤' }])

  const buffer = await sharp(await page.screenshot()).resize(540, 6000, { fit: 'fill' }).jpeg({ quality: 100 }).toBuffer() // a long screenshot
  const release = await hold(page, '/publicFileUpload')
  await add(page, '添加图片', [1, 2, 3].map(at => ({ name: `${at}.jpg`, mimeType: 'image/jpeg', buffer })))
  await expect(button(page, '添加视频')).toBeHidden()
  await tap(page, '发布动态')
  await expect(toast(page)).toHaveText('正在上传中...')
  release()
  await tap(page, '查看图片3')
  await expect.poll(async () => (await page.getByAltText('图片 3').boundingBox())?.height, 'a long picture in its full width').toBeGreaterThan(3000)
  await page.getByText('3 / 3').click()
  const kept = [await sourceOf(page, '查看图片1'), await sourceOf(page, '查看图片3')]
  const packed = await (await page.request.get(kept[0])).body()
  expect(packed.length).toBeLessThan(buffer.length / 2)
  expect((await sharp(packed).metadata()).width, 'a width at which it can be read').toBeGreaterThan(500)
  await tap(page, '删除图片2')
  await inSheet(page, '要删除这张照片吗？', '删除')

  await button(page, '发布范围').click()
  await tap(page, '确认')
  await button(page, '发布动态').evaluate((publish: HTMLElement) => [1, 2, 3].forEach(() => publish.click()))
  await expect(toast(page)).toHaveText('动态发布成功')
  await onTop(page, HOME)
  expect(await bodies(page, ADD)).toEqual([{
    ...plainPost, scope: '2', postTypeCode: 2, linkUrl: kept.join(),
    belongToCircleCode: 21, belongToCircleName: '家常菜', belongToTopicCode: 211, belongToTopicName: '今晚吃什么',
  }])
  await tab(page, '最新').click()
  await expect(cards(page).first()).toContainText(TEXT)

  await open(page, HOME, '13800000014')
  await feedHas(page, 20)
  await expect(cards(page, TEXT)).toHaveCount(0)
})

test('a video goes up at the second try, plays, gets a tall cover, and is published with it', async ({ page, baseURL }) => {
  await write(page)
  await page.route('**/object-storage', route => route.abort(), { times: 1 })
  await addVideo(page)
  await expect(toast(page)).toHaveText('上传视频失败')
  await addVideo(page)
  await button(page, '播放视频').click({ timeout: 15_000 })
  await expect.poll(() => top(page).locator('video').evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0)
  await tap(page, '关闭')
  await tap(page, '选择封面')
  expect((await lastRequest(page, '/getUploadSignature')).body).toEqual({ fileName: 'IMG_1.MOV', serviceId: '561' })
  const { body: form } = await lastRequest(page, '/object-storage')
  expect(Object.keys(form).slice(0, 9))
    .toEqual(['key', 'policy', 'success_action_status', 'q-sign-algorithm', 'q-ak', 'q-sign-time', 'q-key-time', 'q-signature', 'acl'])

  await tap(page, '第2帧')
  await tap(page, '切换比例')
  const picture = top(page).getByAltText('封面')
  await picture.hover()
  await page.mouse.down()
  await page.mouse.move(374, 400)
  await page.mouse.up()
  await expect(picture).toHaveCSS('left', '0px')
  await answer(page, '/publicFileUpload', { code: 1001 })
  await tap(page, '完成')
  await expect(toast(page)).toHaveText('截取图片失败,请重新截取')
  await tap(page, '完成')
  await onTop(page, EDITOR)
  const tile = button(page, '播放视频')
  await expect(tile).toHaveCSS('width', /^9\d/)
  await expect.poll(() => tile.locator('img').first().evaluate((cover: HTMLImageElement) => [cover.naturalWidth, cover.naturalHeight])).toEqual([375, 475])
  const coverPicture = await sourceOf(page, '播放视频')

  await tap(page, '发布动态')
  await onTop(page, HOME)
  expect(await bodies(page, ADD)).toEqual([{ ...plainPost, postTypeCode: 3, linkUrl: `${baseURL}/object-storage/${form.key}`, coverPicture }])
  await tab(page, '最新').click()
  await expect(cards(page, TEXT).locator('img').first()).toHaveAttribute('src', coverPicture)
})

test('an upload ends by itself after a minute without movement, and can be cancelled before; the text stays', async ({ page }) => {
  await page.clock.install()
  await write(page)
  await hold(page, '/object-storage')
  await addVideo(page)
  await lastRequest(page, '/getUploadSignature')
  await page.clock.runFor(55_000)
  await expect(button(page, '取消上传')).toBeVisible()
  await expect(toast(page)).toHaveText('上传视频失败')

  await addVideo(page)
  await tap(page, '取消上传')
  await expect(button(page, '添加视频')).toBeVisible()
  await tap(page, '发布动态')
  await onTop(page, HOME)
  expect(await bodies(page, ADD)).toEqual([plainPost])
})

test('a post that the end of the sign-in cut short keeps its circle; one whose reply got lost is counted, in the feed, and still in the editor', async ({ page }) => {
  await write(page)
  await tap(page, '圈子')
  await button(page, '跳蚤市场').click()
  await answer(page, ADD, { code: 9900 })
  await tap(page, '发布动态')
  await signIn(page)
  await onTop(page, '/pages/vaziv/commerce')
  await openAbove(page, HOME)
  await openAbove(page, EDITOR)
  await expect(text(page)).toHaveValue(TEXT)
  await expect(top(page)).toContainText('今天已发布0条')
  await cutReply(page, ADD)
  await tapIsRefused(page, '发布动态', '没有收到回复，请先核对，以免重复')
  await expect(top(page)).toContainText('今天已发布1条')
  expect((await lastRequest(page, ADD)).body).toMatchObject({ postContent: TEXT, belongToCircleName: '跳蚤市场' })
  await tap(page, '返回')
  await expect(cards(page, TEXT)).toHaveCount(1)
  await openAbove(page, EDITOR)
  await expect(text(page)).toHaveValue(TEXT)
  await expect(top(page)).toContainText('跳蚤市场')
})

test('text and range survive a mute and a cut network; without a position and a circle the post goes out bare', async ({ page, context }) => {
  await pretend(page, { permissions: { 'android.permission.ACCESS_FINE_LOCATION': -1 } })
  await write(page)
  await button(page, '发布范围').click()
  await tap(page, '确认')
  await tap(page, '移除圈子')
  await expect(top(page).getByRole('button', { name: '话题', exact: true })).toBeHidden()

  await control(page, 'community/mute', { phone: people.owner, reason: '禁言至周五' })
  await tap(page, '发布动态')
  await expect(top(page).getByRole('dialog', { name: '禁言提示' })).toContainText('禁言至周五')
  await tap(page, '我知道了')
  await control(page, 'community/mute', { phone: people.owner })

  await context.setOffline(true)
  await tap(page, '发布动态')
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  await context.setOffline(false)
  await tap(page, '发布动态')
  await onTop(page, HOME)
  const bare = {
    ...plainPost, scope: '2', belongToCircleCode: undefined, belongToCircleName: undefined, belongingPlaceName: '', belongingPlaceCode: '',
  }
  expect(await bodies(page, ADD)).toEqual([bare, bare])
})
