import { storage } from '@/shell/storage'

const KEY = 'unplayedRedRain'
const TAKEN = Number.MAX_SAFE_INTEGER

/**
 * A start of red-packet rain that has brought no game: no reply came, or its player had left. The phone keeps how many chances there were
 * before. Fewer later mean that it has taken one: that game is still to be played.
 */
export const unplayed = {
  startFrom: (chances?: number) => storage.set(KEY, chances),
  /** What the server has `left`, and that game. */
  addTo(left: number) {
    if (left >= Number(storage.get(KEY))) return left
    storage.set(KEY, TAKEN)
    return left + 1
  },
  /** False where there is none. */
  play() {
    if (storage.get(KEY) !== TAKEN) return false
    storage.remove(KEY)
    return true
  },
}
