import { computed, ref, shallowRef } from 'vue'
import {
  type JigsawPiece, postAddInvitationJigsawCountApi, postGenerateInvitionLinkApi, postJigsawInfoApi, postJigsawOrderCountApi,
  postJigsawPieceRaffleApi, postSaveRaffleCountOneTimeApi,
} from '@/api/jigsaw_api'
import { succeeded, wordsOf } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { tellApp } from '@/shell/holder'
import type { CampaignFrame } from '@/utils/campaign'
import { resultOrNothing } from '@/utils/campaign/record'
import { getBaseUrl } from '@/utils/common'
import { sendStep, useBusy } from '@/utils/requests/busy'
import { useLoaded } from '@/utils/requests/use-loaded'
import { FINAL, goldenEgg, PIECES, shareCard, terms } from './campaign'

/** The pieces that the person holds, the chances to draw more, and the friends who bring those. */
export function useJigsaw({ serviceId, arrivalOf, reportClick }: CampaignFrame) {
  const fields = (raffleGameCode?: string) => ({ serviceId: serviceId.value, activationCode: goldenEgg.code, raffleGameCode })

  const { content: chances, load: loadChances } = useLoaded(async () =>
    resultOrNothing(await postJigsawOrderCountApi({ ...fields(PIECES), activationSignStartDate: '2023-12-20 00:00:00' })))
  const lotteryCount = computed(() => Number(chances.value) || 0)

  const { content: jigsaw, load, ...asked } = useLoaded(async () => resultOrNothing(await postJigsawInfoApi(fields())))
  const eggState = computed(() => jigsaw.value && Number(jigsaw.value.jigsawStatus))
  const eggDebrisList = computed<(JigsawPiece | undefined)[]>(() =>
    [1, 2, 3, 4].map(index => jigsaw.value?.custRaffleJigsawList?.find(piece => Number(piece.jigsawDebrisIndex) === index)))

  /** The server calls an egg whole only after it was asked for the last draw. */
  async function loadJigsaw() {
    if ((await load())?.custRaffleJigsawList?.length !== 4) return
    if (succeeded(await postSaveRaffleCountOneTimeApi(fields(FINAL)).catch(() => undefined), { code: 1000 })) await load()
  }

  const { busy: drawing, run } = useBusy()
  const drawn = shallowRef<{ image?: string }>()
  const eggDebrisShow = ref(false)

  // The next draw waits until it is known whether there is one.
  const drawPiece = () => run(async () => {
    reportClick('raffleChanceClick')
    const reply = await sendStep(() => postJigsawPieceRaffleApi({ ...fields(PIECES), raffleCode: PIECES }), terms)
    if (!reply) return
    drawn.value = reply.result ?? {}
    eggDebrisShow.value = true
    await Promise.all([loadChances(), loadJigsaw()])
  })

  const { send } = useBusy('加载中')

  async function share() {
    const reply = await send(() => {
      reportClick('eventShareClick')
      return postGenerateInvitionLinkApi({ serviceId: serviceId.value })
    }, terms)
    if (reply) tellApp({ type: 'TeamSharing', ...shareCard, href: getBaseUrl() + (reply.result ?? '') })
  }

  async function acceptInvitation(customerId: string) {
    const reply = await postAddInvitationJigsawCountApi({ ...fields(PIECES), customerId }).catch(() => undefined)
    if (succeeded(reply, { code: 9010 })) toast(wordsOf(reply))
    else if (succeeded(reply, { code: 1000 })) await loadChances()
  }

  return {
    fields, lotteryCount, eggState, eggDebrisList, drawing, drawn, eggDebrisShow, loadChances, loadJigsaw, drawPiece, share, acceptInvitation,
    arrival: arrivalOf({ ...asked, load: () => [loadJigsaw(), loadChances()] }),
  }
}
