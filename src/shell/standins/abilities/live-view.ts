/*
 * Plays the stream through the browser's own implementation and logs the calls in `sent`, while
 * logins and group membership are pretended by the log entry alone.
 */
import type { Standin } from '../../native/ability'
import type { liveView } from '../../native/live-view'
import { standins } from '../state'

const MEMBERS = 12

const note = async (call: string, fields?: object) => void standins.sent.push({ kind: 'liveView', call, ...fields })

export default (browser => ({
  tqTuiPlayLoginIM: user => note('loginIM', user),
  loginIm: user => note('loginIm', user),

  async addGroupId(groupId, onOnLineMemberCount) {
    // The listener hears 12 before the call settles, and no later change follows.
    onOnLineMemberCount(MEMBERS)
    await note('addGroupId', { groupId })
  },

  // The demo's stream is a short clip.
  async startPlay(url, place) {
    const starting = browser.startPlay(url, place)
    // Runs before anything is awaited, so the browser's `startPlay` has to put its video into
    // `place` synchronously; without one this line throws.
    place.querySelector('video')!.loop = true
    await Promise.all([starting, note('startPlay', { url })])
  },

  async stopPlayAndQuitGroup() {
    await Promise.all([browser.stopPlayAndQuitGroup(), note('stopPlayAndQuitGroup')])
  },
})) satisfies Standin<typeof liveView>
