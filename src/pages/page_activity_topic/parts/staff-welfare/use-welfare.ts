/*
 * Loads the gifts together with whether the person has had one, sends a claim, and opens the page
 * that suits a claimed record. The list and the claim check form a single answer, so neither is
 * published without the other. The claimed records are a separate load, started through
 * `getExchangeRecord`, and `received` shows the first of them.
 */
import { computed, nextTick } from 'vue'
import {
  type ExchangePrize, postActivityUserListApi, postCheckExchange0304Api, postExchangePrize0304Api, postVisitRecordsApi, type PrizeRecord,
} from '@/api/activity_topic_api'
import { answered } from '@/config/verdict'
import { showLoading, toast } from '@/shell/feedback'
import { navigateTo } from '@/shell/navigation'
import type { CampaignFrame } from '@/utils/campaign'
import { userPhone } from '@/utils/campaign/entry'
import { resultOf, resultOrNothing } from '@/utils/campaign/replies'
import { useSending } from '@/utils/requests/busy'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { useStanding } from '@/utils/requests/use-loaded'
import { staffWelfare } from './campaign'

const activityCode = staffWelfare.code

export const isCard = (record: PrizeRecord) => Number(record.prizeType) === 3

/** The gifts, and the one of them that the person has claimed. */
export function useWelfare({ serviceId, arrivalOf, requireSignIn, getWebviewUrlByCrmeb }: CampaignFrame) {
  const gifts = useStanding(async () => {
    const list = resultOf(await postActivityUserListApi({ activityCode, userPhone: userPhone() })) ?? []
    // A refusal may be how the server says that the person has claimed none.
    const isReceive = Boolean(resultOrNothing(answered(await postCheckExchange0304Api({ activityCode, serviceId: serviceId.value }))))
    return { list, isReceive }
  })
  const records = useStanding(async () => resultOf(await postVisitRecordsApi({ activityCode, serviceId: serviceId.value })) ?? [], NETWORK_FAILURE)
  const { busy, send } = useSending([gifts])

  // Success takes code 1000. A refusal is put in the words of a network failure, whatever reason
  // the server gave.
  const claim = ({ id: prizeId }: ExchangePrize, onUnheard: () => unknown) => send(
    () => postExchangePrize0304Api({ serviceId: serviceId.value, prizeId }), { success: { code: 1000 }, refusal: () => NETWORK_FAILURE, onUnheard },
  )

  function openGoods(record: PrizeRecord) {
    navigateTo('/page_activity_topic/deliveryAddress', { disabled: record.address ? 1 : 0, address: record, id: record.id }, {
      callBack: ({ type }) => type === 1 && nextTick(() => toast('您已提交成功')),
    })
  }

  function lookPrizeDetail(record: PrizeRecord) {
    const { exchangeType, exchangeCode: code, imgUrl: image } = record
    // Goods go to the address page. A card with `exchangeType` 0 shows its code, with 1 it opens a
    // web view, and with another value nothing happens.
    if (!isCard(record)) openGoods(record)
    else if (String(exchangeType) === '0') navigateTo('/page_activity_topic/virtualCardInfo', { guideCard: true, code, image })
    else if (String(exchangeType) === '1') void getWebviewUrlByCrmeb('0', code, { title: '爱奇艺会员' })
  }

  return {
    giftList: computed(() => gifts.content.value?.list),
    arrival: arrivalOf(gifts),
    isReceive: computed(() => Boolean(gifts.content.value?.isReceive)),
    received: computed(() => records.content.value?.[0]),
    loadGifts: gifts.load,
    // Nothing is asked while `requireSignIn` gives a falsy answer. `showLoading` runs as soon as
    // the load has begun; what it returns is called when the load settles, after a failure too.
    getExchangeRecord: async () => requireSignIn() && records.load().finally(showLoading('加载中')),
    busy,
    claim,
    lookPrizeDetail,
  }
}
