/*
 * Plays a resident who reports a repair, from the filled-in form to the success page and the list
 * of orders. The first test walks the whole way, and the others each disturb one part of it: slow
 * addresses, an hour gone by, a reply that is late or lost, a refused picture. Requests are held,
 * changed or broken before the step that triggers them. The recorded /addRepair bodies then show
 * whether an order went out and with what.
 */
import type { Page, Route } from '@playwright/test'
import { answer, answerDialog, backKey, bodies, button, changeReply, control, expect, field, hold, onTop, open, people, tap, test, toast, top } from './app'
import { choosePictures } from './files'

const content = (page: Page) => top(page).getByLabel('问题详情')

const openForm = (page: Page) => open(page, '/page_repair/vaziv/repair_add', '13800000001')

const uploads = '/web-cust/huaweiyun/*'
const orders = (page: Page) => bodies(page, '/addRepair')

test('a resident reports a repair with a photo, an hour and a handler', async ({ page }) => {
  await open(page, '/page_repair/vaziv/new_repair_add', '13800000001')
  await button(page, '报事报修').click()
  await expect(top(page).getByLabel('联系人')).toHaveValue('小禾')
  await expect(top(page).getByLabel('联系电话')).toHaveValue('13800000001')
  await expect(button(page, '云杉里1幢1单元101')).toBeVisible()
  await button(page, '提交').click()
  await expect(toast(page)).toHaveText('请填写报修问题!')
  await content(page).fill('厨房水龙头关不紧')
  // The eight characters just typed, out of 250.
  await expect(top(page).getByText('8/250')).toBeVisible()

  // Keeps both uploads open, so that the submit below meets them unfinished and is put off.
  const letUploadsGo = await hold(page, uploads)
  await choosePictures(page, 2)
  await expect(top(page).getByText('上传中...')).toBeVisible()
  await button(page, '提交').click()
  await expect(toast(page)).toHaveText('图片上传中，请稍等')
  letUploadsGo()
  await expect(top(page).getByText('上传中...')).toBeHidden()
  // Of the two pictures one remains, so the viewer shows 1 / 1 and the order has a single address
  // without a separator.
  await button(page, '删除图片1').click()
  await expect(top(page).getByText('您确定要删除么?')).toBeVisible()
  await button(page, '确认').click()
  await button(page, '查看图片1').click()
  await expect(page.getByText('1 / 1')).toBeVisible()
  await page.getByRole('dialog', { name: '图片预览' }).click()

  await button(page, '预约上门时间').click()
  // Worked out in the browser, whose clock and time zone the picker uses. The locale gives
  // year-month-day and the slice cuts off the year: 2030-03-05 becomes 03-05.
  const tomorrow = await page.evaluate(() => new Date(Date.now() + 86_400_000).toLocaleDateString('en-CA').slice(5))
  await button(page, tomorrow).click()
  await button(page, '09:00-10:00').click()
  await button(page, '确认').click()
  await expect(button(page, new RegExp(`${tomorrow}.* 09:00-10:00`))).toBeVisible()

  await button(page, '您还可以指定处理人').click()
  await expect(top(page).getByRole('heading', { name: '指定处理人' })).toBeVisible()
  // Nobody is chosen in advance, so confirming at once is refused.
  await button(page, '确认').click()
  await expect(toast(page)).toHaveText('请选择处理人')
  await top(page).getByRole('searchbox').fill('马')
  await button(page, '搜索').click()
  await expect(top(page).getByRole('radio')).toHaveCount(1)
  await top(page).getByRole('radio', { name: '马大勇' }).click()
  await button(page, '确认').click()
  await expect(button(page, '马大勇')).toBeVisible()

  await button(page, '提交').click()
  await expect(toast(page)).toHaveText('报事成功')
  await expect(top(page).getByText('提交成功')).toBeVisible()
  await expect(top(page).getByText('我们将尽快为您处理，请在我的-我的服务查看进度')).toBeVisible()
  // A second toast takes the place of the first, once the points for the report have been
  // credited.
  await expect(toast(page)).toHaveText('任务完成！获得5禾豆')
  const reported = await orders(page)
  // The handler's id is a number here, while the resident's serv_id is a string of digits.
  expect(reported).toEqual([{
    event_type: '1', event_content: '厨房水龙头关不紧', picture: expect.stringMatching(/^http[^;]+$/),
    link_man: '小禾', link_phone: '13800000001',
    serv_id: expect.stringMatching(/^\d+$/), serv_name: '云杉里1幢1单元101', cust_name: expect.any(String),
    service_date: expect.stringContaining(tomorrow), service_time: '09:00-10:00',
    person_liable: 9002, person_liable_name: '马大勇', appoint_person_liable: '', miniProgramFlag: '',
    service_id: '561', tokenObj: '***#21',
  }])

  await button(page, '去查看').click()
  await expect(top(page).getByRole('heading', { name: '我的工单' })).toBeVisible()
  await expect(top(page).getByText('厨房水龙头关不紧')).toBeVisible()
})

test('who is quicker than the list of addresses waits for it, and no second list undoes the choice', async ({ page }) => {
  // Slows the list of addresses down, so that the tap on the row comes before it.
  await control(page, 'trouble', { path: '/custAddressList', delay: 1000 })
  await openForm(page)
  await button(page, '服务地址').click()
  await button(page, '云杉里2幢1单元302').click()
  await button(page, '确认').click()
  // Gives a second list, delayed just as long, the time to arrive. If one replaced the choice, the
  // last check would see it.
  await page.waitForTimeout(1000)
  await expect(button(page, '云杉里2幢1单元302')).toBeVisible()
})

test('a report that waited in its form past its hour asks for a new one before it goes out', async ({ page }) => {
  // The offset is part of the time, so the moment does not depend on the zone of the machine that
  // runs the test.
  const setHour = (time: string) => page.clock.setFixedTime(new Date(`2030-03-04T${time}+08:00`))
  const chooseVisit = async (cell: string, day: string, hour: string) => {
    await button(page, cell).click()
    await button(page, day).click()
    await button(page, hour).click()
    await tap(page, '确认')
  }
  await setHour('16:30')
  await openForm(page)
  await content(page).fill('阳台漏水')
  await chooseVisit('预约上门时间', '03-04', '17:00-18:00')
  // At 16:30 the hour from 17:00 was still ahead, at 19:30 it is over. The form must compare again
  // when it is sent and not just when the hour is chosen.
  await setHour('19:30')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('预约上门时间已过，请重新选择')
  // The row now shows the earlier choice and is found by its date.
  await chooseVisit('03-04', '03-05', '08:00-09:00')
  await tap(page, '提交')
  await expect(top(page).getByText('提交成功')).toBeVisible()
  // One order in all, so the refused submit sent nothing.
  expect(await orders(page)).toMatchObject([{ service_date: '2030-03-05', service_time: '08:00-09:00' }])
})

test('who leaves before the reply hears of it, and gets the points', async ({ page }) => {
  await openForm(page)
  await content(page).fill('阳台漏水')
  // The order must carry the digits alone, without the space and the hyphen.
  await top(page).getByLabel('联系电话').fill('138 0013-8000') // as pasted from the contacts
  const release = await hold(page, '/addRepair')
  await button(page, '提交').click()
  await expect(page.getByText('提交中...')).toBeVisible()
  // Leaves while the submit is still under way. The form has to go at once, and the toast comes
  // later on the page below.
  await backKey(page)
  await expect(content(page)).toBeHidden()
  release()
  await expect(toast(page)).toHaveText('报事成功')
  await onTop(page, '/pages/vaziv/commerce')
  expect(await orders(page)).toMatchObject([{ link_phone: '13800138000' }])
  // The points are claimed after the order was accepted, in a request of their own, and other
  // claims may stand beside it.
  await expect.poll(() => bodies(page, '/addPoints')).toContainEqual(expect.objectContaining({ taskCode: 'QD00003' }))
})

test('a partner\'s page that comes late opens for nobody who has left', async ({ page }) => {
  const login = '/qryRivarIdaLogin'
  // The partner's page needs this sign-in first, so holding it leaves time to go back.
  const release = await hold(page, login)
  await open(page, '/page_repair/vaziv/new_repair_add', '13800000001')
  await button(page, '家电清洗').click()
  await page.goBack()
  await expect(page.locator('.frame')).toHaveCount(1)
  // Starts to listen before the reply is let go, or a quick reply could be missed.
  const answered = page.waitForResponse(`**${login}`)
  release()
  await (await answered).finished()
  // That nothing opens cannot be waited for, so the page gets a short while to do it before the
  // frames are counted again.
  await page.waitForTimeout(200)
  await expect(page.locator('.frame')).toHaveCount(1)
})

/**
 * Neither answer says whether the order was taken: one breaks the connection, the other is a web
 * page with status 200. The form has to treat both as a missing reply and not as a failure or a
 * success.
 */
const failures: Record<string, (route: Route) => Promise<void>> = {
  'a lost report': route => route.abort('connectionreset'),
  'a maintenance page': route => route.fulfill({ contentType: 'text/html', body: '<h1>系统维护中</h1>' }),
}

for (const [name, fail] of Object.entries(failures)) {
  test(`${name} keeps what was typed, and the next try ends with one order`, async ({ page }) => {
    await openForm(page)
    await content(page).fill('客厅吊灯闪烁')
    // Works once and answers within the browser, so the first report does not reach the server and
    // the second one does. That is why one order is expected in the end.
    await page.route('**/addRepair', fail, { times: 1 })
    await button(page, '提交').click()
    await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
    await expect(content(page)).toHaveValue('客厅吊灯闪烁')

    await button(page, '提交').click()
    // The first report may have arrived, so the same one goes out again only after a yes.
    await answerDialog(page, '再次提交')
    await expect(top(page).getByText('提交成功')).toBeVisible()
    expect(await orders(page)).toHaveLength(1)
  })
}

test('a person without a nickname reports by their own name, and a reply without a verdict is no success', async ({ page }) => {
  // Leaves just the name in the customer's data, so the form has no nickname to fill in.
  await changeReply(page, '/qry_cust_info', reply => ({ ...reply, datumList: [{ contact: people.owner }] }))
  // Readable JSON, but without a code that tells the outcome. It must lead to the failure page.
  await page.route('**/addRepair', route => route.fulfill({ json: { msg: '系统繁忙' } }))
  await openForm(page)
  await expect(top(page).getByLabel('联系人')).toHaveValue('周雨禾')
  await content(page).fill('阳台漏水')
  await button(page, '提交').click()
  await expect(top(page).getByText('提交失败')).toBeVisible()
})

test('a picture that the server refuses stays, holds the report up, and goes up on the next try', async ({ page }) => {
  await openForm(page)
  await content(page).fill('阳台漏水')
  // Refuses one upload. The picture stays in the form with a button to try again, and until that
  // has worked the report is held back.
  await answer(page, uploads, { code: 500, message: '文件过大，请上传10M以内的图片' })
  await choosePictures(page, 1)
  await expect(toast(page)).toHaveText('文件过大，请上传10M以内的图片')
  await button(page, '提交').click()
  await expect(toast(page)).toHaveText('有图片上传失败，请重试或删除')
  await button(page, '重新上传图片1').click()
  await expect(button(page, '重新上传图片1')).toBeHidden()
  await expect(top(page).getByText('上传中...')).toBeHidden()
  await button(page, '提交').click()
  await expect(top(page).getByText('提交成功')).toBeVisible()
  // The order carries the address from the second upload.
  expect((await orders(page))[0].picture).toMatch(/^http/)
})

test('the progress card of a chat opens the report, after a sign-in where one is needed', async ({ page }) => {
  // Prepares an order that waits for acceptance and takes its id for the link.
  const { event_id: id } = await control(page, 'repair/next', { status: '待验收' })
  // The link is opened without a sign-in, so the login page comes first and has to lead on to the
  // detail.
  await page.goto(`/zuz-ar-izuz/#/page_repair/vaziv/repair_detail?cust_id=20001&typeshow=false&serviceId=561&id=${id}&type=qw`)
  await tap(page, '账号密码登录')
  await field(page, '手机号').fill(people.owner)
  await field(page, '密码').fill('Heling#2024')
  await top(page).getByRole('checkbox').click()
  await tap(page, '登录')
  await onTop(page, '/page_repair/vaziv/repair_detail')
  await expect(button(page, '确认验收')).toBeVisible()
  // Opened from a chat, the detail shows no title bar of its own.
  await expect(top(page).getByRole('banner')).toHaveCount(0)
})
