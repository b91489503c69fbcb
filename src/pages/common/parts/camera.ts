import { type Ref, ref } from 'vue'
import { native } from '@/shell/native'
import { onLoad, onUnload, usePage } from '@/shell/page'
import { type Code, readFrame } from './read-code'

const INTERVAL = 150

/** The live camera of a page: shows its picture and looks for a code in it until the page ends. */
export function useCamera(video: Readonly<Ref<HTMLVideoElement | null>>, found: (code: Code) => void) {
  const page = usePage()
  const trouble = ref('')
  const flash = ref(false)
  let stream: MediaStream | undefined

  const close = () => stream?.getTracks().forEach(track => track.stop())

  async function open() {
    try {
      stream = await native.openCamera()
      if (page.ended) return close()
      video.value!.srcObject = stream
      await video.value!.play()
      look()
    } catch (error) {
      if (page.ended) return
      console.warn('camera', error)
      const refused = (error as Error).name === 'NotAllowedError'
      trouble.value = refused ? '没有相机权限，请在系统设置中开启，或点右上角选择图片识别' : '无法使用相机，请点右上角选择图片识别'
    }
  }

  function look() {
    const code = page.shown && video.value?.videoWidth ? readFrame(video.value) : undefined
    if (code) found(code)
    else page.later(INTERVAL, look)
  }

  /** Answers whether the phone has such a light. */
  async function switchFlash() {
    const [track] = stream?.getVideoTracks() ?? []
    const able = track?.getCapabilities?.() as { torch?: boolean } | undefined
    if (!able?.torch) return false
    await track.applyConstraints({ advanced: [{ torch: !flash.value } as MediaTrackConstraintSet] })
    flash.value = !flash.value
    return true
  }

  onLoad(open)
  onUnload(close)
  return { trouble, flash, switchFlash }
}
