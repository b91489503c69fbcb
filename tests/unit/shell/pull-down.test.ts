/*
 * Checks which touches count as a pull to refresh. They start on a row inside a list, and bubble
 * up to the watched scroller.
 */
import { ref } from 'vue'
import { expect, test, vi } from 'vitest'
import { type LivePage } from '@/shell/page'
import { watchPullDown } from '@/shell/pull-down'

test('only a pull at the very top refreshes, not one that scrolls a list of the page up', () => {
  const refresh = vi.fn()
  const scroller = document.createElement('div')
  scroller.innerHTML = '<ul><li></li></ul>'
  const [list, row] = scroller.querySelectorAll('*')
  watchPullDown({ refreshing: ref(false), run: refresh } as unknown as LivePage, scroller)
  // The finger goes from y 0 to y 100, a pull of 100 pixels downwards.
  const pull = () => ['touchstart', 'touchend'].forEach((type, at) => {
    const touches = [{ clientY: at * 100 }]
    row.dispatchEvent(Object.assign(new Event(type, { bubbles: true }), { touches, changedTouches: touches }))
  })
  // Only the inner list is scrolled, not the scroller itself, so what lies between the touch and
  // the scroller must be looked at too.
  list.scrollTop = 80
  pull()
  expect(refresh).not.toHaveBeenCalled()
  list.scrollTop = 0
  pull()
  expect(refresh).toHaveBeenCalledWith('pullDownRefresh')
})
