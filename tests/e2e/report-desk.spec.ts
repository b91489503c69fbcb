/*
 * Checks the report desk as owner, as steward and as someone told to sign in first, then a page of
 * incentives that can be narrowed to a span of months. The tests tap their way through, then
 * compare what stands on top with the request bodies sent, so a surplus or missing request fails
 * too. Links from the desk open in a webview, and their path and parameters are read from that
 * route's query.
 */
import type { Page } from '@playwright/test'
import { answer, bodies, button, expect, fail, inside, onTop, open, people, queryOnTop, tap, test, toast, top } from './app'

const desk = '/page_report_desk/desk_list'
const notice = (page: Page) => top(page).getByText('一年一度的岗位胜任度测评工作开始啦')
/**
 * Shared by the expected managerList bodies of both roles: the owner's adds `cust_id`, the
 * steward's `userType`.
 */
const asked = { token: '***#21', service_id: '561', method: 'managerList' }

async function linkOnTop(page: Page) {
  // The webview route has to be on top first, or the query read next could still belong to the
  // page below.
  await onTop(page, 'pages/common/pv_webview')
  const { pathname, searchParams } = new URL((await queryOnTop(page)).url)
  return [pathname, Object.fromEntries(searchParams)]
}

test('a resident reads the report and a post, and closes the notice', async ({ page }) => {
  await open(page, '/pages/vaziv/property', people.owner)
  await button(page, '管理人报告台').click()
  await expect(notice(page)).toBeInViewport()
  expect(await bodies(page, '/managerList')).toEqual([{ ...asked, cust_id: '20001' }])
  await expect(button(page, '秩序主管').locator('.holder img')).toHaveAttribute('src', /headportrait/)
  await expect(button(page, '环境主管').locator('.holder img')).toHaveCount(0)
  await tap(page, '关闭提示')

  await tap(page, '查看')
  expect(await linkOnTop(page)).toEqual(['/older-web/annualReport', { reportId: '5611' }])
  await tap(page, '关闭')
  await button(page, '客户服务主管').click()
  expect(await linkOnTop(page)).toEqual([
    '/older-web/jobContent', { id: '1', name: '客户服务主管', relationid: '5611', cust_id: '20001', staff_name: '何嘉宁', systemUserId: '' },
  ])
  await expect(inside(page).getByText('岗位职责')).toBeVisible()
  await tap(page, '关闭')
  await onTop(page, desk)
  // Once closed, the notice stays away while the desk remains open under other pages. Entering the
  // desk anew brings it back.
  await expect(notice(page)).toHaveCount(0)

  await tap(page, '返回')
  await button(page, '管理人报告台').last().click()
  await expect(notice(page)).toBeVisible()
})

test('staff get no notice, and an estate without a report shows none', async ({ page }) => {
  await open(page, '/pages/manager/home', people.steward)
  await tap(page, '管理人报告台')
  await expect(button(page, '查看')).toBeVisible()
  await expect(notice(page)).toHaveCount(0)
  expect(await bodies(page, '/managerList')).toEqual([{ ...asked, userType: '2' }])
  await tap(page, '查看')
  expect(await linkOnTop(page)).toEqual(['/older-web/annualReport', { reportId: '5611', userType: 'staff' }])

  await open(page, `${desk}?service_id=562`, people.owner)
  // The four entries are awaited first, because the negative check after them would also pass on a
  // page that is still empty.
  await expect(button(page, '欢迎查阅')).toHaveCount(4)
  await expect(top(page)).not.toContainText(/工作报告|一年一度/)
})

// The refusal is prepared for both rows, but in the second the page must stop before asking, so
// the request count stays 0.
for (const [who, words, requests] of [[people.owner, '报告台维护中', 1], ['', '请先登录', 0]] as const) {
  test(`"${words}" leads out of the report desk`, async ({ page }) => {
    await answer(page, '/managerList', { resultType: 'E', resultMessage: '报告台维护中' })
    await open(page, desk, who)
    await expect(page.getByText('温馨提示')).toBeVisible()
    await expect(page.getByText(words)).toBeVisible()
    await page.getByRole('button', { name: '确定' }).click()
    await expect(top(page)).not.toHaveAttribute('data-route', desk.slice(1))
    expect(await bodies(page, '/managerList')).toHaveLength(requests)
  })
}

test('incentives follow the chosen months, and stay with them after a failure', async ({ page }) => {
  const info = '/queryEmployeeMotivationInfo'
  const period = button(page, / ~ /)
  const total = top(page).locator('.total dd')
  async function turn(box: string, ...options: string[]) {
    await top(page).getByRole('dialog').getByRole('button', { name: box }).click()
    for (const option of options) await tap(page, option)
  }

  await page.clock.setFixedTime(new Date(2025, 1, 10))
  await open(page, '/page_stimulate/employeeMotivation', people.steward)
  await expect(period).toHaveText('开始时间 ~ 结束时间')
  await expect(total).not.toHaveText('0元')
  // `textContent` doesn't wait for a loaded value, hence the check for something other than 0元
  // before it.
  const allTime = await total.textContent() ?? ''

  await period.click()
  await tap(page, '确定')
  await expect(toast(page)).toHaveText('请选择时间')
  // March to January is refused. Afterwards only the months are tapped again, and 2024 stays
  // chosen.
  await turn('开始时间', '2024年', '03月')
  await turn('结束时间', '2024年', '01月')
  await tap(page, '确定')
  await expect(toast(page)).toHaveText('结束时间不得小于开始时间')
  await turn('开始时间', '01月')
  await turn('结束时间', '03月')
  await answer(page, info, { result: ['1200.50', 1000, null, '', 200.5] })
  await tap(page, '确定')
  await expect(period).toHaveText('2024 年 01月 ~ 2024 年 03月')
  // Five values fill nine cells: null, '' and the four absent ones show as 0元, while the text
  // '1200.50' keeps its last zero.
  await expect(top(page).locator('dd')).toHaveText(['1200.50元', '1000元', '0元', '0元', '200.5元', '0元', '0元', '0元', '0元'])

  async function reset() {
    await period.click()
    await tap(page, '重置')
    await tap(page, '确定')
  }
  await fail(page, info)
  await reset()
  await expect(toast(page)).toHaveText('网络异常，请求失败')
  await expect(period).toHaveText('2024 年 01月 ~ 2024 年 03月')
  await expect(total).toHaveText('1200.50元')
  await reset()
  await expect(period).toHaveText('开始时间 ~ 结束时间')
  await expect(total).toHaveText(allTime)

  const unbounded = { token: '***#21', startTime: '', endTime: '' }
  // In order: the opening, January to March, the failed reset and the repeated one. The two
  // refused confirmations sent nothing.
  expect(await bodies(page, info)).toEqual([unbounded, { token: '***#21', startTime: '2024-01', endTime: '2024-03' }, unbounded, unbounded])
})
