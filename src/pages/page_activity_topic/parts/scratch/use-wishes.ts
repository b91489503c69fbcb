import { computed, ref, shallowRef } from 'vue'
import { postOrderTaskResult0418Api, postTaskInfo0418Api, postWishPrize0418Api, type WishPrize } from '@/api/activity_topic_api'
import type { CampaignFrame } from '@/utils/campaign'
import { resultOrNothing } from '@/utils/campaign/record'
import { useLoaded } from '@/utils/requests/use-loaded'
import { slotsOf } from './campaign'

/** The person's wishes, chances and odds, and the tasks that raise the last two. */
export function useWishes({ fields }: CampaignFrame) {
  const { content: info, load } = useLoaded(async () => resultOrNothing(await postWishPrize0418Api(fields())))
  const { content: tasks, load: queryTopicPageTaskInfo0418 } = useLoaded(async () => resultOrNothing(await postTaskInfo0418Api(fields())))
  const selectList = shallowRef<(WishPrize | undefined)[]>(slotsOf())
  const count = ref(0)

  async function queryWishPrize() {
    const loaded = await load()
    if (!loaded) return
    count.value = Number(loaded.raffleCount) || 0
    if (!loaded.wishPrizeList?.length) return
    selectList.value = slotsOf(loaded.wishPrizeList)
    // The server counts new orders only when it is asked to.
    postOrderTaskResult0418Api(fields()).catch(() => {})
    await queryTopicPageTaskInfo0418()
  }

  return {
    selectList,
    selectedWish: computed(() => Boolean(selectList.value[0])),
    count,
    percentage: computed(() => Number(info.value?.raffleProbability) || 0),
    victoriesCount: computed(() => Number(info.value?.victoriesCount) || 0),
    tasks,
    queryWishPrize,
  }
}
