import { ref, shallowRef } from 'vue'
import {
  type CampaignProduct, type ExchangePrize, postActivityUserListApi, postExchangeDetailApi, postExchangePrizeApi,
} from '@/api/activity_topic_api'
import { accepted } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { navigateTo } from '@/shell/navigation'
import type { CampaignFrame } from '@/utils/campaign'
import { userPhone } from '@/utils/campaign/entry'
import { kindOfSource, openAppPage } from '@/utils/campaign/links'
import { configCode, partnerOf } from '@/utils/links/partner-links'
import { useBusy } from '@/utils/requests/busy'
import { useLoaded } from '@/utils/requests/use-loaded'
import { newYearEve } from './campaign'

const DELIVERY = '/page_activity_topic/deliveryAddress'
const titles = { homeService: '到家服务', shop: '禾品买买', travel: '旅游出行' }

export const isGoods = (item: ExchangePrize) => Number(item.prizeType) === 2
const isCard = (item: ExchangePrize) => Number(item.prizeType) === 3
/** Only the delivery form sends a company. */
const isAddressed = (item?: ExchangePrize) => item?.recordList?.[0]?.company !== undefined

export type Shop = ReturnType<typeof useShop>

/** The exchange shop, from the choice of an item to where it is collected. `spent` reads the player's standing again. */
export function useShop({ serviceId, arrivalOf, getWebviewUrlByConfigCode }: CampaignFrame, spent: () => unknown) {
  /** The item in the popup; once it is exchanged, with the id of its record. */
  const currentGoods = shallowRef<ExchangePrize & { exchange?: boolean, prizeId?: string | number }>({})
  const showDiscountPopup = ref(false)
  const { busy, send } = useBusy()

  const list = useLoaded(async () =>
    accepted(await postActivityUserListApi({ activityCode: newYearEve.code, userPhone: userPhone() }), { code: 1000 }).result ?? [])

  async function getPrizList() {
    const items = await list.load()
    if (isAddressed(items?.find(item => item.id === currentGoods.value.id))) showDiscountPopup.value = false
  }

  async function onCheckExchange() {
    const item = currentGoods.value
    const request = () => postExchangePrizeApi({ serviceId: serviceId.value, prizeId: item.id, checkJob: '1' })
    const reply = await send(request, { success: { code: 1000 }, failure: '' })
    if (!reply) return
    currentGoods.value = { ...item, exchange: true, prizeId: reply.result?.id }
    spent()
    await getPrizList()
  }

  function textClick({ productLinkSourceType: kind, productLink }: CampaignProduct) {
    if (!productLink) return openAppPage('/page_newCoupon/my_coupon_list', '')
    const partner = partnerOf(configCode, kind)
    return getWebviewUrlByConfigCode(kind, partner && titles[partner], productLink, 2)
  }

  async function openCoupon(prizeId: ExchangePrize['id']) {
    const reply = await send(() => postExchangeDetailApi({ prizeId, userPhone: userPhone() }), {
      success: { code: 1000 },
      failure: '',
      onRefused() {
        toast('网络错误')
        void textClick({})
      },
    })
    if (!reply) return
    const { source, jumpUrl } = reply.result?.[0] ?? {}
    await textClick({ productLinkSourceType: kindOfSource(source) as string, productLink: jumpUrl })
  }

  const openVirtual = (item: ExchangePrize) =>
    (isCard(item) ? navigateTo('/page_activity_topic/virtualCardInfo', { prizeId: item.id }) : openCoupon(item.id))

  const onceAddressed = { callBack: ({ type }: { type: number }) => type === 1 && getPrizList() }

  /** Straight after the exchange. */
  function toHaveALook() {
    const item = currentGoods.value
    return isGoods(item) ? navigateTo(DELIVERY, { disabled: 0, id: item.prizeId }, onceAddressed) : openVirtual(item)
  }

  function showDetail(item: ExchangePrize) {
    if (!isGoods(item)) return openVirtual(item)
    const record = item.recordList?.[0]
    return record && navigateTo(DELIVERY, { disabled: isAddressed(item) ? 1 : 0, address: record, id: record.id }, onceAddressed)
  }

  return {
    exchangeList: list.content, arrival: arrivalOf(list),
    currentGoods, showDiscountPopup, busy, getPrizList, onCheckExchange, toHaveALook, showDetail, textClick,
  }
}
