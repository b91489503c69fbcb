import { createApp, watch } from 'vue'
import { device } from '../device'
import { showModal } from '../feedback'
import type { native as phone, PermissionAnswer } from '../native'
import { start } from '../start'
import Panel from './panel.vue'
import { KEY, type Standins, standins } from './state'

declare global {
  interface Window {
    standins?: Standins
  }
}

const question: Record<string, string> = {
  ACCESS_FINE_LOCATION: '获取此设备的位置信息',
  READ_EXTERNAL_STORAGE: '访问照片和文件',
  CAMERA: '拍摄照片和录制视频',
  CALL_PHONE: '拨打电话',
}

async function requestPermission(name: string): Promise<PermissionAnswer> {
  const known = standins.permissions[name]
  if (known !== undefined) return { result: known }
  const content = `要允许“禾邻管家”${question[name.split('.').at(-1)!] ?? name}吗？`
  const allowed = await showModal({ content, cancelText: '拒绝', confirmText: '允许' })
  standins.permissions[name] = allowed ? 1 : 0
  return { result: allowed ? 1 : 0 }
}

export function install(native: typeof phone) {
  device.platform = standins.platform
  watch(standins, kept => {
    device.platform = kept.platform
    sessionStorage.setItem(KEY, JSON.stringify({ ...kept, sent: [] }))
  })
  window.standins = standins
  Object.assign(native, {
    requestPermission,
    exitApp: () => standins.sent.push({ kind: 'exitApp' }),
    openOutside(url: string) {
      standins.sent.push({ kind: 'openOutside', url })
      window.open(url, '_blank', 'noopener')
    },
    pushClientId: async () => 'demo-installation',
    statistics: (event: string, fields: unknown) => standins.sent.push({ kind: 'statistics', event, fields }),
    getLocation: async () => ({ ...standins.place }),
  } satisfies Partial<typeof phone>)
  if (start === 'app') createApp(Panel).mount(document.body.appendChild(document.createElement('aside')))
}
