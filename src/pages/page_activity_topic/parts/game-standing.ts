import { computed } from 'vue'
import { postGameIntegral, postRefreshRaffleCountApi } from '@/api/activity_topic_api'
import type { Fields } from '@/api/calls'
import { resultOrNothing } from '@/utils/campaign/record'
import { useLoaded } from '@/utils/requests/use-loaded'

/** What the server keeps of a player in one game: the chances to play it, and the points won in it. */
export function useGameStanding(game: () => Fields) {
  const chances = useLoaded(async () => resultOrNothing(await postRefreshRaffleCountApi(game()))?.raffleCount)
  // This reply's code says nothing about its result.
  const points = useLoaded(async () => (await postGameIntegral(game()))?.result?.gameIntegralCount)

  return {
    chances: computed(() => Number(chances.content.value) || 0),
    points: computed(() => Number(points.content.value) || 0),
    loadChances: chances.load,
    loadPoints: points.load,
  }
}
