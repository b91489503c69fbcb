/*
 * Signs a resident in against queued network replies and reads the outcome from the store. The
 * store is shared by the tests, so each one starts with a new network and a sign-out. What
 * takeResidentIn returns and what it stores are checked apart, as the profile may fail or come
 * late.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { feedback } from '@/shell/feedback'
import { useStore } from '@/store'
import { keepSignIn, takeResidentIn } from '@/utils/account/sign-in'
import { newNetwork, reply } from '#unit/network.ts'
import { garden, login, profile } from '#unit/resident.ts'

const store = useStore()

beforeEach(() => {
  newNetwork()
  store.logoutClear()
})

test('whoever is signed in without the profile is known by the estate\'s record', async () => {
  reply('', 500)
  expect(await takeResidentIn(login, '+852')).toBeUndefined()
  expect(store).toMatchObject({ accessToken: 'new', person: '61234567', userInfo: { cust_id: 7, phone: '61234567', areaCode: '+852', newCust: '1', project: garden } })
  expect(feedback.toast).toBe('当前登录用户过多排队中，请稍后再试')
})

test('the estate\'s record keeps its own number, by which points and doors go', async () => {
  // The record's contact becomes userInfo.phone, while project.contact stays that of the estate.
  reply({ ...profile, datumList: [{ cust_id: 7, contact: '69999999' }] })
  await takeResidentIn(login, '+852')
  expect(store).toMatchObject({ userInfo: { phone: '69999999' }, project: { contact: garden.contact } })
})

test('a late profile is not taken for that of whoever has signed in meanwhile', async () => {
  reply(profile)
  // Not awaited yet, so that the sign-out and the other token come before the profile is dealt
  // with.
  const late = takeResidentIn(login, '+86')
  store.logoutClear()
  store.setAccessToken('other')
  await late
  expect(store.userInfo.phone).toBeUndefined()
})

test.each(['null', '[]', undefined])('with the estates %j somebody is signed in, and has a profile but no estate', async user => {
  reply(profile)
  expect(await takeResidentIn({ ...login, user }, '+86')).toEqual([])
  // The wait allows for a profile that is stored only after the empty list has been returned.
  await vi.waitFor(() => expect(store).toMatchObject({ accessToken: 'new', project: {}, userInfo: { phone: '61234567' } }))
})

test('a sign-in keeps the menu that the tabs below the login page show', () => {
  const menu = [{ privilegeId: 1, privilegeName: '我的', privilegeCode: 'tab_mine' }]
  store.setMenuList(menu)
  keepSignIn({ result_code: '1000', token: 'new' })
  expect(store.menuList).toEqual(menu)
})
