/*
 * Covers the staff's sign-in: the account and password form, what it sends and stores, and where
 * it leads afterwards. `openForm` fills the store before the app starts, and `signIn` fills in the
 * form and submits it without checking the result, so that a refusal can be tested as well. The
 * sign-in leads to the staff's tabs, back to the page that asked for it, or, for a change of
 * accounts, to the closing of the window. The server's log and the store under the app's name tell
 * whether it really took place.
 */
import type { Page } from '@playwright/test'
import { changeReply, expect, lastRequest, onTop, people, sent, stored, tap, test, toast, top } from './app'

const LOGIN = '/web-common/common/staff/login'

async function openForm(page: Page, kept: Record<string, string> = {}) {
  // Runs before the app's own code, which therefore finds the values at its first look. It would
  // run again on each later load and put them back.
  await page.addInitScript(values => {
    for (const [key, value] of Object.entries(values)) localStorage.setItem(`app.manager.${key}`, JSON.stringify(value))
  }, kept)
  await page.goto('/?app=manager&alone&open=/pages/login/login')
}

async function signIn(page: Page, password = 'Heling#2024') {
  await top(page).getByRole('textbox', { name: '账号' }).fill(people.steward)
  await top(page).getByRole('textbox', { name: '密码' }).fill(password)
  await tap(page, '登录')
}

test('staff sign in with account and password and reach their tabs', async ({ page }) => {
  await openForm(page)
  await signIn(page, 'wrong')
  await expect(toast(page)).toHaveText('账号或密码错误')

  await signIn(page)
  await onTop(page, '/pages/manager/home')
  // The last request, because the refused attempt with the wrong password came before it.
  expect((await lastRequest(page, LOGIN)).body).toEqual({
    system_user_code: 'steward', password: '***', deviceType: 14, device_id: 'demo'.repeat(11),
    remark: '{"app_version":"3.7.1","mobile_version":"Demo->Phone","os_version":"11","package_name":"com.example.staff"}',
    versions_name: '3.7.1', versions_num: '40', weComUserId: 'chat-steward',
  })
  expect(await stored(page, 'userid', 'manager')).toBe('steward')
  expect(await stored(page, 'weComuserId', 'manager')).toBe('chat-steward')
  expect(await stored(page, 'project', 'manager')).toMatchObject({ service_id: 561 })
})

test('an account without estates is not signed in', async ({ page }) => {
  // Account and password are right, but no estate comes with them. The app must refuse by itself,
  // and the null message makes it use its own text.
  await changeReply(page, LOGIN, reply => ({ ...reply, services: [], result_msg: null }))
  await openForm(page)
  await signIn(page)
  await expect(toast(page)).toHaveText('该帐号权限配置异常')
  // The reply did arrive, so its token must not have been stored before the estates were looked
  // at.
  expect(await stored(page, 'accessToken', 'manager')).toBeNull()
})

test('a page of the chat client that asked for the sign-in opens again', async ({ page }) => {
  // The stored address of the page that was interrupted; it goes before the home tab as the
  // target.
  await openForm(page, { localdz: '/pages/common/select_person' })
  await expect(top(page).getByPlaceholder('禾邻管家账号')).toBeVisible()
  await signIn(page)
  await onTop(page, '/pages/common/select_person')
  // The link between the chat's user and the staff account is reported with the number of the
  // estate, not with the text that other requests carry.
  expect((await lastRequest(page, '/addRecord')).body)
    .toEqual({ serviceId: 561, weComUserId: 'chat-steward', unSystemUserCode: 'steward', unSystemUserId: 9001, delFlag: '0' })
})

test('a change of accounts closes the chat client’s window', async ({ page }) => {
  // Installed before the page loads, so the delay before the window closes runs on this clock and
  // needs no real waiting.
  await page.clock.install()
  await page.goto('/tq-vaziv/?app=manager#/pages/login/login?qw')
  await signIn(page)
  await expect(toast(page)).toHaveText('切换成功')
  await page.clock.runFor(2000)
  // The request to close goes out exactly once, and the login page stays on top instead of the
  // tabs.
  await expect.poll(() => sent(page, 'closeChatWindow')).toHaveLength(1)
  await onTop(page, '/pages/login/login')
})
