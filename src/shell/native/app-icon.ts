import { ability } from './ability'
import { nativePlugin } from './plugins'

export const appIcon = ability('app-icon', {
  /** Shows another of the icons that the app's package holds. A browser has none. */
  async set(logoName: string) {
    await nativePlugin('TQLogoPlugin-TQLogoModule')?.setAlternateIconName({ logoName })
  },
})
