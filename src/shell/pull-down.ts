import type { LivePage } from './live-page'

const ENOUGH = 60

/** Whether everything that a finger on this element scrolls is at its top. */
function atTop(touched: EventTarget | null, scroller: HTMLElement) {
  for (let element = touched as Element | null; element && element !== scroller; element = element.parentElement)
    if (element.scrollTop > 0) return false
  return scroller.scrollTop <= 0
}

/** Pulling the page's top down by a finger asks it to refresh. */
export function watchPullDown(page: LivePage, scroller: HTMLElement) {
  let from: number | undefined
  scroller.addEventListener('touchstart', event => {
    from = !page.refreshing.value && atTop(event.target, scroller) ? event.touches[0].clientY : undefined
  }, { passive: true })
  scroller.addEventListener('touchend', event => {
    if (from === undefined || scroller.scrollTop > 0 || event.changedTouches[0].clientY - from < ENOUGH) return
    page.refreshing.value = true
    page.run('pullDownRefresh')
  }, { passive: true })
}
