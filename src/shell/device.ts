import { isNative } from './native/plugins'

const agent = navigator.userAgent

/** Measured once: the height that the phone's status bar takes from the page. Android's native shell keeps it above. */
function measureStatusBar() {
  const probe = document.createElement('div')
  probe.style.cssText = 'position:fixed;height:env(safe-area-inset-top,0px)'
  document.documentElement.append(probe)
  const { height } = probe.getBoundingClientRect()
  probe.remove()
  return height
}

const android = /Android ([\d.]+);(?: ([^;)]+?)(?: Build|[;)]))?/.exec(agent)
const ios = /(iPhone|iPad).*? OS ([\d_]+)/.exec(agent)

/** The phone, asked at once. The screen is the app's column, not the browser's window. */
export const device = {
  platform: (android ? 'android' : ios ? 'ios' : 'web') as 'android' | 'ios' | 'web',
  brand: ios ? 'Apple' : '',
  model: ios?.[1] ?? android?.[2] ?? '',
  system: ios ? `iOS ${ios[2].replaceAll('_', '.')}` : android ? `Android ${android[1]}` : navigator.platform || 'web',
  deviceType: android || ios ? 'phone' : 'pc',
  /** Its own browser follows no link into another app. */
  inWeChat: /micromessenger/i.test(agent),
  appVersion: __APP_VERSION__,
  statusBarHeight: isNative && android ? 0 : measureStatusBar(),
  get width() {
    return column()?.clientWidth ?? window.innerWidth
  },
  get height() {
    return column()?.clientHeight ?? window.innerHeight
  },
}

const column = () => document.getElementById('app')

/** A length of 1/750 of the app's width, in px: what `rpx` means in styles. */
export const rpx = (size: number) => (size * device.width) / 750

/** Where an element stands in the app's column. */
export function rectOf(element: Element) {
  const box = element.getBoundingClientRect()
  const app = column()?.getBoundingClientRect()
  return new DOMRect(box.x - (app?.x ?? 0), box.y - (app?.y ?? 0), box.width, box.height)
}

interface Connection extends EventTarget {
  type?: string
  effectiveType?: string
  saveData?: boolean
}

const connection = (navigator as { connection?: Connection }).connection

export type NetworkType = 'none' | '2g' | '3g' | '4g' | 'wifi' | 'unknown'

export function networkType(): NetworkType {
  if (!navigator.onLine) return 'none'
  if (connection?.type === 'wifi' || connection?.type === 'ethernet') return 'wifi'
  return (connection?.effectiveType?.replace('slow-', '') as NetworkType | undefined) ?? 'unknown'
}

/** The person has asked the browser to fetch no more than it must. */
export const savesData = () => Boolean(connection?.saveData)

export function onNetworkChange(listener: (type: NetworkType) => void) {
  const report = () => listener(networkType())
  const sources: [EventTarget | undefined, string][] = [[window, 'online'], [window, 'offline'], [connection, 'change']]
  for (const [source, name] of sources) source?.addEventListener(name, report)
  return () => {
    for (const [source, name] of sources) source?.removeEventListener(name, report)
  }
}
