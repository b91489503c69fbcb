import { computed, shallowRef, watch } from 'vue'
import { postTaskInfo0418Api, postWishPrize0418Api, type WishPrize } from '@/api/activity_topic_api'
import type { CampaignFrame } from '@/utils/campaign'
import { resultOf } from '@/utils/campaign/replies'
import { useStanding } from '@/utils/requests/use-loaded'
import { useOrderCount } from '../order-count'
import { server, slotsOf } from './campaign'

export type Wishes = ReturnType<typeof useWishes>

/** The person's wishes, chances and odds, and the tasks that raise the last two. */
export function useWishes({ fields, arrivalOf }: CampaignFrame) {
  const selectList = shallowRef<(WishPrize | undefined)[]>(slotsOf())
  const hasWishes = computed(() => Boolean(selectList.value[0]))

  const wishes = useStanding(async () => resultOf(await postWishPrize0418Api(fields())) ?? {})
  const tasks = useStanding(async () => resultOf(await postTaskInfo0418Api(fields())) ?? {})
  const { content: info } = wishes
  watch(info, told => told?.wishPrizeList?.length && (selectList.value = slotsOf(told.wishPrizeList)))
  const countOrders = useOrderCount(() => server.queryOrderTaskResult(fields()), () => [tasks, wishes])
  // Orders and tasks raise the odds of chosen wishes only.
  watch(hasWishes, () => [tasks.load(), countOrders()])

  return {
    wishes,
    tasks,
    arrival: arrivalOf(wishes),
    selectList,
    hasWishes,
    /** Missing while nobody knows. */
    count: computed(() => info.value && (Number(info.value.raffleCount) || 0)),
    percentage: computed(() => Number(info.value?.raffleProbability) || 0),
    victoriesCount: computed(() => Number(info.value?.victoriesCount) || 0),
  }
}
