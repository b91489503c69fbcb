/*
 * Turns the native interface into a pretended phone. `install` overwrites functions on the object
 * it is given: their answers come from the shared reactive state, and much of what would leave the
 * app is logged in `sent`. The same state is saved for the tab and published as `window.standins`,
 * together with a few navigation helpers. The staff host and, where it fits, the panel come last.
 */
import { createApp, watch } from 'vue'
import { device } from '../device'
import { showModal, toast } from '../feedback'
import type { native as phone, PermissionAnswer } from '../native'
import type { ShareCard } from '../native/contracts'
import { isAddress, navigateTo, pages, reLaunch, switchTab } from '../navigation'
import { appType, framed, start } from '../start'
import { installStaffHost } from './staff-host'
import { KEY, type Standins, standins } from './state'

declare global {
  interface Window {
    standins?: Standins & { open: typeof open, reLaunch: typeof openAlone, backToTab: typeof backToTab, pages: typeof pages }
  }
}

const question: Record<string, string> = {
  ACCESS_FINE_LOCATION: '获取此设备的位置信息',
  READ_EXTERNAL_STORAGE: '访问照片和文件',
  CAMERA: '拍摄照片和录制视频',
  CALL_PHONE: '拨打电话',
  BLUETOOTH_SCAN: '查找附近的设备',
  BLUETOOTH_ADVERTISE: '向附近的设备广播',
  BLUETOOTH_CONNECT: '连接附近的设备',
}

async function requestPermission(name: string): Promise<PermissionAnswer> {
  const known = standins.permissions[name]
  // Any stored answer, a refusal too, is returned without asking again; deleting the entry brings
  // the question back.
  if (known !== undefined) return { result: known }
  // `android.permission.CAMERA` is looked up as `CAMERA`; a name without a text of its own is
  // shown whole.
  const content = `要允许“禾邻管家”${question[name.split('.').at(-1)!] ?? name}吗？`
  const allowed = await showModal({ content, cancelText: '拒绝', confirmText: '允许' })
  standins.permissions[name] = allowed ? 1 : 0
  return { result: allowed ? 1 : 0 }
}

/** Opens a page as one that waits for its answers, and keeps them in `sent`. */
const open = (address: string) => isAddress(address) && navigateTo(address, undefined, new Proxy({}, {
  // Every property read gives a listener, so an answer is logged under whatever name the page
  // uses.
  get: (_, name: string) => (value: unknown) => standins.sent.push({ kind: 'answer', name, value }),
}))

const openAlone = (address: string) => isAddress(address) && reLaunch(address)

/** Ends every page above the tab; none of them can hold it back. */
const backToTab = (tab = pages()[0].route) => isAddress(tab) && switchTab(tab)

/** Shows for a moment what the others in the chat would get. */
async function showSharedCard(card: ShareCard) {
  const shown = createApp((await import('./shared-card.vue')).default, { card })
  const place = document.body.appendChild(document.createElement('div'))
  shown.mount(place)
  setTimeout(() => {
    shown.unmount()
    place.remove()
  }, 5000)
}

/** A window as narrow as a phone never loads it. */
function showPanelWhereItFits() {
  const wide = matchMedia('(width >= 1000px)')
  const show = async () => createApp((await import('./panel.vue')).default).mount(document.body.appendChild(document.createElement('aside')))
  // While the window is too narrow, the first change can only mean that it has become wide; `once`
  // prevents a second panel.
  if (wide.matches) void show()
  else wide.addEventListener('change', show, { once: true })
}

export function install(native: typeof phone) {
  // Taken before the functions are replaced: calling `native.openOutside` from its replacement
  // would call itself without end.
  const { openCamera, openOutside } = native
  device.platform = standins.platform
  watch(standins, kept => {
    device.platform = kept.platform
    // Runs on nested changes too, since the watched object is reactive. `sent` is stored empty, so
    // the log ends with the document, and JSON leaves out the functions added below.
    sessionStorage.setItem(KEY, JSON.stringify({ ...kept, sent: [] }))
  })
  // Still the same reactive object, so a field set through `window` takes effect in the app at
  // once.
  window.standins = Object.assign(standins, { open, reLaunch: openAlone, backToTab, pages })
  Object.assign(native, {
    requestPermission,
    // Without an answer this is false, whereas the camera and the position below refuse only after
    // a stored 0 or -1.
    hasPermission: async name => standins.permissions[name] === 1,
    exitApp: () => standins.sent.push({ kind: 'exitApp' }),
    openOutside(url: string) {
      standins.sent.push({ kind: 'openOutside', url })
      openOutside(url)
    },
    pushClientId: async () => 'demo-installation',
    statistics: (event: string, fields: unknown) => standins.sent.push({ kind: 'statistics', event, fields }),
    shareServices: async () => standins.apps.filter(app => app === 'weixin'),
    async shareCard(card) {
      standins.sent.push({ kind: 'shareCard', ...card })
      toast(`演示手机：已分享“${card.title}”`)
      void showSharedCard(card)
    },
    async launchMiniProgram(program) {
      standins.sent.push({ kind: 'miniProgram', ...program })
      toast('演示手机：已打开小程序')
    },
    async openCamera(facing) {
      if ((standins.permissions['android.permission.CAMERA'] ?? 1) !== 1) throw new DOMException('The camera was refused', 'NotAllowedError')
      // Emptied on use, so one text serves one scan and the next opens the real camera.
      const text = standins.nextScan
      standins.nextScan = ''
      return text ? (await import('./code-camera')).codeCamera(text) : openCamera(facing)
    },
    async getLocation() {
      if ((standins.permissions['android.permission.ACCESS_FINE_LOCATION'] ?? 1) !== 1) throw new Error('The position was refused')
      // A copy, so that a caller who changes it doesn't move the pretended place.
      return { ...standins.place }
    },
  } satisfies Partial<typeof phone>)
  installStaffHost()
  // Staff's web pages need the chat beside them.
  if (start === 'app' || (appType === 'manager' && !framed)) showPanelWhereItFits()
}
