import { ref } from 'vue'
import { usePage } from '@/shell/page'

/** The floating advertisement makes room while a finger scrolls, and comes back a second later. */
export function useFloatMove() {
  const { later } = usePage()
  const floatMove = ref(false)
  let from = 0
  let forget = () => {}

  const end = () => (forget = later(1000, () => (floatMove.value = false)))
  const touches = {
    touchstartPassive({ touches: [finger] }: TouchEvent) {
      forget()
      from = finger.screenY
    },
    touchmovePassive({ touches: [finger] }: TouchEvent) {
      if (Math.abs(finger.screenY - from) > 10) floatMove.value = true
    },
    touchend: end,
    touchcancel: end,
  }
  return { floatMove, touches }
}
