import { reactive } from 'vue'
import { device } from '../device'

/** What the stand-ins pretend. The panel beside the app and `window.standins` both change it; it lives as long as the tab. */
const pretended = {
  platform: device.platform,
  /** Answers to the system's questions, by permission name; a missing one is asked on the screen. */
  permissions: {} as Record<string, 1 | 0 | -1>,
  place: { latitude: 30.28, longitude: 120.02 },
  /** The text that the next scan reads; empty: the scanner page works as it does on a phone. */
  nextScan: '',
  /** What the staff's host app hears when a microphone is pressed. */
  nextSpeech: '已到现场核实情况。',
  /** The apps that are installed, by their schemes in lower case. */
  apps: ['weixin'],
}

export const KEY = 'standins'

/** A stand-in with state of its own adds its fields here from its own file, by `declare module`, and calls `pretend`. */
export interface Pretended {
  /** Whatever the app shared, sent or opened outside itself, the newest last. */
  sent: { kind: string, [field: string]: unknown }[]
}

export type Standins = typeof pretended & Pretended

function kept(): object {
  try {
    return JSON.parse(sessionStorage.getItem(KEY) ?? '{}')
  } catch {
    return {} // the browser forbids storage
  }
}

export const standins = reactive({ ...pretended, ...kept(), sent: [] as Pretended['sent'] }) as Standins

/** Gives a stand-in's fields their first values, unless a test or the panel has set them before its file was loaded. */
export const pretend = (first: Partial<Pretended>): Standins => Object.assign(standins, { ...first, ...standins })
