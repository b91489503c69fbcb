import { computed, reactive, ref } from 'vue'
import { postTaskInfo0318Api, type RedPacket } from '@/api/activity_topic_api'
import { answered } from '@/config/verdict'
import type { CampaignFrame } from '@/utils/campaign'
import { resultOf, resultOrNothing } from '@/utils/campaign/replies'
import { useBusy, useSending } from '@/utils/requests/busy'
import { report } from '@/utils/requests/sent'
import { useStanding } from '@/utils/requests/use-loaded'
import { server } from './campaign'
import { packetView } from './ladder'

/** The person's red packet as the server last told of it, and all that they can do with it. */
export function usePacket({ fields, arrivalOf, requireSignIn, share, openPartnerHome }: CampaignFrame) {
  const show = reactive({ packet: false, task: false, question: false })
  const isLook = ref(false)

  const info = useStanding(async (): Promise<RedPacket> => {
    // A refusal tells nothing new: it may be how the server says that the packet hasn't been opened.
    const told = resultOrNothing(answered(await postTaskInfo0318Api(fields()))) ?? packet.value ?? {}
    // The server may say so in every reply: each amount is announced once.
    if (Number(told.taskPointStatus) === 1 && Number(told.custLevelPrice) !== view.value.level) show.packet = true
    return told
  })
  const invited = useStanding(async () => resultOf(await server.getActiveInviteCustCount(fields())) ?? 0)
  const { content: packet } = info
  const { busy, send } = useSending([info], { notice: '加载中' })

  const claimed = computed(() => Number(packet.value?.custReceiveStatus) === 1)
  const view = computed(() => packetView(Number(packet.value?.custLevelPrice) || 0, claimed.value, isLook.value))

  async function initLevel() {
    const tells = ({ result }: { result?: string | number }) => (packet.value = { ...packet.value, custLevelPrice: result })
    if (await send(() => server.initCustTaskLevel(fields()), { success: { code: 1000 }, tells })) show.packet = true
  }

  const { run: look } = useBusy('加载中')

  const taskBtnClick = () => requireSignIn() && look(async () => {
    await info.need() // the packet may be open already, or its growth over
    if (!view.value.grows) return
    if (!view.value.opened) return initLevel()
    void invited.load()
    show.task = true
  })

  function taskPopClick() {
    if (!show.task) return
    show.task = false
    if (!view.value.task?.browse) return share()
    void report(() => server.completeTask({ ...fields(), taskCode: '1' }))
    return openPartnerHome('shop')
  }

  function openPacket() {
    if (claimed.value) show.packet = isLook.value = true
    else show.question = true
  }

  async function claim() {
    // The button stays in reach while its popup fades.
    if (!show.question) return
    show.question = false
    const tells = () => (packet.value = { ...packet.value, custReceiveStatus: 1 })
    const request = async () => server.receiveActiveGift({ ...fields(), receiveGiftPrice: (await info.need())?.custLevelPrice })
    if (await send(request, { success: { code: 1000 }, tells })) show.packet = true
  }

  const load = () => [info.load(), invited.load()]

  return {
    view, show, arrival: arrivalOf(info), inviteTotal: invited.content, busy,
    load, taskBtnClick, taskPopClick, openPacket, claim,
  }
}
