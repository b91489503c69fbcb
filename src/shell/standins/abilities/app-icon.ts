import type { Standin } from '../../native/ability'
import type { appIcon } from '../../native/app-icon'
import { pretend } from '../state'

declare module '../state' {
  interface Pretended {
    /** The name of the icon that the app has asked for. */
    appIcon: string
  }
}

const standins = pretend({ appIcon: '' })

export default (() => ({
  async set(logoName) {
    standins.appIcon = logoName
  },
})) satisfies Standin<typeof appIcon>
