import { postConsumeGameCountApi, postRefreshRaffleCountApi } from '@/api/activity_topic_api'
import { onLoad, usePage } from '@/shell/page'
import { useSending } from '@/utils/requests/busy'
import { tellSent } from '@/utils/requests/sent'
import { useGameStanding } from '../../../parts/game-standing'
import { gameFields } from '../../../parts/new-year-eve/campaign'
import { unplayed } from '../../../parts/new-year-eve/unplayed'
import { useScore } from './use-score'

/** The server's side of playing: a chance for each game, and its score afterwards. */
export function useRounds() {
  const page = usePage()
  const game = gameFields(page.query.serviceId)
  const { chances } = useGameStanding(() => game, unplayed.count)
  onLoad(chances.load)
  const { busy, run, step } = useSending([chances])
  const score = useScore(game)

  /** The chances before a start of which nothing was heard. Fewer now mean that it has taken one. */
  let unheard: number | undefined
  const isPaid = (left = chances.content.value) => Number(left) < Number(unheard)
  /** No standing: whoever has left meanwhile still needs it. */
  const askChances = () => postRefreshRaffleCountApi(game).then(reply => Number(reply?.result?.raffleCount), () => NaN)

  async function pay() {
    if (isPaid()) return true
    if (unplayed.count()) {
      unplayed.add(-1)
      return true
    }
    const reply = await step(start, {
      success: { code: 1000 }, tells: ({ result }) => (chances.content.value = Number(result?.raffleCount) || 0),
    })
    return Boolean(reply) || isPaid(await askChances())
  }

  async function start() {
    unheard = chances.content.value
    const answer = await postConsumeGameCountApi(game)
    if (answer) unheard = undefined // a refusal has taken none, however few are left
    return answer
  }

  /** Resolves with whether a game may begin: it has cost a chance. */
  const payGame = () => run(async () => {
    if (!await score.scoreIsSafe() || !await pay()) return false
    unheard = undefined
    if (page.ended) {
      unplayed.add(1)
      tellSent() // the page below counts it too
    } else {
      score.notePoints()
    }
    return !page.ended
  })

  return { chances, busy, payGame, ...score }
}
