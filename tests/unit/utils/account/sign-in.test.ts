import { beforeEach, expect, test, vi } from 'vitest'
import { feedback } from '@/shell/feedback'
import { useStore } from '@/store'
import { completeProfile, keepSignIn, takeResidentIn } from '@/utils/account/sign-in'
import { network, newNetwork, reply } from '#unit/network.ts'
import { garden, login, profile } from '#unit/resident.ts'

const store = useStore()

beforeEach(() => {
  newNetwork()
  store.logoutClear()
})

test('a profile that failed at the sign-in comes at the next chance, whole and once', async () => {
  reply('', 500)
  expect(await takeResidentIn(login, '+852')).toBeUndefined()
  expect([store.accessToken, store.lacksProfile, feedback.toast]).toEqual(['new', true, '当前登录用户过多排队中，请稍后再试'])
  expect(store.person, 'a draft begun now').toBe('61234567')

  reply('', 500)
  await completeProfile()
  expect(store.lacksProfile).toBe(true)

  reply(profile)
  await Promise.all([completeProfile(), completeProfile()])
  await vi.waitFor(() => expect(store.lacksProfile).toBe(false))
  expect(store.userInfo).toMatchObject({ cust_id: 7, phone: '61234567', areaCode: '+852', newCust: '1', project: garden })
  await completeProfile()
  expect(network).toHaveBeenCalledTimes(3)
})

test('pages wait once for a profile that hangs, and open at once from then on', async () => {
  reply('', 500)
  await takeResidentIn({ ...login, token: 'waiting' }, '+86')
  vi.useFakeTimers()
  network.mockReturnValue(new Promise(() => {}))
  let opened = 0
  const openPage = () => void completeProfile().then(() => opened++)
  openPage()
  await vi.advanceTimersByTimeAsync(2000)
  openPage()
  expect(opened).toBe(0)
  await vi.advanceTimersByTimeAsync(1000)
  expect(opened).toBe(2)
  openPage()
  await vi.advanceTimersByTimeAsync(0)
  expect(opened).toBe(3)
  vi.useRealTimers()
})

test('a late profile is not taken for that of whoever has signed in meanwhile', async () => {
  reply('', 500)
  await takeResidentIn(login, '+86')
  reply(profile)
  const late = completeProfile()
  store.setAccessToken('other')
  await late
  expect(store.userInfo.phone).toBeUndefined()
})

test.each(['null', '[]', undefined])('with the estates %j somebody is signed in, and has a profile but no estate', async user => {
  expect(await takeResidentIn({ ...login, user }, '+86')).toEqual([])
  reply(profile)
  await completeProfile()
  await vi.waitFor(() => expect(store.lacksProfile).toBe(false))
  expect(store).toMatchObject({ accessToken: 'new', project: {}, userInfo: { phone: '61234567' } })
})

test('whom the server has no profile for is asked about once', async () => {
  await takeResidentIn({ ...login, token: 'stranger', user: '[]' }, '+86')
  reply({ statu: 'success', datumList: [] })
  await completeProfile()
  await completeProfile()
  expect(network).toHaveBeenCalledOnce()
})

test('a sign-in keeps the menu that the tabs below the login page show', () => {
  const menu = [{ privilegeId: 1, privilegeName: '我的', privilegeCode: 'tab_mine' }]
  store.setMenuList(menu)
  keepSignIn({ result_code: '1000', token: 'new' })
  expect(store.menuList).toEqual(menu)
})
