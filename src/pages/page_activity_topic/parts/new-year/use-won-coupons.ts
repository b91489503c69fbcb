import type { Ref } from 'vue'
import { postAddressWinningRecordApi, postGiftPackageByCodeApi, postTopicExchangeGiftPackageApi } from '@/api/activity_topic_api'
import type { ServiceId } from '@/utils/campaign/entry'
import { resultOf } from '@/utils/campaign/replies'
import { useSending } from '@/utils/requests/busy'
import { useStanding } from '@/utils/requests/use-loaded'
import { newYear } from './campaign'

const { code } = newYear

export const isCouponName = (prizeName = '') => prizeName.includes('优惠券')

/** A coupon is won with the draw, but the person's only once its pack has been claimed. */
export function useWonCoupons(serviceId: Ref<ServiceId>) {
  const pack = () => ({ giftPackCode: code, serviceId: serviceId.value })

  /** How many were never claimed, also after a draw or a claim whose reply got lost. */
  const missing = useStanding(async () => {
    const [records, claims] = await Promise.all([
      postAddressWinningRecordApi({ pageNum: 1, pageSize: 999, raffleConfigCode: code }), postGiftPackageByCodeApi(pack()),
    ])
    const drawn = resultOf(records)?.list?.filter(({ prizeRuleInfo }) => isCouponName(prizeRuleInfo?.[0]?.prizeName)) ?? []
    return Math.max(0, drawn.length - (Number(resultOf(claims)?.receivingCount) || 0))
  })
  const { busy, send } = useSending([missing])
  const claim = () => send(() => postTopicExchangeGiftPackageApi({ ...pack(), giftPackType: '5' }), { success: { code: 1000 } })

  return { missing, claiming: busy, claim }
}
