/*
 * Reports a tap on an advertisement, then opens its target. Banner and floating advertisement
 * share one path; the flag adds the banner's own report and asks for the sign-in first.
 */
import type { Ref } from 'vue'
import type { AdRecord } from '@/api/ad_api'
import { logAd } from '@/utils/estate/use-ads'
import { opening } from '@/utils/links/opening'
import { isCampaignLink } from '@/utils/links/web-page'
import type { Locator } from '@/utils/phone/position'
import { countAd, track } from './ad-reports'

/** What a tap on a banner or on the floating advertisement reports and opens. */
export function useAdTap(locator: Locator, newUser: Ref<boolean>) {
  const tap = (ad: AdRecord, isBanner: boolean) => opening(async ifStillHere => {
    if (isBanner) track('bannerClick')
    logAd(ad, 2)
    countAd(ad, 'Um_Event_ADClick')
    // The reports above go out before the first await, so they do not depend on this import or on
    // the jump.
    const { adTarget, openAd } = await import('@/utils/links/ad-jump')
    const { getLocationCity: locate } = locator
    await openAd(ad, { page: ifStillHere, locate, signInFirst: isBanner, questionnaires: true, homeServiceByServer: true })
    const target = adTarget(ad)
    // `newUser` is read only after `openAd` has settled, so a flag set in the meantime still
    // counts.
    if (target?.kind === 'web' && isCampaignLink(target.url)) track(newUser.value ? 'enterSubjectNewUser' : 'enterSubjectOldUser')
  })

  return { tapBanner: (ad: AdRecord) => tap(ad, true), tapFloat: (ad: AdRecord) => tap(ad, false) }
}
