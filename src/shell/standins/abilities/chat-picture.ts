/*
 * Logs the image in `sent` and confirms with a toast; nothing is handed to a real chat.
 */
import { toast } from '../../feedback'
import type { Standin } from '../../native/ability'
import type { chatPicture } from '../../native/chat-picture'
import { standins } from '../state'

export default (() => ({
  async share(image) {
    standins.sent.push({ kind: 'sharePicture', image })
    toast('演示手机：图片已发给微信好友')
  },
})) satisfies Standin<typeof chatPicture>
