const PAUSE = 300 // ms
const NEAR = 30 // px

/** A tap on a label is followed by one on what it labels. */
const controlAt = (element: Element) =>
  element.closest('label')?.control ?? element.closest('button, a, input, textarea, select, [role]') ?? element

/**
 * The second half of a double tap isn't meant for what the first one brought up or laid bare, be it a page, a popup of a
 * page or a dialog: it would go back twice, or close what has just opened. A mouse counts the clicks on one place itself, and a key has no place.
 * A game of quick taps listens to `pointerdown`.
 */
export function dropSecondTaps() {
  let last = { on: undefined as Element | undefined, time: -Infinity, x: 0, y: 0 }
  window.addEventListener('click', event => {
    const { timeStamp: time, clientX: x, clientY: y, detail, pointerType } = event as PointerEvent
    if (!event.isTrusted || !pointerType) return
    const on = controlAt(event.target as Element)
    const again = pointerType === 'mouse' ? detail > 1 : Math.hypot(x - last.x, y - last.y) < NEAR
    if (on !== last.on && again && time - last.time < PAUSE) {
      event.preventDefault()
      event.stopImmediatePropagation()
    } else {
      last = { on, time, x, y }
    }
  }, true)
}
