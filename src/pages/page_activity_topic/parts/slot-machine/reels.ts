import type { RaffleDrawResult, RafflePrize } from '@/api/activity_topic_api'
import { prizeType } from '../prize-type'

// A reel is a list of places in the pool.

export const REELS = 3
const FACES = 40

export type DrawnPrize = RaffleDrawResult & RafflePrize & { usedate?: string, indexs?: string | number }

/** A miss needs a different prize for every reel. */
export const canSpin = (pool: RafflePrize[]) => pool.length >= REELS

function shuffled(size: number, random: () => number) {
  const order: number[] = []
  for (let at = 0; at < size; at++) {
    const other = Math.floor(random() * (at + 1))
    order[at] = order[other]
    order[other] = at
  }
  return order
}

/** One random order, repeated: a spin runs from its first copy to its last. */
export function makeReel(size: number, random = Math.random) {
  const order = shuffled(size, random)
  return Array.from({ length: size && Math.max(2, Math.ceil(FACES / size)) }, () => order).flat()
}

const dotted = (day = '') => day.replaceAll('-', '.')

/** Where the reels stop for a draw, and the prize as the page is told it. */
export function outcomeOf(drawn: DrawnPrize, pool: RafflePrize[], random = Math.random): { targets: number[], prize: DrawnPrize } {
  if (Number(drawn.prizeType) === prizeType.nothing) return { targets: shuffled(pool.length, random).slice(0, REELS), prize: drawn }
  const at = pool.findIndex(one => one.uuid === drawn.uuid && String(one.source) === String(drawn.source))
  if (at < 0) return { targets: Array(REELS).fill(Number(drawn.indexs)), prize: drawn }
  const { tips, startTime, endTime } = pool[at]
  const usedate = startTime && `${dotted(startTime)}-${dotted(endTime)}`
  // A draw need not repeat what the pool says of its prize.
  return { targets: Array(REELS).fill(at), prize: { ...drawn, tips: drawn.tips ?? tips, usedate } }
}
