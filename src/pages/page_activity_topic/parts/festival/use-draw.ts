import { ref, shallowRef } from 'vue'
import {
  postAccessActivationSubjectApi, postCustRaffleApi, postRaffleConfigListApi, postRaffleTimeCountAddApi, type RafflePrize,
} from '@/api/activity_topic_api'
import { toast } from '@/shell/feedback'
import { useStore } from '@/store'
import type { CampaignFrame } from '@/utils/campaign'
import { userPhone } from '@/utils/campaign/entry'
import { resultOf, resultOrNothing } from '@/utils/campaign/replies'
import { useSending } from '@/utils/requests/busy'
import { isShort } from '@/utils/requests/short'
import { useLoaded, useStanding } from '@/utils/requests/use-loaded'
import { prizeType } from '../prize-type'

/** Runs the light to a position of the pool, or to none, and answers with the prize there. */
type RunLight = (won: number) => Promise<RafflePrize | undefined>

const countOf = (result?: { raffleCount?: string | number }) => Number(result?.raffleCount) || 0

/** The pool `id` of the general raffle, the person's draws in it, and one draw from the tap to its prize. */
export function useDraw(id: string | number | undefined, { serviceId, arrivalOf }: CampaignFrame, runLight: RunLight) {
  const prize = shallowRef<RafflePrize>()
  const show = ref(false)
  const person = () => ({ userId: userPhone(), custServiceId: serviceId.value })

  const pool = useLoaded(async () => resultOf(await postRaffleConfigListApi({ custServiceId: serviceId.value, id })) ?? {})
  const count = useStanding(async () => countOf(resultOf(await postAccessActivationSubjectApi({ ...person(), id }))))
  const { busy, run, step } = useSending([count])

  /** The server adds a draw that was won only when it is asked to. While that may not have reached it: what was left without the draw. */
  let without: number | undefined
  let adding: Promise<void> | undefined

  async function addWonDraw(light?: Promise<unknown>) {
    without = count.content.value
    const added = resultOrNothing(await postRaffleTimeCountAddApi(person()).catch(() => undefined))
    await light // before that the count would tell the prize
    if (!added) return
    without = undefined
    count.content.value = countOf(added)
  }

  const draw = () => run(async () => {
    await adding
    if (without !== undefined && await count.renew()) {
      if (count.content.value === without) await addWonDraw()
      else without = undefined
    }
    if (await isShort(count)) return toast('您暂无抽奖机会～')
    const [name, phone] = [useStore().userInfo.cust_name ?? '', userPhone()]
    const fields = { id, createUserId: phone, createUserName: name, custServiceId: serviceId.value, takeDelivery: { name, phone } }
    const reply = await step(() => postCustRaffleApi(fields), {
      success: { code: 1000 }, tells: ({ result }) => (count.content.value = countOf(result)),
    })
    if (!reply) return
    if (without !== undefined) without-- // still to be added

    const { uuid, prizeName } = reply.result ?? {}
    const { prizeList = [] } = pool.content.value ?? {}
    const at = uuid ? prizeList.findLastIndex(one => one.uuid === uuid) : -1
    const drawn = prizeList[at] ?? (prizeName ? reply.result : undefined) // one that is new in the pool is named by the reply
    const light = runLight(at)
    if (Number(drawn?.prizeType) === prizeType.oneMore) adding = addWonDraw(light)
    const won = await light ?? drawn // one that has no cell is told all the same
    if (!won) return count.renew()
    prize.value = won
    show.value = true
  })

  return {
    pool: pool.content, poolArrival: arrivalOf(pool), raffleCount: count.content, countArrival: arrivalOf(count), prize, show, busy, draw,
    load: () => [count.load(), pool.load()],
  }
}
