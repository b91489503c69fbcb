import { computed, reactive } from 'vue'
import { postGiftPackageByCodeApi, postTopicExchangeGiftPackageApi } from '@/api/activity_topic_api'
import { wordsOf } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import type { CampaignFrame } from '@/utils/campaign'
import { resultOf } from '@/utils/campaign/replies'
import { useSending } from '@/utils/requests/busy'
import { type Standing, useStanding } from '@/utils/requests/use-loaded'

export type Pack = ReturnType<typeof usePack>

/** Three coupons that a person can have once, for `cost` 禾豆 of the `account`. */
export function usePack({ serviceId, arrivalOf }: CampaignFrame, account: Standing, giftPackCode: string, cost: number) {
  const fields = () => ({ giftPackCode, serviceId: serviceId.value })
  const pack = useStanding(async () => resultOf(await postGiftPackageByCodeApi(fields())) ?? {})
  const { content, load } = pack
  const { busy, run, step } = useSending([pack, account], { notice: '加载中', needs: [pack] })

  const taken = computed(() => Boolean(Number(content.value?.receivingCount)))

  /** Resolves with whether the pack has just become the person's. */
  const exchange = () => run(async () => {
    let refused = false
    const reply = await step(() => postTopicExchangeGiftPackageApi({ ...fields(), giftPackType: content.value?.giftPackType }), {
      success: { code: 1000 },
      onRefused(refusal) {
        refused = true
        toast(wordsOf(refusal) || '操作失败')
      },
    })
    if (reply || refused) return Boolean(reply)
    await pack.load() // without a reply the pack itself tells
    return taken.value
  })

  return reactive({ cost, content, arrival: arrivalOf(pack), taken, busy, load, exchange })
}
