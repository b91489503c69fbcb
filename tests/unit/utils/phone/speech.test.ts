/*
 * Mounts two microphones on one form and plays the host app by calling window.voiceCallBack
 * directly. The text belongs to the microphone pressed last, not to the one mounted last or to the
 * page on top.
 */
import { createApp } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import { navigateBack, navigateTo, reLaunch, topPage, useRoutes } from '@/shell/navigation'
import { pageKey } from '@/shell/page'
import { readRoutes } from '@/shell/routes'
import { managerUserStorage } from '@/utils/common'
import { onSpeech } from '@/utils/phone/speech'
import { newNetwork } from '#unit/network.ts'

const host = (answers: Record<string, string>) => vi.stubGlobal('_dsbridge', (method: string) => answers[method] ?? '')

beforeEach(() => {
  newNetwork()
  managerUserStorage({ token: 'ours', system_user_id: 9001, staff_name: '何嘉宁', SERVICE: [{ service_id: 561 }] })
})

test('speech reaches the microphone pressed last, also while a picker covers its page', () => {
  const heard: string[] = []
  const microphone = (name: string) => {
    // Mounting runs setup at once, so press is already the real function when it is returned.
    let press = () => {}
    createApp({
      setup() {
        press = onSpeech(text => heard.push(`${name}: ${text}`))
        return () => null
      },
    }).provide(pageKey, topPage()!).mount(document.createElement('div'))
    return press
  }
  host({})
  useRoutes(readRoutes({ area: { form: '', picker: '' } }))
  reLaunch('/area/form')
  // The second microphone is mounted later but never pressed, so it must hear nothing.
  const [pressNote] = [microphone('note'), microphone('reason')]
  pressNote()
  navigateTo('/area/picker')
  // The picker is on top here, while the form with its microphone lies beneath it.
  window.voiceCallBack!('covered')
  navigateBack()
  window.voiceCallBack!('on top')
  expect(heard).toEqual(['note: covered', 'note: on top'])
})
