import { postAddDiyCouponRecordApi } from '@/api/diy_coupon_api'
import { toast } from '@/shell/feedback'
import { storage } from '@/shell/storage'
import type { ServiceId } from '@/utils/campaign/entry'
import { useSending } from '@/utils/requests/busy'
import type { Standing } from '@/utils/requests/use-loaded'
import { jsonList } from '@/utils/text/packed'
import type { CouponEntry } from './records'

// What the coupon block and the list page share.

const NOT_CLAIMED = '领取失败'

export const isClaimed = ({ itemContent }: CouponEntry) => String(itemContent?.status) === '1'

/** The list page asks the server for nothing: it shows the block's copy. */
export const storeCoupons = (entries: CouponEntry[]) => storage.set('couponList', JSON.stringify(entries))

export const storedCoupons = () => jsonList<CouponEntry>(storage.get<string>('couponList'))

/** Claims a coupon, and marks its entry. `changes` is what else tells of claims. */
export function useClaim(place: () => { topicId: string, serviceId: ServiceId }, changes: Standing[]) {
  const { send } = useSending(changes, '加载中...')

  return async function itemClick(entry: CouponEntry) {
    if (isClaimed(entry)) return toast('已领取')
    const { itemContent: coupon = {} } = entry
    const claim = { couponId: coupon.couponId, source: coupon.couponSource, ...place() }
    const terms = { success: { code: 1000 }, failure: NOT_CLAIMED, onRefused: () => toast(NOT_CLAIMED) }
    if (!await send(() => postAddDiyCouponRecordApi(claim), terms)) return
    coupon.status = 1
    toast('领取成功')
  }
}
