import { postAddDiyCouponRecordApi } from '@/api/diy_coupon_api'
import { toast } from '@/shell/feedback'
import { storage } from '@/shell/storage'
import type { ServiceId } from '@/utils/campaign/entry'
import { useBusy } from '@/utils/requests/busy'
import { jsonList } from '@/utils/text/packed'
import type { CouponEntry } from './records'

// What the coupon block and the list page share.

/** The list page has claimed a coupon. */
export const COUPON_REFRESH = 'couponRefresh'

const NOT_CLAIMED = '领取失败'

export const isClaimed = ({ itemContent }: CouponEntry) => String(itemContent?.status) === '1'

/** The list page asks the server for nothing: it shows the block's copy. */
export const storeCoupons = (entries: CouponEntry[]) => storage.set('couponList', JSON.stringify(entries))

export const storedCoupons = () => jsonList<CouponEntry>(storage.get<string>('couponList'))

/** Resolves with whether the coupon is the person's from now on. Its entry is then marked. */
export function useClaim(place: () => { topicId: string, serviceId: ServiceId }) {
  const { send } = useBusy('加载中...')

  return async function itemClick(entry: CouponEntry) {
    if (isClaimed(entry)) {
      toast('已领取')
      return false
    }
    const { itemContent: coupon = {} } = entry
    const claim = { couponId: coupon.couponId, source: coupon.couponSource, ...place() }
    const terms = { success: { code: 1000 }, failure: NOT_CLAIMED, onRefused: () => toast(NOT_CLAIMED) }
    if (!await send(() => postAddDiyCouponRecordApi(claim), terms)) return false
    coupon.status = 1
    toast('领取成功')
    return true
  }
}
