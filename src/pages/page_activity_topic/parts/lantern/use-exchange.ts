/*
 * Lets a player exchange points for items and leads them to what they got. A tap on an item either
 * opens the confirmation for `wanted` or goes straight to an earlier record. After the
 * confirmation, getPrizeClick checks the points, sends the exchange and passes on the new record.
 * Both ways end in collect, which chooses between address form, card page and prize popup.
 */
import { ref, shallowRef } from 'vue'
import { type ExchangePrize, postExchangePrizeNoCheckApi, postLanternUserListApi, type PrizeRecord } from '@/api/activity_topic_api'
import { toast } from '@/shell/feedback'
import { navigateTo } from '@/shell/navigation'
import { usePage } from '@/shell/page'
import type { CampaignFrame } from '@/utils/campaign'
import { userPhone } from '@/utils/campaign/entry'
import { openAppPage } from '@/utils/campaign/links'
import { resultOf } from '@/utils/campaign/replies'
import { useSending } from '@/utils/requests/busy'
import { isShort } from '@/utils/requests/short'
import { useStanding } from '@/utils/requests/use-loaded'
import { gotoAddress } from '../address/goto-address'
import type { useGameStanding } from '../game-standing'
import { lanternFestival } from './campaign'
import { shopState } from './shop-state'

/** `prizeType` of the shop's items. */
export const itemType = { coupon: 1, goods: 2, card: 3, link: 4 }

export type Exchange = ReturnType<typeof useExchange>

/** The shop that takes riddle `points`, from the choice of an item to where it is collected. */
export function useExchange(frame: CampaignFrame, { points }: ReturnType<typeof useGameStanding>) {
  const { serviceId, arrivalOf, requireSignIn, getWebviewUrlByCrmeb } = frame
  const list = useStanding(async () => {
    const reply = await postLanternUserListApi({ activityCode: lanternFestival.code, userPhone: userPhone() })
    return reply?.result ?? resultOf(reply) ?? [] // a code that says no may have the list beside it
  })
  const wanted = shallowRef<ExchangePrize>({})
  const prize = shallowRef<PrizeRecord>({})
  const [exchangePrizeShow, failShow, prizeShow] = [ref(false), ref(false), ref(false)]
  const { busy, send } = useSending([points, list])
  const { onTop } = usePage()

  // A missing or unknown type does nothing. For goods the campaign code goes along only while the
  // record has no address; coupons and links share one popup.
  function collect(record: PrizeRecord, image?: string) {
    const type = Number(record.prizeType)
    if (type === itemType.goods) gotoAddress(record, serviceId.value, record.address ? undefined : lanternFestival.code)
    else if (type === itemType.card) navigateTo('/page_activity_topic/virtualCardInfo', { code: record.exchangeCode, image })
    else if (type === itemType.coupon || type === itemType.link) {
      prize.value = record
      prizeShow.value = true
    }
  }

  // An earlier record is passed on with the item's prize type, because collect chooses its way by
  // that type.
  function shopItemClick(item: ExchangePrize) {
    const { state } = shopState(item)
    const record = item.recordList?.find(one => !one.address) ?? item.recordList?.[0] // of several goods, the one that still needs an address
    if (state === 'soldOut') {
      // The state `soldOut` also takes in statuses other than 2 that are neither open nor taken. A
      // tap on those stays silent.
      if (Number(item.prizeStatus) === 2) toast('已售罄')
    } else if (state === 'open') {
      // Sign-in is asked before `wanted` changes, so a guest's tap opens no confirmation.
      if (!requireSignIn()) return
      wanted.value = item
      exchangePrizeShow.value = true
    } else if (record) collect({ ...record, prizeType: item.prizeType }, item.imgUrl)
  }

  async function getPrizeClick() {
    const { id: prizeId, exchangePrice } = wanted.value
    // When the points fall short, the failure popup takes the confirmation's place and no exchange
    // is sent.
    if (await isShort(points, exchangePrice)) {
      exchangePrizeShow.value = false
      failShow.value = true
      return
    }
    const close = () => (exchangePrizeShow.value = false)
    const request = () => postExchangePrizeNoCheckApi({ serviceId: serviceId.value, prizeId, checkJob: 0 })
    const reply = await send(request, { success: { code: 1000 }, onUnheard: close }) // the shop tells then what has been exchanged
    if (!reply) return
    close()
    if (!onTop.value) return toast('兑换成功') // nobody is led away from another page: the shop has the way to it
    // Clearing the address makes collect treat goods as still to be sent, so the campaign code
    // goes to the address form. A reply without a result has no prize type either: Number gives
    // NaN and collect does nothing.
    collect({ ...reply.result, address: undefined })
  }

  function prizeBtnClick() {
    const { jumpUrl, source } = prize.value
    // A prize without a link leads to the coupon list instead.
    if (jumpUrl) void getWebviewUrlByCrmeb(source, jumpUrl)
    else openAppPage('/page_newCoupon/my_coupon_list', '')
    prizeShow.value = false
  }

  return {
    prizeList: list.content, shopArrival: arrivalOf(list), loadShop: list.load,
    wanted, prize, exchangePrizeShow, failShow, prizeShow, busy, shopItemClick, getPrizeClick, prizeBtnClick,
  }
}
