import { computed, ref, shallowRef } from 'vue'
import { postTaskInfo0325Api } from '@/api/activity_topic_api'
import { postPointsSearchDetailApi } from '@/api/points_api'
import { succeeded } from '@/config/verdict'
import { showLoading } from '@/shell/feedback'
import { onShow } from '@/shell/page'
import type { CampaignFrame } from '@/utils/campaign'
import { userPhone } from '@/utils/campaign/entry'
import { resultOf } from '@/utils/campaign/replies'
import { isToday } from '@/utils/estate/sign-in-day'
import { report } from '@/utils/requests/sent'
import { useStanding } from '@/utils/requests/use-loaded'
import { useOrderCount } from '../order-count'
import { server } from './campaign'
import { type Spot, spotsOf } from './spots'

export type Outing = ReturnType<typeof useOuting>

/** The task levels: the person's eight spots and treasure box, as the server keeps them. */
export function useOuting({ fields, arrivalOf }: CampaignFrame) {
  const litSpot = shallowRef<Spot>()
  const litSpotShow = ref(false)

  const levels = useStanding(async () => {
    const result = resultOf(await postTaskInfo0325Api(fields())) ?? {}
    // The server may say it only once: then it counts in a reply that a newer one has overtaken too. Or it may say it in
    // every reply: then the person hears it once.
    const newlyLit = spotsOf(result.custTaskList).findLast(spot => Number(spot.taskPointStatus) === 1)
    if (newlyLit && newlyLit.code !== litSpot.value?.code) {
      litSpot.value = newlyLit
      litSpotShow.value = true
    }
    return result
  })
  const told = levels.content
  const toJoin = computed(() => Boolean(told.value) && Number(told.value?.initCustStatus) !== 1)
  const spots = computed(() => (toJoin.value ? [] : spotsOf(told.value?.custTaskList)))
  const allLit = computed(() => Number(told.value?.allTaskCompleteStatus) === 1)

  const getTaskLevel = () => levels.load().finally(showLoading('加载中'))
  const arrival = arrivalOf({ ...levels, load: getTaskLevel })
  const completeTask = (taskCode: number) => report(() => server.completeTask({ ...fields(), taskCode }))

  /** The points paradise doesn't know of the campaign: the page looks for today's check-in itself. */
  async function noticeCheckIn() {
    if (spots.value[0]?.lit !== false) return
    const reply = await postPointsSearchDetailApi({ userPhone: userPhone() }).catch(() => undefined)
    if (succeeded(reply, { code: 200 }) && reply.data?.dailySignVos?.some(day => isToday(day) && day.isSign)) await completeTask(1)
  }

  onShow(noticeCheckIn)

  const countOrders = useOrderCount(() => server.queryOrderTaskResult(fields()), () => [levels])
  const refresh = () => [noticeCheckIn(), getTaskLevel().then(countOrders)]

  return { levels, arrival, toJoin, spots, allLit, litSpot, litSpotShow, getTaskLevel, completeTask, refresh }
}
