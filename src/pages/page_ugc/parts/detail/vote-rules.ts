import type { UgcVote } from '@/api/ugc_api'
import { relations } from '@/utils/estate/relations'

/** `takePartUserType`: 0 everybody, 1 only visitors, 2 all but visitors. */
export function mayVote({ takePartUserType }: UgcVote, relType?: string | number) {
  return takePartUserType === 0 || takePartUserType === (Number(relType) === relations.visitor ? 1 : 2)
}

export const allowsSeveral = (vote: UgcVote) => Number(vote.votingType) === 1

/** What is chosen after a tap on an option. */
export function checkOption<Id>(vote: UgcVote, chosen: Id[], id: Id) {
  if (!allowsSeveral(vote)) return [id]
  return chosen.includes(id) ? chosen.filter(one => one !== id) : [...chosen, id]
}
