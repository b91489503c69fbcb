import { settings } from '@/config/settings'
import { tellApp } from '@/shell/holder'
import { createHostBridge } from '@/shell/host-bridge'
import { loadScript } from '@/utils/load-script'

declare global {
  interface Window {
    /** Put there by the script that the mini program's platform has for web pages. */
    wx?: { miniProgram: { navigateBack(step: { delta: number }): void, postMessage(message: { data: unknown }): void } }
  }
}

interface Host {
  /** What has to be there before it can hear anything. Resolves whether it is. */
  reach?: () => Promise<boolean>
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
    async reach() {
      if (!window.wx) await loadScript(settings.miniProgramScript)
      return Boolean(window.wx)
    },
    passed(id) {
      window.wx?.miniProgram.navigateBack({ delta: 1 })
      window.wx?.miniProgram.postMessage({ data: { action: 'verify', data: id } })
    },
    closed: () => window.wx?.miniProgram.navigateBack({ delta: 1 }),
  },
}
