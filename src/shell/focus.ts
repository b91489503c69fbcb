import { nextTick, onBeforeUnmount, onMounted, type Ref, ref, watch } from 'vue'
import { afterPaint } from './after-paint'
import { dismissAsked } from './feedback'
import type { LivePage } from './live-page'
import { topPage } from './navigation'
import { framed } from './start'

/** A button that is to have the focus, and can't while it waits for the server. */
let disabled: Node | null = null

/** Gives the focus back to what had it. Not to a field: nobody has asked for the keyboard. Returns whether it went there. */
export function giveFocusBack(element: Element | null) {
  if (!(element instanceof HTMLElement) || element.matches('body, input, textarea')) return false
  if (element.matches(':disabled')) disabled = element
  element.focus({ preventScroll: true })
  return document.activeElement === element
}

/**
 * A button that is disabled loses the focus: whoever uses a keyboard could not press it again after a refusal. So it has it back
 * as soon as it can be pressed, unless something else has it by then: for a web page also something of the app around it.
 */
export function keepFocusOfButtons() {
  new MutationObserver(changes => {
    for (const { target } of changes) {
      if (target === document.activeElement) disabled = target
      else if (target === disabled && document.activeElement === document.body && (!framed || document.hasFocus())) giveFocusBack(target as Element)
    }
  }).observe(document.body, { subtree: true, attributeFilter: ['disabled'] })
}

/** Whoever has the screen read out, or uses a keyboard, starts at a new page and comes back to what opened it. */
export function useFocus(page: Ref<HTMLElement | undefined>, onTop: Ref<boolean>) {
  if (framed) return // a web page must not take the focus from the app around it
  let left: Element | null = null

  function take() {
    if (page.value?.contains(document.activeElement) !== false || giveFocusBack(left)) return
    page.value.focus({ preventScroll: true })
  }

  // Once the page has been painted: a focus needs the layout at once, and would have it made twice.
  const takeLater = () => afterPaint(() => onTop.value && take())

  onMounted(takeLater)
  watch(onTop, now => {
    if (now) takeLater()
    else left = document.activeElement
  })
}

/**
 * Whether a page is in sight and out of use, below a transparent one. It says so once that one has been painted: `inert` has
 * all of a page styled again. A covered page needs none, since it is hidden.
 */
export function useInert({ onTop, covered }: LivePage) {
  const isBelow = () => !onTop.value && !covered.value
  const inert = ref(isBelow())
  const follow = () => (inert.value = isBelow())
  watch(isBelow, now => (now ? afterPaint(follow) : follow()))
  return inert
}

/** Tab leads from the last control of a dialog to its first, and not to the page below. */
function keepFocus(event: KeyboardEvent) {
  if (event.key !== 'Tab') return
  const box = event.currentTarget as HTMLElement
  const stops = [...box.querySelectorAll<HTMLElement>('a[href], iframe, :enabled, [tabindex]')]
    .filter(element => element.tabIndex >= 0 && element.getClientRects().length)
  if (event.shiftKey) stops.reverse()
  if (event.target !== stops.at(-1) && (event.target !== box || !event.shiftKey)) return
  event.preventDefault()
  stops[0]?.focus()
}

/** What opens above a page takes the focus, keeps it, and gives it back. The box needs `tabindex="-1"`. */
export function useDialogFocus(box: () => HTMLElement | null | undefined, isOpen: () => boolean) {
  let left: Element | null = null

  function take() {
    const shown = isOpen() && box()
    if (!shown) return
    left = document.activeElement
    shown.addEventListener('keydown', keepFocus)
    // One that opens again is shown only at the end of this round. A field in it may have taken the focus by then.
    void nextTick(() => isOpen() && !shown.contains(document.activeElement) && shown.focus({ preventScroll: true }))
  }

  function giveBack() {
    const now = document.activeElement
    const opener = left
    left = null
    if (now !== document.body && !box()?.contains(now)) return
    if (giveFocusBack(opener)) return
    // What lies below a dialog may be inert until it has gone.
    void nextTick(() => document.activeElement === now && (giveFocusBack(opener) || (now as HTMLElement).blur()))
  }

  onMounted(take)
  watch(isOpen, take, { flush: 'post' })
  watch(isOpen, open => open || giveBack()) // before a dialog that opens in its place takes the focus
  onBeforeUnmount(giveBack)
}

/** Escape closes what the back key would, but never a page. */
export function followEscape() {
  document.addEventListener('keydown', ({ key, isComposing }) => {
    if (key === 'Escape' && !isComposing && !dismissAsked()) topPage()?.run('escape')
  })
}
