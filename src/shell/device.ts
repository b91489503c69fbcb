const agent = navigator.userAgent

/** As high as the part of the page that lies behind the phone's status bar. */
const statusBar = document.createElement('div')
statusBar.style.cssText = 'position:fixed;visibility:hidden;height:var(--safe-top)'
document.documentElement.append(statusBar)

/** Android may tell the height only after the page has been drawn. */
export const onStatusBarChange = (listener: () => void) => new ResizeObserver(listener).observe(statusBar)

const android = /Android ([\d.]+);(?: ([^;)]+?)(?: Build|[;)]))?/.exec(agent)
/** An iPad's browser passes for a Mac's, and hides the version. No Mac has a touch screen. */
const hiddenIpad = agent.includes('Macintosh') && navigator.maxTouchPoints > 1 ? ['', 'iPad', ''] : undefined
const ios = /(iPhone|iPad).*? OS ([\d_]+)/.exec(agent) ?? hiddenIpad

/** The phone, asked at once. The screen is the app's column, not the browser's window. */
export const device = {
  platform: (android ? 'android' : ios ? 'ios' : 'web') as 'android' | 'ios' | 'web',
  brand: ios ? 'Apple' : '', // that of an Android phone is filled in by `readyNative`
  model: ios?.[1] ?? android?.[2] ?? '',
  system: ios ? `iOS ${ios[2].replaceAll('_', '.')}`.trim() : android ? `Android ${android[1]}` : navigator.platform || 'web',
  deviceType: android || ios ? 'phone' : 'pc',
  /** Its own browser follows no link into another app. */
  inWeChat: /micromessenger/i.test(agent),
  appVersion: __APP_VERSION__,
  get statusBarHeight() {
    return statusBar.getBoundingClientRect().height
  },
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
