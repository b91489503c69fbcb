/*
 * Holds what the tests of the staff's lists and forms share: the fields that go with each request,
 * and the steps through pickers and pictures.
 */
import type { Page } from '@playwright/test'
import { button, expect, tap, top } from './app'
import { choosePictures } from './files'

// What the tests of the staff's lists and forms share.

export const staff = { service_id: '561', tokenObj: '***#21' }
export const firstPage = { startNum: '0', pageSize: '10', ...staff }
export const anId = expect.stringMatching(/^\d+$/)

/** Opens a row's picker, and takes one option from each column. */
export async function pick(page: Page, row: string, ...options: string[]) {
  await button(page, row).click()
  // Exact, since a name otherwise matches as a part too: "1" would also find "10". Without options
  // the preselected values stay.
  for (const name of options) await top(page).getByRole('dialog').getByRole('button', { name, exact: true }).click()
  await tap(page, '确定')
}

export async function chooseColleague(page: Page, row: string, name: string) {
  await button(page, row).click()
  await top(page).getByRole('radio', { name }).click()
  await tap(page, '提交')
  // The row's own button has to name the colleague, behind its label.
  await expect(button(page, new RegExp(`^${row}.*${name}`))).toBeVisible()
}

export async function addPhotos(page: Page, count: number) {
  await choosePictures(page, count)
  await expect(button(page, '删除图片')).toHaveCount(count)
}

/**
 * Passes at once if no upload has begun, so call it after the pictures are there.
 */
export const uploadsEnded = (page: Page) => expect(top(page).getByText(/压缩中|上传中\.\.\./)).toHaveCount(0)
