import { computed, onScopeDispose, reactive, shallowRef, watch } from 'vue'
import {
  postDecorationPatrolApi, postPatrolBuildApi, postPatrolDraftListApi, postSavePatrolApi, postVerifyHouseStatusApi,
} from '@/api/decoration_api'
import { answered, listOf } from '@/config/verdict'
import { networkType, onNetworkChange } from '@/shell/device'
import { events } from '@/shell/events'
import { showModal, toast } from '@/shell/feedback'
import { leavePage, navigateBack } from '@/shell/navigation'
import { onUnload, usePage } from '@/shell/page'
import { visit } from '@/shell/storage'
import { sendStep, useBusy, useSending } from '@/utils/requests/busy'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { sender } from '@/utils/requests/sent'
import { useLoaded } from '@/utils/requests/use-loaded'
import { staffFields } from '@/utils/staff/staff-context'
import { sameId } from '@/utils/text/same-id'
import { contentsOf, draftOf, emptyPatrol, faultOf, type Patrol, recordOf } from './patrol-form'
import { asker, patrolsChanged } from './patrols'

/** The patrol form's dealings with the server. Its query names a room and, from the drafts, one of its drafts. */
export function usePatrol() {
  const page = usePage()
  const { serv_code = '', declare_id = '', draftFlag, patrol_id } = page.query
  const patrol = reactive<Patrol>({ ...emptyPatrol(), serv_code, declare_id, patrol_id: draftFlag && patrol_id })
  const draftId = { need: async () => patrol.patrol_id ??= await ownDraft().catch(() => undefined) }
  const { busy: sending, send } = useSending([], { notice: '提交中...', needs: [draftId] })
  const { run: lookUp } = useBusy('加载中...')

  const author = sender()
  /** Where a patrol waits that the app, a lost reply or a missing network took away: its own room has it again, once. */
  const place = () => ['patrol', ...author, patrol.declare_id].join(' ')
  const keep = () => offer.value && visit.set(place(), patrol)
  events.on('signOut', keep)
  events.on('renewal', keep)

  /** A tap without a network, which is repeated once that is back. What was submitted takes no changes meanwhile. */
  const waiting = shallowRef<Parameters<typeof save>>()
  const busy = computed(() => sending.value || waiting.value?.[0] === false)
  onScopeDispose(onNetworkChange(type => type !== 'none' && waiting.value && save(...waiting.value)))
  onUnload(() => {
    if (!waiting.value) return
    keep()
    toast('尚未提交，再次打开此房号可继续')
  })

  async function ownDraft(declared_id = patrol.declare_id) {
    const { patrolList } = answered(await postPatrolDraftListApi(...asker())) // refused, too, there is none
    return String(patrolList?.findLast(one => sameId(one.declare_id, declared_id))?.patrol_id ?? '')
  }

  /** Only whoever chooses another room needs them. */
  const { content: declared, load: loadDeclared } = useLoaded(async () =>
    listOf(await postPatrolBuildApi(...asker()), ({ list }) => list).flatMap(one => one.roomList ?? []))

  const { content: offer, failed, load, reload } = useLoaded(async () => {
    const draft = patrol.patrol_id ?? await ownDraft()
    void loadDeclared()
    return { ...answered(await postDecorationPatrolApi(...asker(), patrol.declare_id, draft, draft ? 1 : 0)), patrol_id: draft }
  }, NETWORK_FAILURE)

  watch(offer, reply => {
    if (!reply) return
    patrol.contents = contentsOf(reply)
    patrol.houseNum ||= reply.serv_name ?? ''
    if (String(reply.draft_flag) === '1') Object.assign(patrol, draftOf(reply))
    Object.assign(patrol, visit.get(place()), { patrol_id: reply.patrol_id })
    visit.remove(place())
  })

  async function chooseRoom(at: number) {
    const { serv_code: code, serv_name = '' } = offer.value!.allRoomList![at]
    if (String(code) === patrol.serv_code) return void (patrol.houseNum = serv_name) // the form's reply may have left it out
    const rooms = declared.value ?? await lookUp(loadDeclared)
    if (!rooms) return toast(NETWORK_FAILURE)
    const room = rooms.find(one => sameId(one.serv_code, code))
    if (!room?.declare_id) return toast('该房号暂无装修申报')
    const declared_id = String(room.declare_id)
    // Asked first: where no answer comes, the form stays as it is.
    const patrol_id = await lookUp(() => ownDraft(declared_id).catch(() => undefined))
    if (patrol_id === undefined) return toast(NETWORK_FAILURE)
    Object.assign(patrol, { houseNum: serv_name, serv_code: String(code), declare_id: declared_id, patrol_id })
    void reload()
  }

  async function chooseStatus(status: NonNullable<Patrol['status']>) {
    const verify = () => postVerifyHouseStatusApi(status.code, patrol.declare_id, staffFields().tokenObj)
    if (await lookUp(() => sendStep(verify, { success: { result_code: 1000 }, failure: NETWORK_FAILURE }))) patrol.status = status
  }

  function post(draft: boolean) {
    const { service_id, tokenObj } = staffFields()
    const record = recordOf(patrol, service_id, draft)
    if (draft) patrol.patrol_id ||= undefined // a new draft gets an id, which the next save has to ask for
    return postSavePatrolApi({ tokenObj, ...record })
  }

  let closing = false

  /** `photosReady` says why not, where it returns false. */
  async function save(draft: boolean, photosReady: () => boolean) {
    waiting.value = undefined
    if (closing) return
    if (!photosReady()) return
    const fault = faultOf(patrol, draft)
    if (fault) return toast(fault)
    if (networkType() === 'none') {
      waiting.value = [draft, photosReady]
      return toast(`网络已断开，恢复后自动${draft ? '保存草稿' : '提交'}，请勿离开`)
    }
    const onUnheard = () => draft || (keep(), leavePage(page)) // the room's records tell whether it was taken
    const once = draft ? undefined : { ...patrol, patrol_id: '' } // who opens the room again finds no draft any more
    const unheard = draft ? '没有收到回复，请重新暂存' : undefined // which makes no second draft
    if (!await send(() => post(draft), { success: { result_code: 1000 }, subject: patrol.declare_id, once, unheard, onUnheard })) return
    patrolsChanged()
    if (!draft) {
      closing = true
      toast('提交成功!')
      page.later(1000, navigateBack)
    } else if (page.ended) {
      toast('保存成功!')
    } else if (await showModal({ title: '保存成功!', content: '请前往"巡查草稿箱"查看' })) {
      await reload()
    }
  }

  return { patrol, offer, failed, load, busy, chooseRoom, chooseStatus, save }
}
