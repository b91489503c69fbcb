/*
 * Takes work plans through start, progress reports, return, change and acceptance, and checks both
 * what the pages show and the queries they send. Most tests enter through openPlan, which picks a
 * list, a tab and a plan, and announced closes the dialog that follows a successful step. Plans
 * keep their new state within a test, so tab counts and later queries depend on the steps before
 * them. Forced replies bring refusals, lost answers and servers that page poorly.
 */
import type { Page } from '@playwright/test'
import { answer, answerDialog, button, changeReply, control, expect, fail, hold, onTop, open, people, queryOf, received, sent, tab, tap, test, toast, top } from './app'
import { chooseFiles } from './files'
import { addPhotos, anId, firstPage, staff, uploadsEnded } from './staff-forms'

const plan = { work_plan_id: anId, ...staff }
const token = '***#21'
/**
 * For the test that leaves the clock alone: only the form of the day can be known there.
 */
const aDay = expect.stringMatching(/^\d{4}-\d\d-\d\d$/)

/**
 * Confirming leads away from the finished page, while 取消 stays on it. The tests use the latter to
 * see what a page still allows once its work is done.
 */
async function announced(page: Page, title: string, choice = '确定') {
  await page.getByRole('alertdialog', { name: title }).getByRole('button', { name: choice }).click()
}

/**
 * Loads the app page anew, also in the middle of a test, so lists and details come fresh from the
 * server. It returns once the plan's details are visible.
 */
async function openPlan(page: Page, list: string, status: string, name: string) {
  await open(page, `/page_workplan/${list}`, people.steward)
  await tab(page, status).click()
  await button(page, name).click()
  await expect(top(page).getByText('工作要求')).toBeVisible()
}

/**
 * The picker starts on the current day, so confirming it untouched is enough.
 */
async function chooseToday(page: Page) {
  await button(page, '完成时间').click()
  await tap(page, '确定')
}

test('a plan is started and reported on until its last part is handed in', async ({ page }) => {
  // Makes the finish time and the days on offer predictable.
  await page.clock.setFixedTime('2025-03-04T10:30:00+08:00')
  await openPlan(page, 'plan_list', '待处理', '消防器材')
  expect(await queryOf(page, '/wpList')).toEqual({ ...firstPage, plan_schedule_status: '1' })
  // ss has no fixed value, so only its form is checked.
  expect(await queryOf(page, '/wpApprovalList'))
    .toEqual({ newType: 'newType', wpScheduleList: 'wpScheduleList', ...plan, token, ss: expect.stringMatching(/^0\.\d+$/) })
  await tap(page, '开始')
  await announced(page, '工作计划开始实施')
  await expect(top(page).getByRole('tab')).toHaveText(['待处理2', '处理中3', '已处理2'])
  expect(await queryOf(page, '/updateWPPlanSchedule')).toEqual({ ...plan, token, work_plan_name: '消防器材全面检查', plan_schedule_status: '2' })

  await tab(page, '处理中').click()
  await button(page, '消防器材').click()
  await tap(page, '新增工作进度')
  // The empty form names one gap at a time: first the date, then, once that is chosen, the
  // description.
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('请选择完成时间')
  await button(page, '完成时间').click()
  // Later days can't be chosen: on 4 March the list ends at 04日.
  await expect(button(page, /^\d+日$/)).toHaveText(['01日', '02日', '03日', '04日'])
  await tap(page, '确定')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('请填写完成情况描述')
  await top(page).getByRole('textbox').fill('1幢已检查')
  await addPhotos(page, 3)
  // Two of the three photos remain, hence the two addresses joined by a comma in picture_url and
  // the two picture buttons below.
  await tap(page, '删除图片2')
  await tap(page, '确认')
  // The content is eight characters of one byte each, which the page shows as 8B.
  await chooseFiles(page, () => tap(page, '添加附件'), { name: '台账.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') })
  await expect(top(page).getByText('8B')).toBeVisible()
  // The report carries the addresses of the uploaded files, so it can't be complete before the
  // uploads end.
  await uploadsEnded(page)
  await fail(page, '/insertWPPlanSchedule')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  // The lost answer leaves open whether the report was stored, so a repeat needs the user's
  // consent.
  await button(page, '提交').click()
  await answerDialog(page, '再次提交')
  await announced(page, '工作进度新增成功')
  await expect(top(page).getByRole('listitem').filter({ hasText: '1幢已检查' }).getByRole('button', { name: '查看图片' })).toHaveCount(2)
  const saved = await queryOf(page, '/insertWPPlanSchedule')
  expect(saved).toEqual({
    ...plan, token, statuc_cd: '1000', finish_time: '2025-03-04', is_last_part: '0', finish_describe: '1幢已检查',
    picture_url: expect.stringMatching(/^http[^,]+,http[^,]+$/), attachment_url: expect.stringMatching(/\.pdf$/), attachment_name: '台账.pdf',
  })
  await tap(page, '附件')
  expect(await sent(page, 'openOutside')).toEqual([{ kind: 'openOutside', url: saved.attachment_url }])

  await tap(page, '新增工作进度')
  await chooseToday(page)
  // Marks this report as the last part. After it the plan takes no further entries and moves to
  // the next tab.
  await top(page).getByRole('switch').click()
  await top(page).getByRole('textbox').fill('全部检查完毕')
  await tap(page, '提交')
  await announced(page, '工作进度新增成功', '取消')
  // The form is still there after 取消, but sending it again must ask first, or the same report
  // could be stored twice.
  await tap(page, '提交')
  await answerDialog(page, '取消')
  await tap(page, '返回')
  await expect(top(page).getByRole('listitem').filter({ hasText: '最后环节' })).toContainText(/全部检查完毕.*已提交/)
  await expect(button(page, '新增工作进度')).toBeHidden()
  await tap(page, '返回')
  // The plan handed in has changed tabs: 处理中 went from 3 to 2 and 已处理 from 2 to 3.
  await expect(top(page).getByRole('tab')).toHaveText(['待处理2', '处理中2', '已处理3'])
})

test('a plan that was sent back is changed, and then accepted', async ({ page }) => {
  await openPlan(page, 'plan_all_list', '待验收', '补种')
  await answer(page, '/updateWPPlanScheduleApproval', { success: 0 })
  await tap(page, '不通过')
  await expect(toast(page)).toHaveText('提交失败')
  // A refusal with a message shows that message; the one before, with only success 0, got the
  // app's own words.
  await answer(page, '/updateWPPlanScheduleApproval', { code: 500, message: '您没有验收权限' })
  await tap(page, '通过')
  await expect(toast(page)).toHaveText('您没有验收权限')
  await tap(page, '不通过')
  await announced(page, '验收不通过', '取消')
  // The page was not left, yet a plan already judged must not be judged again.
  await expect(button(page, '通过')).toHaveCount(0)

  await openPlan(page, 'plan_list', '处理中', '补种')
  await expect(button(page, '新增工作进度')).toBeHidden()
  await top(page).getByRole('listitem').filter({ hasText: '已退回' }).getByRole('button', { name: '修改' }).click()
  await expect(top(page).getByRole('heading', { name: '工作进度修改' })).toBeVisible()
  // Keeps the reload of the entries waiting, so that the details page is seen after the save but
  // before fresh data arrives. Without this the next check could pass merely because the reload
  // was quick.
  const release = await hold(page, '/wpApprovalList')
  await tap(page, '提交')
  await announced(page, '工作进度修改成功')
  await onTop(page, 'page_workplan/plan_detail')
  await expect(button(page, '修改')).toHaveCount(0) // it would bring the old entry back
  release()
  // A change goes to the same path as a new report, but names the entry it replaces and adds
  // isChange. Fields left untouched are sent again in full.
  expect(await queryOf(page, '/insertWPPlanSchedule')).toEqual({
    ...plan, token, statuc_cd: '1000', finish_time: aDay, is_last_part: '1', finish_describe: '补种完成，共 120 株。',
    picture_url: expect.stringMatching(/^[^,]+,[^,]+,[^,]+$/), attachment_url: '', attachment_name: '', new_plan_schedule_id: anId, isChange: '0',
  })

  await openPlan(page, 'plan_all_list', '待验收', '补种')
  await tap(page, '通过')
  await announced(page, '验收通过')
  await expect(top(page).getByRole('tab')).toHaveText(['待处理3', '处理中2', '待验收1', '已完成2'])
  // The two forced refusals came earlier, so the last two requests are the real ones: '2' sends
  // the plan back to work, '4' accepts it.
  expect((await received(page, '/updateWPPlanScheduleApproval')).slice(-2).map(one => one.query))
    .toEqual(['2', '4'].map(plan_schedule_status => ({ ...plan, work_plan_name: '中心花园补种', plan_schedule_status })))

  await button(page, '电梯年检').click()
  await expect(top(page).getByText('全部通过年检')).toBeVisible()
  await expect(button(page, '通过')).toHaveCount(0)
})

test('a plan is reported on only while the server invites the next entry', async ({ page }) => {
  await openPlan(page, 'plan_list', '处理中', '楼道堆物')
  await expect(button(page, '新增工作进度')).toBeVisible()
  // Without entries there is nothing to carry the invitation, so the button must go.
  await changeReply(page, '/wpApprovalList', reply => ({ ...reply, wpScheduleList: [] }))
  await openPlan(page, 'plan_list', '处理中', '楼道堆物')
  await expect(top(page).getByText('暂无进度～')).toBeVisible()
  await expect(button(page, '新增工作进度')).toBeHidden()
})

test('the list goes on after ten plans, also where the server doesn\'t count them', async ({ page }) => {
  // Nine plans join the three already there, which makes twelve: more than the ten of one page.
  for (let count = 3; count < 12; count++) await control(page, 'plan/add')
  // The count for the open tab is missing, so the page can't learn from a total whether more plans
  // follow.
  await changeReply(page, '/wpList', reply => ({ ...reply, wpListCount: [{ plan_schedule_status_count_2: 2 }] }))
  await open(page, '/page_workplan/plan_list', people.steward)
  await button(page, '微型消防站').last().scrollIntoViewIfNeeded()
  const plans = top(page).getByRole('tabpanel', { name: '待处理' }).getByRole('button')
  await expect(plans).toHaveCount(12)

  let first: object | undefined
  // Each request gets the first reply again. The list must notice that nothing new came, stop, and
  // keep ten plans instead of adding the same ten over and over.
  await changeReply(page, '/wpList', reply => (first ??= reply)) // as a server that knows no pages
  await open(page, '/page_workplan/plan_list', people.steward)
  await plans.last().scrollIntoViewIfNeeded()
  await expect(top(page).getByText('没有更多了')).toBeVisible()
  await expect(plans).toHaveCount(10)
})

test('a refused start leads back to the list', async ({ page }) => {
  await openPlan(page, 'plan_list', '待处理', '消防器材')
  await answer(page, '/updateWPPlanSchedule', { success: 0 })
  await tap(page, '开始')
  await expect(toast(page)).toHaveText('开始处理失败')
  await onTop(page, 'page_workplan/plan_list')
})
