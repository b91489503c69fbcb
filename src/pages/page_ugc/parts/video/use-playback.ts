import { type Ref, ref, watch } from 'vue'
import { onHide, onShow } from '@/shell/page'

/** Keeps a video running while the viewer wants it to and its page is on show. */
export function usePlayback(video: Readonly<Ref<HTMLVideoElement | undefined>>, src: () => string | undefined) {
  /** False once the viewer has paused it, the browser has refused to start it, or it couldn't be loaded. */
  const playing = ref(true)
  const shown = ref(false)
  onShow(() => (shown.value = true))
  onHide(() => (shown.value = false))

  watch([video, playing, shown, src], async ([element]) => {
    if (!element) return
    if (!playing.value || !shown.value) return element.pause()
    if (element.error) element.load()
    // An abort only says that a pause or another source has come first.
    await element.play().catch((error: Error) => error.name === 'AbortError' || (playing.value = false))
  }, { flush: 'post' })

  /** For the element: the phone pauses and starts it too, for a call or by a headset's key. */
  const listeners = {
    play: () => (playing.value ||= !video.value?.paused),
    pause: () => shown.value && video.value?.paused && (playing.value = false),
    error: () => (playing.value = false),
  }

  return { playing, listeners }
}
