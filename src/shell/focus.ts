import { onMounted, type Ref, ref, watch } from 'vue'
import { framed } from './start'

const afterPaint = (step: () => unknown) => requestAnimationFrame(() => setTimeout(step))

/** Gives the focus back to what had it. Not to a field: nobody has asked for the keyboard. Returns whether it went there. */
export function giveFocusBack(element: Element | null) {
  if (!(element instanceof HTMLElement) || element.matches('input, textarea')) return false
  element.focus({ preventScroll: true })
  return document.activeElement === element
}

/** Whoever has the screen read out, or uses a keyboard, starts at a new page and comes back to what opened it. */
export function useFocus(frame: Ref<HTMLElement | undefined>, onTop: Ref<boolean>) {
  if (framed) return // a web page must not take the focus from the app around it
  let left: Element | null = null

  function take() {
    if (frame.value?.contains(document.activeElement) !== false || giveFocusBack(left)) return
    frame.value.focus({ preventScroll: true })
  }

  // Once the page has been painted: a focus needs the layout at once, and would have it made twice.
  const takeLater = () => afterPaint(() => onTop.value && take())

  onMounted(takeLater)
  watch(onTop, now => {
    if (now) takeLater()
    else left = document.activeElement
  })
}

/** Whether a page is out of use. It says so once the page above it has been painted: `inert` has all of a page styled again. */
export function useInert(onTop: Ref<boolean>) {
  const inert = ref(!onTop.value)
  const follow = () => (inert.value = !onTop.value)
  watch(onTop, now => (now ? follow() : afterPaint(follow)))
  return inert
}
