/*
 * Follows the steward's review of vacant rooms from the task list through a decision to what the
 * owner sees. The lists and tabs are checked on screen, and the recorded request bodies show what
 * was asked, how often and with which staff fields. Decisions change the data that later steps
 * read, so the order within a test matters: the counts and the empty list depend on the rooms
 * passed before.
 */
import type { Page } from '@playwright/test'
import {
  bodies, button, changeReply, cutReply, demoQuery, expect, onTop, open, openAbove, people, pretend, queryOnTop, tab, tap, test, toast, top,
} from './app'

const tasks = '/page_vacant/manage_check/vacant_index'
const staff = { service_id: '561', tokenObj: '***#21' }

const rows = (page: Page) => button(page, '单元')

/**
 * Needs the task list on top with a waiting room in it. It decides on the first row, so the counts
 * shift by one per call.
 */
async function pass(page: Page) {
  await rows(page).first().click()
  await tap(page, '通过')
  await expect(top(page)).toContainText('您确定要通过吗？')
  await tap(page, '确定')
  await expect(toast(page)).toHaveText('提交成功')
}

test('tasks come in tens, and an empty entry doesn\'t end the list', async ({ page }) => {
  // `with` copies the list and puts null in second place, so 25 tasks give 24 rows.
  await changeReply(page, '/getExamineTaskList', reply => ({ ...reply, examineTaskList: reply.examineTaskList.with(1, null) }))
  await open(page, tasks, people.steward)
  // The ninth row is the last of the first ten entries, one being empty, and reaching it loads
  // more.
  await rows(page).nth(8).scrollIntoViewIfNeeded()
  await rows(page).nth(17).scrollIntoViewIfNeeded()
  await expect(top(page).getByRole('tabpanel', { name: '待处理' }).getByRole('button')).toHaveCount(24)
  await expect(top(page).getByText('-没有更多了-')).toBeAttached()
  // The list is asked for from the start each time with a larger size. Thirty exceeds the 25
  // tasks, which ends it.
  expect(await bodies(page, '/getExamineTaskList')).toEqual([10, 20, 30].map(pageSize => ({ ...staff, startNum: 0, pageSize, type: '0' })))
})

test('an application is rejected, a lost reply leads to the list, and its owner sees the rejection', async ({ page }) => {
  await open(page, tasks, people.steward)
  await button(page, '1幢1单元101 周雨禾').click()
  expect(await queryOnTop(page)).toEqual({ id: '1', rel_type: '1', type: '0', from: '0' })
  await expect(top(page)).toContainText(/业主姓名周雨禾.*委托人姓名宋明远.*应收物管费金额（元）1503.60/s)
  await tap(page, '驳回')
  await top(page).getByRole('textbox').fill('水电表仍有读数变化。')
  await expect(top(page).getByText('10/990')).toBeVisible()
  await tap(page, '关闭')
  // Closing the sheet keeps the text, and speech is added after it.
  await tap(page, '驳回')
  await pretend(page, { nextSpeech: '请核实' })
  await tap(page, '语音输入')
  await expect(top(page).getByRole('textbox')).toHaveValue('水电表仍有读数变化。请核实')
  // The server still carries out the decision and just the reply is lost, which is why the room
  // shows up as rejected afterwards.
  await cutReply(page, '/decideVacancy')
  await tap(page, '提交')
  await expect(toast(page)).toHaveText('没有收到回复，请先核对，以免重复')
  await onTop(page, tasks)
  await expect(button(page, '1幢1单元101 周雨禾')).toBeHidden()
  await tab(page, '已处理').click()
  await expect(button(page, '1幢1单元101 周雨禾').getByText('已驳回')).toHaveCSS('color', 'rgb(252, 80, 81)')
  await button(page, '1幢1单元101 周雨禾').click()
  await expect(top(page)).toContainText('业主姓名')
  await expect(button(page, '驳回')).toHaveCount(0)
  const decision = { ...staff, room_apply_id: '1', oper_type: '2', reason: '水电表仍有读数变化。请核实' }
  // A single body proves that the lost reply didn't make the app send the decision twice.
  expect(await bodies(page, '/decideVacancy')).toEqual([decision])

  await open(page, '/page_myService/myService', people.owner)
  await expect(top(page)).toContainText(/空置房申请\s*已驳回\s*空置房减免申请：云杉里1幢1单元101/)
})

test('whoever leads stewards gets to their list', async ({ page }) => {
  await open(page, `${tasks}?index=1`, people.steward)
  await tap(page, '管家清单')
  // The `#` of the token must travel as `%23`, or the address would end there: `#21` becomes
  // `%2321`.
  expect((await queryOnTop(page)).url).toMatch(/\/older-web\/stewardLists\?service_id=561&from=1&tokenObj=[^&]+%2321$/)
  expect(await bodies(page, '/checkRoleCommonMethod')).toEqual([{ tokenObj: staff.tokenObj }])
})

test('the tabs count the tasks, and the last decision empties the first', async ({ page }) => {
  await page.goto(`/${demoQuery('', people.steward)}`)
  await tap(page, '空置清单')
  // The name '处理' is part of both tab names, so one locator checks the pair.
  await expect(tab(page, '处理')).toHaveText(['待处理25', '已处理8'])
  await pass(page)
  await expect(tab(page, '处理')).toHaveText(['待处理24', '已处理9'])
  await tab(page, '已处理').click()
  await expect(rows(page).first().getByText('审核通过')).toHaveCSS('color', 'rgb(0, 186, 97)')

  // Another project, where passing one task leaves nothing waiting.
  await open(page, '/pages/manager/project_list', people.steward)
  await tap(page, '澄塘雅苑')
  await onTop(page, 'pages/manager/home')
  await openAbove(page, tasks)
  await pass(page)
  await expect(top(page).getByText('暂无数据～')).toBeVisible()
})
