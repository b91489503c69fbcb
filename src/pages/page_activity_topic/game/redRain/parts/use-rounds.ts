import { postConsumeGameCountApi, postRefreshRaffleCountApi } from '@/api/activity_topic_api'
import { onLoad, usePage } from '@/shell/page'
import { resultOf } from '@/utils/campaign/record'
import { useSending } from '@/utils/requests/busy'
import { useStanding } from '@/utils/requests/use-loaded'
import { gameFields } from '../../../parts/new-year-eve/campaign'
import { useScore } from './use-score'

/** The server's side of playing: a chance for each game, and its score afterwards. */
export function useRounds() {
  const game = gameFields(usePage().query.serviceId)
  const countOf = (result?: { raffleCount?: string | number }) => Number(result?.raffleCount) || 0

  const chances = useStanding(async () => countOf(resultOf(await postRefreshRaffleCountApi(game))))
  onLoad(chances.load)
  const { busy, run, step } = useSending([chances])
  const { notePoints, getSaveGameIntegral, scoreIsSafe } = useScore(game)

  /** The chances before a start of which nothing was heard. Fewer now mean that it has taken one. */
  let unheard: number | undefined
  const isPaid = () => Number(chances.content.value) < Number(unheard)

  async function pay() {
    if (isPaid()) return true
    unheard = chances.content.value
    const reply = await step(() => postConsumeGameCountApi(game), {
      success: { code: 1000 }, tells: ({ result }) => (chances.content.value = countOf(result)),
    })
    if (!reply) await chances.renew()
    return Boolean(reply) || isPaid()
  }

  /** Resolves with whether a game may begin: it has cost a chance. */
  const getConsumeGameCount = () => run(async () => {
    if (!await scoreIsSafe() || !await pay()) return false
    unheard = undefined
    notePoints()
    return true
  })

  return { chances, busy, getConsumeGameCount, getSaveGameIntegral, scoreIsSafe }
}
