/*
 * Plays the invitation from both ends: a new customer enters a friend's code, and the friend
 * passes it on by card, QR code or link. The tests work the pages by their visible labels, then
 * compare the requests and messages that the helpers of ./app recorded. Replies are failed or held
 * back, and the clipboard and platform pretended, just before the step that has to meet them, so
 * the order of these calls matters.
 */
import type { Page } from '@playwright/test'
import {
  answers, backKey, bodies, button, expect, fail, hold, link, onTop, open, openAbove, openWeb, people, pretend, sent, tap, test, toast, top,
} from './app'
import { scanPicture } from './files'

const INVITE = '/page_invite/invite_user'
const ENTRY = '/newCustFillInInvationCode'
const NEW_CUSTOMER = '13800000005'
/** Through the router, as every start goes. */
const START = `/?as=${NEW_CUSTOMER}&open=/pages/index/index&alone`
/**
 * Expected when a link into the app is tapped and no app was pretended to be there.
 */
const MISSING = '请先下载安装zorPLUS'

const field = (page: Page) => top(page).getByRole('textbox', { name: '邀请码' })

test('a new customer enters a friend\'s code, gets coupons, and stands in the friend\'s list', async ({ page }) => {
  await page.goto(START)
  await field(page).fill('12345')
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('请输入正确的邀请码')
  await field(page).fill('HL9999')
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('邀请码不存在')
  // Another code on the clipboard must not replace what was typed. An empty field does take it, as
  // HL0002 shows further down.
  await pretend(page, { clipboard: 'OTHER1' })
  await tap(page, '填邀请码')
  await expect(field(page)).toHaveValue('HL9999')
  await field(page).fill('HL0002')
  await fail(page, ENTRY)
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复') // the coupons may be there already
  // The form has to be opened again after the lost reply, but HL0002 is still in it. Sending the
  // same code twice must end in the gift, not in a refusal.
  await tap(page, '填邀请码')
  await tap(page, '确认')
  await expect(top(page).getByRole('dialog', { name: '邀请拉新大礼包' })).toContainText('满50元可用')
  // 12345 is missing because it was refused before any request, and HL0002 stands twice because
  // the failed try was recorded too.
  expect(await bodies(page, ENTRY)).toEqual(['HL9999', 'HL0002', 'HL0002'].map(invationCode => ({ custPhone: NEW_CUSTOMER, invationCode })))
  await tap(page, '开心收下')
  await expect(top(page)).toContainText('暂未邀请记录')
  await openAbove(page, '/page_newCoupon/my_coupon_list')
  await expect(top(page)).toContainText('好友专享券')

  // The friend whose code was HL0002 sees the newcomer, whose number keeps its first four and last
  // four digits.
  await open(page, INVITE, people.tenant)
  await expect(top(page).getByRole('cell')).toHaveText(['夏初', '1380****0005', '成功'])
})

test('who has entered a code isn\'t asked for one again by a late reply', async ({ page }) => {
  const release = await hold(page, '/qryNewCustFlag', { booked: true })
  await open(page, INVITE, NEW_CUSTOMER)
  await tap(page, '填邀请码')
  await field(page).fill('HL0001')
  await tap(page, '确认')
  await tap(page, '开心收下')
  // The wait is set up before the release, or the reply could pass unnoticed.
  await Promise.all([page.waitForResponse('**/qryNewCustFlag'), release()])
  // toBeHidden passes at once if the field isn't there yet, so the page first gets time to react
  // to the late reply.
  await page.waitForTimeout(300)
  await expect(field(page)).toBeHidden()
})

test('the card and the QR code carry the own code, which never fills the field', async ({ page, baseURL }) => {
  const href = `${baseURL}/tq-vaziv/#/page_invite/invite_download?invite_code=HL0001`
  await open(page, INVITE, people.owner)
  await tap(page, '邀请码 HL0001')
  await expect(toast(page)).toHaveText('内容已复制')
  expect(await bodies(page, '/queryInvationCodeInfo')).toEqual([{ custPhone: people.owner, custId: 20001, custName: '周雨禾' }])
  // The own code was copied a moment ago, and the field must stay empty all the same.
  await tap(page, '填邀请码')
  await expect(field(page)).toHaveValue('')
  await tap(page, '取消')
  await pretend(page, { clipboard: 'HL0002' })
  await tap(page, '填邀请码')
  await expect(field(page)).toHaveValue('HL0002')
  await tap(page, '取消')

  // Taken before the card is shared, so that nothing which sharing brings up can lie over the
  // code.
  const buffer = await top(page).getByAltText('邀请二维码').screenshot()
  await tap(page, '分享给好友')
  await expect.poll(() => sent(page)).toContainEqual(expect.objectContaining({ title: '下载注册 得惊喜大礼包', href }))
  await scanPicture(page, buffer)
  await expect.poll(async () => JSON.stringify(await answers(page))).toContain(href)
})

test('the invitation\'s link offers the download, the rules, and the app', async ({ page, context }) => {
  await pretend(page, { platform: 'android' })
  await openWeb(page, '/page_invite/invite_download?invite_code=HL0001')
  await expect(link(page, 'APP内打开')).toHaveAttribute('href', 'tqowner://invitecode=HL0001')
  await link(page, 'APP内打开').click()
  await expect(toast(page)).toHaveText(MISSING)
  await Promise.all([page.waitForEvent('download'), link(page, '下载APP').click()])
  // Showing the page counts once and the download once; the tap on the link into the app adds no
  // entry.
  await expect.poll(() => bodies(page, '/clickNum'))
    .toEqual(['Exposure', 'Click'].map(step => ({ version: '1-4', type: `activeDownloadAPPH5${step}`, timeValue: 0, userName: '' })))
  await tap(page, '活动规则')
  await expect(top(page)).toContainText('怎样邀请')
  await backKey(page)
  await expect(button(page, '邀请码 HL0001')).toBeVisible()

  await pretend(page, { apps: ['tqowner'] })
  await Promise.all([context.waitForEvent('page'), link(page, 'APP内打开').click()])
  expect(await sent(page, 'openApp')).toEqual([{ kind: 'openApp', url: 'tqowner://invitecode=HL0001' }])
})

test('a link brings a new customer to one invitation page, with its code in the field', async ({ page }) => {
  // Has to come before the page loads, so that its timers already run on this clock.
  await page.clock.install()
  await page.goto(`${START}&link=tqowner://invitecode=HL0001`)
  await expect(field(page)).toHaveValue('HL0001')
  await page.clock.runFor(2000)
  // A second invitation page, opened late by a timer, would make three.
  await expect(page.locator('.frame')).toHaveCount(2)
})

test('a campaign\'s landing page writes its link', async ({ page }) => {
  const shared = 'activityShareCode=FX1&activityPath=labourDay&activityTitle=劳动节'
  await pretend(page, { platform: 'web' })
  await openWeb(page, `/page_invite/invite_labourDay?${shared}`)
  // The shared part comes back unchanged, behind an operationCode that the page adds itself.
  await expect(top(page).getByRole('link')).toHaveAttribute('href', `tqowner://activityShare?operationCode=240501_help&${shared}`)
})

test.describe('inside the chat in which it was shared', () => {
  test.use({ userAgent: 'Mozilla/5.0 (Linux; Android 14) Mobile MicroMessenger/8.0' })

  test('a landing page without a download of its own goes on to the download page', async ({ page }) => {
    await openWeb(page, '/page_invite/invite_activity0418')
    await link(page, 'APP内打开').last().click()
    await expect(toast(page)).toHaveText(MISSING)
    await onTop(page, '/page_download/app_market_download')
  })
})
