/*
 * Plays the visitor pass from both ends in a browser: a resident books a visit and shares its
 * pass, and staff look visits up or decide on applications. Each test signs in as one person, taps
 * through the pages and checks what they say, and most then compare the requests that went out
 * with what was entered. The booking tests share one way to fill the form and one way to list the
 * bookings sent. In the first test the pass code and the appointment id come out of the run itself
 * and tie the resident's steps to those of the staff.
 */
import type { Page } from '@playwright/test'
import {
  answer, answers, backKey, bodies, button, control, cutReply, expect, fail, field, hold, lastRequest, onTop, open, openAbove, people,
  received, sent, tap, tapIsRefused, test, toast, top,
} from './app'
import { scanPicture } from './files'

const booking = '/page_visitorAppointment/addvisitor_ppointment'
const service = '/visitorBespeakCust'
const staffList = '/queryVisitor2StaffAPP'
const decision = '/visitApplication/decide'

/**
 * The same path also serves an appointment's detail, so only requests of the inserting type count
 * as bookings. Failed attempts are among them.
 */
const bookings = async (page: Page) =>
  (await received(page, service)).map(one => one.query).filter(query => query.reqType === 'insertVisitorDespeak')

/**
 * House and date stay as the page offers them, which is why callers first wait for the house to
 * appear. Two days lies within the 1 to 3 that the form accepts.
 */
async function fillIn(page: Page) {
  await field(page, '姓名').fill('钱多多')
  await field(page, '联系方式').fill('19912345678')
  await field(page, '有效天数').fill('2')
}

/** What the app's own scanner reads in a picture. */
async function codeIn(page: Page, image: string) {
  // The picture is a data URL such as "data:image/png;base64,AAAA"; what follows the comma is the
  // content.
  await scanPicture(page, Buffer.from(image.split(',')[1], 'base64'))
  // Reading takes a while after the picture is handed over, so the answer is polled for. Callers
  // get it as JSON text and search that for the code.
  await expect.poll(() => answers(page)).toHaveLength(1)
  return JSON.stringify(await answers(page))
}

test('a resident books a visit once, shares a poster whose code can be read, and staff find the visit', async ({ page }) => {
  await open(page, booking, people.owner)
  await expect(button(page, '房号')).toContainText('云杉里1幢1单元101')
  // The Swedish locale writes a date as 2030-05-31, the form that the booking sends. It is asked
  // in the browser, whose time zone decides what today is.
  const today = await page.evaluate(() => new Date().toLocaleDateString('sv'))
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('请输入访客姓名')
  await field(page, '姓名').fill('钱多多')
  await field(page, '联系方式').fill('16312345678')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('请输入正确的联系方式')
  // Five is out of range: leaving the field brings the message and empties it, so the form has to
  // be filled in again below.
  await field(page, '有效天数').fill('5')
  await field(page, '有效天数').blur()
  await expect(toast(page)).toHaveText('有效天数1-3天')
  await expect(field(page, '有效天数')).toHaveValue('')
  await fillIn(page)
  await fail(page, service)
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('没有收到回复，请重新提交')
  await button(page, '提交').dblclick()
  await expect(top(page)).toContainText('小区云杉里房号云杉里1幢1单元101有效天数2天')
  await expect(toast(page)).toHaveText('任务完成！获得5禾豆')
  // Two equal requests: the one that failed and a single one for the double click. A third would
  // mean that the double click had booked twice.
  expect(await bookings(page)).toEqual(Array(2).fill({
    serv_id: '561101', serv_name: '云杉里1幢1单元101', sex_name: '女', cust_name: '周雨禾', service_id: '561', token: '***#21',
    visitor_name: '钱多多', visitor_number: '1', visitor_contact: '19912345678', effective_days: '2', visitor_date: today, bespeak_note: '',
    bespeak_title: '云杉里1幢1单元101', reqType: 'insertVisitorDespeak', registerSourceId: '5',
  }))

  // The counter is read before it grows: 0 answers the first download with 404, 1 lets the second
  // through. The total of 2 further down shows that the poster, once drawn, isn't downloaded again
  // after a cancel.
  let downloads = 0
  await page.route('**/poster_bg.png', route => (downloads++ ? route.fallback() : route.fulfill({ status: 404 })))
  await tap(page, '分享给访客')
  await tap(page, '分享')
  await expect(toast(page)).toHaveText('海报生成失败')
  await expect(button(page, '微信好友')).toBeHidden()
  await tap(page, '分享')
  await tap(page, '取消')
  await tap(page, '分享')
  await tap(page, '微信好友')
  await expect.poll(() => sent(page, 'sharePicture')).toHaveLength(1)
  expect(downloads).toBe(2)
  const [code] = /FK\d+/.exec(await codeIn(page, String((await sent(page, 'sharePicture'))[0].image)))!

  await openAbove(page, '/page_myService/myService')
  await button(page, '钱多多').click()
  await expect(top(page)).toContainText(`房客编号${code}`)
  // Has to be read now, while the detail's request is the last one on this path. The id is needed
  // for the link below and for the staff's requests at the end.
  const { bespeak_id } = (await lastRequest(page, service)).query
  await tap(page, '查看开门记录')
  await onTop(page, '/page_mine_opendoor/open_record')
  await expect(top(page)).toContainText('暂无开门记录～')
  await control(page, 'doors/pass', { code })
  await fail(page, service) // the link doesn't depend on the appointment's own reply
  await openAbove(page, `/page_visitorAppointment/addvisitor_detail?id=${bespeak_id}`)
  await expect(button(page, '点击重试')).toBeVisible()
  await tap(page, '查看开门记录')
  // An array asks for exactly one list item, so this is the one entry made since the list was
  // empty.
  await expect(top(page).getByRole('listitem')).toHaveText([/^东大门/])
  expect((await lastRequest(page, '/queryMobileDoorList')).body).toEqual({ service_id: '561', token: '***#21', bespeak_id })

  await open(page, '/pages/manager/project_list', people.steward)
  await tap(page, '云杉里')
  await button(page, '访客预约').first().click()
  // The list shows month and day only: 2030-05-31 is cut to 05-31 and becomes 05.31.
  await expect(button(page, '来访时间').first()).toContainText(today.slice(5).replace('-', '.'))
  await expect(top(page).getByRole('heading', { name: '访客预约' })).toBeHidden()
  await button(page, '来访时间').last().scrollIntoViewIfNeeded()
  await expect(top(page).getByRole('heading', { name: '访客预约' })).toBeVisible()
  await tap(page, '搜索')
  await expect(top(page).getByText('暂无数据～')).toBeVisible()
  await top(page).getByRole('searchbox').fill('多多')
  await button(page, '来访时间').click()
  await expect(top(page)).toContainText('联系方式19912345678')
  // The first search has an empty key word, the second the typed one, and the detail is asked for
  // by id on the same path. Of ss only the type is checked.
  expect(await bodies(page, staffList)).toEqual([
    { tokenObj: '***#21', service_id: 561, key_word: '', ss: expect.any(Number) },
    { tokenObj: '***#21', service_id: 561, key_word: '多多', ss: expect.any(Number) },
    { tokenObj: '***#21', service_id: 561, bespeak_id },
  ])
})

test('a visit can be booked again, and its pass shows also for whoever has left', async ({ page }) => {
  await open(page, booking, people.owner)
  await expect(button(page, '房号')).toContainText('云杉里1幢1单元101')
  await fillIn(page)
  await tap(page, '提交')
  await expect(top(page)).toContainText('有效天数2天')
  await page.goBack()
  // The reply is held so that the back key is pressed while the booking is still under way. After
  // the release the pass has to come up although its form is gone.
  const release = await hold(page, service)
  await tap(page, '提交')
  await expect(page.getByText('提交中...')).toBeVisible()
  await backKey(page)
  await expect(field(page, '姓名')).toBeHidden()
  release()
  await expect(top(page)).toContainText('有效天数2天')
  // Unlike a double click, submitting the same form again after coming back is a second visit.
  expect(await bookings(page)).toHaveLength(2)
})

test('a visit that waited in its form past midnight asks for a new day', async ({ page }) => {
  // Months count from 0, so this is 31 May, 23:50. The clock is installed before the page opens so
  // that the form's own date comes from it.
  await page.clock.install({ time: new Date(2030, 4, 31, 23, 50) })
  await open(page, booking, people.owner)
  await expect(button(page, '房号')).toContainText('云杉里1幢1单元101')
  await fillIn(page)
  // The format is minutes and seconds: twenty minutes on, it is 00:10 on 1 June and the date in
  // the form is yesterday's.
  await page.clock.fastForward('20:00')
  await tapIsRefused(page, '提交', '来访时间已过，请重新选择')
  await button(page, '来访时间').click()
  await tap(page, '确认')
  await tap(page, '提交')
  await expect(top(page)).toContainText('有效天数2天')
  expect(await bookings(page)).toMatchObject([{ visitor_date: '2030-06-01' }])
})

test('who has no certified house is told so, for a visit and for the bills', async ({ page }) => {
  await open(page, booking, people.visitor)
  await expect(toast(page)).toHaveText('请先认证房产')
  await openAbove(page, '/page_sporadicCollection/billPayList')
  await expect(top(page)).toContainText('请先认证房产')
})

test('in a host app a pass of the second style is shared by the host', async ({ page }) => {
  await open(page, `${booking}?checkVisitor=1`, '13800000014')
  await expect(button(page, '房号')).toContainText('澄塘雅苑')
  await fillIn(page)
  await tap(page, '提交')
  await tap(page, '分享给访客')
  expect(await sent(page, 'shareOpenDoorQR')).toMatchObject([{ url: expect.stringContaining('/visitorPass/FK') }])
  expect(await bookings(page)).toMatchObject([{ registerSourceId: '4', service_id: '562' }])
})

test('staff decide on one visit after the other', async ({ page }) => {
  await open(page, '/page_visitor_approval/index', people.steward)
  await expect(top(page)).toContainText('身份证号码99010119******0011')
  await button(page, '查看图片').last().click()
  await expect(page.getByRole('dialog', { name: '图片预览' })).toHaveText('1 / 1')
  await page.goBack()
  await tap(page, '不通过')
  await top(page).getByRole('textbox').fill('装修许可已过期')
  // The decision fails and so does the list of waiting visits, which could have told whether it
  // was taken. The page can then only ask to check first.
  await fail(page, decision)
  await fail(page, '/visitApplication/waiting')
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  await button(page, '确认').dblclick()
  await expect(toast(page)).toHaveText('提交成功')

  // Each text belongs to the next visit in the list. Waiting for it keeps the tap from landing on
  // the visit just decided.
  for (const shown of ['工作证明', '公务来访', '拜访周期2天', '证明图片']) {
    await expect(top(page)).toContainText(shown)
    await tap(page, '通过')
    await top(page).getByRole('alertdialog', { name: '审批通过' }).getByRole('button', { name: '确认' }).click()
  }
  await expect(top(page).getByText('暂无数据～')).toBeVisible()
  const staff = { service_id: '561', tokenObj: '***#21' }
  // The first body is the attempt that failed. After it come one refusal, though its button was
  // clicked twice, and four approvals with an empty reason, in the order of the list.
  expect((await bodies(page, decision)).slice(1)).toEqual([
    { id: 73001, ...staff, approved: false, reason: '装修许可已过期' },
    ...[73002, 73003, 73004, 73005].map(id => ({ id, ...staff, approved: true, reason: '' })),
  ])
})

test('a decision that was not heard of is not taken on the next visit as well', async ({ page }) => {
  await open(page, '/page_visitor_approval/index', people.steward)
  await tap(page, '通过')
  // The reply is lost after the request has gone out. The page has to move on to the next visit
  // with the dialog closed, or another tap would approve a visit nobody has looked at.
  await cutReply(page, decision)
  await tap(page, '确认')
  await expect(top(page)).toContainText('工作证明')
  await expect(top(page).getByRole('alertdialog')).toHaveCount(0)
  expect(await bodies(page, decision)).toHaveLength(1)
})

test('a comment on a visit that a colleague has decided does not come along to the next one', async ({ page }) => {
  await open(page, '/page_visitor_approval/index', people.steward)
  await tap(page, '不通过')
  await top(page).getByRole('textbox').fill('装修许可已过期')
  await answer(page, decision, { code: 1001, message: '该申请已处理' })
  // This list no longer holds the visit that was refused, so the page moves on, and the typed
  // reason must not wait in the next visit's dialog.
  await answer(page, '/visitApplication/waiting', { code: 1000, result: [{ id: 73002, kind: 'ForWorke', purpose: '公务来访' }] })
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('该申请已处理')
  await expect(top(page)).toContainText('公务来访')
  await tap(page, '不通过')
  await expect(top(page).getByRole('textbox')).toHaveValue('')
})
