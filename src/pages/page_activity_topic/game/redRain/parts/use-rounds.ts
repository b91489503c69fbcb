import { ref } from 'vue'
import { postConsumeGameCountApi, postRefreshRaffleCountApi, postSaveGameIntegralApi } from '@/api/activity_topic_api'
import { settings } from '@/config/settings'
import { wordsOf } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { onLoad, onUnload } from '@/shell/page'
import { sendStep } from '@/utils/requests/busy'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { gameFields } from '../../../parts/new-year-eve/campaign'

const silently = { success: { code: 1000 }, failure: '', onRefused() {} }

/** The server's side of playing: a chance for each game, and its score afterwards. */
export function useRounds(serviceId: unknown) {
  const fields = gameFields(serviceId)
  /** The chances left; -1 until the server has told. */
  const againNum = ref(-1)

  async function askChances(ask: typeof postRefreshRaffleCountApi) {
    const reply = await sendStep(() => ask(fields), silently)
    if (reply) againNum.value = Number(reply.result?.raffleCount) || 0
    return Boolean(reply)
  }
  onLoad(() => askChances(postRefreshRaffleCountApi))

  let unsaved: number | undefined
  let saving: Promise<unknown> | undefined

  async function sendScore(failure: string) {
    const score = { ...fields, gameIntegralCountKey: settings.campaigns.redRainScoreKey, gameIntegralCount: unsaved }
    const onRefused = (reply: unknown) => {
      unsaved = undefined // it would be refused again
      toast(wordsOf(reply))
    }
    if (await sendStep(() => postSaveGameIntegralApi(score), { success: { code: 1000 }, failure, onRefused })) unsaved = undefined
  }

  function getSaveGameIntegral(score: number) {
    unsaved = score
    saving = sendScore('')
  }

  /** Waits for the last score, and sends it again if it didn't arrive. False where it is still missing on the server. */
  async function scoreIsSafe() {
    await (saving = saving?.then(() => (unsaved === undefined ? undefined : sendScore(NETWORK_FAILURE))))
    return unsaved === undefined
  }
  onUnload(scoreIsSafe)

  return { againNum, getConsumeGameCount: () => askChances(postConsumeGameCountApi), getSaveGameIntegral, scoreIsSafe }
}
