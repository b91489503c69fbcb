import { type MaybeRefOrGetter, ref, toValue } from 'vue'
import { postAddressWinningRecordApi, postGiftPackageByCodeApi, postTopicExchangeGiftPackageApi } from '@/api/activity_topic_api'
import { toast } from '@/shell/feedback'
import type { ServiceId } from '@/utils/campaign/entry'
import { resultOf } from '@/utils/campaign/replies'
import { useSending } from '@/utils/requests/busy'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { useStanding } from '@/utils/requests/use-loaded'
import { newYear } from './campaign'

const { code } = newYear

export const isCouponName = (prizeName = '') => prizeName.includes('优惠券')

/** A coupon is won with the draw, but the person's only once its pack has been claimed. */
export function useWonCoupons(serviceId: MaybeRefOrGetter<ServiceId | undefined>) {
  const pack = () => ({ giftPackCode: code, serviceId: toValue(serviceId) })

  /** How many were drawn and never claimed. The server tells, also of a draw or a claim whose reply got lost. */
  const missing = useStanding(async () => {
    const [records, claims] = await Promise.all([
      postAddressWinningRecordApi({ pageNum: 1, pageSize: 999, raffleConfigCode: code }), postGiftPackageByCodeApi(pack()),
    ])
    const drawn = resultOf(records)?.list?.filter(({ prizeRuleInfo }) => isCouponName(prizeRuleInfo?.[0]?.prizeName)) ?? []
    return Math.max(0, drawn.length - (Number(resultOf(claims)?.receivingCount) || 0))
  })
  const { send } = useSending([])

  /** Whether the one that was claimed last is there. */
  const arrived = ref(false)
  let claiming = Promise.resolve(true)

  async function claim() {
    const request = () => postTopicExchangeGiftPackageApi({ ...pack(), giftPackType: '5' })
    arrived.value = Boolean(await send(request, { success: { code: 1000 } }))
    await missing.renew()
    return (arrived.value ||= missing.content.value === 0)
  }

  async function claimMissing() {
    if (!arrived.value) await missing.renew()
    if (missing.content.value) return claim()
    const isThere = arrived.value || missing.content.value === 0
    if (!isThere) toast(NETWORK_FAILURE)
    return isThere
  }

  /** For a coupon that has just been drawn. */
  function claimDrawn() {
    arrived.value = false
    claiming = claim()
  }

  /** Claims one that is missing, and none twice. Resolves with whether it is there. */
  const fetchCoupon = () => (claiming = claiming.then(claimMissing))

  return { missing, arrived, claimDrawn, fetchCoupon }
}
