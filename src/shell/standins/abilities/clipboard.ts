import type { Standin } from '../../native/ability'
import type { clipboard } from '../../native/clipboard'
import { pretend } from '../state'

declare module '../state' {
  interface Pretended {
    /** What the phone's clipboard holds. Reading the browser's own would raise a question of the browser. */
    clipboard: string
  }
}

const standins = pretend({ clipboard: '' })

export default (browser => ({
  async write(text) {
    standins.clipboard = text
    standins.sent.push({ kind: 'copy', text })
    await browser.write(text).catch(error => console.warn('clipboard', error)) // so that it can be pasted elsewhere
  },
  read: async () => standins.clipboard,
})) satisfies Standin<typeof clipboard>
