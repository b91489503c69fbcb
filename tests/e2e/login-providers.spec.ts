/*
 * Signs in by proofs other than a typed password or SMS code on the main login page: a WeChat or
 * Apple account, the carrier, or a campaign's link. It also covers the mini program's own form and
 * the guide page. A test sets up how the phone answers (pretend) or how the server answers
 * (answer, fail) before the step that asks, which for the carrier means before the page opens.
 * Outcomes are read from the toast, the page on top, the stored userInfo and the request bodies
 * recorded per path. Because those bodies accumulate, a list of one entry also proves that earlier
 * taps sent nothing.
 */
import type { Page } from '@playwright/test'
import { lastCode } from './account-forms'
import {
  answer, bodies, button, expect, fail, field, inside, lastRequest, onTop, open, openWeb, people, pretend, statistics, stored, tap, tapIsRefused, test, toast, top,
} from './app'

const LOGIN = '/pages/login/login'
const HOME = '/pages/vaziv/commerce'
const stranger = '13912345678'
/**
 * Spread into the expected sign-in bodies. The iPhone variant replaces deviceType alone, so both
 * platforms are expected to send the same device_id.
 */
const phone = { deviceType: 21, device_id: 'demo-installation' }
const iPhone = { ...phone, deviceType: 31 }

/**
 * A click toggles the box, so call this once per freshly opened login page; a second call would
 * take the consent back.
 */
const agree = (page: Page) => top(page).getByRole('checkbox').click()

/**
 * A row holds whatever differs between the two providers. type also builds names: the pretend
 * option `${type}Answer` and the binding field `${type}Sign`. way is what statistics must report,
 * and for Apple it differs from the button's name.
 */
const providers = [
  { name: '微信登录', way: '微信登录', type: 'wechat', path: '/loginByWechat', proof: { code: `demo:${stranger}` }, untick: '请您阅读并同意服务协议及隐私政策', refused: '微信授权失败, 您可尝试短信验证码登录' },
  { name: '通过Apple登录', way: '苹果授权登录', type: 'apple', path: '/loginByApple', proof: { identityToken: `demo:${stranger}`, userId: stranger }, untick: '请您阅读并同意底部服务协议及隐私政策', refused: '苹果授权失败, 您可尝试短信验证码登录' },
]

for (const { name, way, type, path, proof, untick, refused } of providers) {
  test(`${type}: a new account binds a phone, and signs in at once from then on`, async ({ page }) => {
    // Both rows need ios: the Apple button is absent without it, as the next test checks, and the
    // bodies below expect deviceType 31. The refusal is in place before the first tap that gets as
    // far as asking the provider.
    await pretend(page, { platform: 'ios', phoneHolder: stranger, [`${type}Answer`]: 'refuse' })
    await open(page, LOGIN)
    await tap(page, name)
    await expect(toast(page)).toHaveText(untick)
    await agree(page)
    await tap(page, name)
    await expect(toast(page)).toHaveText(refused)

    // Changes the answer alone. The platform and phoneHolder set above have to stay in force,
    // since the body below still carries the stranger's number and deviceType 31.
    await pretend(page, { [`${type}Answer`]: 'agree' })
    await tap(page, name)
    await onTop(page, '/pages/login/bind_phone')
    // One body for three taps: neither the tap without consent nor the one the provider refused
    // reached the server.
    expect(await bodies(page, path)).toEqual([{ ...proof, ...iPhone }])

    await field(page, '手机号').fill(people.tenant)
    await tap(page, '获取验证码')
    await expect(toast(page)).toHaveText('验证码已发送，请注意查收！')
    expect(await bodies(page, '/getSecret')).toEqual([{ phoneNumber: people.tenant, areaCode: '+86', loginPageFlag: 1 }])
    const authCode = await lastCode(page)
    await field(page, '验证码').fill(authCode)
    // The three clicks run in one browser task, so no reply can arrive between them. The page has
    // to drop the second and third by itself, otherwise the binding below would be recorded more
    // than once.
    await button(page, '绑定并登录').evaluate((one: HTMLElement) => [1, 2, 3].forEach(() => one.click()))
    await onTop(page, HOME)
    // The sign has to arrive with its closing +/== intact. These characters have a meaning of
    // their own in a URL, so a sign passed on through an address without encoding would fail here.
    expect(await bodies(page, '/loginBinding'))
      .toEqual([{ [`${type}Sign`]: expect.stringMatching(/\+\/==$/), phoneNumber: people.tenant, authCode, ...iPhone }])
    expect(await statistics(page, 'Um_Event_LoginSuc')).toEqual([{ Um_Key_UserID: people.tenant, Um_Key_LoginType: way }])

    // The second round goes straight home without the binding page. The proof still names the
    // stranger, but the account found is the tenant's, to which it was bound above.
    await open(page, LOGIN)
    await agree(page)
    await tap(page, name)
    await onTop(page, HOME)
    expect(await stored(page, 'userInfo')).toMatchObject({ phone: people.tenant })
  })
}

test('a refused binding stays; who has no estate chooses an identity', async ({ page }) => {
  await answer(page, '/loginBinding', { result_code: '1001' })
  await pretend(page, { phoneHolder: stranger })
  await open(page, LOGIN)
  await expect(button(page, 'Apple')).toHaveCount(0)
  await agree(page)
  await tap(page, '微信登录')
  await tap(page, '绑定并登录')
  await expect(toast(page)).toHaveText('服务异常')
  expect(await statistics(page, 'Um_Event_LoginFailed')).toEqual([{ Um_Key_Reasons: '服务异常' }])

  await field(page, '手机号').fill(stranger)
  await tap(page, '获取验证码')
  await expect(top(page).getByRole('timer')).toBeVisible()
  await field(page, '验证码').fill(await lastCode(page))
  // Set before the tap, because the profile is requested as soon as the binding succeeds. The
  // binding goes through and the profile fails, which leaves the sign-in half done.
  await fail(page, '/qry_cust_info')
  await tap(page, '绑定并登录')
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  await tap(page, '绑定并登录') // the code is spent: this goes on without it
  await onTop(page, '/page_house/select_identity')
  // Two bodies for three taps: the refused binding and the successful one. The last tap resumed at
  // the profile.
  expect(await bodies(page, '/loginBinding')).toHaveLength(2)
})

test('the carrier signs in as the page opens, and leads back to the campaign that asked', async ({ page, baseURL }) => {
  await pretend(page, { carrierAnswer: 'refuse', apps: [] })
  await open(page, LOGIN)
  // Nothing has been tapped yet: the login page asks the carrier by itself as it opens. A refusal
  // leaves the ordinary form in place.
  await expect(toast(page)).toHaveText('天翼授权失败，您可以尝试使用短信登录')
  await expect(button(page, '微信登录')).toHaveCount(0)

  await pretend(page, { carrierAnswer: 'agree' })
  await page.evaluate(address => window.standins!.open(address), `${LOGIN}?goPage=1&pageType=activity&pageUrl=${baseURL}/yhxy`)
  // The page asked for in pageUrl is embedded with the sign-in appended. The address had no query,
  // so /yhxy becomes /yhxy?accessToken=…&serviceId=561.
  await expect(top(page).locator('iframe')).toHaveAttribute('src', /\/yhxy\?accessToken=\w+&serviceId=561$/)
  expect(await bodies(page, '/loginByTelecomCloud')).toEqual([{ telecomUserId: people.owner, telecomToken: `demo:${people.owner}`, ...phone }])
})

test('a carrier result in the query that the server refuses gives way to the form', async ({ page }) => {
  await open(page, `${LOGIN}?userId=7&token=stale`)
  await expect(toast(page)).toHaveText('授权已失效，请重试')
  await expect(field(page, '手机号')).toBeVisible()
})

test('no link signs its reader in as its sender', async ({ page }) => {
  // Goes to the address directly, as a followed link would. No page is found there, and the token
  // in the query must not be sent on.
  await page.goto(`/tq-vaziv/#${LOGIN}?qw&token=demo:${people.tenant}&userId=1`)
  await expect(page.getByRole('main')).toContainText('没有这个页面')
  expect(await bodies(page, '/loginByTelecomCloud')).toEqual([])

  // A campaign's link carries a sign-in, but for itself alone.
  await openWeb(page, '/page_activity_topic/activity0418', people.tenant)
  // Waits until the campaign's sign-in has really been used; without this the check below could
  // pass simply because nobody was signed in yet.
  await lastRequest(page, '/qry_cust_info')
  // A change of the hash alone would not reload the document. The detour through about:blank makes
  // the next visit a fresh start, with nothing left in memory.
  await page.goto('about:blank')
  await page.goto('/tq-vaziv/#/page_repair/vaziv/repair_detail?id=1')
  await onTop(page, LOGIN)
})

test('the carrier’s web page comes from our own server, and signs in', async ({ page, baseURL }) => {
  await open(page, '/pages/login/login_tyy?baseURL=https://evil.example')
  await expect(top(page).locator('iframe')).toHaveAttribute('src', `${baseURL}/tq-vaziv/#/pages/login/login_tyy_h5`)
  // This message comes from the page itself, not from the iframe, and names another number. The
  // single body below, with the owner's token, shows that it was ignored.
  await page.evaluate(() => postMessage({ data: { status: 'success', token: 'demo:13800000002' } }, '*'))
  await inside(page).getByRole('button', { name: '本机号码一键登录' }).click()
  await onTop(page, HOME)
  expect(await bodies(page, '/loginByTelecomCloud'))
    .toEqual([{ telecomUserId: people.owner, telecomUserInfomation: 'demo-information', telecomToken: `demo:${people.owner}`, ...phone }])
})

test('the carrier’s web page: an error leads back, an unknown number gets a blank record', async ({ page }) => {
  // The clock has to be installed before the page sets its timer. runFor then passes the two
  // seconds that the error stays on show before the page leaves for home.
  await page.clock.install()
  await pretend(page, { carrierAnswer: 'refuse', phoneHolder: stranger })
  await open(page, '/pages/login/login_tyy')
  await inside(page).getByRole('button').click()
  await expect(toast(page)).toHaveText('运营商未能确认本机号码')
  await page.clock.runFor(2000)
  await onTop(page, HOME)

  await pretend(page, { carrierAnswer: 'agree' })
  await open(page, '/pages/login/login_tyy')
  await inside(page).getByRole('button').click()
  // Polled because the record is written some time after the click. It is filled with blanks on
  // the phone, and the check after it shows that the server was not asked for a profile.
  await expect.poll(() => stored(page, 'userInfo')).toMatchObject({ phone: '', areaCode: '+86', newCust: '1', project: { service_id: 0 } })
  expect(await bodies(page, '/qry_cust_info')).toEqual([])
})

test('the stand-alone carrier page answers the page that embeds it', async ({ page }) => {
  await page.goto('/yhxy')
  await page.evaluate(() => {
    // Copies the message into the title, where toHaveTitle can wait for it; the message may arrive
    // at any moment after the click.
    addEventListener('message', ({ data }) => (document.title = JSON.stringify(data)))
    document.body.innerHTML = '<iframe src="/hybrid/html/tyy/tyy_login.html" height="700"></iframe>'
  })
  await page.frameLocator('iframe').getByRole('button').click()
  await expect(page).toHaveTitle(/^\{"type":"loginTyy","data":\{"res":\{"token":/)
})

test('the mini program’s form signs in by password and by code', async ({ page }) => {
  const form = `/?app=wx&open=${LOGIN}`
  await page.goto(form)
  await field(page, '手机号').fill(people.owner)
  await tap(page, '账号密码登录')
  await field(page, '密码').fill('Heling#2024')
  await tap(page, '登录')
  await onTop(page, HOME)
  expect((await lastRequest(page, '/cust/login')).body).toEqual({ phoneNumber: people.owner, password: '***', ...phone, deviceType: 2 })

  await page.goto(form)
  await tapIsRefused(page, '获取验证码', '请输入手机号')
  await field(page, '手机号').fill(people.tenant)
  await tap(page, '获取验证码')
  await expect(button(page, /重新发送（\d+S）/)).toBeDisabled()
  await field(page, '验证码').fill(await lastCode(page))
  // No tap on the login button comes before this: filling in the code is enough to send the form.
  await onTop(page, HOME)
  expect(await bodies(page, '/getSecret')).toEqual([{ phoneNumber: people.tenant, areaCode: '+86' }])
  expect(await stored(page, 'userInfo', 'wx')).toMatchObject({ phone: people.tenant })
})

test('the guide offers its button on the last picture and notes the version', async ({ page }) => {
  await open(page, '/pages/guide_page/guide_page')
  await expect(button(page, '跳过')).toBeVisible()
  const swipe = await page.context().newCDPSession(page)
  // Repeats the whole swipe until the button shows, so the test needs to know neither the number
  // of pictures nor whether one swipe was lost to an animation.
  await expect(async () => {
    // The x of 0 marks the end of the touch: it becomes an empty list of points, which the
    // DevTools protocol requires for touchEnd.
    for (const [type, x] of [['touchStart', 330], ['touchMove', 280], ['touchMove', 40], ['touchEnd', 0]] as const)
      await swipe.send('Input.dispatchTouchEvent', { type, touchPoints: x ? [{ x, y: 400 }] : [] })
    await expect(button(page, '立即体验')).toBeVisible({ timeout: 200 })
  }).toPass({ intervals: [100] })
  await tap(page, '立即体验')
  await onTop(page, HOME)
  expect(await stored(page, 'launchVersion')).toMatch(/^\d+\.\d+/)
})
