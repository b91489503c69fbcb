import { reactive } from 'vue'
import { device } from '../device'

/** What the stand-ins pretend. The panel beside the app and `window.standins` both change it; it lives as long as the tab. */
const pretended = {
  platform: device.platform,
  /** Answers to the system's questions, by permission name; a missing one is asked on the screen. */
  permissions: {} as Record<string, 1 | 0 | -1>,
  place: { latitude: 23.1291, longitude: 113.2644 },
  /** The text that the next scan reads; empty: the scanner page works as it does on a phone. */
  nextScan: '',
  /** What the staff's host app hears when a microphone is pressed. */
  nextSpeech: '已到现场核实情况。',
}

export const KEY = 'standins'

export type Standins = typeof pretended & {
  /** Whatever the app shared, sent or opened outside itself, the newest last. */
  sent: { kind: string, [field: string]: unknown }[]
}

function kept(): object {
  try {
    return JSON.parse(sessionStorage.getItem(KEY) ?? '{}')
  } catch {
    return {} // the browser forbids storage
  }
}

export const standins: Standins = reactive({ ...pretended, ...kept(), sent: [] })
