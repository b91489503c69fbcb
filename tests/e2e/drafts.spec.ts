import type { Page } from '@playwright/test'
import { answer, backKey, button, expect, field, hold, onTop, open, openAbove, people, tap, test, top } from './app'
import { signIn } from './account-forms'
import { choosePictures } from './files'

const repair = '/page_repair/vaziv/repair_add'
const problem = (page: Page) => top(page).getByLabel('问题详情')
const photos = (page: Page) => top(page).locator('.tile.done')

async function openForm(page: Page, address: string) {
  await onTop(page, '/pages/vaziv/commerce')
  await openAbove(page, address)
}

test('a report that the end of the sign-in cuts short is there again for the same person, and gone once it was taken', async ({ page }) => {
  await open(page, repair, people.owner)
  await problem(page).fill('厨房水龙头关不紧')
  await choosePictures(page, 1)
  await expect(photos(page)).toHaveCount(1)
  await button(page, '云杉里1幢1单元101').click()
  await button(page, '云杉里2幢1单元302').click()
  await tap(page, '确认')
  await answer(page, '/addRepair', { code: 9900 })
  await tap(page, '提交')

  await signIn(page, people.tenant)
  await openForm(page, repair)
  await expect(problem(page)).toHaveValue('')
  await expect(photos(page)).toHaveCount(0)
  await problem(page).fill('灯不亮')
  await answer(page, '/addRepair', { code: 9900 })
  await tap(page, '提交')

  await signIn(page)
  await openForm(page, repair)
  await expect(problem(page)).toHaveValue('厨房水龙头关不紧')
  await expect(photos(page)).toHaveCount(1)
  await expect(button(page, '云杉里2幢1单元302')).toBeVisible()
  await tap(page, '提交')
  await expect(top(page)).toContainText('提交成功')
  await backKey(page)
  await expect(problem(page)).toHaveValue('厨房水龙头关不紧')
  await backKey(page)
  await openForm(page, repair)
  await expect(problem(page)).toHaveValue('')
})

test('a visit left with the back key is there again, until the reply that comes later has taken it', async ({ page }) => {
  await page.clock.install()
  const booking = '/page_visitorAppointment/addvisitor_ppointment'
  await open(page, booking, people.owner)
  await expect(button(page, '房号')).toContainText('云杉里1幢1单元101')
  await field(page, '姓名').fill('钱多多')
  await field(page, '联系方式').fill('19912345678')
  await field(page, '有效天数').fill('2')
  await backKey(page)

  await page.clock.fastForward('24:00:00') // yesterday's day is no day for a visit
  const today = await page.evaluate(() => new Date().toLocaleDateString('sv'))
  await openForm(page, booking)
  await expect(button(page, '来访时间')).toContainText(today)
  const release = await hold(page, '/visitorBespeakCust', { booked: true })
  await tap(page, '提交')
  await expect(page.getByText('提交中...')).toBeVisible()
  await page.clock.fastForward(10_000)
  await backKey(page)
  await onTop(page, '/pages/vaziv/commerce')
  release()
  await expect(top(page)).toContainText(`钱多多${today} 来访`)
  await backKey(page)
  await openForm(page, booking)
  await expect(field(page, '姓名')).toHaveValue('')
})

test('staff find the orders that they were splitting a complaint into, and nothing of them under another complaint', async ({ page }) => {
  const form = '/page_complaint/assignment?work_id='
  const notes = top(page).getByRole('textbox', { name: '补充说明' })
  await page.clock.install()
  await open(page, '/pages/manager/project_list', people.steward)
  await openAbove(page, `${form}8001`)
  await notes.fill('带梯子')
  await button(page, '预约上门时间').click()
  await tap(page, '确定')
  await tap(page, '添加工单')
  await notes.last().fill('先电话联系')
  await expect(button(page, '预约上门时间').first()).toContainText('）08:00-09:00')
  await backKey(page)

  await openAbove(page, `${form}8002`)
  await expect(notes).toHaveValue('')
  await backKey(page)
  await openAbove(page, `${form}8001`)
  await expect(notes).toHaveCount(2)
  await expect(notes.last()).toHaveValue('先电话联系')
  await expect(button(page, '预约上门时间').first()).toContainText('）08:00-09:00')
  await backKey(page)

  await page.clock.fastForward(2 * 24 * 3_600_000) // that hour has passed
  await openAbove(page, `${form}8001`)
  await expect(notes.last()).toHaveValue('先电话联系')
  await expect(button(page, '预约上门时间').first()).toContainText('请选择')
})
