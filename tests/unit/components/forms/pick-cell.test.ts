/*
 * Taps a cell twice while its list is still loading, and expects the picker only after the list is
 * in.
 */
import { h } from 'vue'
import { expect, test, vi } from 'vitest'
import PickCell from '@/components/forms/pick-cell.vue'
import { mount } from '#unit/in-page.ts'

test('the picker waits for its list, also where Enter is pressed again', async () => {
  let arrive = () => {}
  const onOpen = () => new Promise<void>(resolve => (arrive = resolve))
  mount(() => () => h(PickCell, { title: '房号', list: [], onOpen }))
  const row = document.querySelector('button')!
  row.click()
  row.click()
  // A full turn of the event loop gives a picker that doesn't wait the time to appear.
  await new Promise(resolve => setTimeout(resolve))
  expect(document.querySelector('[role=dialog]')).toBeNull()
  arrive()
  await vi.waitFor(() => expect(document.querySelector('[role=dialog]')).not.toBeNull())
})
