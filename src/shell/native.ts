type Plugin = Record<string, (options?: unknown) => Promise<unknown>>

declare global {
  interface Window {
    // Put there by the phone's native shell before the app's own code runs.
    Capacitor?: { isNativePlatform(): boolean, Plugins: Record<string, Plugin | undefined> }
  }
}

const isNative = window.Capacitor?.isNativePlatform() === true

/** A plug-in of the phone's native shell, or nothing where the app runs without it. */
export const nativePlugin = <T = Plugin>(name: string) => window.Capacitor?.Plugins[name] as T | undefined

export type PermissionAnswer = { result: 1 | 0 | -1 } | { code: number, message: string }

/** A web page as a card in a chat. */
export interface ShareCard {
  title: string
  summary: string
  imageUrl: string
  href: string
}

/**
 * What a phone does for the app. Each entry has the native shell's way and a browser's; the demo lays its visible
 * stand-ins over them.
 */
export const native = {
  /** 1 granted, 0 denied this time, -1 denied for good. */
  async requestPermission(name: string): Promise<PermissionAnswer> {
    const permissions = nativePlugin('Permissions')
    if (!permissions) return { result: 1 }
    try {
      return (await permissions.request({ name })) as PermissionAnswer
    } catch (error) {
      return { code: -1, message: String(error) }
    }
  },
  async hasPermission(name: string) {
    const answer = (await nativePlugin('Permissions')?.check({ name })) as { granted?: boolean } | undefined
    return answer?.granted === true
  },
  exitApp() {
    void nativePlugin('App')?.exitApp()
  },
  /** The launch picture stays until the first page takes it away. */
  closeSplash() {
    void nativePlugin('SplashScreen')?.hide()
  },
  setBadge(count: number) {
    void nativePlugin('Badge')?.set({ count })
  },
  /** Opens an address outside the app: the system's browser, or the app that owns the scheme. */
  openOutside(url: string) {
    window.open(url, '_blank', 'noopener')
  },
  /** The id under which pushes reach this installation; empty where there is none. */
  async pushClientId() {
    const answer = (await nativePlugin('Push')?.clientId()) as { clientid?: string } | undefined
    return answer?.clientid ?? ''
  },
  /** One named event for the usage statistics. */
  statistics(event: string, fields: unknown) {
    void nativePlugin('Statistics')?.event({ event, fields })
  },
  /** The apps that one can share to; "weixin" is the messaging app with its mini programs. */
  async shareServices() {
    const answer = (await nativePlugin('Share')?.services()) as { ids: string[] } | undefined
    return answer?.ids ?? []
  },
  /** Sends a web page to a chat. */
  async shareCard(card: ShareCard) {
    const plugin = nativePlugin('Share')
    if (plugin) await plugin.card(card)
    else await navigator.share({ title: card.title, text: card.summary, url: card.href })
  },
  async launchMiniProgram(program: { id: string, path: string, type: number }) {
    await nativePlugin('Share')?.miniProgram(program)
  },
  /** The live picture of the camera at the back. Rejects where there is none, or where it may not be used. */
  async openCamera(): Promise<MediaStream> {
    return navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment', width: { ideal: 1280 } } })
  },
  async getLocation(): Promise<{ latitude: number, longitude: number }> {
    const { coords } = await new Promise<GeolocationPosition>((resolve, reject) =>
      navigator.geolocation.getCurrentPosition(resolve, reject, { timeout: 10000 }))
    return { latitude: coords.latitude, longitude: coords.longitude }
  },
}

/** The demo plays what a browser lacks. Wait for it before anything that may ask the phone. */
export async function readyNative() {
  if (__DEMO__ && !isNative) (await import('./standins')).install(native)
}
