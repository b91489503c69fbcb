/*
 * Runs a page's camera from load to unload and lets the person change its side and its light.
 * `open` and `close` share one `stream`, so the old one has to be stopped before another takes its
 * place.
 */
import { type Ref, ref } from 'vue'
import { toast } from '@/shell/feedback'
import { native } from '@/shell/native'
import { onLoad, onUnload, usePage } from '@/shell/page'

/** The live camera of a page: shows its picture until the page ends. `started` runs once there is one. */
export function useCamera(video: Readonly<Ref<HTMLVideoElement | null>>, started?: () => void) {
  const page = usePage()
  const trouble = ref<'refused' | 'unusable'>()
  const flash = ref(false)
  let facing: 'environment' | 'user' = 'environment'
  let stream: MediaStream | undefined
  let opening = false

  const close = () => stream?.getTracks().forEach(track => track.stop())

  async function open() {
    opening = true
    try {
      stream = await native.openCamera(facing)
      // The page may end while the camera is still being opened. `onUnload` then found no new
      // stream to stop, so it is stopped here, or the camera would stay on.
      if (page.ended) return close()
      trouble.value = undefined
      video.value!.srcObject = stream
      await video.value!.play()
      started?.()
    } catch (error) {
      if (page.ended) return
      console.warn('camera', error)
      trouble.value = (error as Error).name === 'NotAllowedError' ? 'refused' : 'unusable'
    } finally {
      opening = false
    }
  }

  function switchCamera() {
    // A second `open` now would overwrite `stream`, and the first camera could no longer be
    // stopped.
    if (opening) return
    close() // many phones run only one camera at a time
    flash.value = false
    facing = facing === 'user' ? 'environment' : 'user'
    return open()
  }

  async function switchFlash() {
    const [track] = stream?.getVideoTracks() ?? []
    const able = track?.getCapabilities?.() as { torch?: boolean } | undefined
    const wish = { advanced: [{ torch: !flash.value } as MediaTrackConstraintSet] }
    // `flash` turns only once the track has accepted the wish, so it never shows a light that was
    // refused.
    if (able?.torch && await track.applyConstraints(wish).then(() => true, () => false)) flash.value = !flash.value
    else toast('当前相机没有照明灯')
  }

  onLoad(open)
  onUnload(close)
  return { trouble, flash, switchFlash, switchCamera }
}
