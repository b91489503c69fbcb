/*
 * Holds the permission question open to see the explanation appear in #app while Android asks and
 * vanish once it is answered.
 */
import { expect, test, vi } from 'vitest'
import { device } from '@/shell/device'
import { native, type PermissionAnswer } from '@/shell/native'
import { permissionExplain } from '@/utils/permission-explain'

test('Android\'s question is explained once for each permission, whatever was answered', async () => {
  document.body.innerHTML = '<div id="app"></div>'
  const app = document.getElementById('app')!
  // Kept outside the promise so that the test decides when the question ends.
  let answer!: (answer: PermissionAnswer) => void
  const ask = vi.spyOn(native, 'requestPermission').mockImplementation(() => new Promise(resolve => (answer = resolve)))
  const camera = 'android.permission.CAMERA'

  device.platform = 'ios'
  await permissionExplain(camera)
  device.platform = 'android'
  const explained = permissionExplain(camera)
  expect(app.textContent).toContain('相机权限')
  answer({ result: -1 })
  await explained
  expect(app.textContent).toBe('')
  await permissionExplain(camera)
  // One call in all: iOS asked nothing, and the second Android call asked no more despite the
  // answer -1.
  expect(ask.mock.calls).toEqual([[camera]])
})
