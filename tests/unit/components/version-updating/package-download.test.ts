/*
 * Checks which update addresses are accepted, then takes one installer through a failed download,
 * a successful one and a failed installation. The progress object is shared by all runs, so each
 * has to end before the next can start. Time is faked and moved on by hand.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { addressKind, packageDownload, updatePackage } from '@/components/version-updating/package-download'
import { feedback } from '@/shell/feedback'
import type { PackageInstaller } from '@/shell/native/contracts'

beforeEach(() => vi.useFakeTimers())

test.each([
  ['https://a.example/new.apk', 'web'],
  ['itms-apps://store.example/app/id1', 'store'],
  ['JavaScript://%0Aalert(1)', undefined],
  ['', undefined],
])('an update from "%s" comes from: %s', (url, kind) => {
  expect(addressKind(url)).toBe(kind)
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

  // The download resolves after nine seconds with a 404 and doesn't reject, so the status has to
  // be looked at before installing.
  installer.download.mockImplementationOnce(() => new Promise(resolve => setTimeout(resolve, 9000, { status: 404, file: '' })))
  void start()
  await vi.advanceTimersByTimeAsync(0)
  // An unknown size, reported as -1 or 0, shows 0 percent; 1000 of 3000 shows 33.
  for (const [totalSize, percentage] of [[-1, 0], [0, 0], [3000, 33]]) {
    installer.addListener.mock.lastCall![1]({ downloadedSize: 1000, totalSize })
    vi.advanceTimersByTime(500)
    expect(packageDownload).toEqual({ running: true, percentage })
  }
  // A second start during the download comes back without another one.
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

  // The message of an Error isn't enumerable, so JSON.stringify on the error alone would leave it
  // out; the toast has to contain both code and message.
  installer.install.mockRejectedValueOnce(Object.assign(new Error('签名不一致'), { code: 'SIGN' }))
  installer.download.mockResolvedValueOnce({ status: 200, file: 'new.apk' })
  void start()
  await vi.advanceTimersByTimeAsync(2000)
  expect(feedback.toast).toBe('安装升级包失败{"code":"SIGN","message":"签名不一致"}')
})
