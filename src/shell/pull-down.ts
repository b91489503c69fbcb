import type { LivePage } from './live-page'

const ENOUGH = 60

/** Pulling the page's top down by a finger asks it to refresh. */
export function watchPullDown(page: LivePage, scroller: HTMLElement) {
  let from: number | undefined
  scroller.addEventListener('touchstart', event => {
    from = scroller.scrollTop <= 0 && !page.refreshing.value ? event.touches[0].clientY : undefined
  }, { passive: true })
  scroller.addEventListener('touchend', event => {
    if (from === undefined || scroller.scrollTop > 0 || event.changedTouches[0].clientY - from < ENOUGH) return
    page.refreshing.value = true
    page.run('pullDownRefresh')
  }, { passive: true })
}
