/*
 * Checks the pretended storage permission, lets the browser's own implementation save the picture,
 * and logs the address in `sent`.
 */
import type { Standin } from '../../native/ability'
import type { album } from '../../native/album'
import { standins } from '../state'

export default (browser => ({
  async savePicture(address) {
    // A permission without an answer counts as granted; a stored 0 or -1 throws before anything is
    // saved or logged.
    if ((standins.permissions['android.permission.READ_EXTERNAL_STORAGE'] ?? 1) !== 1) throw new Error('The album may not be used')
    await browser.savePicture(address)
    standins.sent.push({ kind: 'savePicture', address })
  },
})) satisfies Standin<typeof album>
