/*
 * Carries the coupon entries from the block to the list page as JSON text in storage, and keeps
 * their claimed state right. Marking and claiming both write status 1 into the entry objects they
 * were given instead of making new ones, so whoever holds those objects holds the result. A claim
 * names the pending marks among its needs, because an entry may turn out to be claimed already.
 */
import { postAddDiyCouponRecordApi, postDiyCouponListApi } from '@/api/diy_coupon_api'
import { answered, Refusal, succeeded } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import type { ServiceId } from '@/utils/campaign/entry'
import { useSending } from '@/utils/requests/busy'
import { type Standing, useStanding } from '@/utils/requests/use-loaded'
import { jsonList } from '@/utils/text/packed'
import type { CouponEntry } from './records'

// What the coupon block and the list page share.

export const isClaimed = ({ itemContent }: CouponEntry) => String(itemContent?.status) === '1'

/** The list page shows the block's copy. */
export const storeCoupons = (entries: CouponEntry[]) => storage.set('couponList', JSON.stringify(entries))

export const storedCoupons = () => jsonList<CouponEntry>(storage.get<string>('couponList'))

type Place = () => { topicId: string, serviceId: ServiceId }

/** Marks the entries that the person has claimed. A mark is never taken back. */
export const useMarks = (entries: CouponEntry[], place: Place) => useStanding(async () => {
  // Without an access token nothing is asked, and the entries keep whatever status they came with.
  if (!useStore().accessToken) return entries
  const reply = answered(await postDiyCouponListApi(place()))
  if (!succeeded(reply, { code: 1000 })) throw new Refusal('获取优惠券列表失败')
  // Ids are compared as text on both sides, so a claimed 12 also finds an entry with "12".
  const claimed = new Set(reply.result?.map(String))
  for (const { itemContent: coupon } of entries) if (coupon && claimed.has(String(coupon.couponId))) coupon.status = 1
  return entries
})

/** Claims a coupon, and marks its entry. */
export function useClaim(place: Place, marks: Standing) {
  const { send } = useSending([marks], { notice: '加载中...' })

  return async function itemClick(entry: CouponEntry) {
    if (isClaimed(entry)) return toast('已领取')
    const { itemContent: coupon = {} } = entry
    const claim = { couponId: coupon.couponId, source: coupon.couponSource, ...place() }
    // A refused or failed claim ends here, which leaves the entry unmarked and open to another
    // tap.
    if (!await send(() => postAddDiyCouponRecordApi(claim), { success: { code: 1000 }, refusal: () => '领取失败' })) return
    coupon.status = 1
    toast('领取成功')
  }
}
