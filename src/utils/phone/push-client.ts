import { native } from '@/shell/native'
import { storage } from '@/shell/storage'

/** Keeps the id under which pushes reach this installation. A sign-in sends it along. */
export async function rememberPushClient() {
  try {
    const id = await native.pushClientId()
    if (id) storage.set('deviceId', id)
  } catch (error) {
    console.warn('push client id', error)
  }
}
