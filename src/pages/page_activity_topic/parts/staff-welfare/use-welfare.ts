import { computed, nextTick } from 'vue'
import {
  type ExchangePrize, postActivityUserListApi, postCheckExchange0304Api, postExchangePrize0304Api, postVisitRecordsApi, type PrizeRecord,
} from '@/api/activity_topic_api'
import { succeeded } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { navigateTo } from '@/shell/navigation'
import type { CampaignFrame } from '@/utils/campaign'
import { userPhone } from '@/utils/campaign/entry'
import { resultOrNothing } from '@/utils/campaign/record'
import { useBusy } from '@/utils/requests/busy'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { useLoaded } from '@/utils/requests/use-loaded'
import { staffWelfare } from './campaign'

const activityCode = staffWelfare.code

export const isCard = (record: PrizeRecord) => Number(record.prizeType) === 3

/** The gifts, and the one of them that the person has claimed. */
export function useWelfare({ serviceId, arrivalOf, getWebviewUrlByCrmeb }: CampaignFrame) {
  const gifts = useLoaded(async () => resultOrNothing(await postActivityUserListApi({ activityCode, userPhone: userPhone() })))
  const received = useLoaded(async () => resultOrNothing(await postCheckExchange0304Api({ activityCode, serviceId: serviceId.value })))
  const records = useLoaded(async () => {
    const reply = await postVisitRecordsApi({ activityCode, serviceId: serviceId.value })
    return succeeded(reply, { code: 1000 }) ? reply.result ?? [] : undefined
  })
  const { busy, send } = useBusy()

  async function getPrizeConfigList() {
    if (await gifts.load()) await received.load()
  }

  /** Resolves with the record, or with why there is none. */
  async function claim({ id: prizeId }: ExchangePrize) {
    let refused = false
    const reply = await send(() => postExchangePrize0304Api({ serviceId: serviceId.value, prizeId }), {
      success: { code: 1000 },
      onRefused() {
        refused = true
        toast(NETWORK_FAILURE)
      },
    })
    if (!reply) return { refused }
    received.content.value = true
    void getPrizeConfigList()
    return { record: reply.result }
  }

  function openGoods(record: PrizeRecord) {
    navigateTo('/page_activity_topic/deliveryAddress', { disabled: record.address ? 1 : 0, address: record, id: record.id }, {
      callBack: ({ type }) => type === 1 && nextTick(() => toast('您已提交成功')),
    })
  }

  function lookPrizeDetail(record: PrizeRecord) {
    const { exchangeType, exchangeCode: code, imgUrl: image } = record
    if (!isCard(record)) openGoods(record)
    else if (String(exchangeType) === '0') navigateTo('/page_activity_topic/virtualCardInfo', { guideCard: true, code, image })
    else if (String(exchangeType) === '1') void getWebviewUrlByCrmeb('0', '爱奇艺会员', code, 2)
  }

  return {
    prizeConfigList: gifts.content,
    arrival: arrivalOf({ ...gifts, load: getPrizeConfigList }),
    isReceive: computed(() => Boolean(received.content.value)),
    myPrizeConfig: computed(() => records.content.value?.[0]),
    getExchangeRecord: records.load,
    getPrizeConfigList,
    busy,
    claim,
    lookPrizeDetail,
  }
}
