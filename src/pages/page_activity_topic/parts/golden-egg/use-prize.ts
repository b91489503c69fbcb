/*
 * Gets the final raffle's prize for the egg and opens its popup. showPrize draws while the egg is
 * whole and otherwise reads the newest winning record. Either way the find lands in `prize`, which
 * the popup shows and takePrize works from. Taking the prize closes the popup and opens the
 * prize's link.
 */
import { computed, ref, shallowRef } from 'vue'
import type { RafflePrize } from '@/api/activity_topic_api'
import { postDoubleFestivalRaffleApi, postJigsawWinningRecordApi } from '@/api/jigsaw_api'
import { toast } from '@/shell/feedback'
import type { CampaignFrame } from '@/utils/campaign'
import { userPhone } from '@/utils/campaign/entry'
import { kindOfSource } from '@/utils/campaign/links'
import { sendStep, useBusy, useSending } from '@/utils/requests/busy'
import { eggStates, FAILED, FINAL, terms } from './campaign'
import type { useJigsaw } from './use-jigsaw'

/** What the whole egg holds: drawn once, and looked up from then on. */
export function usePrize({ reportClick, getWebviewUrlByConfigCode }: CampaignFrame, { fields, eggState, jigsaw }: ReturnType<typeof useJigsaw>) {
  const { busy, send } = useSending([jigsaw], { notice: '加载中' })
  const { busy: looking, run } = useBusy('加载中')
  const prize = shallowRef<RafflePrize>()
  const prizeShow = ref(false)
  const isGoods = computed(() => prize.value?.tips === '商品')

  async function draw() {
    const reply = await send(() => postDoubleFestivalRaffleApi({ ...fields(FINAL), raffleCode: FINAL }), { success: { code: 1000 } })
    // An accepted draw without a result falls back on the winning record. A draw without a usable
    // reply ends here and looks nothing up.
    return reply && (reply.result ?? lookUp())
  }

  async function lookUp() {
    const newest = { userId: userPhone(), pageNum: '1', pageSize: '1', raffleConfigCode: FINAL }
    const reply = await run(() => sendStep(() => postJigsawWinningRecordApi(newest), terms))
    const recorded = reply?.result?.list?.[0]?.prizeRuleInfo?.[0]
    // Only an answered lookup that holds no record gets this toast.
    if (reply && !recorded) toast(FAILED)
    return recorded
  }

  async function showPrize() {
    // Draw and lookup have separate busy flags, so both are asked: a second tap during either one
    // does nothing.
    if (busy.value || looking.value) return
    reportClick('viewRaffleResultClick')
    const found = await (eggState.value === eggStates.whole ? draw() : lookUp())
    if (!found) return
    prize.value = found
    prizeShow.value = true
  }

  async function takePrize() {
    prizeShow.value = false
    reportClick(isGoods.value ? 'gainAwardWindowClick' : 'gainCouponWindowClick')
    const { source, link } = (prize.value?.link ? prize.value : await lookUp()) ?? {} // the draw's own answer may lack it
    if (link) await getWebviewUrlByConfigCode(kindOfSource(source), link)
  }

  return { opening: busy, prize, prizeShow, isGoods, showPrize, takePrize }
}
