import { computed } from 'vue'
import {
  type AssistedGift, type OfferedGift, postTopicExchangeProductApi, postTopicProductExchangeInfoApi, postTopicProductListApi,
  postTopicSelectProductApi, postTopicUpdateProductApi,
} from '@/api/activity_topic_api'
import { answered } from '@/config/verdict'
import type { CampaignFrame } from '@/utils/campaign'
import { resultOf, resultOrNothing } from '@/utils/campaign/replies'
import { useSending } from '@/utils/requests/busy'
import { useStanding } from '@/utils/requests/use-loaded'

/** `isExchange` of the chosen gift. */
export const stage = { collecting: 0, claimable: 1, claimed: 2 }

const terms = { success: { code: 1000 } }

/** The person's gift as the server keeps it: none and a list to choose from, or one with the friends who have helped. */
export function useGift({ fields, arrivalOf }: CampaignFrame) {
  const choice = useStanding(async (): Promise<{ gift?: AssistedGift, offered?: OfferedGift[] }> => {
    // A refusal is how the server says that nothing is chosen.
    const gift = resultOrNothing(answered(await postTopicProductExchangeInfoApi(fields())))
    return gift ? { gift } : { offered: resultOf(await postTopicProductListApi(fields())) }
  })
  const { busy, send } = useSending([choice], { notice: '加载中' })

  const select = ({ productId }: OfferedGift) => send(() => postTopicSelectProductApi({ ...fields(), productId }), terms)
  const giveUp = () => send(() => postTopicUpdateProductApi(fields()), terms)
  const claim = () => send(() => postTopicExchangeProductApi(fields()), terms)

  return {
    gift: computed(() => choice.content.value?.gift),
    shopList: computed(() => choice.content.value?.offered),
    arrival: arrivalOf(choice),
    load: choice.load,
    busy,
    select,
    giveUp,
    claim,
  }
}
