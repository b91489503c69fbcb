import type { RankingEntry } from '@/api/activity_topic_api'

/** From left to right. Of two entries with one ranking the later stands there. */
export const podiumOf = (entries: RankingEntry[]) =>
  [3, 1, 2].map(place => ({ place, entry: entries.findLast(({ ranking }) => Number(ranking) === place) }))

/** Prizes and winners are told by their position, and every one after the second is a third. */
export const placeAt = (position: number) => Math.min(position + 1, 3)
