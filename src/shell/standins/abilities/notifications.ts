/*
 * Shows the app's own notifications in a banner and brings pretended pushes to their listeners. A
 * tap on the banner moves its message into `tappedPush`, the same field that can be set from
 * outside, and a watcher there passes the payload on.
 */
import { createApp, h, shallowRef, watch } from 'vue'
import type { Standin } from '../../native/ability'
import type { PushMessage } from '../../native/contracts'
import type { notifications } from '../../native/notifications'
import NotificationBanner from '../notification-banner.vue'
import { pretend } from '../state'

declare module '../state' {
  interface Pretended {
    /** Set it, and the push arrives while the app runs. */
    push: PushMessage | null
    /** Set it, and the person has tapped this push. */
    tappedPush: PushMessage | null
  }
}

const standins = pretend({ push: null, tappedPush: null })
const shown = shallowRef<PushMessage>()

function tap() {
  standins.tappedPush = shown.value ?? null
  shown.value = undefined
}

// An app of its own, mounted once when the module loads; it draws nothing while `shown` is empty.
createApp(() => shown.value && h(NotificationBanner, { message: shown.value, onTap: tap, onClose: () => (shown.value = undefined) }))
  .mount(document.body.appendChild(document.createElement('div')))

function take(key: 'push' | 'tappedPush', listener: (message: PushMessage) => void) {
  // `immediate` delivers a message that was set before anybody listened. The field is emptied
  // before the listener runs, so each message is taken once and an equal one can be set again; the
  // null is passed over.
  watch(() => standins[key], message => {
    standins[key] = null
    if (message) listener(message)
  }, { immediate: true })
}

export default (() => ({
  async show(message) {
    standins.sent.push({ kind: 'notification', ...message })
    shown.value = message
  },
  onTap: async listener => take('tappedPush', ({ payload }) => listener(payload)),
  onPush: async listener => take('push', listener),
})) satisfies Standin<typeof notifications>
