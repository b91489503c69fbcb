import { postReceiveSubjectCouponApi, postSubjectCouponStatusApi } from '@/api/activity_topic_api'
import { accepted } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { useStore } from '@/store'
import type { CampaignFrame } from '@/utils/campaign'
import { userPhone } from '@/utils/campaign/entry'
import { useSending } from '@/utils/requests/busy'
import { useStanding } from '@/utils/requests/use-loaded'

type CouponId = string | number | undefined

const NOT_CLAIMED = '网络异常'

/** The partners' coupons on a campaign page: which ones the person has, and the claim of another. */
export function useCouponClaim({ serviceId, profile }: CampaignFrame) {
  const claimed = useStanding(async () => accepted(await postSubjectCouponStatusApi({ custPhone: userPhone() }), { code: 1000 }).result ?? [])
  const isClaimed = (id: CouponId) => id !== undefined && claimed.content.value?.some(({ couponId }) => String(couponId) === String(id))
  const { busy, send } = useSending([claimed], { notice: '加载中', needs: [profile] })

  /** `source` is the partner: 1 shop, 2 travel, 3 home service. */
  async function claimCoupon(couponId: CouponId, source: string | number) {
    const claim = () => {
      const { service_id = serviceId.value, service_name = '' } = useStore().project
      return postReceiveSubjectCouponApi({ custPhone: userPhone(), couponId, serviceId: service_id, serviceName: service_name, source })
    }
    // A refusal passes on what the partner's system has said, which isn't written for residents.
    const terms = { success: { code: 1000 }, failure: NOT_CLAIMED, refusal: () => NOT_CLAIMED }
    if (await send(claim, terms)) toast('领取成功')
  }

  return { busy, isClaimed, loadClaimed: claimed.load, claimCoupon }
}
