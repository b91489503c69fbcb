/*
 * Checks what the store keeps, drops and reads back, with `localStorage` as the phone's memory.
 * `restart` stands for a new start of the app: a fresh store that knows only what was stored. The
 * tests sign in through the helpers of `@/utils/common`, or write to the storage behind the
 * store's back, then look at the store, before or after such a restart.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import { managerUserStorage, vazivUser2Storage, vazivUserStorage } from '@/utils/common'

const restart = () => {
  setActivePinia(createPinia())
  useStore().setCacheData()
}

beforeEach(() => {
  // Emptied before the restart, or the new store would read the last test's sign-in.
  localStorage.clear()
  restart()
})

/**
 * Each mark makes one estate, whose `service_id` is its place in the list. The first has no
 * nickname, so its resident is called by `cust_name`.
 */
const estates = (...marks: unknown[]) => JSON.stringify(marks.map((def_service, at) => ({
  service_id: at, def_service, contact: '13800000001', cust_name: '周雨禾', nick_name: at ? '小禾' : '',
})))

test('a sign-in outlives a restart and ends whole; the privacy consent and the tab stay', () => {
  useStore().setAccessToken('token')
  vazivUserStorage(estates('0', '1'), '+86')
  useStore().setTabbarIndex(3)
  storage.set('isAgreePrivacy', true)
  restart()
  expect(useStore()).toMatchObject({ accessToken: 'token', project: { service_id: 1 }, userInfo: { phone: '13800000001' }, tabbarIndex: 3 })
  useStore().logoutClear()
  restart()
  expect(useStore()).toMatchObject({ accessToken: '', project: {}, userInfo: {}, menuList: [], tabbarIndex: 3 })
  expect(storage.get('isAgreePrivacy')).toBe(true)
})

test('signing out takes what is the person\'s, and the sign-in of the app\'s web pages', () => {
  storage.set('uploadSuccess', [{ file: 'photo.png' }])
  // Written directly, as `storage` puts its own prefix before a key. Only the keys of vaziv go;
  // those of manager belong to another sign-in.
  for (const key of ['web.vaziv.accessToken', 'web.vaziv.userInfo', 'web.manager.accessToken']) localStorage.setItem(key, '"kept"')
  useStore().logoutClear()
  expect(Object.keys(localStorage)).toEqual(['web.manager.accessToken'])
})

test('a sign-in that ends leaves the newer one of another browser tab alone; a new one takes its place whole', () => {
  useStore().setAccessToken('older')
  // Goes past the store, as another tab would: the store still holds 'older' while the storage
  // says 'newer'. The sign-out then empties the store alone.
  for (const [key, value] of Object.entries({ accessToken: 'newer', userInfo: { phone: '13800000002' }, userid: 'steward' })) storage.set(key, value)
  useStore().logoutClear()
  expect(useStore()).toMatchObject({ accessToken: '', userInfo: {} })
  useStore().logoutClear() // a late reply ends it again
  restart()
  expect(useStore()).toMatchObject({ accessToken: 'newer', userInfo: { phone: '13800000002' } })
  useStore().setAccessToken('own')
  storage.set('accessToken', 'newer')
  // Here the newer token goes as well, since the coming sign-in must find nothing left to mix
  // with.
  useStore().logoutClear({ forNewSignIn: true })
  expect(localStorage).toHaveLength(0)
})

// Each value has the wrong shape for its key. It must fall back to the empty one without taking
// `isPassword`, stored beside it, along.
test.each([['menuList', [null]], ['menuList', [{ children: [null] }]], ['menuList', { 0: {} }], ['project', 'gone'], ['userInfo', null], ['accessToken', {}]])(
  'a stored %s of %j counts as missing', (key, value) => {
    storage.set(key, value)
    storage.set('isPassword', 1)
    restart()
    expect(useStore()).toMatchObject({ menuList: [], project: {}, userInfo: {}, accessToken: '', isPassword: 1 })
  })

test('of a stored list only the records count', () => {
  storage.set('drafts', [null, { key: 'a' }, 5])
  expect(storage.records('drafts')).toEqual([{ key: 'a' }])
  storage.set('drafts', { key: 'a' })
  expect(storage.records('drafts')).toEqual([])
})

// With the marks '1', '1', '0' the estate at place 1 is taken, not the first one marked.
test.each([
  ['the last estate marked as default', ['1', '1', '0'], 1, '小禾'],
  ['the first where none is', ['0', '0'], 0, '周雨禾'],
])('a sign-in chooses %s', (_, marks, service_id, nickname) => {
  vazivUserStorage(estates(...marks))
  expect(useStore()).toMatchObject({ project: { service_id }, userInfo: { service_id, nickname } })
})

test('the person\'s estate is always the current one, whoever changes it', () => {
  const store = useStore()
  vazivUserStorage(estates('1', '0'))
  store.setProject({ service_id: 7 })
  expect(store.userInfo.project).toEqual(store.project)
  // This record names no estate, so the current one, 7, must survive it.
  vazivUser2Storage({ contact: '13800000001' })
  expect(store.userInfo).toMatchObject({ areaCode: '+86', newCust: '2', project: { service_id: 7 } })
  managerUserStorage({ token: 'staff', staff_name: '何嘉宁', SERVICE: [{ service_id: 9 }] })
  store.setProject({ service_id: 10 })
  // Estate 10 was set after the sign-in with 9, so the restart shows that the change reached the
  // stored person too.
  restart()
  expect(useStore().userInfo).toMatchObject({ staff_name: '何嘉宁', project: { service_id: 10 } })
})

test('a visitor who chooses an estate is not taken for signed in', () => {
  useStore().setProject({ service_id: 7 })
  expect(useStore().userInfo).toEqual({})
})

test('a value that the phone has no room for stays until the app ends, and no older one comes back after it', () => {
  // An older value lies under the full key that 'person' is stored by.
  const kept = new Map([['app.vaziv.person', '"old"']])
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    removeItem: (key: string) => kept.delete(key),
    setItem() {
      throw new DOMException('full', 'QuotaExceededError')
    },
  })
  storage.set('person', 'new')
  // The new value comes from memory. The old entry is gone, as otherwise the next start would
  // bring it back.
  expect([storage.get('person'), kept.size]).toEqual(['new', 0])
  vi.unstubAllGlobals()
})
