import { usePageVisibility } from '@vant/use'
import type { SwipeInstance } from 'vant/es/swipe'
import { computed, onBeforeUnmount, type Ref, ref, watch } from 'vue'
import { onHide, onShow } from '@/shell/page'

// The kit sets up this listener once and for good. Left to the first carousel, it would hold that one's page after its end.
usePageVisibility()

/**
 * The pause of a carousel that turns by itself: 0, which stops it, while it is out of sight, and for people whose phone is set
 * to less motion. On a long page that scrolls, each turn would cost a frame.
 */
export function useAutoplay(carousel: Readonly<Ref<SwipeInstance | null>>, pause = 3000) {
  const wantsMotion = !matchMedia('(prefers-reduced-motion: reduce)').matches
  const shown = ref(false)
  const inSight = ref(false)
  const observer = new IntersectionObserver(changes => (inSight.value = changes.at(-1)!.isIntersecting))

  watch(carousel, drawn => {
    observer.disconnect()
    if (drawn) observer.observe(drawn.$el)
  })
  onBeforeUnmount(() => observer.disconnect())
  onShow(() => (shown.value = true))
  onHide(() => (shown.value = false))
  return computed(() => (wantsMotion && shown.value && inSight.value ? pause : 0))
}
