import { type FunctionalComponent, onBeforeUnmount, onMounted, type Ref, type Slot, watch } from 'vue'
import { nearestScroller } from '@/utils/screen/nearest-scroller'

// What lists of thousands share: only the rows near the window are in the document.

/** The window and a screen on both sides of it, in px from the top of the list. */
export interface Near {
  top: number
  bottom: number
}

/** Calls `show` whenever other rows may have come near the window of the list's nearest scroller. */
export function useNear(list: Readonly<Ref<HTMLElement | null>>, rows: () => unknown, show: (near: Near, listHeight: number) => void) {
  let scroller: HTMLElement | undefined

  function follow() {
    if (!scroller || !list.value) return
    const sight = scroller.getBoundingClientRect()
    const { top, width, height } = list.value.getBoundingClientRect()
    // A hidden list has no sizes to go by.
    if (width) show({ top: sight.top - sight.height - top, bottom: sight.bottom + sight.height - top }, height)
  }

  // In the next frame: rows that come or go may change the size again, which an observer's callback must not.
  const resized = new ResizeObserver(() => requestAnimationFrame(follow))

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
