/*
 * Checks what reaches the phone from dialling and saving, with the native calls replaced by spies.
 */
import { expect, test, vi } from 'vitest'
import { feedback } from '@/shell/feedback'
import { native } from '@/shell/native'
import { album } from '@/shell/native/album'
import { callNumber, savePicture } from '@/utils/phone/phone-actions'

test('only a number is dialled', async () => {
  const dial = vi.spyOn(native, 'openOutside').mockImplementation(() => {})
  for (const phone of ['(020) 8888-6666', '*#06#', '暂无', undefined]) await callNumber(phone)
  // Only digits and hyphens survive, so *#06# becomes 06; a text without digits and a missing
  // number dial nothing.
  expect(dial.mock.calls.flat()).toEqual(['tel:0208888-6666', 'tel:06'])
})

test('a picture that was not saved never reads as saved', async () => {
  vi.spyOn(album, 'savePicture').mockRejectedValue(new Error('denied'))
  expect(await savePicture('data:,')).toBe(false)
  expect(feedback.toast).toBe('保存失败')
})
