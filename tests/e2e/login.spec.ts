/*
 * Follows sign-ins by SMS code and by password, and what comes after them: a reload, a request
 * that fails halfway, the page to which the login leads, a password reset and a second phone. The
 * local signIn fills the password form and ends with the tap, without waiting, so that a test can
 * expect a refusal as easily as a success. showMine or onTop does the waiting afterwards. Steps
 * within a test depend on their order, since the server remembers codes, passwords and which
 * sign-in is the current one, and a failure is booked before the tap that should meet it.
 */
import type { Page } from '@playwright/test'
import {
  backKey, bodies, button, control, enterWorld, expect, fail, field, lastRequest, onTop, open, openAbove, people, stored, tap, tapIsRefused, test, toast, top, view,
} from './app'
import { lastCode, signIn as fillIn, slide } from './account-forms'

const phone = '13800000001'
const newcomer = '13800000004'
const seedPassword = 'Heling#2024'

const agree = (page: Page) => top(page).getByRole('checkbox').click()

async function signIn(page: Page, { as = phone, password = seedPassword, query = '' } = {}) {
  await open(page, `/pages/login/login${query}`)
  await tap(page, '账号密码登录')
  await field(page, '手机号').fill(as)
  await field(page, '密码').fill(password)
  await agree(page)
  await tap(page, '登录')
}

/**
 * Searches inside the navigation bar, so the same words elsewhere on the page don't match. The
 * click waits for the bar to appear, which makes this a check that the sign-in has reached a tab
 * page.
 */
const showMine = async (page: Page) => {
  await top(page).getByRole('navigation').getByText('我的').click()
  await onTop(page, 'pages/vaziv/mine')
}

test('signs in with an SMS code and stays signed in', async ({ page }) => {
  await page.clock.install()
  await open(page, '/pages/vaziv/mine')
  await tap(page, '登录/注册')
  await expect(top(page).getByRole('heading', { name: '手机快捷登录' })).toBeVisible()

  await tap(page, '获取验证码')
  await expect(toast(page)).toHaveText('请输入手机号')
  await field(page, '手机号').fill('12012345678')
  await tap(page, '获取验证码')
  await expect(toast(page)).toHaveText('请输入正确的手机号码')

  await field(page, '手机号').fill(phone)
  await tap(page, '获取验证码')
  await slide(page, -30)
  await slide(page)
  await expect(toast(page)).toHaveText('验证码已发送，请注意查收~')
  await onTop(page, 'pages/login/login')
  // Anything from 50s to 59s passes, because the installed clock keeps running while the test
  // looks.
  await expect(top(page).getByRole('timer')).toHaveText(/^5\ds$/)

  await page.clock.fastForward(60_000) // as if the phone had been in a pocket
  // fastForward fires a due timer at most once. A countdown that subtracted one per tick would
  // still show about 58 here; one that compares with the clock has run out.
  await expect(top(page).getByRole('button', { name: '重新获取' })).toBeVisible()

  await field(page, '验证码').fill(await lastCode(page))
  await tap(page, '登录')
  await expect(toast(page)).toHaveText('请您阅读并同意底部服务协议及隐私政策')
  await agree(page)
  await tap(page, '登录')

  await showMine(page)
  await expect(top(page)).toContainText('小禾')
  // After the reload nothing is left in memory, so the name can be shown again only if the sign-in
  // was kept in storage.
  await page.reload()
  await showMine(page)
  await expect(top(page)).toContainText('小禾')
})

test('the demo\'s short way in leaves the same person in storage as a real sign-in', async ({ page }) => {
  // Hides the imported helper of the same name within this test. It returns the raw strings, or
  // null for a missing key, so the comparison covers absent entries and the exact text too.
  const stored = () => page.evaluate(() =>
    ['userInfo', 'project', 'isPassword', 'pushSound', 'userListLength'].map(key => localStorage.getItem(`app.vaziv.${key}`)))
  await signIn(page)
  await showMine(page)
  const real = await stored()
  // Without the clearing, leftovers of the real sign-in could hide a key that the short way
  // doesn't write.
  await page.evaluate(() => localStorage.clear())
  await open(page, '/pages/vaziv/mine', phone)
  expect(await stored()).toEqual(real)
})

test('keeps what was typed when the password is wrong or the network is gone, and says which', async ({ page, context }) => {
  await signIn(page, { password: 'Heling#2023' })
  await expect(toast(page)).toHaveText('手机号码或密码错误')
  // Cut off only now, with the page already loaded, so that the tap's request is what fails.
  await context.setOffline(true)
  await tapIsRefused(page, '登录', '手机网络异常，操作失败')
  await expect(field(page, '手机号')).toHaveValue(phone)
  await expect(field(page, '密码')).toHaveValue('Heling#2023')
  await expect(top(page).getByRole('checkbox')).toBeChecked()
})

test('a sign-in whose profile failed goes on at the next tap, and holds for whoever goes back', async ({ page }) => {
  await fail(page, '/qry_cust_info')
  await signIn(page)
  await expect(toast(page)).toHaveText('当前登录用户过多排队中，请稍后再试')
  await tap(page, '登录')
  await onTop(page, 'pages/vaziv/commerce')
  // A single login request for two taps: the first got its token and failed at the profile, so the
  // second goes on from there.
  expect(await bodies(page, '/common/cust/login')).toHaveLength(1)

  await page.evaluate(() => localStorage.clear())
  // With two failures booked, one further profile request after the failed sign-in would fail as
  // well.
  await fail(page, '/qry_cust_info', 2)
  await signIn(page)
  await expect(toast(page)).toHaveText('当前登录用户过多排队中，请稍后再试')
  await backKey(page)
  await expect(button(page, '物业缴费'), 'no guest\'s menu').toBeVisible()
  await openAbove(page, '/page_newCoupon/my_coupon_list')
  // The profile never arrived before the login page was left, yet the request must already carry
  // the person's number.
  expect((await lastRequest(page, '/myCouponList')).body).toMatchObject({ userId: phone })
})

test('once its page is left, a sign-in counts no more and leads nowhere', async ({ page }) => {
  const [login, profile] = ['/common/cust/login', '/qry_cust_info']
  const leaveBeforeReply = async (path: string, as: string) => {
    await control(page, 'trouble', { path, booked: 1, delay: 3000, times: 1 })
    await openAbove(page, '/pages/login/login')
    // In the second round this proves that the login reply of the first, which came after its page
    // was left, signed nobody in.
    expect(await stored(page, 'accessToken'), 'still a guest').toBeNull()
    // Starts listening before the form is sent, so the reply can't be missed. Returning the
    // promise from an async function makes the caller wait for the reply itself.
    const reply = page.waitForResponse(`**${path}`)
    await fillIn(page, as)
    // Waits until the request is on its way; going back earlier would test a sign-in that never
    // began. The booked delay of 3000 ms leaves time to go back before the reply.
    await lastRequest(page, path)
    await backKey(page)
    return reply
  }
  await open(page, '/pages/base_info/about_us')
  await (await leaveBeforeReply(login, people.tenant)).finished()
  await (await leaveBeforeReply(profile, people.owner)).finished()
  // This time the login was already granted and just the profile was late. So the person is
  // stored, but the page on top must not change.
  await expect.poll(() => stored(page, 'userInfo')).toMatchObject({ phone: people.owner })
  await onTop(page, '/pages/base_info/about_us')
})

test('leads somebody without an estate to the choice of an identity', async ({ page }) => {
  await signIn(page, { as: newcomer })
  await onTop(page, 'page_house/select_identity')
})

test('leads back to the campaign that asked for the sign-in', async ({ page, baseURL }) => {
  // The campaign's address has its own # and ?, which would be mixed up with the login page's
  // query unless encoded.
  const campaign = encodeURIComponent(`${baseURL}/tq-vaziv/#/page_activity_topic/dial?tovi_type=activity`)
  for (const pageType of ['activity', '']) { // a tile of the home tab opens one without a kind
    await signIn(page, { query: `?goPage=1&pageType=${pageType}&pageUrl=${campaign}` })
    // The address already has a query, so the sign-in is joined to it with & instead of a second
    // question mark.
    await expect(top(page).locator('iframe')).toHaveAttribute('src', /dial\?tovi_type=activity&accessToken=\w+&serviceId=561$/)
  }
})

test('a partner who doesn\'t take the person in is asked again at the next tap', async ({ page }) => {
  await fail(page, '/qryBuyBuyLogin')
  await signIn(page, { query: '?goPage=1&pageType=hpmm&pageUrl=/pages/cart' })
  // signIn has already tapped once and met the booked failure; this tap repeats the request to the
  // partner.
  await tap(page, '登录')
  await expect(top(page).getByRole('heading', { name: '禾品买买' })).toBeVisible()
})

test('resets a forgotten password', async ({ page }) => {
  await open(page, '/pages/login/login')
  await tap(page, '忘记密码')
  await field(page, '手机号').fill(phone)
  await fail(page, '/web-common/phoneCaptcha/getCaptcha')
  await tap(page, '获取验证码')
  await slide(page)
  await expect(toast(page)).toHaveText('后台服务繁忙')
  await tap(page, '重新获取')
  await slide(page)
  await expect(toast(page)).toHaveText('验证码已发送,请注意查收!')
  // The failed captcha attempt must not have sent a code, so just the second one counts.
  expect(await view(page, 'codes')).toHaveLength(1)

  await field(page, '验证码').fill(await lastCode(page))
  await field(page, '新密码').fill('Xinmima#1')
  await fail(page, '/web-common/common/cust/resetPasswords')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('没有收到回复，新密码可能已经生效')
  await field(page, '验证码').fill(await lastCode(page))
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('修改密码成功')
  await expect(field(page, '手机号')).toHaveValue(phone)

  // Tries the old password, whose refusal proves the reset took effect. The number and the consent
  // stay in the form, so the new password is all that needs filling in afterwards.
  await signIn(page)
  await expect(toast(page)).toHaveText('手机号码或密码错误')
  await field(page, '密码').fill('Xinmima#1')
  await tap(page, '登录')
  await showMine(page)
  await expect(top(page)).toContainText('小禾')
})

test('is signed out by a sign-in on another phone', async ({ page, browser, world, baseURL }) => {
  await signIn(page)
  await showMine(page)

  const other = await browser.newContext({ baseURL })
  // A new context has its own storage, like a second phone, but has to join the same world;
  // otherwise its sign-in could not displace the first.
  await enterWorld(other, world, baseURL!)
  const otherPage = await other.newPage()
  await signIn(otherPage)
  await showMine(otherPage)
  await other.close()

  await page.goto('/')
  await expect(toast(page)).toHaveText('您的帐号在另一地点登录，已被迫下线！')
  // One frame means that the earlier pages were closed, and no way back to them is left under the
  // login page.
  await expect(page.locator('.frame')).toHaveCount(1)
  await onTop(page, 'pages/login/login')
})
