import { computed, nextTick, ref, shallowRef } from 'vue'
import { postPlaceOrderRaffleCountApi, postThanksgivingRaffleCountApi, type RafflePrize } from '@/api/activity_topic_api'
import { postUserRaffleApi } from '@/api/points_api'
import { toast } from '@/shell/feedback'
import { onLoad } from '@/shell/page'
import type { CampaignFrame } from '@/utils/campaign'
import { resultOf } from '@/utils/campaign/replies'
import { useSending } from '@/utils/requests/busy'
import { isShort } from '@/utils/requests/short'
import { useStanding } from '@/utils/requests/use-loaded'
import { usePool } from '../chances'
import { useOrderCount } from '../order-count'
import { RAFFLE, thanksgiving } from './campaign'

/** The wheel's prizes, the person's turns, and the draw that tells the wheel where to stop. */
export function useWheel({ serviceId, arrivalOf, requireSignIn, reportClick }: CampaignFrame) {
  const fields = () => ({ serviceId: serviceId.value, activationCode: thanksgiving.code })
  const { pool: prizes, loadPool, asked } = usePool(RAFFLE)

  const turns = useStanding(async () =>
    Number(resultOf(await postPlaceOrderRaffleCountApi({ ...fields(), activationSignStartDate: '2023-10-22 22:00:00' }))) || 0)
  const countOrders =
    useOrderCount(() => postThanksgivingRaffleCountApi({ ...fields(), activationSignStartDate: '2023-10-15 00:00:00' }), () => [turns])
  onLoad(() => turns.load().then(countOrders))

  const { send } = useSending([turns])
  const open = computed(() => turns.content.value !== 0)
  const index = ref<number>()
  /** As the reply names it: the prize may be new in the pool, and have no sector. */
  const drawn = shallowRef<RafflePrize>()

  /** A turn may have come since: then the wheel starts all the same. */
  async function refuse(begin: () => void) {
    if (!requireSignIn()) return
    if (await isShort({ content: turns.content, renew: countOrders })) toast('下单购买商品可获得一次机会~')
    else if (!prizes.value.length) toast('奖品还没有加载好')
    else {
      if (!open.value) turns.content.value = undefined // nobody could be asked: the server decides
      void nextTick(begin)
    }
  }

  async function draw() {
    index.value = undefined
    reportClick('RaffleButtonClick')
    const reply = await send(() => postUserRaffleApi({ ...fields(), raffleCode: RAFFLE }), { success: { code: 1000 } })
    const { uuid, prizeName } = reply?.result ?? {}
    drawn.value = prizeName ? reply?.result : undefined
    index.value = uuid ? prizes.value.findLastIndex(prize => prize.uuid === uuid) : -1
  }

  return {
    prizes, poolArrival: arrivalOf(asked), loadPool,
    turns: turns.content, turnsArrival: arrivalOf(turns), open, index, drawn, draw, refuse,
  }
}
