import { type Ref, ref } from 'vue'
import { postAddressWinningRecordApi, postGiftPackageByCodeApi, postTopicExchangeGiftPackageApi } from '@/api/activity_topic_api'
import { storage } from '@/shell/storage'
import type { ServiceId } from '@/utils/campaign/entry'
import { resultOf } from '@/utils/campaign/replies'
import { useSending } from '@/utils/requests/busy'
import { useStanding } from '@/utils/requests/use-loaded'
import { newYear } from './campaign'

const { code } = newYear
const KEY = 'claimedWins'

export const isCouponName = (prizeName = '') => prizeName.includes('优惠券')

/** A coupon is won with the draw, but the person's only once its pack has been claimed. */
export function useWonCoupons(serviceId: Ref<ServiceId>) {
  const pack = () => ({ giftPackCode: code, serviceId: serviceId.value })

  /** The wins whose coupon the server has said yes to. It may not count them. */
  const claimed = ref(storage.get<string[]>(KEY) || [])

  /** The wins that were never claimed, also those of a draw or a claim whose reply got lost. */
  const missing = useStanding(async () => {
    const [records, claims] = await Promise.all([
      postAddressWinningRecordApi({ pageNum: 1, pageSize: 999, raffleConfigCode: code }), postGiftPackageByCodeApi(pack()),
    ])
    const drawn = resultOf(records)?.list?.filter(({ prizeRuleInfo }) => isCouponName(prizeRuleInfo?.[0]?.prizeName)) ?? []
    const uncounted = Math.max(0, drawn.length - (Number(resultOf(claims)?.receivingCount) || 0))
    return drawn.map(({ id }) => String(id)).filter(id => !claimed.value.includes(id)).slice(0, uncounted)
  })
  const { busy, send } = useSending([missing])

  async function claim(win: string) {
    if (await send(() => postTopicExchangeGiftPackageApi({ ...pack(), giftPackType: '5' }), { success: { code: 1000 } }))
      storage.set(KEY, claimed.value = [...claimed.value, win])
  }

  return { missing, claimed, claiming: busy, claim }
}
