/*
 * Holds back the answer to an account deletion, to show that it ends only the sign-in that asked
 * for it.
 */
import { expect, test } from 'vitest'
import { useAccountDeletion } from '@/pages/base_info/parts/account-deletion'
import { useStore } from '@/store'
import { onPage } from '#unit/in-page.ts'
import { newNetwork, slowReply } from '#unit/network.ts'

test.each([['old', ''], ['new', 'new']])('a deletion answered to the sign-in "%s" leaves "%s"', async (token, left) => {
  newNetwork()
  const store = useStore()
  store.setAccessToken('old')
  store.setUserInfo({ phone: '13800000001' })
  const answer = slowReply()
  const deleted = onPage(() => useAccountDeletion('')).deleteAccount('1234')
  // The token decides, not the phone number: "old" is still the asking sign-in and is emptied,
  // "new" is another and stays.
  store.setAccessToken(token) // the same number may have a new account by then
  answer({ statu: 'success' })
  await deleted
  expect(store.accessToken).toBe(left)
})
