/*
 * Lets a game begin only after the previous score is settled and a chance is spent, either one
 * that `unplayed` still holds or one the server takes off.
 */
import { postConsumeGameCountApi } from '@/api/activity_topic_api'
import { onLoad, usePage } from '@/shell/page'
import { useSending } from '@/utils/requests/busy'
import { useGameStanding } from '../../../parts/game-standing'
import { gameFields } from '../../../parts/new-year-eve/campaign'
import { unplayed } from '../../../parts/new-year-eve/unplayed'
import { useScore } from './use-score'

/** The server's side of playing: a chance for each game, and its score afterwards. */
export function useRounds() {
  const page = usePage()
  const game = gameFields(page.query.serviceId)
  const { chances } = useGameStanding(() => game, unplayed.addTo)
  onLoad(chances.load)
  const { busy, run, step } = useSending([chances])
  const score = useScore(game)

  async function start() {
    unplayed.startFrom(chances.content.value)
    const answer = await postConsumeGameCountApi(game)
    if (answer && !page.ended) unplayed.startFrom()
    return answer
  }

  /** Resolves with whether a game may begin: it has cost a chance. */
  const payGame = () => run(async () => {
    if (!await score.scoreIsSafe() || page.ended) return false
    // No request is needed here, so the count is lowered locally: 3 becomes 2, while 0 or a
    // missing count stays as it is.
    if (unplayed.play()) chances.content.value &&= chances.content.value - 1
    else {
      const paid = await step(start, {
        success: { code: 1000 }, tells: ({ result }) => (chances.content.value = Number(result?.raffleCount) || 0),
      })
      if (!paid || page.ended) return false
    }
    // Must follow `scoreIsSafe`, so that the last score is included: with 40 points noted and 12
    // unsaved, 52 later proves arrival.
    score.notePoints()
    return true
  })

  return { chances, busy, payGame, ...score }
}
