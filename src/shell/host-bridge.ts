import { framed, start } from './start'

type HostCall = (method: string, values: string) => string
type Answer = (value: unknown) => void
type Values = Record<string, unknown>

declare global {
  interface Window {
    /** The host app calls it with the speech that it has recognised. */
    voiceCallBack?: Answer
  }
}

interface HostWindow {
  /** With this prefix a call travels as a prompt. */
  _dswk?: string
  _dsbridge?: HostCall | { call: HostCall }
  /** How many callbacks have been handed out: `dscb0`, `dscb1` and so on stand beside it. */
  dscb?: number
  [callback: `dscb${number}`]: Answer
}

const host = window as unknown as HostWindow

/** Whether somebody hears the calls below: a host app, or in the demo its stand-in. */
export const hasHost = () => Boolean(host._dswk || host._dsbridge)

/**
 * Whether a host app carries this web page. Its bridge is there before our code runs, the demo's stand-in isn't. Such a page
 * knows nobody but the host's person, and opens the routes that are made for hosts.
 */
export const inHost = start === 'web' && !framed && hasHost()

function register(callback: Answer) {
  const number = host.dscb ?? 0
  host.dscb = number + 1
  host[`dscb${number}`] = callback
  return { _dscbstub: `dscb${number}` }
}

/** The line to the host app. It answers at once, always with text. */
export function createHostBridge() {
  return {
    call(method: string, valuesOrCallback: Values | Answer = {}, answer?: Answer) {
      const [values, callback] = typeof valuesOrCallback === 'function' ? [{}, valuesOrCallback] : [valuesOrCallback, answer]
      const text = JSON.stringify({ ...values, ...(callback && register(callback)) })
      if (host._dswk) return window.prompt(host._dswk + method, text) ?? ''
      const bridge = host._dsbridge
      if (!bridge) throw new Error(`No host app to ask for "${method}"`)
      return typeof bridge === 'function' ? bridge(method, text) : bridge.call(method, text)
    },
  }
}

/** The host's answer; empty where it has none, or where there is no host. */
export const askHost = (method: string, values?: Values) => (hasHost() ? String(createHostBridge().call(method, values) ?? '') : '')

/** The host closes our page and shows its own main screen. */
export const backToHost = () => askHost('backToMain', { msg: '返回' })
