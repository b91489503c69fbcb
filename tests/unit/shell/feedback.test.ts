/*
 * Follows `opener` through two questions in a row.
 */
import { expect, it } from 'vitest'
import { dismissAsked, opener, showActionSheet, showModal } from '@/shell/feedback'

it('the focus goes back to what had it before the first of two questions, of which one takes the other\'s place', () => {
  document.body.innerHTML = '<button id="page"></button><button id="sheet"></button>'
  const [onPage, inSheet] = document.querySelectorAll('button')
  onPage.focus()
  void showActionSheet(['拍照'])
  // The focus now sits inside the sheet, which the next question replaces; the opener must still
  // be the page's button.
  inSheet.focus()
  void showModal({ content: '允许使用相机吗？' })
  expect(opener).toBe(onPage)

  // With nothing asked any more, the next question takes its opener anew.
  dismissAsked()
  inSheet.focus()
  void showModal({ content: '确认提交吗？' })
  expect(opener).toBe(inSheet)
  dismissAsked()
})
