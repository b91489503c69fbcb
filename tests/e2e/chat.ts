import type { Page } from '@playwright/test'
import { openWeb, people, pretend, sent, top } from './app'

export const LOOKUP = '/getCustomerInfoByUserIdAndExternalUserid'

/** How requests name the chat with a seeded person, or with "stranger". */
export const identity = (who: string) => ({ externalUserId: `wm-${who}`, weUserAccount: 'steward', weComUserId: 'chat-steward' })

/** Opens one of the steward's tools as the client does, beside the chat with this customer. */
export async function openInChat(page: Page, address: string, who: string) {
  await pretend(page, { chatContact: `wm-${who}` })
  await openWeb(page, address, people.steward)
}

/** The messages that were sent into chats, oldest first. */
export const chatMessages = async (page: Page) => (await sent(page, 'chatMessage')).map(one => one.message)

export const popup = (page: Page) => page.getByRole('alertdialog').filter({ visible: true }).last()

/** Chooses in the searchable popup behind a row. */
export async function search(page: Page, row: string, typed: string, entry: string) {
  await top(page).getByRole('button', { name: new RegExp(`^${row}`) }).click()
  const sheet = top(page).getByRole('dialog').filter({ visible: true })
  await sheet.getByRole('searchbox').fill(typed)
  await sheet.getByRole('button', { name: entry, exact: true }).click()
  await sheet.getByRole('button', { name: '确认' }).click()
  await sheet.waitFor({ state: 'hidden' })
}

/** Chooses in the wheels behind a row: one entry for each. */
export async function pick(page: Page, row: string, ...entries: string[]) {
  await top(page).getByRole('button', { name: new RegExp(`^${row}`) }).click()
  const sheet = top(page).getByRole('dialog').filter({ visible: true })
  for (const entry of entries) await sheet.getByRole('button', { name: entry, exact: true }).dispatchEvent('click')
  await sheet.getByRole('button', { name: /^确[定认]$/ }).click()
  await sheet.waitFor({ state: 'hidden' })
}
