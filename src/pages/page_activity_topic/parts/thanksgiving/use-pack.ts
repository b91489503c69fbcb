import { computed, reactive, ref } from 'vue'
import { postGiftPackageByCodeApi, postTopicExchangeGiftPackageApi } from '@/api/activity_topic_api'
import type { CampaignFrame } from '@/utils/campaign'
import { resultOrNothing } from '@/utils/campaign/record'
import { useBusy } from '@/utils/requests/busy'
import { useLoaded } from '@/utils/requests/use-loaded'

export type Pack = ReturnType<typeof usePack>

/** Three coupons that a person can have once, for `cost` 禾豆. */
export function usePack({ serviceId, arrivalOf }: CampaignFrame, giftPackCode: string, cost: number) {
  const fields = () => ({ giftPackCode, serviceId: serviceId.value })
  const { content, ...asked } = useLoaded(async () => resultOrNothing(await postGiftPackageByCodeApi(fields())))
  const { send } = useBusy('加载中')
  const exchanged = ref(false)

  /** Resolves with whether the pack has just become the person's. */
  async function exchange() {
    const { giftPackType } = content.value ?? {}
    const reply = await send(() => postTopicExchangeGiftPackageApi({ ...fields(), giftPackType }), { success: { code: 1000 } })
    if (reply) exchanged.value = true
    return Boolean(reply)
  }

  const taken = computed(() => exchanged.value || Boolean(Number(content.value?.receivingCount)))
  return reactive({ cost, content, arrival: arrivalOf(asked), taken, load: asked.load, exchange })
}
