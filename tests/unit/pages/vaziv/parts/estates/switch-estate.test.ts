import { beforeEach, expect, test } from 'vitest'
import { makeDefault } from '@/pages/vaziv/parts/estates/switch-estate'
import { LivePage } from '@/shell/live-page'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import { takeResidentIn } from '@/utils/account/sign-in'
import { newNetwork, reply } from '#unit/network.ts'
import { login, profile } from '#unit/resident.ts'

const store = useStore()

beforeEach(() => {
  newNetwork()
  store.logoutClear()
})

test('another estate takes nothing over from the former one', async () => {
  reply(profile)
  await takeResidentIn(login, '+86')
  storage.set('doors_info_by_service', [{ door_id: 1 }])
  reply({ state: '1000' })
  expect(await makeDefault({ service_id: 562, cust_id: 8 })).toBe(true)
  expect(store.project).toEqual({ service_id: 562, cust_id: 8 })
  expect(store.userInfo).toMatchObject({ phone: '61234567', cust_id: 8, project: store.project })
  expect(storage.get('doors_info_by_service')).toBe('')
})

test('whose profile has never come is known by the record of the first estate', async () => {
  store.setAccessToken('new')
  reply({ state: '1000' })
  await makeDefault({ service_id: 562, contact: '61234567' })
  expect(store.userInfo.phone).toBe('61234567')
})

test.each([
  ['nobody', { token: '', phone: '', ended: false }, false],
  ['somebody else', { token: 'other', phone: '2', ended: false }, false],
  ['the same person', { token: 'again', phone: '1', ended: false }, true],
  ['the same person, elsewhere in the app,', { token: 'again', phone: '1', ended: true }, false],
])('a late estate is taken over only by whoever waits for it: now %s is signed in', async (_, { token, phone, ended }, taken) => {
  const page = new LivePage('pages/vaziv/choose_project', {}, { title: '' })
  store.setAccessToken('first')
  store.setUserInfo({ phone: '1' })
  reply({ state: '1000' })
  const choice = makeDefault({ service_id: 562 }, page)
  page.ended = ended
  store.logoutClear()
  store.setAccessToken(token)
  store.setUserInfo({ phone })
  expect(await choice).toBe(taken)
  expect(store.project).toEqual(taken ? { service_id: 562 } : {})
})
