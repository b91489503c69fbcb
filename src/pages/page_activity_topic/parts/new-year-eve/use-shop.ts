import { ref, shallowRef } from 'vue'
import {
  type CampaignProduct, type ExchangePrize, postActivityUserListApi, postExchangeDetailApi, postExchangePrizeApi, type PrizeRecord,
} from '@/api/activity_topic_api'
import { accepted } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { navigateTo } from '@/shell/navigation'
import type { CampaignFrame } from '@/utils/campaign'
import { userPhone } from '@/utils/campaign/entry'
import { kindOfSource, openAppPage } from '@/utils/campaign/links'
import { partnerOf } from '@/utils/links/partners'
import { sendStep, useBusy, useSending } from '@/utils/requests/busy'
import { type Standing, useStanding } from '@/utils/requests/use-loaded'
import { newYearEve } from './campaign'

const DELIVERY = '/page_activity_topic/deliveryAddress'

export const isGoods = (item: ExchangePrize) => Number(item.prizeType) === 2
const isCard = (item: ExchangePrize) => Number(item.prizeType) === 3
/** Only the delivery form sends a company. */
const isAddressed = (record?: PrizeRecord) => record?.company !== undefined
/** Goods that nobody knows where to send: they come before the next exchange. */
export const waitingRecord = (item: ExchangePrize) => (isGoods(item) ? item.recordList?.find(one => !isAddressed(one)) : undefined)

export type Shop = ReturnType<typeof useShop>

/** The exchange shop, from the choice of an item to where it is collected. What the player has in the `game` pays for it. */
export function useShop({ serviceId, arrivalOf, getWebviewUrlByConfigCode }: CampaignFrame, game: Standing[]) {
  /** The item in the popup; once it is exchanged, with the id of its record. */
  const currentGoods = shallowRef<ExchangePrize & { exchange?: boolean, prizeId?: string | number }>({})
  const exchangeShow = ref(false)

  const list = useStanding(async () =>
    accepted(await postActivityUserListApi({ activityCode: newYearEve.code, userPhone: userPhone() }), { code: 1000 }).result ?? [])
  const { busy, send } = useSending([...game, list])

  async function exchange() {
    const item = currentGoods.value
    const reply = await send(() => postExchangePrizeApi({ serviceId: serviceId.value, prizeId: item.id, checkJob: '1' }), {
      success: { code: 1000 },
      onUnheard: () => (exchangeShow.value = false), // the shop tells then what has been exchanged
    })
    if (reply) currentGoods.value = { ...item, exchange: true, prizeId: reply.result?.id }
  }

  function openProduct({ productLinkSourceType: kind, productLink }: CampaignProduct) {
    if (!productLink) return openAppPage('/page_newCoupon/my_coupon_list', '')
    return getWebviewUrlByConfigCode(kind, productLink, { title: partnerOf('config', kind)?.title })
  }

  const { run: lookUp } = useBusy()

  async function openCoupon(prizeId: ExchangePrize['id']) {
    const reply = await lookUp(() => sendStep(() => postExchangeDetailApi({ prizeId, userPhone: userPhone() }), {
      success: { code: 1000 },
      onRefused() {
        toast('网络错误')
        void openProduct({})
      },
    }))
    if (!reply) return
    const { source, jumpUrl } = reply.result?.[0] ?? {}
    await openProduct({ productLinkSourceType: kindOfSource(source) as string, productLink: jumpUrl })
  }

  const openVirtual = (item: ExchangePrize) =>
    (isCard(item) ? navigateTo('/page_activity_topic/virtualCardInfo', { prizeId: item.id }) : openCoupon(item.id))

  /** Straight after the exchange. */
  function collect() {
    const item = currentGoods.value
    if (!isGoods(item)) return openVirtual(item)
    // Whoever leaves the form finds the way to it still there: the shop may offer the next piece instead.
    return navigateTo(DELIVERY, { disabled: 0, id: item.prizeId }, { callBack: () => (exchangeShow.value = false) })
  }

  function showDetail(item: ExchangePrize) {
    if (!isGoods(item)) return openVirtual(item)
    const record = waitingRecord(item) ?? item.recordList?.[0]
    return record && navigateTo(DELIVERY, { disabled: isAddressed(record) ? 1 : 0, address: record, id: record.id })
  }

  return {
    exchangeList: list.content, arrival: arrivalOf(list), loadShop: list.load,
    currentGoods, exchangeShow, busy, exchange, collect, showDetail, openProduct,
  }
}
