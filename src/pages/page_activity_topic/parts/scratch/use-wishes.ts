import { computed, shallowRef, watch } from 'vue'
import { postTaskInfo0418Api, postWishPrize0418Api, type WishPrize, type WishPrizes } from '@/api/activity_topic_api'
import { answered } from '@/config/verdict'
import type { CampaignFrame } from '@/utils/campaign'
import { resultOf, resultOrNothing } from '@/utils/campaign/replies'
import { useStanding } from '@/utils/requests/use-loaded'
import { useOrderCount } from '../order-count'
import { server, slotsOf } from './campaign'

export type Wishes = ReturnType<typeof useWishes>

/** The person's wishes, chances and odds, and the tasks that raise the last two. */
export function useWishes({ fields, arrivalOf }: CampaignFrame) {
  const selectList = shallowRef<(WishPrize | undefined)[]>(slotsOf())
  const hasWishes = computed(() => Boolean(selectList.value[0]))

  // A refusal tells nothing new: it may be how the server says that nothing is chosen.
  const wishes = useStanding(async (): Promise<WishPrizes> => resultOrNothing(answered(await postWishPrize0418Api(fields()))) ?? info.value ?? {})
  const tasks = useStanding(async () => resultOf(await postTaskInfo0418Api(fields())) ?? {})
  const { content: info } = wishes
  watch(info, told => told?.wishPrizeList?.length && (selectList.value = slotsOf(told.wishPrizeList)))
  const countOrders = useOrderCount(() => server.queryOrderTaskResult(fields()), () => [tasks, wishes])
  // Orders and tasks raise the odds of chosen wishes only.
  watch(hasWishes, () => [tasks.load(), countOrders()])
  const arrival = arrivalOf(wishes)

  return {
    wishes,
    tasks,
    countOrders,
    arrival,
    selectList,
    hasWishes,
    /** No wishes are on show, and there may be some: whoever chose anew would lose their odds. */
    unsure: computed(() => !hasWishes.value && (arrival.value.waiting || arrival.value.failed)),
    /** Missing while nobody knows. */
    count: computed(() => (info.value?.raffleCount === undefined ? undefined : Number(info.value.raffleCount))),
    percentage: computed(() => Number(info.value?.raffleProbability) || 0),
    victoriesCount: computed(() => Number(info.value?.victoriesCount) || 0),
  }
}
