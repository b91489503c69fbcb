import { usePageVisibility } from '@vant/use'
import { computed, ref } from 'vue'
import { onHide, onShow } from '@/shell/page'

// The kit sets up this listener once and for good. Left to the first carousel, it would hold that one's page after its end.
usePageVisibility()

/** The pause of a carousel that turns by itself: 0, which stops it, while its page or its pane is out of sight. */
export function useAutoplay(isActive = () => true, pause = 3000) {
  const shown = ref(false)
  onShow(() => (shown.value = true))
  onHide(() => (shown.value = false))
  return computed(() => (shown.value && isActive() ? pause : 0))
}
