import { tellApp } from '@/shell/holder'
import { createHostBridge } from '@/utils/staff/host-bridge'

declare global {
  interface Window {
    /** Put there by the mini program's own script. */
    wx?: { miniProgram: { navigateBack(step: { delta: number }): void, postMessage(message: { data: unknown }): void } }
  }
}

interface Host {
  passed: (id: string) => unknown
  closed: () => unknown
}

const nativeApp: Host = {
  passed: id => createHostBridge().call('verify', { id }),
  closed: () => createHostBridge().call('backToMain', { back: '1' }),
}

/** Who may have opened the captcha, by the link's `from`, and how each wants to hear of it. */
export const hosts: Record<string, Host | undefined> = {
  app_plus: {
    passed(id) {
      tellApp({ type: 'verify', id })
      tellApp({ type: 'close' })
    },
    closed: () => tellApp({ type: 'close' }),
  },
  app_android: nativeApp,
  app_ios: nativeApp,
  wx_mp: {
    passed(id) {
      window.wx?.miniProgram.navigateBack({ delta: 1 })
      window.wx?.miniProgram.postMessage({ data: { action: 'verify', data: id } })
    },
    closed: () => window.wx?.miniProgram.navigateBack({ delta: 1 }),
  },
}
