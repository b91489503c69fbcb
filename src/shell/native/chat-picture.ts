import { ability } from './ability'
import { nativePlugin } from './plugins'

export const chatPicture = ability('chat-picture', {
  /** Sends a picture, given as a `data:` address, to a friend in WeChat. A browser offers its own share sheet. */
  async share(image: string) {
    const messenger = nativePlugin('Messenger')
    if (messenger) return messenger.picture({ image, scene: 'WXSceneSession' })
    const picture = await (await fetch(image)).blob()
    await navigator.share({ files: [new File([picture], 'picture.png', { type: picture.type })] })
  },
})
