import { postGameIntegral, postRefreshRaffleCountApi } from '@/api/activity_topic_api'
import type { Fields } from '@/api/calls'
import { resultOf } from '@/utils/campaign/replies'
import { useStanding } from '@/utils/requests/use-loaded'

/** What the server keeps of a player in one game: the chances to play it, and the points won in it. `corrected` adds what it doesn't know. */
export function useGameStanding(game: () => Fields, corrected = (left: number) => left) {
  const chances = useStanding(async () => corrected(Number(resultOf(await postRefreshRaffleCountApi(game()))?.raffleCount) || 0))
  const points = useStanding(async () => {
    const reply = await postGameIntegral(game())
    // A code that says no may have the points beside it.
    return Number((reply?.result ?? resultOf(reply))?.gameIntegralCount) || 0
  })
  return { chances, points }
}
