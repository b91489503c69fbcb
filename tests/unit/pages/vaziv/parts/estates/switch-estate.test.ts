/*
 * Runs sign-in and a change of estate against a replaced network and the shared store. Each test
 * sets the server's reply before the request that needs it, then looks at what the store and the
 * storage hold.
 */
import { beforeEach, expect, test } from 'vitest'
import { makeDefault } from '@/pages/vaziv/parts/estates/switch-estate'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import { moveToEstate, takeResidentIn } from '@/utils/account/sign-in'
import { newNetwork, reply } from '#unit/network.ts'
import { login, profile } from '#unit/resident.ts'

const store = useStore()

// The store is one object for all tests here, so it is emptied before each.
beforeEach(() => {
  newNetwork()
  store.logoutClear()
})

test('another estate takes nothing over from the former one', async () => {
  reply(profile)
  await takeResidentIn(login, '+86')
  storage.set('doors_info_by_service', [{ door_id: 1 }])
  moveToEstate({ service_id: 562, cust_id: 8 })
  expect(store.project).toEqual({ service_id: 562, cust_id: 8 })
  expect(store.userInfo).toMatchObject({ phone: '61234567', cust_id: 8, project: store.project })
  expect(storage.get('doors_info_by_service')).toBe('')
})

// After the sign-out above `userInfo` holds no phone, so the one expected here can only come from
// the estate's `contact`.
test('whose profile has never come is known by the record of the first estate', () => {
  store.setAccessToken('new')
  moveToEstate({ service_id: 562, contact: '61234567' })
  expect(store.userInfo.phone).toBe('61234567')
})

test.each([
  ['nobody', { token: '', phone: '' }, false],
  ['somebody else', { token: 'other', phone: '2' }, false],
  ['the same person', { token: 'again', phone: '1' }, true],
])('a late yes to another estate counts only for whoever has chosen it: now %s is signed in', async (_, { token, phone }, taken) => {
  store.setAccessToken('first')
  store.setUserInfo({ phone: '1' })
  reply({ state: '1000' })
  // Not awaited yet, so the sign-in changes while the reply is under way. The phone decides, not
  // the token: '1' with the new token 'again' is still the same person.
  const choice = makeDefault({ service_id: 562 })
  store.logoutClear()
  store.setAccessToken(token)
  store.setUserInfo({ phone })
  expect(Boolean(await choice)).toBe(taken)
})
