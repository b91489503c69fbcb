import { shallowRef } from 'vue'
import type { AdRecord } from '@/api/ad_api'
import { usePage } from '@/shell/page'
import { storage } from '@/shell/storage'
import { adsAt, logAd } from '@/utils/estate/use-ads'
import { openAd } from '@/utils/links/ad-jump'
import { opening } from '@/utils/links/opening'

const POPUPS = '60'
/** Whose turn it is, on this phone: whoever is signed in, in whichever estate. */
const NEXT_POPUP = 'openDoorPopupAdNum'

/** The door page doesn't ask where the phone is. */
const locate = async () => ({ longitude: '', latitude: '' })

/** The popup after an opening, and what a tap on it or on a banner opens. */
export function usePromotions() {
  const page = usePage()
  const popup = shallowRef<AdRecord>()
  const closePopup = () => (popup.value = undefined)

  /** Shows the popup whose turn it is, and tells whether there is one. */
  async function getPopup() {
    const ads = await adsAt(POPUPS).catch(() => [])
    if (!ads.length || page.ended) return false
    const stored = Number(storage.get(NEXT_POPUP))
    const turn = ads[stored] ? stored : 0
    popup.value = ads[turn]
    storage.set(NEXT_POPUP, (turn + 1) % ads.length)
    logAd(ads[turn], 1)
    return true
  }

  const tapAd = (ad: AdRecord) => opening(ifStillHere => {
    closePopup()
    logAd(ad, 2)
    return openAd(ad, { page: ifStillHere, locate, questionnaires: true, relaunch: true })
  })

  return { popup, getPopup, closePopup, tapAd }
}
