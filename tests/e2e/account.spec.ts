/*
 * Drives the account pages in a browser: profile, settings, password, account deletion and staff
 * certification. Each test taps through a page by its visible words, then compares the toasts, the
 * request bodies and the stored values, so that what is shown, sent and kept must agree. Prepared
 * replies, holds and cut connections are set up before the tap whose request they concern. Where a
 * form needs a code, `enterCode` asks for it, solves the captcha and types it.
 */
import type { Page } from '@playwright/test'
import { enterCode, lastCode, signIn, slide } from './account-forms'
import {
  answer, backKey, bodies, button, control, cutReply, demoQuery, expect, field, hold, lastRequest, onTop, open, openAbove, people, pretend, received, stored, tap, tapIsRefused, test, toast, top,
} from './app'
import { fromAlbum, png } from './files'

const PROFILE = '/pages/base_info/person_info'
const SETTINGS = '/pages/base_info/setting'
const HOME = '/pages/vaziv/commerce'
/**
 * Sex, e-mail and account deletion all go to this path and differ in `reqType`, so `bodies` and
 * `lastRequest` on it see every one of these changes.
 */
const CHANGE = '/serv_update_cust_info'
/**
 * Spread into the expected bodies of the tenant's changes. `service_id` is a string here, while
 * other requests of the same person carry the number 561; `toEqual` tells the two apart.
 */
const asker = { service_id: '561', token: '***#21' }

/** The points service gives nothing more today. */
const noPoints = (page: Page) => answer(page, '/addPoints', { code: 200, data: -1 }, 9)

test('sex, birthday and e-mail change at once', async ({ page }) => {
  await open(page, SETTINGS, people.tenant)
  // Must be in place before the profile page opens, so that it's this page's own question that
  // waits. The sex is then changed while the old profile is still on its way.
  const release = await hold(page, '/qry_cust_info', { booked: true })
  await openAbove(page, PROFILE)
  await button(page, '性别').click()
  await page.getByRole('dialog').getByRole('button', { name: '女' }).click()
  await expect(toast(page)).toHaveText('修改性别成功')
  release()
  // The next check passes as soon as it holds once. Without the pause it could succeed before the
  // stale profile has had a chance to overwrite the new value.
  await page.waitForTimeout(300) // the profile from before the change comes late
  await expect(button(page, '性别')).toContainText('女')
  // A list with one entry also proves that the change was sent exactly once.
  expect(await bodies(page, CHANGE)).toEqual([{ ...asker, reqType: 'saveSex', sex: '2', sex_name: '女' }])
  expect((await lastRequest(page, '/taskComplete')).body).toEqual({ userId: people.tenant, taskCode: '' })

  await button(page, '生日').click()
  await button(page, '02月').click()
  await tap(page, '确认')
  await expect(toast(page)).toHaveText('修改生日成功')
  const { body } = await lastRequest(page, '/updateCustomerBirthday')
  // Only the month is chosen in the test, so year and day stay open, but the form is fixed:
  // 1990-02-07 fits, 1990-2-7 doesn't. The value sent is then what the button and the stored
  // profile must show.
  expect(body).toEqual({ serviceId: 561, birthday: expect.stringMatching(/^\d{4}-02-\d\d$/) })
  await expect(button(page, '生日')).toContainText(body.birthday)

  await button(page, '邮箱').click()
  await field(page, '邮箱').fill('keke@1')
  // Given an array, `toHaveText` checks number and order as well: after `keke@1` exactly these
  // three domains are offered, each beginning with 1.
  await expect(top(page).getByRole('listitem')).toHaveText(['keke@163.com', 'keke@126.com', 'keke@139.com'])
  await tap(page, 'keke@163.com')
  await tap(page, '保存')
  await expect(toast(page)).toHaveText('修改邮箱成功')
  await expect(button(page, /^邮箱/)).toContainText('keke@163.com')
  expect((await lastRequest(page, CHANGE)).body).toEqual({ ...asker, reqType: 'saveEmail', email: 'keke@163.com' })
  // All three changes must be in the stored profile together, so a later save may not bring back
  // an older copy of the others.
  expect(await stored(page, 'userInfo')).toMatchObject({ sex_name: '女', birthday: body.birthday, email: 'keke@163.com' })
})

test('a nickname waits for the review, and a refused one earns nothing', async ({ page }) => {
  await noPoints(page)
  // Serves a single request. The nickname of one character mustn't use it up, so it has to be
  // stopped in the page; `禾&苗`, with three, passes the length check and meets the refusal, and the
  // second save of the same text gets through.
  await answer(page, '/submitUpdateUserApply', { code: 1001, message: '昵称含有敏感词' })
  await open(page, PROFILE, people.tenant)
  await button(page, '昵称 可可').click()
  await field(page, '昵称').fill('禾')
  await tap(page, '保存')
  await expect(toast(page)).toHaveText('请输入2~8位昵称')
  await field(page, '昵称').fill('禾&苗')
  await tap(page, '保存')
  await expect(toast(page)).toHaveText('昵称含有敏感词')
  expect(await received(page, '/taskComplete')).toEqual([])

  await tap(page, '保存')
  await expect(toast(page)).toHaveText('修改昵称需平台审核，审核通过后显示')
  // Success here means applied for, not changed: the old nickname stays on the button until the
  // review, which is triggered by `profile/review` below.
  await expect(button(page, '昵称 可可')).toBeVisible()
  // The `&` must arrive as it was typed, neither escaped nor cut off.
  expect((await lastRequest(page, '/submitUpdateUserApply')).body).toEqual({ serviceId: 561, type: 1, oldContent: '可可', content: '禾&苗' })

  await control(page, 'profile/review')
  await openAbove(page, PROFILE)
  await expect(button(page, '昵称')).toContainText('禾&苗')
})

test('an avatar is cropped, turned and applied for; the old one stays', async ({ page }) => {
  // Lets the first load of the cropper's script fail, and only that one. Cropping has to work all
  // the same, so the page must get over a failed load.
  await page.route('**/avatar-cropper-*.js', route => route.abort(), { times: 1 })
  await open(page, PROFILE, people.tenant)
  // The nickname shows that the profile has arrived. Reading `src` earlier could catch the picture
  // from before that, and `before` is compared with both the page and the request later on.
  await expect(button(page, '昵称')).toContainText('可可')
  const avatar = button(page, '头像').locator('img').first()
  const before = await avatar.getAttribute('src')

  // A screenshot serves as the photo, so the test needs no picture file of its own.
  const buffer = await page.screenshot()
  await button(page, '头像').click()
  await fromAlbum(page, png(buffer, 'me.png'))
  await tap(page, '旋转')
  await tap(page, '确定')
  await expect(toast(page)).toHaveText('修改头像需平台审核，审核通过后显示')
  await expect(avatar).toHaveAttribute('src', before!)

  expect((await lastRequest(page, '/publicFileUpload')).query).toEqual({ moduleName: 'headIcon' })
  expect((await lastRequest(page, '/submitUpdateUserApply')).body).toEqual({ serviceId: 561, type: 0, oldContent: before, content: expect.any(String) })
  expect((await lastRequest(page, '/queryIntegrationAndGrowthValue')).body).toEqual({
    ...asker, cust_id: (await stored(page, 'userInfo')).cust_id,
    task_events: [{ task_code: 'JF0005', note: '更换头像' }, { task_code: 'CZZ0005', note: '更换头像' }],
  })

  await control(page, 'profile/review')
  await openAbove(page, PROFILE)
  // An image that hasn't loaded reports a natural size of 0 by 0, hence the polling. The crop that
  // was uploaded is expected as a square of 800 pixels.
  await expect.poll(() => avatar.evaluate((image: HTMLImageElement) => [image.naturalWidth, image.naturalHeight])).toEqual([800, 800])
})

test('a change whose reply got lost shows in the profile', async ({ page, context }) => {
  await open(page, PROFILE, people.tenant)
  // Two replies are cut because two changes go to this path, first the sex and then the e-mail. In
  // both cases the page must find out by itself what the server has.
  await cutReply(page, CHANGE, 2)
  await button(page, '性别 男').click()
  await page.getByRole('dialog').getByRole('button', { name: '女' }).click()
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  await expect(button(page, '性别 女')).toBeVisible()

  await button(page, /^邮箱/).click()
  await field(page, '邮箱').fill('keke@163.com')
  await tap(page, '保存')
  await expect(button(page, '邮箱 keke@163.com')).toBeVisible()

  await button(page, '手机号 138****0002').click()
  await field(page, '新手机号').fill('13912345678')
  await enterCode(page)
  // The order matters. `route.fetch()` lets the server carry out the change, then the network goes
  // down, and only then does the page learn that its request failed. The profile it asks for next
  // therefore fails too.
  await page.route('**/servUpdateCustInfo', async route => {
    await route.fetch()
    await context.setOffline(true)
    await route.abort()
  })
  // Registered before the tap, since an event that fires before anybody waits for it is lost.
  const asked = page.waitForEvent('requestfailed', request => request.url().includes('/qry_cust_info'))
  await tap(page, '保存')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  // The network may return only after the profile request has failed. The new number must then
  // come from another attempt, not from the first one.
  await asked
  await context.setOffline(false)
  await expect(button(page, '手机号 139****5678')).toBeVisible()
  // The phone is kept in two places, and both have to follow the change.
  expect(await stored(page, 'userInfo')).toMatchObject({ phone: '13912345678', project: { contact: '13912345678' } })
})

test('a new phone of another area keeps its area code', async ({ page }) => {
  await open(page, PROFILE, people.tenant)
  await button(page, '手机号 138****0002').click()
  await button(page, '区号').click()
  await page.getByRole('button', { name: '+852 香港' }).click()
  await field(page, '新手机号').fill('61234567')
  await field(page, '验证码').fill('0000')
  // No code has been asked for yet, so `0000` can't be right; the form must survive the refusal,
  // as it's used again below.
  await tapIsRefused(page, '保存', '修改手机号失败')
  await enterCode(page)
  await tap(page, '保存')
  await expect(toast(page)).toHaveText('修改手机号成功')
  // The mask keeps the first three and the last four digits. Of 11 digits that hides four, as in
  // 138****0002; of these eight it hides just one, though four asterisks are shown.
  await expect(button(page, /^手机号/)).toContainText('+852 612****4567')
  expect(await bodies(page, '/phoneCaptcha/getCaptcha')).toEqual([{ phoneNumber: '61234567', areaCode: '+852', id: expect.any(String), type: '2' }])
  // The area code isn't part of this body: it went along with the captcha request checked above.
  expect((await lastRequest(page, '/servUpdateCustInfo')).body)
    .toEqual({ ...asker, reqType: 'savePhone', contact: '61234567', oldPhone: people.tenant, authCode: await lastCode(page) })

  await openAbove(page, '/pages/base_info/destory_account')
  await expect(top(page)).toContainText('+852 61234567')
})

test('a Hong Kong number that the carrier has brought gets its area where a code goes to it', async ({ page }) => {
  await pretend(page, { carrierAnswer: 'agree', phoneHolder: '61234567' })
  await open(page, '/pages/login/login')
  await onTop(page, '/page_house/select_identity')
  await openAbove(page, '/pages/base_info/modify_pwd')
  // The carrier has brought only the number, so the form starts with +86 although the phone
  // belongs to +852.
  await button(page, '区号 +86').click()
  await page.getByRole('button', { name: '+852 香港' }).click()
  await enterCode(page)
  expect((await lastRequest(page, '/phoneCaptcha/getCaptcha')).body).toMatchObject({ phoneNumber: '61234567', areaCode: '+852', type: '3' })
  await openAbove(page, '/pages/base_info/destory_vertify')
  // Nothing was chosen on this page: the area picked for the password must be remembered with the
  // number.
  await expect(button(page, '区号 +852')).toBeVisible()
})

test('who has no password sets one on the way out, and signs out', async ({ page }) => {
  await open(page, SETTINGS, people.tenant)
  // Local storage belongs to the origin, so a page has to be open before it can be written. The
  // inner quotes make the value a JSON string, and the `goto` below starts the app anew so that it
  // reads it.
  await page.evaluate(() => localStorage.setItem('app.vaziv.isPassword', '"0"'))
  await page.goto(`/${demoQuery(SETTINGS)}`)
  await tap(page, '退出登录')
  await tap(page, '设置密码')
  await enterCode(page)
  // Both passwords mix letters, digits and a special character and differ in length only:
  // `Ab#1234` has seven characters, one too few, and `Ab#12345` has eight.
  for (const [password, words] of [['Ab#1234', '请输入至少8-18位包含字母+数字+特殊字符组合的密码'], ['Ab#12345', '修改密码成功']]) {
    await field(page, '新密码').fill(password)
    await field(page, '确认密码').fill(password)
    await tap(page, '保存')
    await expect(toast(page)).toHaveText(words)
  }
  // One entry for two attempts: the short password was stopped in the page, and the code typed
  // once was still good for the second.
  expect(await bodies(page, '/resetPasswords')).toEqual([{ phoneNumber: people.tenant, authCode: await lastCode(page), password: '***' }])

  await tap(page, '退出登录')
  await expect(top(page)).toContainText('你确定要退出登录吗？')
  await tap(page, '确定')
  await onTop(page, HOME)
  expect((await lastRequest(page, '/mobileLogout/user')).query).toEqual({ login_status: '0', token: '***' })
  expect(await stored(page, 'accessToken')).toBeNull()
  await openAbove(page, SETTINGS)
  // A signed-out person keeps just two buttons here, one without text and the one for the cache;
  // the sign-out is gone.
  await expect(top(page).getByRole('button')).toHaveText(['', /^清除缓存/])
})

test('a late answer to a sign-out leaves the next sign-in alone', async ({ page }) => {
  await open(page, SETTINGS, people.owner)
  const release = await hold(page, '/mobileLogout/user', { booked: true })
  await tap(page, '退出登录')
  await tap(page, '确定')
  // The server must have received the sign-out before the test moves on. Otherwise the new sign-in
  // wouldn't overlap with an answer that is still outstanding.
  await expect.poll(() => received(page, '/mobileLogout/user')).toHaveLength(1)
  await backKey(page)
  await page.evaluate(() => window.standins!.open('/pages/base_info/person_info')) // the server no longer knows the sign-in
  await signIn(page)
  await onTop(page, HOME)
  // Waiting starts before `release()`, or the answer could slip by unnoticed. The settings are
  // opened only after it has arrived, when it could do its harm.
  const answered = page.waitForResponse(/mobileLogout/)
  release()
  await answered
  await openAbove(page, SETTINGS)
  await expect(button(page, '退出登录')).toBeEnabled()
})

test('the sound switch shows what the server took; clearing the cache and a failed sign-out keep the sign-in', async ({ page }) => {
  await answer(page, '/changeDecive', { result: 'fail' })
  await open(page, SETTINGS, people.owner)
  // A sign-out can fail in two ways, by an HTTP error or by a result code in a regular reply, and
  // each has its own words. Neither may end the sign-in, which the rest of the test still needs.
  for (const [trouble, words] of [[{ status: 500 }, '网络异常，请求失败'], [{ reply: { result: { result_code: '1001' } } }, '操作失败']] as const) {
    await control(page, 'trouble', { path: '/mobileLogout/user', times: 1, ...trouble })
    await tap(page, '退出登录')
    await tap(page, '确定')
    await expect(toast(page)).toHaveText(words)
    await expect(toast(page)).toBeHidden()
  }

  const sound = top(page).getByRole('switch')
  await sound.click()
  expect((await lastRequest(page, '/changeDecive')).query).toEqual({ push_sound: '2', token: '***#21' })
  // Waits for the server's answer. The switch might otherwise be found checked merely because the
  // refusal hadn't come yet.
  await expect(sound).not.toHaveClass(/loading/)
  await expect(sound).toBeChecked()
  await sound.click()
  await expect(sound).not.toBeChecked()

  await button(page, '清除缓存 12.60MB').click()
  await tap(page, '确定')
  await expect(toast(page)).toHaveText('已清除')
  await expect(button(page, '清除缓存')).toContainText('0B')
  expect(await stored(page, 'accessToken')).toBeTruthy()
})

test('deleting the account takes two ticks, a confirmation, a reason and a code', async ({ page }) => {
  await open(page, SETTINGS, people.tenant)
  // Kept aside because the deletion removes it from storage. At the end it's sent straight to the
  // server, which must reject it too.
  const token = await stored(page, 'accessToken')
  await tap(page, '账号注销')
  await top(page).getByRole('checkbox').first().click()
  await tapIsRefused(page, '下一步', '请先勾选以上两项')
  await top(page).getByRole('checkbox').last().click()
  await tap(page, '下一步')
  await tap(page, '还是算了')
  await tap(page, '下一步')
  await tap(page, '确认')

  await tap(page, '注销安全验证')
  await expect(toast(page)).toHaveText('请输入注销原因')
  // The percent sign must survive the way through the pages: the body below expects the text
  // unchanged.
  await top(page).getByRole('textbox').fill('搬家了 100%')
  await tap(page, '注销安全验证')
  // Tapped before any code was asked for, to see that the deletion is refused without one.
  await tap(page, '确认注销')
  await expect(toast(page)).toHaveText('验证码错误或已失效')
  await enterCode(page)
  await tap(page, '确认注销')
  await expect(top(page).getByText('注销成功')).toBeVisible()
  expect((await lastRequest(page, CHANGE)).body)
    .toEqual({ ...asker, reqType: 'cancelAccount', cancel_account_reason: '搬家了 100%', contact: people.tenant, captcha: await lastCode(page) })

  await tap(page, '返回')
  await onTop(page, HOME)
  expect(await stored(page, 'accessToken')).toBeNull()
  const old = await page.request.post('/web-cust/mobile/datum/qry_cust_info', { headers: { token } })
  expect(await old.json()).toMatchObject({ code: '9900' })
})

test('the code page sends nothing by being opened, and deletes only after captcha and confirmation', async ({ page }) => {
  await open(page, '/pages/base_info/vertify?type=destory&detail=x', people.tenant)
  await tap(page, '获取验证码')
  // While the captcha is open and unsolved, nothing may have been asked of this path.
  expect(await received(page, '/getSecret')).toEqual([])
  await slide(page)
  await expect(toast(page)).toHaveText('验证码已发送，请注意查收！')
  await field(page, '验证码').fill(await lastCode(page))
  await expect(top(page)).toContainText('注销提示')
  // Filling in the code brings up the question by itself, but the deletion may not be sent before
  // the answer to it.
  expect(await received(page, CHANGE)).toEqual([])
  await tap(page, '确认')
  await onTop(page, '/pages/base_info/destory_account_last')
})

test('an employee certifies, and is led back to the campaign that asked', async ({ page }) => {
  await page.goto(`/${demoQuery(SETTINGS, people.newcomer)}&alone`)
  await openAbove(page, '/pages/base_info/staffAuth?serviceId=562')
  await field(page, '员工工号').fill('10000000')
  await tapIsRefused(page, '认证', '请输入员工工号和密码')
  await field(page, '密码').fill('Heling#2024')
  await tap(page, '认证')
  await expect(toast(page)).toHaveText('工号或密码错误')

  await field(page, '员工工号').fill('10009001')
  await tap(page, '认证')
  await onTop(page, SETTINGS)
  // `serviceId` is a string because it comes from the link that opened the page. `toEqual` would
  // refuse the number 562.
  expect((await lastRequest(page, '/mobile/certain')).body).toEqual({ token: '***', serviceId: '562', employeeNo: '10009001', custEmployeePassword: '***' })

  await openAbove(page, '/pages/base_info/staffAuth')
  // Once certified, the same page shows the employee number instead, with the last four digits
  // hidden: 10009001 becomes 1000****.
  await expect(top(page)).toContainText('工号：1000****')
})
