/*
 * Loads one coupon pack, works out whether the person has had it, and sends the exchange. Pack and
 * account both go to `useSending`, because an exchange touches both.
 */
import { computed, reactive } from 'vue'
import { postGiftPackageByCodeApi, postTopicExchangeGiftPackageApi } from '@/api/activity_topic_api'
import type { CampaignFrame } from '@/utils/campaign'
import { resultOf } from '@/utils/campaign/replies'
import { useSending } from '@/utils/requests/busy'
import { type Standing, useStanding } from '@/utils/requests/use-loaded'

export type Pack = ReturnType<typeof usePack>

/** Three coupons that a person can have once, for `cost` 禾豆 of the `account`. */
export function usePack({ serviceId, arrivalOf }: CampaignFrame, account: Standing, giftPackCode: string, cost: number) {
  const fields = () => ({ giftPackCode, serviceId: serviceId.value })
  // An empty result becomes `{}`, so a loaded pack without data still differs from one that hasn't
  // been loaded.
  const pack = useStanding(async () => resultOf(await postGiftPackageByCodeApi(fields())) ?? {})
  const { content, load } = pack
  const { busy, send } = useSending([pack, account], { notice: '加载中', needs: [pack] })

  // A missing count gives NaN and so false, as does "0"; a count of "2" gives true.
  const taken = computed(() => Boolean(Number(content.value?.receivingCount)))

  const exchange = () =>
    send(() => postTopicExchangeGiftPackageApi({ ...fields(), giftPackType: content.value?.giftPackType }), { success: { code: 1000 } })

  return reactive({ cost, content, arrival: arrivalOf(pack), taken, busy, load, exchange })
}
