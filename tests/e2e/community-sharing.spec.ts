import { readFile } from 'node:fs/promises'
import type { Page } from '@playwright/test'
import {
  answerDialog, bodies, button, changeReply, control, cutReply, expect, fail, lastRequest, onTop, open, openAbove, people, pretend, queryOnTop, received, sent, tap,
  tapIsRefused, test, toast, top,
} from './app'
import { article, cards, comments, HOME, post, say } from './community'
import { chooseFiles, png } from './files'

const POST_PAGE = '/page_ugc/ugc_dynamic_detail'
const LINK = `/tq-vaziv/#${POST_PAGE}?shareActivity=1&id=1&type=2&activityPath=${encodeURIComponent(POST_PAGE)}`
const SUMMARY = '豆豆今天第一次接住了飞来的网球！\n傍晚六点中心草坪，欢迎带上毛孩'
const sheet = (page: Page) => top(page).getByRole('dialog', { name: '分享至' })

async function fromSheet(page: Page, entry: string) {
  await tap(page, '分享')
  await sheet(page).getByRole('button', { name: entry }).click()
}

async function openInApp(page: Page) {
  await top(page).getByRole('link', { name: 'APP内打开' }).click()
  await tap(page, '打开')
}

test('a post is shared as a card and as a link; an article follows its own switch', async ({ page, baseURL }) => {
  await control(page, 'community/switch', { code: 'pgc_share_switch', status: 0 })
  await open(page, post(1, 2), people.owner)
  await fromSheet(page, '微信好友')
  await expect(page.getByRole('region', { name: '已分享的卡片' })).toContainText('知夏豆豆今天')
  await expect(sheet(page)).toBeHidden()
  expect(await sent(page, 'shareCard')).toEqual([{
    kind: 'shareCard', scene: 'WXSceneSession', title: '知夏', summary: SUMMARY, href: baseURL + LINK,
    imageUrl: `${baseURL}/public/app/images/ugc/ugc_share/ugc_share_2.png`,
  }])
  await expect.poll(async () => (await bodies(page, '/likeOrCollect')).filter(body => body.operateType === '6'))
    .toEqual([{ id: '1', operateType: '6', businessType: 2, serviceId: 561 }])

  await fromSheet(page, '复制链接')
  await expect(toast(page)).toHaveText('复制成功')
  expect(await sent(page, 'copy')).toEqual([{ kind: 'copy', text: baseURL + LINK }])

  await openAbove(page, article(1))
  await expect(button(page, '点赞')).toBeVisible()
  await expect(button(page, '分享')).toBeHidden()
})

test('a shared link shows a preview that asks for the post alone, and without the app leads to the download', async ({ page }) => {
  await page.goto(LINK)
  await expect(top(page).getByText('豆豆今天')).toHaveCSS('pointer-events', 'none')
  await expect(button(page, '查看图片1')).toHaveCSS('pointer-events', 'auto')
  await expect(comments(page)).toHaveCount(0)
  expect(await received(page, '/riru-dare/*')).toEqual([{ body: {}, query: { id: '1', type: '2' } }])
  await openInApp(page)
  await expect(toast(page)).toHaveText('请先下载安装zorPLUS')
  await onTop(page, '/page_download/app_market_download')

  await page.goto('about:blank')
  await page.goto(LINK.replace('id=1', 'id=99'))
  await expect(top(page)).toContainText('该动态已被删除/下架')
  await expect(top(page).getByRole('link')).toHaveAttribute('href', 'tqowner://ugcShare')
})

test('with the app the link opens the post there', async ({ page, context }) => {
  await open(page, HOME, people.owner)
  await pretend(page, { apps: ['tqowner'] })
  await page.goto(LINK)
  const started = context.waitForEvent('page')
  await openInApp(page)
  const app = await started
  await expect(top(app)).toHaveAttribute('data-route', POST_PAGE.slice(1), { timeout: 30_000 })
  expect(await queryOnTop(app)).toEqual({ id: '1', type: '2' })
  await expect(comments(app)).toHaveCount(5)
  await onTop(page, POST_PAGE)
})

test('a long press saves the picture on show with the name of its author', async ({ page }) => {
  await open(page, post(1, 2), people.owner)
  await expect(button(page, '分享')).toBeVisible()
  await tap(page, '查看图片2')
  await page.getByRole('img', { name: '图片 2' }).hover()
  await page.mouse.down()
  const save = page.getByRole('button', { name: '保存图片' })
  await expect(save).toBeVisible()
  await page.mouse.up()
  const download = page.waitForEvent('download')
  await save.click()
  await expect(toast(page)).toHaveText('保存成功')
  expect(await readFile(await (await download).path(), 'utf8')).toContain('@知夏')
  expect(await bodies(page, '/socialContentConfig/append')).toEqual([{
    type: 'ugc_watermark', businesses: [{ businessId: '1', businessType: 'ugc', imageUrl: expect.stringContaining('dog-face'), content: '知夏' }],
  }])
})

test('a reward needs no balance, is paid once, a large one is asked about, and so is the next after a lost reply', async ({ page }) => {
  await fail(page, '/searchPoints')
  await open(page, post(1, 2), people.tenant)
  await tap(page, '打赏')
  await expect(button(page, '禾豆加载失败，点击重试')).toBeVisible()
  await tap(page, '5 禾豆')
  await button(page, '确认打赏').evaluate((confirm: HTMLElement) => [1, 2].forEach(() => confirm.click()))
  await expect(toast(page)).toHaveText('打赏成功')

  await tap(page, '打赏')
  await expect(top(page).getByText('我的禾豆:315')).toBeVisible()
  await top(page).getByPlaceholder('请输入自定义禾豆').fill('316')
  await tap(page, '确认打赏')
  await expect(toast(page)).toHaveText('禾豆不足，请确认后再进行打赏')
  await top(page).getByPlaceholder('请输入自定义禾豆').fill('101')
  await tap(page, '确认打赏')
  await expect(top(page).getByText('确认对贴主进行禾豆打赏吗?')).toBeVisible()
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('打赏成功')
  const parties = { userPhone: people.tenant, userName: '林可', bloggerPhone: '13800000011', bloggerName: '知夏' }
  expect(await bodies(page, '/playTour')).toEqual([{ ...parties, value: 5 }, { ...parties, value: '101' }])

  await tap(page, '打赏')
  await tap(page, '2 禾豆')
  await cutReply(page, '/playTour')
  await tapIsRefused(page, '确认打赏', '没有收到回复，已重新查询')
  await expect(top(page).getByText('我的禾豆:212')).toBeVisible()
  await tap(page, '确认打赏')
  await answerDialog(page, '取消')
  expect(await bodies(page, '/playTour')).toHaveLength(3)
})

test('a report keeps what was entered when the network fails, and closes the sheet; a comment is reported too', async ({ page, context }) => {
  await open(page, post(1, 2), people.owner)
  await fromSheet(page, '举报')
  await top(page).getByRole('radio', { name: '不实信息' }).click()
  await top(page).getByRole('textbox').fill('时间 & 地点不对')
  await button(page, '添加图片').click()
  await chooseFiles(page, () => page.getByRole('button', { name: '相册' }).click(), png(await top(page).getByRole('radiogroup').screenshot(), 'proof.png'))
  await expect(top(page).getByText('1/5')).toBeVisible()
  await tapIsRefused(page, '确认举报', '请勾选举报协议')
  await top(page).getByLabel('我已阅读并同意举报协议').check()

  await context.setOffline(true)
  await tap(page, '确认举报')
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  await context.setOffline(false)
  await tap(page, '确认举报')
  await expect(toast(page)).toHaveText('举报成功')
  await onTop(page, POST_PAGE)
  await expect(sheet(page)).toBeHidden()
  const reporter = { launchUserServiceId: 561, launchUserServiceName: '云杉里' }
  expect(await bodies(page, '/addReportInfo')).toEqual([{
    ...reporter, dataId: '1', titleContent: SUMMARY, reportSource: 2, reportType: '不实信息', reportTypeCode: 32,
    reportingEvidence: expect.stringContaining('/upload/'), reportedUserPhone: '13800000011', reportDescribe: '时间 & 地点不对',
  }])

  await comments(page, '柯基').getByRole('button', { name: '举报' }).click()
  await expect(top(page).getByRole('radio', { checked: true })).toHaveText('广告营销')
  await top(page).getByRole('textbox').fill('广告')
  await top(page).getByRole('checkbox').check()
  await tap(page, '确认举报')
  await onTop(page, POST_PAGE)
  expect((await lastRequest(page, '/addReportInfo')).body).toEqual({
    ...reporter, dataId: '200', titleContent: '六点见，我带上我家柯基。', reportSource: 3, reportType: '广告营销', reportTypeCode: 31,
    reportingEvidence: '', reportedUserPhone: '13800000013', reportDescribe: '广告',
  })
})

test('a post whose summary would end inside an emoji can be reported', async ({ page }) => {
  const whole = `${'好'.repeat(29)}🐶`
  await changeReply(page, '/post/info', ({ data, ...reply }) =>
    ({ ...reply, data: { ...data, appPostPageVo: { ...data.appPostPageVo, postContent: `${whole}&#128054;` } } }))
  await open(page, post(1, 2), people.owner)
  await fromSheet(page, '举报')
  await onTop(page, '/page_ugc/ugc_report')
  expect((await queryOnTop(page)).content).toBe(whole)
})

test('the author deletes a post: its card goes, and the article with the same id stays; an article offers no deletion', async ({ page, context }) => {
  const reader = await context.newPage()
  await open(reader, post(2, 2), people.tenant)
  await tap(reader, '说点什么…')
  await open(page, HOME, people.owner)
  await cards(page, '郁金香').click()
  await fromSheet(page, '删除')
  await expect(top(page).getByText('确认删除吗?')).toBeVisible()
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('删除成功')
  await onTop(page, HOME)
  await expect(cards(page, '郁金香')).toHaveCount(0)
  await expect(cards(page, '清洗水箱')).toHaveCount(1)

  await say(reader, '想要一个种球')
  await expect(toast(reader)).toHaveText('内容已被删除')
  await expect(top(reader), 'it takes no rewards either').toHaveText('动态详情该动态已被删除/下架')
  await reader.close()

  await changeReply(page, '/ugcArticle/info', reply => ({ ...reply, result: { ...reply.result as object, createUserId: people.owner } }))
  await openAbove(page, article(1))
  await tap(page, '分享')
  await expect(sheet(page).getByRole('button')).toHaveText(['微信好友', '朋友圈', '复制链接', '举报', '取消'])
})

test('a post whose deletion was taken without a reply is gone, and its card too', async ({ page }) => {
  await open(page, HOME, people.owner)
  await cards(page, '郁金香').click()
  await cutReply(page, '/riru-dare/ugc/post/delPost/*')
  await fromSheet(page, '删除')
  await tap(page, '确认')
  await expect(top(page).getByText('该动态已被删除/下架')).toBeVisible()
  await tap(page, '返回')
  await expect(cards(page, '郁金香')).toHaveCount(0)
})
