/*
 * Decides which greetings appear when the home tab is set up: the first launch, the campaign popup
 * and the gift coupons. The two questions to the server run independently, each filling its own
 * ref, and a view shows whatever has been filled. `newUser` also decides how a tap on a campaign
 * advertisement is reported.
 */
import { ref, shallowRef } from 'vue'
import { type HomePopup, postReceiveGiftCouponsApi } from '@/api/home_tab_api'
import { type GiftCoupon, qryNewCustFlag } from '@/api/invite_api'
import { succeeded } from '@/config/verdict'
import { afterPaint } from '@/shell/after-paint'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import { linkedPage, openWebPage } from '@/utils/links/web-page'
import { track } from './ad-reports'
import { campaignPopup } from './questions'

/** `couponMark` by the customer's flag: a new customer, an upgraded one. */
const bags: Partial<Record<string, number>> = { 0: 1, 1: 2 }

/** What greets a person on the home tab. Whatever fails here is not worth a word. */
export function usePopups() {
  const store = useStore()

  const firstLaunch = ref(storage.get('popShow') === 1)
  // Moves the mark from 1 to 2, so the next setup no longer sees a first launch. The ref has read
  // the old value by then and stays true for this one.
  if (firstLaunch.value) storage.set('popShow', 2)

  const homePopup = shallowRef<HomePopup>()
  const gift = shallowRef<{ newCust: string, coupons: GiftCoupon[] }>()
  const newUser = ref(false)

  async function getHomePopupInfo() {
    const reply = await campaignPopup()
    if (!succeeded(reply, { code: 1000 }) || !reply.result) return
    if (reply.result.custPopupPicture && Number(reply.result.popupStatus) === 1) homePopup.value = reply.result
    track('eventHomeExposure')
  }

  function openHomePopup() {
    // May only be called while a popup is set. Its fields are taken out first, because the next
    // line clears it.
    const { custPopupJumpUrl, custPopupTitle } = homePopup.value!
    homePopup.value = undefined
    if (custPopupJumpUrl) openWebPage(linkedPage(custPopupJumpUrl, custPopupTitle))
    track('eventHomeClick')
  }

  /** The claim puts the coupons into the account; the popup only tells of them. */
  async function claimGift() {
    const { phone, cust_id: custId, cust_name: custName } = store.userInfo
    const flagged = await qryNewCustFlag({ custPhone: phone })
    if (!succeeded(flagged, { code: 1000 })) return
    const newCust = String(flagged.result?.flag)
    // Flag 0 gives mark 1 and flag 1 gives mark 2. Any other flag, or none, has no bag and ends
    // here without a claim.
    const couponMark = bags[newCust]
    if (!couponMark) return
    // Set before the claim, so it holds even if the claim fails or brings no coupons. An upgraded
    // customer counts as new too.
    newUser.value = true
    const claim = await postReceiveGiftCouponsApi({ userId: phone, custId, custName, couponMark })
    if (succeeded(claim, { code: 1000 }) && claim.result?.length) gift.value = { newCust, coupons: claim.result }
  }

  getHomePopupInfo().catch(error => console.warn('home popup', error))
  // Without a phone number there is nobody to claim for. Each question has its own catch, so one
  // failure does not stop the other.
  if (store.userInfo.phone) afterPaint(() => claimGift().catch(error => console.warn('gift coupons', error)))

  return { firstLaunch, homePopup, openHomePopup, gift, newUser }
}
