import { postTopicThirdPageConfigApi } from '@/api/activity_topic_api'
import { settings } from '@/config/settings'
import { tellApp } from '@/shell/holder'
import type { ServiceId } from '@/utils/campaign/entry'
import { resultOrNothing } from '@/utils/campaign/replies'
import { opening } from '@/utils/links/opening'
import { partnerOf } from '@/utils/links/partners'

/** The shop's route for the city that an area's title names; of two cities the one later in the settings. */
export function cityShop(title = '') {
  const [, company] = Object.entries(settings.campaigns.cityShops).findLast(([city]) => String(title).includes(city)) ?? []
  return company && `/pages/home/index?sourceType=coupon&company=${company}`
}

/**
 * The December page's own way to a link: one that opens as it is keeps the given title in either mode, and only a kind
 * that comes as text names a partner. `mode` 1 titles a signed-in link with the partner's name, 2 with the given title.
 */
export const openDecemberLink = (serviceId: ServiceId, kind: unknown, given = '', link = '', mode: 1 | 2) => opening(async ifStillHere => {
  const path = String(kind) === '4'
    ? undefined
    : await postTopicThirdPageConfigApi({ path: link, thirdPathTypeCode: kind, serviceId }).then(resultOrNothing, () => undefined)
  if (!path) return ifStillHere(() => tellApp({ type: 'activity', title: given, webviewType: 'other', path: link }))
  const partner = typeof kind === 'string' ? partnerOf('config', kind) : undefined
  ifStillHere(() => tellApp({ type: 'activity', title: mode === 2 ? given : partner?.productTitle ?? '', webviewType: partner?.kind ?? '', path }))
})
