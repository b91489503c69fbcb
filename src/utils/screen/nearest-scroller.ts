/** What moves this element when a finger scrolls: a scroller of its page, else the page's own. */
export function nearestScroller(element: HTMLElement) {
  let found = element.parentElement
  while (found && !/auto|scroll/.test(getComputedStyle(found).overflowY)) found = found.parentElement
  return found
}
