import { type Ref, ref, shallowRef, watch } from 'vue'
import { postConsumeLanternGameCountApi, postLanternCheckAnswerApi, postLanternQuestionApi } from '@/api/activity_topic_api'
import { wordsOf } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import type { CampaignFrame } from '@/utils/campaign'
import { sendStep, useBusy } from '@/utils/requests/busy'
import { gameFields } from './campaign'

type Riddle = NonNullable<Awaited<ReturnType<typeof postLanternQuestionApi>>>['result']

/** One riddle from the tap on a lantern to its solution. `played` reads chances and points again. */
export function useRiddle({ serviceId, reportView }: CampaignFrame, count: Ref<number>, played: () => unknown) {
  const game = () => gameFields(serviceId.value)
  const riddle = shallowRef<Riddle>()
  const solution = ref<string>()
  const topicShow = ref(false)
  const { send } = useBusy('加载中')
  const { busy, run } = useBusy()
  /** The chance that this riddle has cost, kept so that an answer which didn't arrive costs no second one. */
  let paid: { custGameCountKey?: string | number } | undefined

  watch(topicShow, open => open || played())

  async function getQueryRiddleQuestion() {
    if (busy.value) return
    if (count.value <= 0) return toast('今日猜灯谜次数已用完')
    const reply = await send(() => postLanternQuestionApi(game()), { success: { code: 1000 }, onRefused() {} })
    if (!reply?.result) return
    riddle.value = reply.result
    solution.value = paid = undefined
    topicShow.value = true
  }

  async function submit(lanternRiddlesAnswer: string) {
    paid ??= (await sendStep(() => postConsumeLanternGameCountApi(game()), { success: { code: 1000 } }))?.result
    if (!paid) return
    const answer = { ...game(), lanternRiddlesAnswer, lanternRiddlesId: riddle.value?.lanternRiddlesId, custGameCountKey: paid.custGameCountKey }
    // Right or wrong is in the reply's words, whatever its code.
    const checked = sendStep(() => postLanternCheckAnswerApi(answer), { success: () => true })
    reportView('guessLight')
    const reply = await checked
    if (!reply) return
    toast(wordsOf(reply))
    solution.value = reply.result ?? ''
  }

  const checkAnswer = (typed: string) => run(async () => {
    if (solution.value !== undefined) return
    if (!typed.trim()) return toast('请输入答案')
    await submit(typed)
    if (!topicShow.value) played() // closed before the verdict came
  })

  return { riddle, solution, topicShow, busy, getQueryRiddleQuestion, checkAnswer }
}
