import { ability } from './ability'
import type { PushMessage } from './contracts'
import { nativePlugin } from './plugins'

/** Android's ids have 32 bits. Counted from the clock, so that a new start doesn't replace what an earlier one showed. */
let lastId = Math.floor(Date.now() / 1000) % 2 ** 30

export const notifications = ability('notifications', {
  /** Shows a message in the phone's notification bar, if the person allows it. One with the `id` of an earlier one replaces that. */
  async show({ title, content, payload }: PushMessage, id: number = ++lastId) {
    const local = nativePlugin('LocalNotifications')
    if (!local) return
    let { display } = await local.checkPermissions()
    if (display === 'prompt') ({ display } = await local.requestPermissions())
    if (display === 'granted') await local.schedule({ notifications: [{ id, title, body: content, extra: payload }] })
  },
  /** A tap on a push or on what `show` showed, also the tap that started the app. */
  async onTap(listener: (payload: PushMessage['payload']) => void) {
    nativePlugin('Push')?.addListener('click', ({ payload }) => listener(payload))
    await nativePlugin('LocalNotifications')?.addListener('localNotificationActionPerformed', ({ actionId, notification }) => {
      if (actionId === 'tap') listener(notification.extra ?? undefined)
    })
  },
  /** A push that comes while the app runs. The phone shows nothing of it by itself. */
  async onPush(listener: (message: PushMessage) => void) {
    nativePlugin('Push')?.addListener('receive', listener)
  },
})
