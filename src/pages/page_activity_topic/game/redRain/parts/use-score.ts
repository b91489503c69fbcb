import { type Game, postGameIntegral, postSaveGameIntegralApi } from '@/api/activity_topic_api'
import { settings } from '@/config/settings'
import { wordsOf } from '@/config/verdict'
import { onNetworkChange } from '@/shell/device'
import { toast } from '@/shell/feedback'
import { useSending } from '@/utils/requests/busy'
import { useStore } from '@/store'
import { NETWORK_FAILURE, watchPerson } from '@/utils/requests/failure'

/** Sees to it that the server gets each game's score, and gets it once. */
export function useScore(game: Game) {
  const { step } = useSending([]) // no `send`: the next game's score doesn't wait for this one's reply

  /** No standing: whoever has left the game still needs it. `NaN` where nobody knows. */
  const askPoints = () => postGameIntegral(game).then(reply => Number(reply?.result?.gameIntegralCount), () => NaN)
  let pointsBefore = Promise.resolve(NaN)
  const notePoints = () => void (pointsBefore = askPoints())

  let unsaved: number | undefined
  let saving: Promise<unknown> | undefined

  async function save(failure: string) {
    const score = { ...game, gameIntegralCountKey: settings.campaigns.redRainScoreKey, gameIntegralCount: unsaved }
    const onRefused = (reply: unknown) => {
      unsaved = undefined // it would be refused again
      toast(wordsOf(reply))
    }
    if (await step(() => postSaveGameIntegralApi(score), { success: { code: 1000 }, failure, onRefused })) unsaved = undefined
  }

  function saveScore(score: number) {
    unsaved = score
    saving = save('')
  }

  /** It may have arrived though no reply came: the points tell. */
  async function saveAgain() {
    if (unsaved === undefined) return
    if (await askPoints() >= await pointsBefore + unsaved) unsaved = undefined
    else await save(NETWORK_FAILURE)
  }

  /** Waits for the last score, and sends it again if it didn't arrive. False where it is still missing on the server. */
  async function scoreIsSafe() {
    await (saving = saving?.then(saveAgain))
    return unsaved === undefined
  }

  /**
   * For whoever leaves: without a network the score waits for it, as long as the campaign is open. The server credits whoever is
   * signed in, so it is dropped once that is somebody else.
   */
  async function finishSaving() {
    const isGone = watchPerson()
    if (await scoreIsSafe()) return
    const stop = onNetworkChange(async type => {
      if (type === 'none' || !useStore().accessToken) return
      if (isGone() || await scoreIsSafe()) stop()
    })
  }

  return { notePoints, saveScore, scoreIsSafe, finishSaving }
}
