/*
 * Opens the day picker on a faked 2 January 2026 and confirms without turning a wheel, so the
 * result is the day it opened at.
 */
import { h, nextTick, ref } from 'vue'
import { beforeAll, expect, test, vi } from 'vitest'
import DayPicker from '@/components/forms/day-picker.vue'
import { loadKit } from '@/components/forms/wheels'
import { mount } from '#unit/in-page.ts'

beforeAll(loadKit)

test.each([
  ['2026-03-05', '2026-03-05'],
  ['2025-12-31', '2026-01-02'],
])('a day picker that is to open at %s confirms %s', async (start, confirmed) => {
  // A start before the earliest day, such as 31 December, gives way to today and not to the
  // earliest day, 1 January.
  vi.useFakeTimers({ now: new Date(2026, 0, 2), toFake: ['Date'] })
  const show = ref(false)
  const confirm = vi.fn()
  mount(() => () => h(DayPicker, { title: '日期', start, earliest: new Date(2026, 0, 1), show: show.value, onConfirm: confirm }))
  show.value = true
  for (let turn = 0; turn < 4; turn++) await nextTick()
  document.querySelector<HTMLElement>('.van-picker__confirm')!.click()
  await nextTick()
  expect(confirm).toHaveBeenCalledWith(confirmed)
  vi.useRealTimers()
})
