import { beforeEach, expect, test, vi } from 'vitest'
import { addressKind, packageDownload, updatePackage } from '@/components/version-updating/package-download'
import { settings } from '@/config/settings'
import { versionOffer } from '@/pages/index/parts/version-offer'
import { routes } from '@/routes'
import { feedback } from '@/shell/feedback'
import type { PackageInstaller } from '@/shell/native/contracts'
import { pages, reLaunch, switchTab, useRoutes } from '@/shell/navigation'
import { parseAddress } from '@/shell/query'
import { type TabItem, useStore } from '@/store'
import { keepSignIn } from '@/utils/account/sign-in'
import { adTarget } from '@/utils/links/ad-jump'
import { openAboveTab } from '@/utils/links/deferred-open'
import { openPush } from '@/utils/links/push-link'
import { loadAppMenu, takeStoredTabs } from '@/utils/start/app-menu'
import { openAddress } from '@/utils/start/tabs'

const onTop = () => pages().at(-1)?.route

beforeEach(() => {
  vi.useFakeTimers()
  useRoutes(routes)
  reLaunch('/pages/index/index')
})

test.each([
  ['3.1.9', { latestAppMust: '3.2.0', latestAppVersion: '3.3.0' }, '3.3.0', 'must'],
  ['3.2', { latestAppMust: '3.2.0', latestAppVersion: '3.2.0' }, '', undefined],
  ['3.2.0', { latestAppMust: '3.2.0', latestAppVersion: '3.10.0' }, '3.3.0', 'may'],
  ['3.2.0', { latestAppMust: '3.2.0', latestAppVersion: '3.3.0' }, '3.3.0', undefined],
  ['4.0.0', { latestAppMust: '3.2.0', latestAppVersion: '3.3.0' }, '', undefined],
  ['3.2.0', { latestAppVersion: '9.0.0' }, '', undefined],
  ['3.2.0', { latestAppMust: 3, latestAppVersion: 3.3 }, '', 'may'],
  ['3.2.0', { latestAppMust: 3, latestAppVersion: 3.3 }, '3.3', undefined],
  ['3.2.0', undefined, '', undefined],
])('version %s with %o, last offered "%s": %s', (installed, latest, offered, offer) => {
  expect(versionOffer(installed, latest, offered)).toBe(offer)
})

const web = { gotoCd: '40', adTitle: '春日', h5LinkUrl: 'https://a.example/x?y=1' }

test.each([
  [{ gotoCd: 30, appLinkUrl: '/pages/vaziv/mine' }, { kind: 'page', address: '/pages/vaziv/mine' }],
  [{ gotoCd: '30' }, undefined],
  [web, { kind: 'web', title: '春日', url: web.h5LinkUrl }],
  [{ ...web, bannerJumpPositionCd: 20 }, { kind: 'partner', partner: 'travel', title: '春日', url: web.h5LinkUrl }],
  [{ gotoCd: '40' }, undefined],
  [{ gotoCd: '50', miniProgramOriginalId: 'gh_1', miniProgramLinkUrl: 'a/b' }, { kind: 'miniProgram', id: 'gh_1', path: 'a/b' }],
  [{ ...web, gotoCd: '10' }, undefined],
])('the advertisement %o opens %o', (ad, target) => {
  expect(adTarget(ad)).toEqual(target)
})

test('a page that needs a tab below it waits for one, and a sign-out drops it', () => {
  openAboveTab('/page_invite/invite_user')
  vi.advanceTimersByTime(60_000)
  expect(onTop()).toBe('pages/index/index')

  switchTab('/pages/vaziv/property')
  vi.advanceTimersByTime(499)
  expect(onTop()).toBe('pages/vaziv/property')
  vi.advanceTimersByTime(1)
  expect(onTop()).toBe('page_invite/invite_user')

  switchTab('/pages/vaziv/property')
  openAboveTab('/page_invite/invite_user')
  useStore().logoutClear()
  vi.advanceTimersByTime(60_000)
  expect(onTop()).toBe('pages/vaziv/property')
})

test('a tapped push opens its page after the sign-in that it had to wait for', () => {
  useStore().setAccessToken('old')
  openPush({ type: 2, path: '/page_msg/msg_center' })
  useStore().logoutClear()
  reLaunch('/pages/login/login')
  keepSignIn({ result_code: '1000', token: 'new' })
  switchTab('/pages/vaziv/commerce')
  vi.advanceTimersByTime(0)
  expect(onTop()).toBe('page_msg/msg_center')

  useStore().logoutClear()
  const campaign = 'https://a.example/#/spring?tovi_type=activity'
  openPush({ type: 1, path: campaign })
  vi.advanceTimersByTime(0)
  expect(parseAddress(pages().at(-1)!.address)).toEqual({
    route: 'pages/login/login', query: { goPage: '1', pageType: 'activity', pageUrl: campaign },
  })
})

test('a tab is highlighted where the estate\'s menu has it, and at its usual place while there is no menu', () => {
  const store = useStore()
  const opens = (address: string) => {
    openAddress(address)
    return [onTop(), store.tabbarIndex]
  }
  expect(opens('/pages/vaziv/property')).toEqual(['pages/vaziv/property', 3])

  store.setTabBarList(['/pages/vaziv/mine', settings.shopHomeUrl].map(pagePath => ({ pagePath }) as TabItem))
  expect(opens('/pages/vaziv/mine')).toEqual(['pages/vaziv/mine', 0])
  expect(opens(settings.shopHomeUrl)).toEqual(['pages/vaziv/travel', 1])
  expect(opens('/pages/vaziv/property')).toEqual(['pages/vaziv/property', -1])

  const composed = '/page_diy/index/index'
  store.setTabBarList([5, 6].map(id => ({ pagePath: `${composed}?id=${id}` }) as TabItem))
  const shown = (address: string) => [...opens(address), pages().at(-1)!.address]
  expect(shown(`${composed}?id=6`)).toEqual(['page_diy/index/index', 1, `${composed}?id=6`])
  expect(shown(`${composed}?id=78`)).toEqual(['page_diy/index/index', -1, `${composed}?id=78`])
})

test.each([
  ['https://a.example/new.apk', 'web'],
  ['itms-apps://store.example/app/id1', 'store'],
  ['JavaScript://%0Aalert(1)', undefined],
  ['', undefined],
])('an update from "%s" comes from: %s', (url, kind) => {
  expect(addressKind(url)).toBe(kind)
})

test('a sign-in keeps the menu that the tabs below the login page show', () => {
  const menu = [{ privilegeId: 1, privilegeName: '我的', privilegeCode: 'tab_mine' }]
  useStore().setMenuList(menu)
  keepSignIn({ result_code: '1000', token: 'new' })
  expect(useStore().menuList).toEqual(menu)
})

test('a start takes the menu of last time only for the same estate, and for nobody who has signed in since', async () => {
  const store = useStore()
  const menu = [{ privilegeId: 1, privilegeName: '我的', privilegeCode: 'tab_mine', privilegePath: '/pages/vaziv/mine' }]
  vi.stubGlobal('fetch', async () => Response.json({ code: 1000, result: menu }))
  store.setProject({ service_id: 561 })
  await loadAppMenu()
  expect(takeStoredTabs()).toMatchObject([{ text: '我的' }])

  store.switchProject({ service_id: 562 })
  expect(takeStoredTabs()).toEqual([])

  store.switchProject({ service_id: 561 })
  keepSignIn({ result_code: '1000', token: 'new' })
  store.setProject({ service_id: 561 })
  expect(takeStoredTabs()).toEqual([])
  vi.unstubAllGlobals()
})

test('a package download shows its percentage once the size is known, and a failed one can be started again', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const installer = {
    addListener: vi.fn<PackageInstaller['addListener']>().mockReturnValue({ remove: async () => {} }),
    download: vi.fn<PackageInstaller['download']>(),
    install: vi.fn(async () => {}),
    restart: vi.fn(async () => {}),
  }
  const start = () => updatePackage(installer, 'https://a.example/new.apk')

  installer.download.mockImplementationOnce(() => new Promise(resolve => setTimeout(resolve, 9000, { status: 404, file: '' })))
  void start()
  await vi.advanceTimersByTimeAsync(0)
  for (const [totalSize, percentage] of [[-1, 0], [0, 0], [3000, 33]]) {
    installer.addListener.mock.lastCall![1]({ downloadedSize: 1000, totalSize })
    vi.advanceTimersByTime(500)
    expect(packageDownload).toEqual({ running: true, percentage })
  }
  await start()
  expect(installer.download).toHaveBeenCalledOnce()
  await vi.advanceTimersByTimeAsync(9000)
  expect([packageDownload.running, feedback.toast]).toEqual([false, '更新失败！'])
  expect(installer.install).not.toHaveBeenCalled()

  installer.download.mockResolvedValueOnce({ status: 200, file: 'new.apk' })
  void start()
  await vi.advanceTimersByTimeAsync(2000)
  expect(installer.install).toHaveBeenCalledWith({ file: 'new.apk' })
  expect(installer.restart).toHaveBeenCalled()

  installer.install.mockRejectedValueOnce(Object.assign(new Error('签名不一致'), { code: 'SIGN' }))
  installer.download.mockResolvedValueOnce({ status: 200, file: 'new.apk' })
  void start()
  await vi.advanceTimersByTimeAsync(2000)
  expect(feedback.toast).toBe('安装升级包失败{"code":"SIGN","message":"签名不一致"}')
})
