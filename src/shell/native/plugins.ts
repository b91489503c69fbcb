import type { SignInWithApplePlugin } from '@capacitor-community/apple-sign-in'
import type { MediaPlugin } from '@capacitor-community/media'
import type { AppPlugin } from '@capacitor/app'
import type { AppLauncherPlugin } from '@capacitor/app-launcher'
import type { ClipboardPlugin } from '@capacitor/clipboard'
import type { SystemBars } from '@capacitor/core'
import type { DevicePlugin } from '@capacitor/device'
import type { FilesystemPlugin } from '@capacitor/filesystem'
import type { GeolocationPlugin } from '@capacitor/geolocation'
import type { LocalNotificationsPlugin } from '@capacitor/local-notifications'
import type { SplashScreenPlugin } from '@capacitor/splash-screen'
import type { BadgePlugin } from '@capawesome/capacitor-badge'
import type { OperatorPlugins } from './contracts'

/** Only types come from the packages: the native shell puts the plug-ins themselves on the window. */
interface Plugins extends OperatorPlugins {
  App: AppPlugin
  AppLauncher: AppLauncherPlugin
  Badge: BadgePlugin
  Clipboard: ClipboardPlugin
  Device: DevicePlugin
  Filesystem: FilesystemPlugin
  Geolocation: GeolocationPlugin
  LocalNotifications: LocalNotificationsPlugin
  Media: MediaPlugin
  SignInWithApple: SignInWithApplePlugin
  SplashScreen: SplashScreenPlugin
  SystemBars: typeof SystemBars
}

declare global {
  interface Window {
    // Put there by the phone's native shell before the app's own code runs.
    Capacitor?: { isNativePlatform(): boolean, Plugins: Partial<Plugins> }
    /** The web view's `fetch`: the shell's own has taken its place. */
    CapacitorWebFetch?: typeof fetch
  }
}

export const isNative = window.Capacitor?.isNativePlatform() === true

/** A plug-in of the phone's native shell, or nothing where the app runs without it. */
export const nativePlugin = <Name extends keyof Plugins>(name: Name): Plugins[Name] | undefined => window.Capacitor?.Plugins[name]
