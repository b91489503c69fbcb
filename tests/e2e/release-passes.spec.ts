/*
 * Plays the steward's side of release passes, from the list through the detail to an approval or a
 * refusal, and once looks at the result as the resident. The tests find a pass by its title,
 * decide on it and then check the row under 已处理 and the recorded request. Much of it is about
 * replies that come late, fail or get lost, since a decision must neither be made twice nor lose
 * its reason.
 */
import type { Page } from '@playwright/test'
import {
  answer, backKey, bodies, button, changeReply, cutReply, demoQuery, expect, fail, hold, lastRequest, onTop, open, people, pretend, received, tap, test, toast, top,
} from './app'

const list = '/page_release/release_list'
const listPath = '/web-cust/mobile/staff/queryReleaseBarInfo'
const detailPath = '/web-cust/mobile/staff/queryReleaseBarInfoById'
const decisionPath = '/web-cust/mobile/staff/updateReleaseBar'
const staff = { service_id: '561', tokenObj: '***#21' }

/**
 * Rows of a tab that is out of view may still be in the page, so only the visible ones count.
 */
const rows = (page: Page) => button(page, '申请时间').filter({ visible: true })
const showHandled = (page: Page) => top(page).getByRole('tab', { name: '已处理' }).click()
const statusOf = (page: Page, title: string, status: string) => button(page, title).getByText(status, { exact: true })

test('the pending passes come ten at a time, and stay as they were after a look at one', async ({ page }) => {
  await open(page, list, people.steward)
  // Ten passes make a page. Reaching the tenth row fetches the rest from startNum 10, which gives
  // twelve.
  await rows(page).nth(9).scrollIntoViewIfNeeded()
  await expect(rows(page)).toHaveCount(12)
  // Gives the detail a status as a number, where the decisions below send it as text, and a single
  // picture.
  await changeReply(page, detailPath, reply =>
    ({ ...reply, result_msg: [{ ...reply.result_msg[0], status_cd: 2000, picture: '/public/app/images/repair/sink.png' }] }))
  await button(page, '空调外机').click()
  await expect(top(page).getByRole('img', { name: '已核实' })).toBeVisible()
  await expect(button(page, '查看图片')).toHaveCount(1)
  await expect(button(page, '展开')).toBeHidden()
  await expect(button(page, '同意放行')).toHaveCount(2)
  await page.goBack()
  // The list must not jump back to its top when the detail is closed.
  await expect(button(page, '空调外机')).toBeInViewport()
  expect((await received(page, listPath)).slice(0, 2).map(one => one.query))
    .toEqual(['0', '10'].map(startNum => ({ startNum, pageSize: '10', ...staff, status_cd: '1000' })))
})

test('a pass is approved once, and its resident sees that', async ({ page }) => {
  await open(page, list, people.steward)
  await button(page, '搬出旧家具').click()
  await tap(page, '展开阅读全文')
  await expect(button(page, '收起')).toBeVisible()
  await tap(page, '查看图片 2')
  await expect(page.getByRole('dialog', { name: '图片预览' })).toHaveText('1 / 1')
  await page.goBack()

  const release = await hold(page, decisionPath)
  await tap(page, '同意放行')
  await expect(top(page)).toContainText('您确定要对该住户进行放行吗？')
  // Together with the held reply this tries to approve twice. Coming back through the list is a
  // third attempt, which is turned away while the first is open, so one body is recorded.
  await button(page, '确定').dblclick()
  await expect(button(page, /^同意放行/)).toBeDisabled()
  await backKey(page)
  await button(page, '搬出旧家具').click()
  await tap(page, '同意放行')
  await tap(page, '确定')
  await expect(toast(page)).toHaveText('上次提交还在处理中，请稍候')
  await tap(page, '返回')
  release()
  // Arrives although the detail has been left, and the list drops the pass by itself.
  await expect(toast(page)).toHaveText('已同意放行')
  await expect(rows(page).first()).toContainText('退换双人床垫')
  await showHandled(page)
  await expect(statusOf(page, '搬出旧家具', '同意放行')).toHaveCSS('color', 'rgb(0, 186, 97)')

  // The id of the pass is not fixed, so it is read from the detail request and expected again in
  // the decision.
  const { query } = await lastRequest(page, detailPath)
  expect(query).toEqual({ release_id: expect.stringMatching(/^\d+$/), ...staff, queryArrears: 'true' })
  expect(await bodies(page, decisionPath)).toEqual([{
    release_id: query.release_id, ...staff, is_arrears: '0', status_cd: '2000',
    contact: people.owner, apply_release_name: '周雨禾', apply_release_id: '20001',
  }])

  await open(page, '/page_myService/myService', people.owner)
  await expect(top(page)).toContainText(/放行条\s*同意放行\s*搬出旧家具/)
})

test('a refusal needs a reason, which outlasts a failure', async ({ page }) => {
  await open(page, list, people.steward)
  await pretend(page, { nextSpeech: '请业主本人确认' })
  await button(page, '退换双人床垫').click()
  await tap(page, '不同意放行')
  const reason = top(page).getByRole('textbox')
  await reason.fill('  ')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('输入不通过原因')
  await tap(page, '语音输入')
  await expect(reason).toHaveValue('请业主本人确认')

  await fail(page, decisionPath)
  // After a lost reply the page asks for the detail again. That fails as well here, so the reason
  // has to survive the error view and its 点击重试.
  await fail(page, detailPath)
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  await button(page, '点击重试').click()
  await expect(reason).toHaveValue('请业主本人确认')
  // The message is a technical one, so the user gets a general text in its place.
  await answer(page, decisionPath, { result_code: '1001', result_msg: 'NullPointerException' })
  await tap(page, '提交')
  await expect.poll(() => bodies(page, decisionPath)).toHaveLength(2)
  await expect(button(page, '提交')).toBeEnabled()
  await expect(toast(page)).toHaveText('请求失败，请联系管理员！')

  await tap(page, '提交')
  await showHandled(page)
  await expect(statusOf(page, '退换双人床垫', '不同意')).toHaveCSS('color', 'rgb(252, 80, 81)')
  expect((await lastRequest(page, decisionPath)).body).toEqual({
    release_note: '请业主本人确认', release_id: expect.stringMatching(/^\d+$/), ...staff, is_arrears: '0', status_cd: '1100',
    contact: people.tenant, apply_release_name: '林可', apply_release_id: '20002',
  })
})

test('a refusal whose reply got lost is not asked for again', async ({ page }) => {
  await open(page, list, people.steward)
  await button(page, '退换双人床垫').click()
  await tap(page, '不同意放行')
  await top(page).getByRole('textbox').fill('请业主本人确认')
  // Unlike fail, this lets the server carry out the refusal and loses just the reply. The renewed
  // query finds the pass decided, so both buttons must be gone.
  await cutReply(page, decisionPath)
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('没有收到回复，已重新查询')
  await expect(button(page, '提交')).toHaveCount(0)
  await expect(button(page, '同意放行')).toHaveCount(0)
})

test('an estate without passes says so, and nobody looks without a sign-in', async ({ page }) => {
  // Goes to the address directly, because open would sign somebody in.
  await page.goto(`/${demoQuery(list)}&app=manager`)
  await expect(toast(page)).toHaveText('您的帐号在另一地点登录，已被迫下线！')
  await onTop(page, 'pages/login/login')

  await open(page, '/pages/manager/project_list', people.steward)
  await tap(page, '桐语溪园')
  await tap(page, '放行条')
  await expect(top(page).getByText('暂无数据～')).toBeVisible()
})
