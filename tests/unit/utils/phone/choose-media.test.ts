/*
 * Browsers open a file picker only while a tap still counts as user activation. The test lets that
 * run out during the permission question and expects a sheet whose new tap opens the picker.
 */
import { expect, test, vi } from 'vitest'
import { device } from '@/shell/device'
import { asked } from '@/shell/feedback'
import { native } from '@/shell/native'
import { chooseMedia } from '@/utils/phone/choose-media'

test('the choice is offered again where the permission question has outlasted the tap', async () => {
  document.body.innerHTML = '<div id="app"></div>'
  const userActivation = { isActive: true }
  vi.stubGlobal('navigator', { userActivation })
  device.platform = 'android'
  vi.spyOn(native, 'requestPermission').mockImplementation(async () => {
    // Stands for a question that stayed open too long.
    userActivation.isActive = false
    return { result: 1 }
  })
  const picker = vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(() => {}).mockClear()

  void chooseMedia({ sourceType: ['album'], explain: true })
  await vi.waitFor(() => expect(asked.value).toMatchObject({ items: ['从相册中选择'] }))
  expect(picker).not.toHaveBeenCalled()
  userActivation.isActive = true
  // Index 0 chooses the only item, now with a fresh activation.
  asked.value!.answer(0 as never)
  await vi.waitFor(() => expect(picker).toHaveBeenCalledOnce())
  vi.unstubAllGlobals()
})
