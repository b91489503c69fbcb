import { computed, onScopeDispose, reactive, shallowRef, watch } from 'vue'
import {
  postDecorationPatrolApi, postPatrolBuildApi, postPatrolDraftListApi, postSavePatrolApi, postVerifyHouseStatusApi,
} from '@/api/decoration_api'
import { answered, listOf } from '@/config/verdict'
import { networkType, onNetworkChange } from '@/shell/device'
import { showModal, toast } from '@/shell/feedback'
import { navigateBack } from '@/shell/navigation'
import { onUnload, usePage } from '@/shell/page'
import { storage } from '@/shell/storage'
import { sendStep, useBusy, useSending } from '@/utils/requests/busy'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { useLoaded } from '@/utils/requests/use-loaded'
import { useDraft } from '@/utils/screen/draft'
import { staffContext, staffFields } from '@/utils/staff/staff-context'
import { sameId } from '@/utils/text/same-id'
import { contentsOf, draftOf, emptyPatrol, faultOf, type Patrol, recordOf } from './patrol-form'
import { asker, patrolsChanged } from './patrols'

/** The patrol form's dealings with the server. Its query names a room and, from the drafts, one of its drafts. */
export function usePatrol() {
  const page = usePage()
  const { serv_code = '', declare_id = '', draftFlag, patrol_id } = page.query
  const patrol = reactive<Patrol>({ ...emptyPatrol(), serv_code, declare_id, patrol_id: draftFlag && patrol_id })
  const { busy: sending, send } = useSending([], { notice: '提交中...' })
  const { run: lookUp } = useBusy('加载中...')

  /** Here a patrol stays that was saved without a network, also when the app is closed before the network is back. */
  const heldKey = () => ['patrolContent', staffContext().userId, patrol.declare_id].join(' ')
  /** Saves it once the network is back. The form takes no changes meanwhile. */
  const waiting = shallowRef<() => unknown>()
  const busy = computed(() => sending.value || waiting.value !== undefined)
  onScopeDispose(onNetworkChange(type => type !== 'none' && waiting.value?.()))
  onUnload(() => waiting.value && toast('尚未提交，再次打开此房号可继续'))

  let settled = ''
  /** What the form holds now, the server has too. */
  function settle() {
    settled = JSON.stringify(patrol)
    storage.remove(heldKey())
  }

  let kept = ''
  const written = computed({
    get: () => (offer.value && JSON.stringify(patrol) !== settled ? JSON.stringify(patrol) : ''),
    set: text => (kept = text),
  })

  async function ownDraft() {
    const { patrolList } = answered(await postPatrolDraftListApi(...asker())) // refused, too, there is none
    return String(patrolList?.findLast(one => sameId(one.declare_id, patrol.declare_id))?.patrol_id ?? '')
  }

  /** Only whoever chooses another room needs them. */
  const { content: declared, load: loadDeclared } = useLoaded(async () =>
    listOf(await postPatrolBuildApi(...asker()), ({ list }) => list).flatMap(one => one.roomList ?? []))

  const { content: offer, failed, load, reload } = useLoaded(async () => {
    const draft = patrol.patrol_id ?? await ownDraft()
    void loadDeclared()
    return { ...answered(await postDecorationPatrolApi(...asker(), patrol.declare_id, draft, draft ? 1 : 0)), patrol_id: draft }
  }, NETWORK_FAILURE)

  useDraft({ written })

  watch(offer, reply => {
    if (!reply) return
    patrol.patrol_id = reply.patrol_id
    patrol.contents = contentsOf(reply)
    patrol.houseNum ||= reply.serv_name ?? ''
    if (String(reply.draft_flag) === '1') Object.assign(patrol, draftOf(reply))
    kept ||= storage.get<string>(heldKey())
    settle()
    if (kept) Object.assign(patrol, JSON.parse(kept), { patrol_id: reply.patrol_id })
    kept = ''
  })

  async function chooseRoom(at: number) {
    const { serv_code: code, serv_name = '' } = offer.value!.allRoomList![at]
    if (String(code) === patrol.serv_code) return
    const rooms = declared.value ?? await loadDeclared()
    if (!rooms) return toast(NETWORK_FAILURE)
    const room = rooms.find(one => sameId(one.serv_code, code))
    if (!room?.declare_id) return toast('该房号暂无装修申报')
    // What was saved so far stays with its own room.
    Object.assign(patrol, { houseNum: serv_name, serv_code: String(code), declare_id: String(room.declare_id), patrol_id: undefined })
    void reload()
  }

  async function chooseStatus(status: NonNullable<Patrol['status']>) {
    const verify = () => postVerifyHouseStatusApi(status.code, patrol.declare_id, staffFields().tokenObj)
    if (await lookUp(() => sendStep(verify, { success: { result_code: 1000 }, failure: NETWORK_FAILURE }))) patrol.status = status
  }

  async function post(draft: boolean) {
    patrol.patrol_id ??= await ownDraft()
    const { service_id, tokenObj } = staffFields()
    const record = recordOf(patrol, service_id, draft)
    if (draft) patrol.patrol_id ||= undefined // a new draft gets an id, which the next save has to ask for
    return postSavePatrolApi({ tokenObj, ...record })
  }

  let closing = false

  /** `photosReady` says why not, where it returns false. */
  async function save(draft: boolean, photosReady: () => boolean) {
    waiting.value = undefined
    if (closing || !photosReady()) return
    const fault = faultOf(patrol, draft)
    if (fault) return toast(fault)
    if (networkType() === 'none') {
      waiting.value = () => save(draft, photosReady)
      storage.set(heldKey(), JSON.stringify(patrol))
      return toast(`网络已断开，恢复后自动${draft ? '保存草稿' : '提交'}，请勿离开`)
    }
    if (!await send(() => post(draft), { success: { result_code: 1000 }, once: draft ? undefined : patrol })) return
    settle()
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
