import { device } from '../device'
import type { MiniProgram, ShareCard } from './contracts'
import { isNative, nativePlugin } from './plugins'

export type PermissionAnswer = { result: 1 | 0 | -1 } | { code: number, message: string }

const LOCATION = 'android.permission.ACCESS_FINE_LOCATION'
const CAMERA = 'android.permission.CAMERA'

/** Without the operator's plug-in only these two can be asked for. Of the others nothing is known, least of all a yes. */
async function askWithoutPlugin(name: string): Promise<1 | 0 | -1> {
  const geolocation = nativePlugin('Geolocation')
  if (name === LOCATION && geolocation) {
    const { location } = await geolocation.requestPermissions()
    return location === 'granted' ? 1 : location === 'denied' ? -1 : 0
  }
  if (name !== CAMERA) throw new Error(`Nothing here can ask for ${name}`)
  const stream = await native.openCamera().catch(() => undefined)
  for (const track of stream?.getTracks() ?? []) track.stop()
  return stream ? 1 : 0
}

/**
 * What a phone does for the start and for pages all over the app. Each entry has the native shell's way and a browser's;
 * the demo lays its visible stand-ins over them. What only some pages need is an `ability` in a module beside this one.
 */
export const native = {
  /** 1 granted, 0 denied this time, -1 denied for good; a code and a message where the system could not be asked. */
  async requestPermission(name: string): Promise<PermissionAnswer> {
    try {
      return await nativePlugin('Permissions')?.request({ name }) ?? { result: await askWithoutPlugin(name) }
    } catch (error) {
      return { code: -1, message: String(error) }
    }
  },
  /** What can't be asked counts as not granted: Geolocation, for one, rejects while the phone's location is switched off. */
  async hasPermission(name: string) {
    const permissions = nativePlugin('Permissions')
    try {
      if (permissions) return (await permissions.check({ name })).granted
      return name === LOCATION && (await nativePlugin('Geolocation')?.checkPermissions())?.location === 'granted'
    } catch {
      return false
    }
  },
  exitApp() {
    void nativePlugin('App')?.exitApp()
  },
  /** The launch picture stays until the first page takes it away. */
  closeSplash() {
    void nativePlugin('SplashScreen')?.hide()
  },
  setBadge(count: number) {
    nativePlugin('Badge')?.set({ count }).catch(error => console.warn('badge', error)) // not every launcher shows one
  },
  /** Opens an address outside the app: the system's browser, the dialler for "tel:", or the app that owns the scheme. */
  openOutside(url: string) {
    const launcher = nativePlugin('AppLauncher')
    if (launcher) launcher.openUrl({ url }).catch(error => console.warn('open outside', error))
    else window.open(url, '_blank', 'noopener')
  },
  /** The id under which pushes reach this installation; empty where there is none. */
  async pushClientId() {
    return (await nativePlugin('Push')?.clientId())?.clientid ?? ''
  },
  /** Once, at launch: the vendors' libraries for doors and for the carrier's sign-in want to be set up early. */
  configurePlugins() {
    for (const name of ['ZADezoDodAdidiv-LopeOpenDoorModule', 'ZADezoDodAdidiv-MSOpenDoorModule', 'TQTyyLoginPlugin-TyyLoginModule'] as const)
      nativePlugin(name)?.configSDK().catch(error => console.warn(name, error))
  },
  /** One named event for the usage statistics. */
  statistics(event: string, fields: unknown) {
    nativePlugin('Statistics')?.event({ event, fields }).catch(error => console.warn('statistics', error))
  },
  /** The apps that one can share to; "weixin" is WeChat with its mini programs. */
  async shareServices() {
    return (await nativePlugin('Messenger')?.services())?.ids ?? []
  },
  /** Sends a web page to a chat, or where its `scene` says. */
  async shareCard(card: ShareCard) {
    const messenger = nativePlugin('Messenger')
    if (messenger) await messenger.card(card)
    else await navigator.share({ title: card.title, text: card.summary, url: card.href })
  },
  async launchMiniProgram(program: MiniProgram) {
    await nativePlugin('Messenger')?.miniProgram(program)
  },
  /** The live picture of a camera, by default the one at the back. Rejects where there is none, or where it may not be used. */
  async openCamera(facingMode: 'environment' | 'user' = 'environment'): Promise<MediaStream> {
    return navigator.mediaDevices.getUserMedia({ video: { facingMode, width: { ideal: 1280 } } })
  },
  async getLocation(): Promise<{ latitude: number, longitude: number }> {
    const options = { timeout: 10000 }
    const { coords } = await (nativePlugin('Geolocation')?.getCurrentPosition(options)
      ?? new Promise<GeolocationPosition>((resolve, reject) => navigator.geolocation.getCurrentPosition(resolve, reject, options)))
    return { latitude: coords.latitude, longitude: coords.longitude }
  },
}

/** Completes what is known of the phone; the demo plays what a browser lacks. Wait for it before anything that may ask the phone. */
export async function readyNative() {
  const phone = await nativePlugin('Device')?.getInfo().catch(() => undefined)
  if (phone) device.brand = phone.manufacturer
  if (__DEMO__ && !isNative) (await import('../standins')).install(native)
}
