/*
 * Drives the search popup through its input, rows and confirm button, and checks what it reports.
 * Each step builds on the choice left by the one before, so their order matters.
 */
import { createApp, h, nextTick } from 'vue'
import { expect, test, vi } from 'vitest'
import SearchPopView from '@/components/forms/search-pop-view.vue'
import { feedback } from '@/shell/feedback'
import { LivePage } from '@/shell/live-page'
import { pageKey } from '@/shell/page'

test('the search popup reports the entry that was tapped, and none that the search hides', async () => {
  // The test DOM computes no layout, so every element is given a box of 400 by 400.
  vi.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockReturnValue(new DOMRect(0, 0, 400, 400))
  document.body.innerHTML = '<div id="app"></div>'
  const columns = [['1幢', '2幢（北）', '3幢', '12幢'].map((name, id) => ({ name, id }))]
  const confirm = vi.fn()
  createApp({ render: () => h(SearchPopView, { show: true, columns, keyName: 'name', defaultIndex: [2], onConfirm: confirm }) })
    .provide(pageKey, new LivePage('area/form', {}, { title: '' }))
    .mount('#app')
  await nextTick()
  const rows = () => [...document.querySelectorAll('li button')] as HTMLElement[]
  const sure = () => document.querySelector<HTMLElement>('footer button')!.click()
  async function type(text: string) {
    const input = document.querySelector('input')!
    input.value = text
    input.dispatchEvent(new Event('input'))
    await nextTick()
  }

  sure()
  expect(confirm).toHaveBeenLastCalledWith({ indexs: [2], value: [columns[0][2]], values: columns })

  await type('2幢')
  expect(rows().map(row => row.textContent)).toEqual(['2幢（北）', '12幢'])
  // The default choice, 3幢, is hidden by the search, so confirming gives a toast and no second
  // report.
  sure()
  expect([feedback.toast, confirm.mock.calls.length]).toEqual(['请先选择', 1])

  rows()[1].click()
  await type('（')
  expect(rows()).toHaveLength(1)
  sure()
  expect(confirm).toHaveBeenCalledTimes(1)
  // 12幢 was tapped, then hidden by '（'. Once shown again it is still chosen, and is reported as 3,
  // its place in the whole column and not among the rows shown.
  await type('12')
  sure()
  expect(confirm).toHaveBeenLastCalledWith({ indexs: [3], value: [columns[0][3]], values: columns })
})
