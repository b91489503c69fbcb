/*
 * Pretends a cache whose size is just a number in the shared state, so clearing it means setting
 * 0.
 */
import type { Standin } from '../../native/ability'
import type { cache } from '../../native/cache'
import { pretend } from '../state'

declare module '../state' {
  interface Pretended {
    /** In bytes. */
    cacheSize: number
  }
}

/**
 * A size already in the state wins over this one: a cache cleared to 0 stays at 0 after a reload.
 */
const standins = pretend({ cacheSize: 13_212_058 })

export default (() => ({
  size: async () => standins.cacheSize,
  async clear() {
    standins.cacheSize = 0
  },
})) satisfies Standin<typeof cache>
