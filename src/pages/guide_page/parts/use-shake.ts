import { onHide, onShow, onUnload } from '@/shell/page'

const SHAKEN = 10

/** An iPhone's web view tells how the phone moves only after a tap, and a question. */
export const feelsShakes = !('requestPermission' in Object(window.DeviceMotionEvent))

/** Answers the first strong movement of the phone that is `wanted`, after each show of the page. */
export function useShake(wanted: () => boolean, onShake: () => unknown) {
  const read = ({ accelerationIncludingGravity: force }: DeviceMotionEvent) => {
    if (!wanted() || ![force?.x, force?.y, force?.z].some(axis => Math.abs(axis ?? 0) > SHAKEN)) return
    stop()
    onShake()
  }
  const stop = () => window.removeEventListener('devicemotion', read)
  onShow(() => window.addEventListener('devicemotion', read))
  onHide(stop)
  onUnload(stop)
}
