import type { JigsawWinner } from '@/api/jigsaw_api'
import { nameOf } from '../records/records'

export const LOOP = 12

/** Masks a name or a phone number. */
export function masked(text: string | number) {
  const signs = [...String(text)]
  if (signs.length === 11) return `${signs.slice(0, 3).join('')}****${signs.slice(-4).join('')}`
  return `${signs[0] ?? ''}*${signs.length < 3 ? '' : signs.at(-1)}`
}

/** One loop of the board: the first twelve winners, or fewer as often as it takes. */
export const loopOf = (winners: JigsawWinner[]) => Array.from({ length: winners.length && LOOP }, (_, at) => {
  const { userName = '', userId = '', prizeRuleInfo } = winners[at % winners.length]
  return { name: masked(userName), shopName: nameOf(prizeRuleInfo?.[0]), phone: masked(userId) }
})
