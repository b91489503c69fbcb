import type { AdRecord } from '@/api/ad_api'
import { useStore } from '@/store'
import { pushUserClickApi } from '@/utils/common'
import { logAd } from '@/utils/estate/use-ads'
import { countEvent } from '@/utils/phone/statistics'

// Three services count what people see and tap on the home tab, each in its own way.

export const track = (type: string) => pushUserClickApi({ type, timeValue: 0, userName: useStore().userInfo.phone ?? '' })

/** For the usage statistics. */
export function countAd({ adId, adLocationName }: AdRecord, event: 'Um_Event_ADExposure' | 'Um_Event_ADClick') {
  countEvent(event, { Um_key_ADID: String(adId), Um_key_ADLocation: adLocationName, Um_key_ADCategory: '首页推荐焦点图' })
}

export function reportExposure(ad: AdRecord) {
  logAd(ad, 1)
  countAd(ad, 'Um_Event_ADExposure')
}
