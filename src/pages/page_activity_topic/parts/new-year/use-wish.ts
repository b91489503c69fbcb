/*
 * Takes a wish from the tap through the draw to the shown prize, and holds the state that a page
 * needs for it. `wish` sends the draw and hands a win to `keep` as soon as the reply is there. The
 * shaking then runs its time, and only after it does `celebrate` show the prize, or a toast tell
 * of no win. The chances, the order count and the coupons come from helpers of their own and are
 * returned beside this state.
 */
import { computed, ref, shallowRef } from 'vue'
import {
  postBurialSubjectOtherApi, postTopicOrderTaskResultApi, postTopicRaffleCountByUserApi, type RaffleDrawResult,
} from '@/api/activity_topic_api'
import { postUserRaffleApi } from '@/api/points_api'
import { toast } from '@/shell/feedback'
import { usePage } from '@/shell/page'
import type { CampaignFrame } from '@/utils/campaign'
import { useSending } from '@/utils/requests/busy'
import { useChances } from '../chances'
import { useOrderCount } from '../order-count'
import { prizeType } from '../prize-type'
import { coupletList, newYear } from './campaign'
import { isCouponName, useWonCoupons } from './use-won-coupons'

const SHAKING = 2000
const FIREWORKS = 2000
const { code } = newYear

/** The person's wishes, and one wish from the tap to its prize. */
export function useWish({ serviceId, fields, reportView }: CampaignFrame) {
  const { later } = usePage()
  const draws = useChances(postTopicRaffleCountByUserApi, fields)
  const countOrders = useOrderCount(() => postTopicOrderTaskResultApi({ ...fields(), taskCode: 'HD0002' }), () => [draws.chances])
  const coupons = useWonCoupons(serviceId)
  const { busy, send } = useSending([draws.chances, coupons.missing], { notice: '加载中' })

  const prize = shallowRef<RaffleDrawResult>({})
  const isCoupon = computed(() => isCouponName(prize.value.prizeName))
  const couplet = shallowRef(coupletList[0])
  const drawingLot = ref(false)
  const prizeShow = ref(false)
  const fireworksShow = ref(false)

  // The wish is reported once its request is on the way, whatever the reply will say; the pending
  // reply goes back to `send`.
  function sendWish() {
    const reply = postUserRaffleApi({ serviceId: serviceId.value, raffleCode: code, activationCode: code })
    reportView('wish')
    return reply
  }

  /** At once, not after the stick: the page may be closed by then. */
  function keep(won: RaffleDrawResult) {
    // Must come before the check below: `isCoupon` is computed from `prize` and would otherwise
    // judge the previous win.
    prize.value = won
    if (isCoupon.value) void coupons.claim()
    postBurialSubjectOtherApi({ type: won.uuid }).catch(() => {})
  }

  function celebrate() {
    couplet.value = coupletList[Math.floor(Math.random() * coupletList.length)]
    // Only the fireworks end by themselves; nothing here closes the prize again.
    prizeShow.value = fireworksShow.value = true
    later(FIREWORKS, () => (fireworksShow.value = false))
  }

  async function wish() {
    // `drawingLot` turns true only after a reply, so this holds off a second wish during the two
    // seconds of shaking, which could replace `prize` before the first was shown.
    if (drawingLot.value) return
    const reply = await send(sendWish, { success: { code: 1000 } })
    if (!reply) return
    // A successful reply without a result, or with type 6 or '6', is a draw without a win: the
    // shaking still runs and the toast follows.
    const won = reply.result && Number(reply.result.prizeType) !== prizeType.nothing ? reply.result : undefined
    if (won) keep(won)
    drawingLot.value = true
    later(SHAKING, () => {
      drawingLot.value = false
      if (won) celebrate()
      else toast('谢谢参与')
    })
  }

  return { ...draws, countOrders, coupons, busy, wish, prize, isCoupon, couplet, drawingLot, prizeShow, fireworksShow }
}
