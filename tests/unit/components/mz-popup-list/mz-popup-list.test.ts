/*
 * Taps its way through a two-level popup list and checks what it reports and when it closes. The
 * page's own selection is passed in unchanged throughout, so each opening starts from it.
 */
import { h, nextTick, ref } from 'vue'
import { beforeAll, expect, test, vi } from 'vitest'
import { loadKit } from '@/components/forms/wheels'
import MzPopupList from '@/components/mz-popup-list/mz-popup-list.vue'
import { mount } from '#unit/in-page.ts'

beforeAll(loadKit)

test('a popup list reports on confirmation only, and leaves the page\'s selection alone', async () => {
  const list = ['水', '电'].map(name => ({ name, value: [{ name: `${name}一` }, { name: `${name}二` }] }))
  const selectIndex = [0, 1]
  const show = ref(false)
  const sure = vi.fn()
  mount(() => () => h(MzPopupList, { list, selectIndex, levelsNum: 2, show: show.value, 'onUpdate:show': open => (show.value = open), onSure: sure }))
  async function tap(...texts: string[]) {
    for (const text of texts) {
      [...document.querySelectorAll<HTMLElement>('button, li')].find(one => one.textContent === text)!.click()
      await nextTick()
      await nextTick()
    }
  }
  const open = async () => {
    show.value = true
    await nextTick()
    await nextTick()
  }

  await open()
  await tap('电', '取消')
  expect([show.value, sure.mock.calls, selectIndex]).toEqual([false, [], [0, 1]])
  await open()
  // Confirms [0, 1], because the tap on 电 was thrown away with the cancelled opening.
  await tap('确认')
  await open()
  await tap('电', '电一', '确认')
  expect(sure.mock.calls).toEqual([[[0, 1]], [[1, 0]]])
  // The second confirmation reported [1, 0], yet the array handed in is the same as before; the
  // popup has to work on a copy.
  expect([show.value, selectIndex]).toEqual([false, [0, 1]])
})
