import type { RafflePrize } from '@/api/activity_topic_api'

export const raffleCode = 'Integral0001'

/** A prize that is an amount of money, in fen. */
export const isAmount = (prize: RafflePrize) => Number(prize.prizeType) === 2
export const isBlank = (prize: RafflePrize) => Number(prize.prizeType) === 6

export const CARDS_IN_VIEW = 3

/** The cards of the prize strip: enough to fill its window, then the first ones again, so that a pass ends as it began. */
export function stripOf(pool: RafflePrize[]) {
  const prizes = pool.filter(prize => !isBlank(prize))
  if (!prizes.length) return []
  const pass = Array.from({ length: Math.max(prizes.length, CARDS_IN_VIEW) }, (_, at) => prizes[at % prizes.length])
  return [...pass, ...pass.slice(0, CARDS_IN_VIEW)]
}
