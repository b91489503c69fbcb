/*
 * Takes the person from drawing single pieces to the whole egg. The chances and the pieces are two
 * standings: a draw is sent with both, while an accepted invitation renews the chances alone.
 * Loading the pieces can also change something on the server, since holding four of them asks for
 * the last draw and then reads the state again. Sharing fetches a link first and hands it to the
 * app with the card.
 */
import { computed, ref, shallowRef } from 'vue'
import {
  type JigsawPiece, postAddInvitationJigsawCountApi, postGenerateInvitionLinkApi, postJigsawInfoApi, postJigsawOrderCountApi,
  postJigsawPieceRaffleApi, postSaveRaffleCountOneTimeApi,
} from '@/api/jigsaw_api'
import { succeeded, wordsOf } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { tellApp } from '@/shell/holder'
import type { CampaignFrame } from '@/utils/campaign'
import { resultOf } from '@/utils/campaign/replies'
import { HELP_LOST } from '@/utils/campaign/sharing'
import { getBaseUrl } from '@/utils/common'
import { sendStep, useSending } from '@/utils/requests/busy'
import { useStanding } from '@/utils/requests/use-loaded'
import { eggStates, FINAL, goldenEgg, PIECES, shareCard, terms } from './campaign'

/** The pieces that the person holds, the chances to draw more, and the friends who bring those. */
export function useJigsaw({ serviceId, arrivalOf, requireSignIn, reportClick }: CampaignFrame) {
  const fields = (raffleGameCode?: string) => ({ serviceId: serviceId.value, activationCode: goldenEgg.code, raffleGameCode })

  const chances = useStanding(async () =>
    Number(resultOf(await postJigsawOrderCountApi({ ...fields(PIECES), activationSignStartDate: '2023-12-20 00:00:00' }))) || 0)

  const jigsaw = useStanding(async () => {
    const held = resultOf(await postJigsawInfoApi(fields())) ?? {}
    // With three pieces the first answer is returned as it is; only exactly four lead on to the
    // request for the last draw.
    if (held.custRaffleJigsawList?.length !== 4) return held
    try {
      // The server calls an egg whole only after it was asked for the last draw.
      if (succeeded(await postSaveRaffleCountOneTimeApi(fields(FINAL)), { code: 1000 })) return resultOf(await postJigsawInfoApi(fields())) ?? held
    } catch (error) {
      // A status of 1 or 2 falls through to `held`, so an egg already known as whole or opened is
      // still shown when these requests fail.
      if (Number(held.jigsawStatus) === eggStates.collecting) throw error // it is whole, and nobody could open it
    }
    return held
  })
  // Undefined means that no status is known, and has to stay apart from 0, which is an egg still
  // collecting.
  const eggState = computed(() => {
    const status = jigsaw.content.value?.jigsawStatus
    return status === undefined ? undefined : Number(status)
  })
  // Gives four places in the order of the indexes 1 to 4, with undefined for a piece not held:
  // holding 3 and 1 gives piece 1, undefined, piece 3, undefined. Of two pieces with the same
  // index the first is taken.
  const pieces = computed<(JigsawPiece | undefined)[]>(() =>
    [1, 2, 3, 4].map(index => jigsaw.content.value?.custRaffleJigsawList?.find(piece => Number(piece.jigsawDebrisIndex) === index)))

  const { busy: drawing, send } = useSending([chances, jigsaw])
  const drawn = shallowRef<{ image?: string }>()
  const pieceShow = ref(false)

  async function drawPiece() {
    const reply = await send(() => {
      reportClick('raffleChanceClick')
      return postJigsawPieceRaffleApi({ ...fields(PIECES), raffleCode: PIECES })
    }, { success: { code: 1000 } })
    if (!reply) return
    // A reply without a result still opens the popup, with an empty object in place of the piece.
    drawn.value = reply.result ?? {}
    pieceShow.value = true
  }

  const { send: askLink } = useSending([], { notice: '加载中' })

  async function share() {
    if (!requireSignIn()) return
    const reply = await askLink(() => {
      reportClick('eventShareClick')
      return postGenerateInvitionLinkApi({ serviceId: serviceId.value })
    }, terms)
    if (reply) tellApp({ type: 'TeamSharing', ...shareCard, href: getBaseUrl() + (reply.result ?? '') })
  }

  async function acceptInvitation(customerId: string) {
    const reply = await sendStep(() => postAddInvitationJigsawCountApi({ ...fields(PIECES), customerId }), {
      success: { code: 1000 },
      failure: HELP_LOST,
      // Only a refusal with code 9010 has its words shown from here.
      onRefused: refusal => succeeded(refusal, { code: 9010 }) && toast(wordsOf(refusal)),
    })
    if (reply) await chances.renew()
  }

  const load = () => [jigsaw.load(), chances.load()]

  // `arrival` gets the standing of the pieces with its `load` replaced, so loading through it asks
  // for the chances too.
  return {
    fields, jigsaw, lotteryCount: chances.content, eggState, pieces, drawing, drawn, pieceShow,
    load, drawPiece, share, acceptInvitation, arrival: arrivalOf({ ...jigsaw, load }),
  }
}
