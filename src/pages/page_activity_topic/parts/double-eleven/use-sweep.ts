import { onScopeDispose, ref, type Ref, watch } from 'vue'
import { rpx } from '@/shell/device'
import { onHide, onShow } from '@/shell/page'
import { sweptTo } from './claw'

/** Moves the carriage to and fro while `sweeps` holds and the page is in sight. It goes on from where it has stopped. */
export function useSweep(carriage: Readonly<Ref<HTMLElement | null>>, sweeps: () => boolean) {
  const inSight = ref(false)
  onShow(() => (inSight.value = true))
  onHide(() => (inSight.value = false))

  let elapsed = 0
  let frame = 0

  function step(now: number, before = now) {
    elapsed += now - before
    if (carriage.value) carriage.value.style.transform = `translateX(${sweptTo(elapsed, rpx(80), rpx(506))}px)`
    frame = requestAnimationFrame(next => step(next, now))
  }

  watch(() => inSight.value && sweeps(), runs => {
    cancelAnimationFrame(frame)
    if (runs) frame = requestAnimationFrame(step)
  })
  onScopeDispose(() => cancelAnimationFrame(frame))
}
