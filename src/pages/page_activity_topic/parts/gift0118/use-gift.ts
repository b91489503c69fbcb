import { computed } from 'vue'
import {
  type OfferedGift, postTopicExchangeProductApi, postTopicProductExchangeInfoApi, postTopicProductListApi, postTopicSelectProductApi,
  postTopicUpdateProductApi,
} from '@/api/activity_topic_api'
import { answered, succeeded } from '@/config/verdict'
import type { CampaignFrame } from '@/utils/campaign'
import { resultOrNothing } from '@/utils/campaign/record'
import { useBusy } from '@/utils/requests/busy'
import { useLoaded } from '@/utils/requests/use-loaded'

/** `isExchange` of the chosen gift. */
export const stage = { collecting: 0, claimable: 1, claimed: 2 }

const terms = { success: { code: 1000 } }

/** The person's gift as the server keeps it: none and a list to choose from, or one with the friends who have helped. */
export function useGift({ fields, arrivalOf }: CampaignFrame) {
  const offered = useLoaded(async () => resultOrNothing(await postTopicProductListApi(fields())))
  // A refusal is how the server says that nothing is chosen.
  const chosen = useLoaded(async () => {
    const reply = answered(await postTopicProductExchangeInfoApi(fields()))
    return succeeded(reply, terms.success) && reply.result
  })
  const { send } = useBusy('加载中')

  const gift = computed(() => chosen.content.value || undefined)
  const loading = computed(() => chosen.loading.value || offered.loading.value)
  const failed = computed(() => chosen.failed.value || offered.failed.value)

  async function load() {
    if (await chosen.load() === false) await offered.load()
  }

  async function select({ productId }: OfferedGift) {
    if (await send(() => postTopicSelectProductApi({ ...fields(), productId }), terms)) await load()
  }

  async function giveUp() {
    if (!await send(() => postTopicUpdateProductApi(fields()), terms)) return false
    chosen.content.value = false
    void offered.reload()
    return true
  }

  async function claim() {
    if (!await send(() => postTopicExchangeProductApi(fields()), terms)) return false
    chosen.content.value = { ...gift.value, isExchange: stage.claimed }
    return true
  }

  return { gift, shopList: offered.content, arrival: arrivalOf({ loading, failed, load }), load, select, giveUp, claim }
}
