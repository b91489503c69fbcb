/*
 * Follows staff through their three tabs: the menu of services, the messages and their own page.
 * The menu depends on the estate, so the tests count its entries to tell whose menu is shown: 31
 * for the first estate, 12 for the other. Replies for the menu are refused, held or failed to see
 * when the stored one serves instead. Most tests start with `openHome`, already signed in as the
 * steward; the one without a sign-in goes to its address directly.
 */
import type { Page } from '@playwright/test'
import { answer, bodies, button, demoQuery, expect, fail, hold, onTop, people, tap, test, toast, top } from './app'

const menu = '/web-common/common/staff/home'
const entries = (page: Page) => top(page).getByRole('navigation', { name: '功能服务' }).getByRole('button')
const tab = (page: Page, name: string) => top(page).getByRole('navigation', { name: '标签栏' }).getByRole('button', { name })
/**
 * Decoded, so that the Chinese names in the query can be compared as they read. A frame without an
 * address gives an empty text, which fails the match.
 */
const frameAddress = async (page: Page) => decodeURIComponent(await top(page).locator('iframe').getAttribute('src') ?? '')

async function openHome(page: Page) {
  await page.goto(`/${demoQuery('', people.steward)}`)
  await onTop(page, 'pages/manager/home')
}

test('an entry opens the page of its code, its own route or its web link', async ({ page }) => {
  await openHome(page)
  await expect(entries(page)).toHaveCount(31)
  await tap(page, '放行条')
  await onTop(page, 'page_release/release_list')
  await page.goBack()
  await tap(page, '我的激励')
  await onTop(page, 'page_stimulate/employeeMotivation')
  await page.goBack()
  // The menu is longer than the screen; coming back must show the place where the entry was
  // tapped.
  await expect(button(page, '我的激励')).toBeInViewport()
  await tap(page, '员工守则')
  expect(await frameAddress(page)).toMatch(/rules\.html\?sourcePage=首页$/)
  await page.goBack()
  await tap(page, '我的同事')
  await expect(toast(page)).toHaveText('暂不支持此功能')
  // One request for the whole tour: returning to the menu doesn't ask for it again.
  expect(await bodies(page, menu)).toEqual([{ service_id: 561, token: '***', tokenObj: '***#21' }])
})

test('another estate brings its own menu, and is kept over a restart', async ({ page }) => {
  await openHome(page)
  await button(page, '云杉里').click()
  // The letters are the first sounds of the estates' names, in the order of the list, each once:
  // 云杉里 and 柚木星筑 share the Y.
  await expect(top(page).getByRole('navigation', { name: '索引' }).getByRole('button')).toHaveText(['热门', 'Y', 'C', 'T'])
  await tap(page, '澄塘雅苑')
  await expect(button(page, '选择小区')).toHaveText('澄塘雅苑')
  await expect(entries(page)).toHaveCount(12)

  // A refusal without a message of its own, so the app has to show its general one.
  await answer(page, menu, { result_code: '1001', result_msg: null })
  // While the reply is held, the estate's name can come from the store alone.
  const release = await hold(page, menu)
  await page.goto('/?app=manager&open=/pages/manager/home')
  await expect(button(page, '选择小区')).toHaveText('澄塘雅苑')
  release()
  await expect(toast(page)).toHaveText('后台服务异常')
  // The refused request must not empty the menu that was stored for this estate.
  await expect(entries(page)).toHaveCount(12)
  await button(page, '澄塘雅苑').click()
  await expect(top(page).getByRole('region').getByRole('button')).toHaveText(['云杉里', '柚木星筑', '澄塘雅苑', '桐语溪园'])

  await fail(page, menu)
  await tap(page, '云杉里')
  await expect(button(page, '点击重试')).toBeVisible()
  // The menu now belongs to another estate, so the 12 entries of the former one mustn't stand in
  // for it.
  await expect(entries(page)).toHaveCount(0)
})

test('a broken stored menu is asked for anew, and keeps nobody from signing out', async ({ page }) => {
  await openHome(page)
  await expect(entries(page)).toHaveCount(31)
  // Valid JSON and even a list, so it passes a plain parse; its entry is what can't be used.
  await page.evaluate(() => localStorage.setItem('app.manager.menuList', '[null]'))
  // With the request failing too, the retry button shows that the broken menu has been dropped and
  // not drawn.
  await fail(page, menu)
  await page.goto('/?app=manager&open=/pages/manager/home')
  await expect(button(page, '点击重试')).toBeVisible()
  await tab(page, '我的').click()
  await tap(page, '设置')
  await expect(button(page, '退出登录')).toBeVisible()
  await page.goBack()
  await tab(page, '服务').click()
  await button(page, '点击重试').click()
  await expect(entries(page)).toHaveCount(31)
})

test('the other two tabs show the task and the person, and lead on', async ({ page }) => {
  await openHome(page)
  await expect(entries(page)).toHaveCount(31)
  await tab(page, '消息').click()
  await onTop(page, 'pages/manager/message')
  await expect(top(page).getByRole('article')).toHaveText(/诉求调度.*05-23 23:00.*小区内容/)

  await tab(page, '我的').click()
  // The phone number keeps its first three and last four digits, with four asterisks between.
  await expect(top(page)).toContainText(/何嘉宁\s*139\*{4}0001/)
  // Number and label run together in a list item's text. The 31 has to agree with the entries of
  // the menu.
  await expect(top(page).getByRole('listitem')).toHaveText(['4管理小区', '31可用服务'])
  await tap(page, '设置')
  await onTop(page, 'pages/base_info/setting')
  await page.goBack()
  await tap(page, '个人信息')
  await button(page, '技能标签').click()
  await onTop(page, 'pages/manager/modify_skill')
  await tap(page, '返回')
  await tap(page, '返回')
  await tap(page, '扫码评价')
  // Both ids are expected empty; what tells the web page its origin is the name of the tab.
  expect(await frameAddress(page)).toMatch(/^http.*\/myScanEvaluate\.html\?cust_id=&service_id=&sourcePage=我的$/)
  await page.goBack()
  await tap(page, '手机开门 切换账号')
  await tap(page, '手机号码登录/注册')
  await onTop(page, 'pages/login/login')
})

test('without a sign-in no menu is asked for, and no row opens', async ({ page }) => {
  await page.goto('/?app=manager&open=/pages/manager/mine')
  // Each row is tried from the same place: confirming the question leads back to this tab, not on
  // to the login page.
  for (const row of ['我的房产', '扫码评价', '手机开门', '邀请好友', '意见反馈', '关于我们']) {
    await button(page, row).click()
    await expect(top(page)).toContainText('请先登录')
    await tap(page, '确认')
    await onTop(page, 'pages/manager/mine')
  }
  await tab(page, '服务').click()
  await expect(button(page, '登录')).toBeVisible()
  // The service tab was opened as well, and still no request went out.
  expect(await bodies(page, menu)).toEqual([])
})

test('who has signed out finds the way back to the services, also after a page of the chat', async ({ page }) => {
  await openHome(page)
  await tap(page, '维修列表')
  await expect(top(page).getByRole('tab', { name: '待派单' })).toBeVisible()
  await tap(page, '返回')
  await tab(page, '我的').click()
  await tap(page, '设置')
  await tap(page, '退出登录')
  await tap(page, '确定')

  await tap(page, '登录')
  // Leaving the login page unused must lead back to the tabs, from where the second attempt
  // starts.
  await tap(page, '返回')
  await tab(page, '我的').click()
  await tap(page, '点击登录')
  await top(page).getByRole('textbox', { name: '账号' }).fill(people.steward)
  await top(page).getByRole('textbox', { name: '密码' }).fill('Heling#2024')
  await page.keyboard.press('Enter') // it must not press the way back, which stands in the same form
  await expect(entries(page)).toHaveCount(31)
})
