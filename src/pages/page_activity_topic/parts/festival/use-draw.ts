import { ref, type Ref, shallowRef } from 'vue'
import {
  postAccessActivationSubjectApi, postCustRaffleApi, postRaffleConfigListApi, postRaffleTimeCountAddApi, type RafflePrize,
} from '@/api/activity_topic_api'
import { toast } from '@/shell/feedback'
import { useStore } from '@/store'
import { type ServiceId, userPhone } from '@/utils/campaign/entry'
import { resultOrNothing } from '@/utils/campaign/record'
import { sendStep, useBusy } from '@/utils/requests/busy'
import { useLoaded } from '@/utils/requests/use-loaded'
import { prizeType } from '../prize-type'

/** Runs the light to a position of the pool, or to none, and answers with the prize there. */
type RunLight = (won: number) => Promise<RafflePrize | undefined>

const silently = { success: { code: 1000 }, failure: '', onRefused() {} }

/** The pool `id` of the general raffle, the person's draws in it, and one draw from the tap to its prize. */
export function useDraw(id: string | number | undefined, serviceId: Ref<ServiceId>, runLight: RunLight) {
  const raffleCount = ref(0)
  const prize = shallowRef<RafflePrize>()
  const show = ref(false)
  const { busy, run } = useBusy()
  const person = () => ({ userId: userPhone(), custServiceId: serviceId.value })
  let extraDraw: Promise<unknown> | undefined

  const pool = useLoaded(async () => resultOrNothing(await postRaffleConfigListApi({ custServiceId: serviceId.value, id })))
  const count = useLoaded(async () => resultOrNothing(await postAccessActivationSubjectApi({ ...person(), id })))

  function keepCount(result?: { raffleCount?: string | number }) {
    if (result) raffleCount.value = Number(result.raffleCount) || 0
  }
  const readCount = () => count.load().then(keepCount)

  async function addExtraDraw() {
    keepCount((await sendStep(() => postRaffleTimeCountAddApi(person()), silently))?.result)
  }

  const draw = () => run(async () => {
    await extraDraw // "再抽一次" may be tapped before the server has added the draw that was won
    if (raffleCount.value <= 0) return toast('您暂无抽奖机会～')
    const [name, phone] = [useStore().userInfo.cust_name ?? '', userPhone()]
    const fields = { id, createUserId: phone, createUserName: name, custServiceId: serviceId.value, takeDelivery: { name, phone } }
    const reply = await sendStep(() => postCustRaffleApi(fields), silently)
    if (!reply) return
    keepCount(reply.result)

    const { uuid } = reply.result ?? {}
    const won = await runLight(uuid ? pool.content.value?.prizeList?.findLastIndex(one => one.uuid === uuid) ?? -1 : -1)
    if (!won) return readCount()
    prize.value = won
    show.value = true
    if (Number(won.prizeType) === prizeType.oneMore) extraDraw = addExtraDraw()
  })

  const queryAccessActivationSubject = () => Promise.all([readCount(), pool.load()])

  return { pool: pool.content, raffleCount, prize, show, busy, draw, queryAccessActivationSubject }
}
