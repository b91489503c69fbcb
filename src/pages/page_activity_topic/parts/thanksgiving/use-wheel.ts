import { computed, ref } from 'vue'
import { postPlaceOrderRaffleCountApi, postThanksgivingRaffleCountApi } from '@/api/activity_topic_api'
import { postUserRaffleApi } from '@/api/points_api'
import { onShow } from '@/shell/page'
import type { CampaignFrame } from '@/utils/campaign'
import { resultOrNothing } from '@/utils/campaign/record'
import { sendStep } from '@/utils/requests/busy'
import { useLoaded } from '@/utils/requests/use-loaded'
import { usePool } from '../chances'
import { RAFFLE, thanksgiving } from './campaign'

/** The wheel's prizes, the person's turns, and the draw that tells the wheel where to stop. */
export function useWheel({ serviceId, arrivalOf, reportClick }: CampaignFrame) {
  const fields = () => ({ serviceId: serviceId.value, activationCode: thanksgiving.code })
  const { pool: prizes, asked } = usePool(RAFFLE)

  const { content: counted, failed, load: count } = useLoaded(async () =>
    Number(resultOrNothing(await postPlaceOrderRaffleCountApi({ ...fields(), activationSignStartDate: '2023-10-22 22:00:00' }))) || 0)
  const drawsNumber = computed(() => (failed.value ? 0 : counted.value ?? 0))

  onShow(async () => {
    if (await count() === undefined) return
    // What this adds shows at the next count.
    await postThanksgivingRaffleCountApi({ ...fields(), activationSignStartDate: '2023-10-15 00:00:00' }).catch(() => {})
  })

  // Whoever asks again after a failure must not be left with no turns.
  const loadPool = () => [asked.load(), failed.value && count()]

  const index = ref<number>()

  async function draw() {
    index.value = undefined
    reportClick('RaffleButtonClick')
    const reply = await sendStep(() => postUserRaffleApi({ ...fields(), raffleCode: RAFFLE }), { success: { code: 1000 } })
    const uuid = reply?.result?.uuid
    index.value = uuid ? prizes.value.findLastIndex(prize => prize.uuid === uuid) : -1
    if (reply) await count()
  }

  return { prizes, poolArrival: arrivalOf({ ...asked, load: loadPool }), loadPool, drawsNumber, index, draw }
}
