import { appType, start } from './start'

// A campaign page that clears its sign-in must never sign the app out, nor a steward's tab the resident's.
const prefixOf = (owner: typeof start) => `${owner}.${appType}.`
const prefix = prefixOf(start)

// Private windows and sandboxed frames refuse storage: the values then live as long as the window.
const memory = new Map<string, string>()

/** Key-value storage on the device: at once, keeps types, and a missing key reads as the empty text. */
export const storage = {
  get<T = unknown>(key: string): T | '' {
    const text = memory.get(key) ?? read(prefix + key)
    if (text === null) return ''
    try {
      return JSON.parse(text) as T
    } catch {
      return ''
    }
  },
  /** The records of a stored list. Whatever else stands there counts as missing. */
  records<Row extends object>(key: string): Row[] {
    const list = storage.get(key)
    return Array.isArray(list) ? list.filter(row => typeof row === 'object' && row !== null) : []
  },
  set(key: string, value: unknown) {
    if (value === undefined) return storage.remove(key)
    const text = JSON.stringify(value)
    try {
      localStorage.setItem(prefix + key, text)
      memory.delete(key)
    } catch {
      storage.remove(key) // or the next start would bring an older value back
      memory.set(key, text)
    }
  },
  remove(key: string) {
    memory.delete(key)
    erase(prefix + key)
  },
  /** Also takes what the app's web pages keep under this key, where they share its origin. Never the other way round. */
  removeWithWebPages(key: string) {
    storage.remove(key)
    erase(prefixOf('web') + key)
  },
}

/** What lasts only while the app stays open, through a new document too. Where it can't be kept, it is lost with that. */
export const visit = {
  get(key: string): object | undefined {
    try {
      return JSON.parse(sessionStorage.getItem(prefix + key) ?? '{}')
    } catch {
      return undefined
    }
  },
  set(key: string, value: object) {
    try {
      sessionStorage.setItem(prefix + key, JSON.stringify(value))
    } catch { /* it is lost */ }
  },
  remove(key: string) {
    try {
      sessionStorage.removeItem(prefix + key)
    } catch { /* nothing was kept there */ }
  },
}

/** What a host app's own pages on our origin leave for ours, and read there: text, under names without a prefix. */
export const hostStorage = {
  get: (key: string) => read(key) ?? '',
  set(key: string, text: string) {
    try {
      localStorage.setItem(key, text)
    } catch { /* then no page can hand another anything */ }
  },
}

function erase(key: string) {
  try {
    localStorage.removeItem(key)
  } catch { /* nothing was kept there */ }
}

function read(key: string) {
  try {
    return localStorage.getItem(key)
  } catch {
    return null
  }
}
