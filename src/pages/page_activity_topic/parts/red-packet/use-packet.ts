import { computed, reactive, ref } from 'vue'
import {
  postActiveInviteCustCount0318Api, postCompleteTask0318Api, postInitCustTaskLevel0318Api, postReceiveActiveGift0318Api, postTaskInfo0318Api,
} from '@/api/activity_topic_api'
import type { CampaignFrame } from '@/utils/campaign'
import { resultOrNothing } from '@/utils/campaign/record'
import { useBusy } from '@/utils/requests/busy'
import { useLoaded } from '@/utils/requests/use-loaded'
import { packetView } from './ladder'

/** The person's red packet as the server last told of it, and all that they can do with it. */
export function usePacket({ fields, share, openPartnerHome }: CampaignFrame) {
  const taskMoney = ref(0)
  const claimed = ref(false)
  const isLook = ref(false)
  const view = computed(() => packetView(taskMoney.value, claimed.value, isLook.value))
  const show = reactive({ packet: false, task: false, question: false })
  const { send } = useBusy('加载中')

  const info = useLoaded(async () => resultOrNothing(await postTaskInfo0318Api(fields())))
  const invited = useLoaded(async () => resultOrNothing(await postActiveInviteCustCount0318Api(fields())))

  async function getTaskLevel() {
    const packet = await info.load()
    if (!packet) return
    taskMoney.value = Number(packet.custLevelPrice) || 0
    claimed.value = Number(packet.custReceiveStatus) === 1
    if (Number(packet.taskPointStatus) === 1) show.packet = true
  }

  async function initLevel() {
    const reply = await send(() => postInitCustTaskLevel0318Api(fields()), { success: { code: 1000 }, onRefused() {} })
    if (!reply) return
    taskMoney.value = Number(reply.result) || 0
    show.packet = true
  }

  function taskBtnClick() {
    if (!view.value.opened) return initLevel()
    void invited.load()
    show.task = true
  }

  function taskPopClick() {
    if (!show.task) return
    show.task = false
    if (!view.value.task?.browse) return share()
    postCompleteTask0318Api({ ...fields(), taskCode: '1' }).catch(() => {})
    return openPartnerHome('shop')
  }

  function getHbClick() {
    if (claimed.value) show.packet = isLook.value = true
    else show.question = true
  }

  async function authenticationClick() {
    // The button stays in reach while its popup fades.
    if (!show.question) return
    show.question = false
    if (!await send(() => postReceiveActiveGift0318Api({ ...fields(), receiveGiftPrice: taskMoney.value }), { success: { code: 1000 } })) return
    show.packet = claimed.value = true
  }

  const load = () => [getTaskLevel(), invited.load()]

  return { view, show, inviteTotal: invited.content, loading: info.loading, load, taskBtnClick, taskPopClick, getHbClick, authenticationClick }
}
