import { postConsumeGameCountApi, postRefreshRaffleCountApi, postSaveGameIntegralApi } from '@/api/activity_topic_api'
import { settings } from '@/config/settings'
import { wordsOf } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { onLoad, onUnload, usePage } from '@/shell/page'
import { resultOf } from '@/utils/campaign/record'
import { useSending } from '@/utils/requests/busy'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { useStanding } from '@/utils/requests/use-loaded'
import { gameFields } from '../../../parts/new-year-eve/campaign'

const success = { code: 1000 }

/** The server's side of playing: a chance for each game, and its score afterwards. */
export function useRounds() {
  const fields = gameFields(usePage().query.serviceId)
  const countOf = (result?: { raffleCount?: string | number }) => Number(result?.raffleCount) || 0

  const chances = useStanding(async () => countOf(resultOf(await postRefreshRaffleCountApi(fields))))
  onLoad(chances.load)
  const { busy, run, step } = useSending([chances])
  const { send: sendScore } = useSending([])

  let unsaved: number | undefined
  let saving: Promise<unknown> | undefined

  async function save(failure: string) {
    const score = { ...fields, gameIntegralCountKey: settings.campaigns.redRainScoreKey, gameIntegralCount: unsaved }
    const onRefused = (reply: unknown) => {
      unsaved = undefined // it would be refused again
      toast(wordsOf(reply))
    }
    if (await sendScore(() => postSaveGameIntegralApi(score), { success, failure, onRefused })) unsaved = undefined
  }

  function getSaveGameIntegral(score: number) {
    unsaved = score
    saving = save('')
  }

  /** Waits for the last score, and sends it again if it didn't arrive. False where it is still missing on the server. */
  async function scoreIsSafe() {
    await (saving = saving?.then(() => (unsaved === undefined ? undefined : save(NETWORK_FAILURE))))
    return unsaved === undefined
  }

  /** Resolves with whether a game may begin: it has cost a chance. */
  const getConsumeGameCount = () => run(async () => await scoreIsSafe() && step(() => postConsumeGameCountApi(fields), {
    success, tells: ({ result }) => (chances.content.value = countOf(result)),
  }))

  onUnload(scoreIsSafe)

  return { chances, busy, getConsumeGameCount, getSaveGameIntegral, scoreIsSafe }
}
