import { storage } from '@/shell/storage'

const KEY = 'unplayedRedRain'

/** Games of red-packet rain that have cost a chance and never began: their player had left before the reply. */
export const unplayed = {
  count: () => Number(storage.get(KEY)),
  add: (games: 1 | -1) => storage.set(KEY, unplayed.count() + games),
}
