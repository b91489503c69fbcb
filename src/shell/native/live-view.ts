import { ability } from './ability'
import type { Listening, LiveUser } from './contracts'
import { nativePlugin } from './plugins'
import './live-view.css'

const view = () => nativePlugin('TqTuiPlayView')

let counting: Listening | undefined
let browserPlayer: HTMLVideoElement | undefined

/** The picture and the messaging of a live room, one room at a time. A browser plays what it can, and has no messaging. */
export const liveView = ability('live-view', {
  /** Signs in to the messaging on iOS, before a room is entered. */
  async tqTuiPlayLoginIM(user: LiveUser) {
    await nativePlugin('TQTuiPlugin-TQTUIModule')?.loginIM(user)
  },

  /** The same on Android, inside a room. */
  async loginIm(user: LiveUser) {
    await view()?.loginIm(user)
  },

  /** Enters a room; before any other call. */
  async addGroupId(groupId: string, onOnLineMemberCount: (number?: number) => void) {
    counting = view()?.addListener('onOnLineMemberCount', ({ number }) => onOnLineMemberCount(number))
    await view()?.addGroupId({ groupId })
  },

  /** `place` is an empty element as large as the window. */
  async startPlay(url: string, place: HTMLElement) {
    if (view()) {
      await view()!.startPlay({ url })
      return place.classList.add('see-through')
    }
    const video = browserPlayer = Object.assign(document.createElement('video'), { src: url, playsInline: true })
    video.style.cssText = 'width:100%;height:100%;object-fit:cover'
    // Cut to an upright screen, little would be left of a wide picture.
    video.addEventListener('resize', () => (video.style.objectFit = video.videoWidth > video.videoHeight ? 'contain' : 'cover'))
    place.replaceChildren(video)
    await video.play().catch((error: Error) => {
      if (error.name !== 'NotAllowedError') throw error
      video.muted = true // without sound every browser starts it
      return video.play()
    })
  },

  /** Resolves once the room has been left. */
  async stopPlayAndQuitGroup() {
    browserPlayer?.removeAttribute('src')
    browserPlayer?.load() // ends the download too
    browserPlayer = undefined
    void counting?.remove()
    const plugin = view()
    if (!plugin) return
    let stopping: Listening | undefined
    await new Promise<void>((resolve, reject) => {
      stopping = plugin.addListener('onStopPlaySuccess', resolve)
      plugin.stopPlayAndQuitGroup().catch(reject)
    }).finally(() => stopping?.remove())
  },
})
