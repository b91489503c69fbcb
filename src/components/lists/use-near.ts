import { type FunctionalComponent, onBeforeUnmount, onMounted, type Ref, type Slot, watch } from 'vue'
import { nearestScroller } from '@/utils/screen/nearest-scroller'

// What lists of thousands share: only the rows near the window are in the document.

/** The window and a screen on both sides of it, in px from the top of the list. */
export interface Near {
  top: number
  bottom: number
}

/** How much of the list one frame may add beside the window, in px. A new page, or a frame that came late, brings no heap of rows at once. */
const STEP = 320

/** Calls `show` whenever other rows may have come near the window of the list's nearest scroller. */
export function useNear(list: Readonly<Ref<HTMLElement | null>>, rows: () => unknown, show: (near: Near, listHeight: number) => void) {
  let scroller: HTMLElement | undefined
  let drawn: Near = { top: 0, bottom: 0 }
  let nextFrame = 0

  function follow() {
    cancelAnimationFrame(nextFrame)
    if (!scroller || !list.value) return
    const sight = scroller.getBoundingClientRect()
    const { top: listTop, width, height } = list.value.getBoundingClientRect()
    if (!width) return // a hidden list has no sizes to go by
    const [from, to] = [sight.top - listTop, sight.bottom - listTop]
    const wanted = { top: from - sight.height, bottom: to + sight.height }
    const top = Math.max(wanted.top, Math.min(from, drawn.top - STEP))
    const bottom = Math.min(wanted.bottom, Math.max(to, drawn.bottom + STEP))
    show({ top, bottom }, height)
    drawn = { top: Math.max(top, 0), bottom: Math.min(bottom, height) }
    if (drawn.top > Math.max(wanted.top, 0) || drawn.bottom < Math.min(wanted.bottom, height)) followLater()
  }

  // Two frames ahead: asked for by a scroll event, the next one would be that event's own.
  function followLater() {
    cancelAnimationFrame(nextFrame)
    nextFrame = requestAnimationFrame(() => (nextFrame = requestAnimationFrame(follow)))
  }

  // Later, too: rows that come or go may change the size again, which an observer's callback must not.
  const resized = new ResizeObserver(followLater)

  onMounted(() => {
    scroller = nearestScroller(list.value!) ?? document.body
    // Before the page's own listener: new rows may bring the end nearer, and no second event would tell the page.
    scroller.addEventListener('scroll', follow, { passive: true, capture: true })
    resized.observe(scroller)
    resized.observe(list.value!)
    follow()
  })
  onBeforeUnmount(() => {
    scroller?.removeEventListener('scroll', follow, { capture: true })
    resized.disconnect()
  })
  watch(rows, follow, { flush: 'post' })
}

/** Draws one row with its list's slot. As a component of its own it is left alone while its neighbours come and go. */
export const NearRow: FunctionalComponent<{ draw: Slot, row: unknown }> = ({ draw, row }) => draw({ row })
