/*
 * Runs the real shell with a home page and the dialog page, and answers dialogs by clicking in the
 * document. confirm opens the dialog as an overlay page, and its promise resolves with the part
 * that was tapped, after which the page is gone from the stack.
 */
import { nextTick } from 'vue'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import Dialog from '@/pages/components/pv-dialog/dialog.vue'
import { startShell } from '@/shell'
import { pages, pressBack, reLaunch } from '@/shell/navigation'
import { readRoutes } from '@/shell/routes'
import { confirm } from '@/utils/screen/dialog'

/**
 * Page code is loaded asynchronously, so the dialog isn't in the document right after confirm.
 */
const settled = () => vi.waitFor(() => expect(document.querySelector('[role=alertdialog]')).not.toBeNull())
const shown = (selector: string) => [...document.querySelectorAll<HTMLElement>(`.frame.overlay ${selector}`)]

// The shell is mounted once for all tests, which therefore share its page stack.
beforeAll(() => {
  document.body.innerHTML = '<div id="app"></div>'
  startShell({
    routes: readRoutes({ 'components/pv-dialog': { dialog: { title: '', overlay: true } }, area: { home: '' } }),
    pageCode: async route => ({ default: route === 'area/home' ? { render: () => null } : Dialog }),
    titleBar: { render: () => null },
    noPage: { render: () => null },
  }).mount('#app')
})

beforeEach(async () => {
  // Removes whatever pages the test before has left open.
  reLaunch('/area/home')
  await nextTick()
})

test.each([
  ['the left button', () => shown('.foot button')[0], 'cancel'],
  ['the right button', () => shown('.foot button')[1], 'confirm'],
  ['a tap beside it', () => shown('.mask')[0], 'mask'],
])('%s answers by its place, whatever it says', async (_, part, answer) => {
  // The labels are swapped on purpose: the left button reads 确认 and still has to answer cancel.
  // The content checks that &, % and a line break arrive unchanged.
  const answered = confirm({ title: '注销', content: '第一行 & 100%\n第二行', confirmText: '还是算了', cancelText: '确认' })
  await settled()
  expect(shown('.message p')[0].textContent).toBe('第一行 & 100%\n第二行')
  part().click()
  expect(await answered).toBe(answer)
  expect(pages()).toHaveLength(1)
})

test('the back key answers nothing, and the next dialog gets its own answer', async () => {
  const left = vi.fn()
  void confirm({ title: '一' }).then(left)
  await settled()
  pressBack()
  await nextTick()
  const answered = confirm({ title: '二' })
  await settled()
  shown('.foot button')[1].click()
  expect(await answered).toBe('confirm')
  // The first promise stays open after the back key, and the second dialog's answer must not reach
  // it.
  expect(left).not.toHaveBeenCalled()
})
