import { computed, ref } from 'vue'
import { postPlaceOrderRaffleCountApi, postThanksgivingRaffleCountApi } from '@/api/activity_topic_api'
import { postUserRaffleApi } from '@/api/points_api'
import { answered } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { onLoad, onShow } from '@/shell/page'
import type { CampaignFrame } from '@/utils/campaign'
import { resultOf } from '@/utils/campaign/replies'
import { useSending } from '@/utils/requests/busy'
import { useStanding } from '@/utils/requests/use-loaded'
import { isUsedUp, usePool } from '../chances'
import { RAFFLE, thanksgiving } from './campaign'

/** The wheel's prizes, the person's turns, and the draw that tells the wheel where to stop. */
export function useWheel({ serviceId, arrivalOf, requireSignIn, reportClick }: CampaignFrame) {
  const fields = () => ({ serviceId: serviceId.value, activationCode: thanksgiving.code })
  const { pool: prizes, asked } = usePool(RAFFLE)

  // After the first count of each show the server looks for new orders. What they add shows at the next count, so that one follows.
  let looksForOrders = false
  onShow(() => (looksForOrders = true))
  const lookForOrders = () => postThanksgivingRaffleCountApi({ ...fields(), activationSignStartDate: '2023-10-15 00:00:00' })
  const turns = useStanding(async () => {
    const reply = answered(await postPlaceOrderRaffleCountApi({ ...fields(), activationSignStartDate: '2023-10-22 22:00:00' }))
    if (looksForOrders) lookForOrders().then(() => turns.renew(), () => {})
    looksForOrders = false
    return Number(resultOf(reply)) || 0
  })
  onLoad(turns.load)

  // Whoever asks again after a failure must not be left with no turns.
  const loadPool = () => [asked.load(), turns.failed.value && turns.load()]

  const { busy, send } = useSending([turns])
  const open = computed(() => !isUsedUp(turns.content.value) && !busy.value)
  const index = ref<number>()

  const refuse = () => requireSignIn() && isUsedUp(turns.content.value) && toast('下单购买商品可获得一次机会~')

  async function draw() {
    index.value = undefined
    reportClick('RaffleButtonClick')
    const reply = await send(() => postUserRaffleApi({ ...fields(), raffleCode: RAFFLE }), { success: { code: 1000 } })
    const uuid = reply?.result?.uuid
    index.value = uuid ? prizes.value.findLastIndex(prize => prize.uuid === uuid) : -1
  }

  return {
    prizes, poolArrival: arrivalOf({ ...asked, load: loadPool }), loadPool,
    turns: turns.content, turnsArrival: arrivalOf(turns), open, index, draw, refuse,
  }
}
