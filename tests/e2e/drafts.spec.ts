/*
 * Follows one repair form through two sign-ins that end at the submit, with a tenant using the app
 * between the owner's two visits. That order matters: a draft kept for the phone instead of the
 * person would show up in the tenant's form.
 */
import type { Page } from '@playwright/test'
import { answer, backKey, button, expect, onTop, open, openAbove, people, tap, test, top } from './app'
import { signIn } from './account-forms'
import { choosePictures } from './files'

const repair = '/page_repair/vaziv/repair_add'
const problem = (page: Page) => top(page).getByLabel('问题详情')
const photos = (page: Page) => top(page).locator('.tile.done')

async function openForm(page: Page, address: string) {
  await onTop(page, '/pages/vaziv/commerce')
  await openAbove(page, address)
}

test('a report that the end of the sign-in cuts short is there again for the same person, once; what somebody leaves is gone', async ({ page }) => {
  await open(page, repair, people.owner)
  await problem(page).fill('厨房水龙头关不紧')
  await choosePictures(page, 1)
  await expect(photos(page)).toHaveCount(1)
  await button(page, '云杉里1幢1单元101').click()
  await button(page, '云杉里2幢1单元302').click()
  await tap(page, '确认')
  // The answer to the submit ends the sign-in, so the report isn't accepted and its text, picture
  // and chosen address have to outlast the sign-in page.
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
  await backKey(page)
  // The draft is used up once it has been restored and sent. Text left behind with the back key
  // isn't kept either, as the last lines show.
  await openForm(page, repair)
  await expect(problem(page)).toHaveValue('')
  await problem(page).fill('窗户关不上')
  await backKey(page)
  await openForm(page, repair)
  await expect(problem(page)).toHaveValue('')
})
