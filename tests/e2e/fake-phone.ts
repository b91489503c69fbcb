import { readFileSync } from 'node:fs'
import type { Page } from '@playwright/test'

/** The app inside Capacitor's real bridge script. Only the native side behind the bridge is faked. */

interface Call {
  callbackId: string
  pluginId: string
  methodName: string
  options: Record<string, unknown>
}

interface Bridge {
  Plugins: Record<string, object>
  nativePromise(plugin: string, method: string, options: unknown): Promise<unknown>
  addListener(plugin: string, event: string, listener: unknown): unknown
  fromNative(result: object): void
}

interface FakePhone {
  calls: Call[]
  /** Requests whose address holds this text are never answered. */
  silentOn?: string
  emit(event: string, data: object): void
}

declare global {
  interface Window {
    fakePhone: FakePhone
  }
}

const SHELL_ORIGIN = 'https://localhost'

const userAgents = {
  android: 'Mozilla/5.0 (Linux; Android 14; Pixel 8 Build/UD1A; wv) AppleWebKit/537.36 Chrome/130.0.0.0 Mobile Safari/537.36',
  ios: 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_5 like Mac OS X) AppleWebKit/605.1.15 Mobile/15E148',
}
type Platform = keyof typeof userAgents

const bridgeScripts = {
  android: 'node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js',
  ios: 'node_modules/@capacitor/ios/Capacitor/Capacitor/assets/native-bridge.js',
}

/** Runs in the page, ahead of the bridge script. */
function nativeSide({ platform, userAgent, origin, launchUrl }: { platform: Platform, userAgent: string, origin: string, launchUrl?: string }) {
  const webFetch = window.fetch.bind(window)
  const calls: Call[] = []
  const bridge = { Plugins: {} } as Bridge
  const reply = ({ callbackId }: Call, data: unknown) => bridge.fromNative({ callbackId, success: true, data })

  async function request(call: Call) {
    const { url, method, headers, data } = call.options as { url: string, method: string, headers: HeadersInit, data: string }
    if (window.fakePhone.silentOn && url.includes(window.fakePhone.silentOn)) return
    const answer = await webFetch(url, { method, headers, body: data })
    reply(call, { url, status: answer.status, headers: { 'Content-Type': 'application/json' }, data: await answer.json() })
  }

  function receive(call: Call) {
    calls.push(call)
    if (call.pluginId === 'CapacitorHttp') void request(call)
    else if (call.methodName === 'getLaunchUrl') reply(call, { url: launchUrl })
    else if (call.pluginId === 'Device') reply(call, { manufacturer: platform === 'ios' ? 'Apple' : 'Google' })
    else if (call.methodName !== 'addListener') reply(call, {})
    else if (call.options.eventName === 'appUrlOpen' && launchUrl) reply(call, { url: launchUrl }) // kept since the start
  }

  const methods = { App: ['exitApp', 'getLaunchUrl'], Badge: ['set'], Device: ['getInfo'], SplashScreen: ['hide'], SystemBars: ['setStyle'] }
  for (const [plugin, names] of Object.entries(methods)) {
    bridge.Plugins[plugin] = {
      ...Object.fromEntries(names.map(name => [name, (options: unknown) => bridge.nativePromise(plugin, name, options)])),
      addListener: (event: string, listener: unknown) => bridge.addListener(plugin, event, listener),
    }
  }

  history.go = () => {} // a shell's web view has no page before the app, as this tab has
  Object.defineProperty(navigator, 'userAgent', { value: userAgent })
  Object.assign(window, { Capacitor: bridge, WEBVIEW_SERVER_URL: origin }, platform === 'android'
    ? { androidBridge: { postMessage: (text: string) => receive(JSON.parse(text)) }, CapacitorHttpAndroidInterface: { isEnabled: () => true } }
    : { webkit: { messageHandlers: { bridge: { postMessage: receive } } }, CapacitorNativeConfig: { httpEnabled: true } })
  window.fakePhone = {
    calls,
    emit: (event, data) => calls.filter(call => call.options?.eventName === event).forEach(call => reply(call, data)),
  }
}

/** Call it before the page is opened. */
export async function runOnPhone(page: Page, platform: Platform, launchUrl?: string) {
  // The bridge sends GET requests through an address of the shell's own origin.
  await page.route(`${SHELL_ORIGIN}/_capacitor_http_interceptor_*`, async route => {
    const response = await page.request.get(new URL(route.request().url()).searchParams.get('u')!, { headers: route.request().headers() })
    // A reply may still be under way when its test ends.
    await route.fulfill({ response }).catch((error: Error) => {
      if (!error.message.includes('disposed')) throw error
    })
  })
  const facts = JSON.stringify({ platform, userAgent: userAgents[platform], origin: SHELL_ORIGIN, launchUrl })
  await page.addInitScript(`if (window === top) { (${nativeSide})(${facts}); ${readFileSync(bridgeScripts[platform], 'utf8')} }`)
}

/** What the phone's bars take from the page. A web view of Android tells it late, and below version 140 never. */
export async function showBars(page: Page, insets: { top: number, bottom: number }) {
  await (await page.context().newCDPSession(page)).send('Emulation.setSafeAreaInsetsOverride', { insets })
}

/** The options of each call that the app has made to a method, such as "SplashScreen.hide". */
export const callsTo = (page: Page, method: string) => page.evaluate(
  wanted => window.fakePhone.calls.filter(call => `${call.pluginId}.${call.methodName}` === wanted).map(call => call.options),
  method,
)

export const emit = (page: Page, event: string, data: object = {}) =>
  page.evaluate(([name, fields]) => window.fakePhone.emit(name, fields), [event, data] as const)
