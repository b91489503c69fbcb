import { ref, shallowRef } from 'vue'
import { postConsumeLanternGameCountApi, postLanternCheckAnswerApi, postLanternQuestionApi } from '@/api/activity_topic_api'
import { succeeded, wordsOf } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import type { CampaignFrame } from '@/utils/campaign'
import { sendStep, useBusy, useSending } from '@/utils/requests/busy'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { isShort } from '@/utils/requests/short'
import type { useGameStanding } from '../game-standing'
import { gameFields } from './campaign'

type Riddle = NonNullable<Awaited<ReturnType<typeof postLanternQuestionApi>>>['result'] & {
  /** The chance that it has cost, kept so that an answer which didn't arrive costs no second one. */
  paid?: { custGameCountKey?: string | number }
  refused?: boolean
}

const success = { code: 1000 }

/** One riddle from the tap on a lantern to its solution. */
export function useRiddle(
  { serviceId, requireSignIn, reportView }: CampaignFrame,
  { chances, points }: ReturnType<typeof useGameStanding>,
  countOrders: () => Promise<unknown>,
) {
  const game = () => gameFields(serviceId.value)
  const riddle = shallowRef<Riddle>()
  const solution = ref<string>()
  const riddleShow = ref(false)
  const { run: lookUp } = useBusy('加载中')
  const { busy, run, step } = useSending([chances, points])

  /** A paid riddle without a verdict comes back, unless the server has turned its answer down. */
  const isOpen = () => Boolean(riddle.value?.paid) && !riddle.value?.refused && solution.value === undefined

  async function askRiddle() {
    if (!requireSignIn()) return
    if (isOpen()) return (riddleShow.value = true)
    const reply = await lookUp(async () => {
      if (await isShort({ content: chances.content, renew: countOrders })) return void toast('今日猜灯谜次数已用完')
      return sendStep(() => postLanternQuestionApi(game()), { success })
    })
    if (!reply?.result) return
    riddle.value = reply.result
    solution.value = undefined
    riddleShow.value = true
  }

  /** The person may have gone on to the next riddle before the verdict comes. */
  async function submit(asked: Riddle, lanternRiddlesAnswer: string) {
    if (!asked.paid) {
      const paid = await step(() => postConsumeLanternGameCountApi(game()), { success })
      if (!paid) return
      asked.paid = paid.result ?? {}
    }
    const answer = { ...game(), lanternRiddlesAnswer, lanternRiddlesId: asked.lanternRiddlesId, custGameCountKey: asked.paid.custGameCountKey }
    // Right or wrong is in the reply's words, whatever its code.
    const checked = step(() => postLanternCheckAnswerApi(answer), {
      success: reply => reply.result !== undefined || succeeded(reply, success),
      onRefused(refusal) {
        asked.refused = true
        toast(wordsOf(refusal) || NETWORK_FAILURE)
      },
    })
    reportView('guessLight')
    const reply = await checked
    if (!reply) return
    toast(wordsOf(reply))
    if (riddle.value === asked) solution.value = reply.result ?? ''
  }

  function checkAnswer(typed: string) {
    if (!typed.trim()) toast('请输入答案')
    else if (solution.value === undefined) void run(() => submit(riddle.value!, typed))
  }

  return { riddle, solution, riddleShow, busy, askRiddle, checkAnswer }
}
