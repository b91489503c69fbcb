import { beforeEach, expect, test, vi } from 'vitest'
import { makeDefault } from '@/pages/vaziv/parts/estates/switch-estate'
import { answerInTime } from '@/pages/login/parts/answer-in-time'
import { feedback } from '@/shell/feedback'
import { turnApp } from '@/shell/navigation'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import { completeProfile, takeResidentIn } from '@/utils/account/sign-in'
import { network, newNetwork, reply } from '#unit/network.ts'

const store = useStore()
const garden = { service_id: 561, rel_type: 1, cust_id: 7, org_id: 3, def_service: '1', contact: '61234567' }
const login = { result_code: '1000', token: 'new', newCust: '1', user: JSON.stringify([garden]) }
const profile = { statu: 'success', datumList: [{ cust_id: 7, contact: '61234567' }] }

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
  expect(store.userInfo).toMatchObject({ cust_id: 7, phone: '61234567', areaCode: '+852', newCust: '1', project: garden })
  await completeProfile()
  expect(network).toHaveBeenCalledTimes(3)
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
  expect(store).toMatchObject({ accessToken: 'new', project: {}, userInfo: { phone: '61234567' } })
})

test('whom the server has no profile for is asked about once', async () => {
  await takeResidentIn({ ...login, token: 'stranger', user: '[]' }, '+86')
  reply({ statu: 'success', datumList: [] })
  await completeProfile()
  await completeProfile()
  expect(network).toHaveBeenCalledOnce()
})

test('another estate takes nothing over from the former one', async () => {
  reply(profile)
  await takeResidentIn(login, '+86')
  storage.set('doors_info_by_service', [{ door_id: 1 }])
  reply({ state: '1000' })
  expect(await makeDefault({ service_id: 562, service_name: '竹苑' })).toBe(true)
  expect(store.project).toEqual({ service_id: 562, service_name: '竹苑' })
  expect(store.userInfo).toMatchObject({ phone: '61234567', cust_id: undefined, project: store.project })
  expect([store.lacksProfile, storage.get('doors_info_by_service')]).toEqual([true, ''])
})

test.each([
  ['nobody', { token: '', phone: '' }, false],
  ['somebody else', { token: 'other', phone: '2' }, false],
  ['the same person', { token: 'again', phone: '1' }, true],
])('a late estate is taken over only by whoever has chosen it: now %s is signed in', async (_, { token, phone }, taken) => {
  store.setAccessToken('first')
  store.setUserInfo({ phone: '1' })
  reply({ state: '1000' })
  const choice = makeDefault({ service_id: 562 })
  store.logoutClear()
  store.setAccessToken(token)
  store.setUserInfo({ phone })
  expect(await choice).toBe(taken)
  expect(store.project).toEqual(taken ? { service_id: 562 } : {})
})

test('another app may take its time, but owes its answer once ours is on show again', async () => {
  vi.useFakeTimers()
  const outcome = vi.fn()
  answerInTime(new Promise(() => {})).catch(() => outcome('given up'))
  turnApp(false)
  await vi.advanceTimersByTimeAsync(120_000)
  turnApp(true)
  await vi.advanceTimersByTimeAsync(9_999)
  expect(outcome).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(outcome).toHaveBeenCalledOnce()
  await expect(answerInTime(Promise.resolve('code'))).resolves.toBe('code')
  vi.useRealTimers()
})
