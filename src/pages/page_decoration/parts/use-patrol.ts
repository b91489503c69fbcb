import { computed, reactive, watch } from 'vue'
import {
  postDecorationPatrolApi, postPatrolBuildApi, postSavePatrolApi, postVerifyHouseStatusApi,
} from '@/api/decoration_api'
import { answered, listOf, Refusal } from '@/config/verdict'
import { networkType } from '@/shell/device'
import { showModal, toast } from '@/shell/feedback'
import { navigateBack } from '@/shell/navigation'
import { onUnload, usePage } from '@/shell/page'
import { sendStep, useBusy, useSending } from '@/utils/requests/busy'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { useLoaded } from '@/utils/requests/use-loaded'
import { draftIds, heldPatrol, holdPatrol, patrolsChanged, putDown, sendHeldPatrol, takeUp } from '@/utils/staff/held-patrols'
import { staffFields } from '@/utils/staff/staff-context'
import { useDraft } from '@/utils/screen/draft'
import { momentText } from '@/utils/text/dates'
import { sameId } from '@/utils/text/same-id'
import { asDraft, contentsOf, draftOf, emptyPatrol, faultOf, type Patrol, recordOf } from './patrol-form'
import { asker, remarkOn } from './patrols'

/** The patrol form's dealings with the server. Its query names a room and, from the drafts, one of its drafts. */
export function usePatrol() {
  const page = usePage()
  const { serv_code = '', declare_id = '', draftFlag, patrol_id } = page.query
  const patrol = reactive<Patrol>({ ...emptyPatrol(), serv_code, declare_id, patrol_id: draftFlag && patrol_id })
  const { busy, send } = useSending([], { notice: '提交中...' })
  const { run: lookUp } = useBusy('加载中...')

  let settled = ''
  /** What the form holds now, the server or this phone has too. */
  const settle = () => (settled = JSON.stringify(patrol))

  let kept = ''
  const written = computed({
    get: () => (offer.value && JSON.stringify(patrol) !== settled ? JSON.stringify(patrol) : ''),
    set: text => (kept = text),
  })

  onUnload(() => {
    if (busy.value) return
    if (written.value && heldPatrol(patrol.declare_id)) toast('修改尚未提交，待提交的仍是原内容')
    putDown()
  })

  const ownDraft = async () => (await draftIds({ ...staffFields(), declare_id: patrol.declare_id })).at(-1) ?? ''

  /** Only whoever chooses another room needs them. */
  const { content: declared, load: loadDeclared } = useLoaded(async () =>
    listOf(await postPatrolBuildApi(...asker()), ({ list }) => list).flatMap(one => one.roomList ?? []))

  const { content: offer, failed, load, reload } = useLoaded(async () => {
    const waiting = await takeUp(patrol.declare_id)
    const draft = waiting?.record.patrol_id || (patrol.patrol_id ?? await ownDraft())
    void loadDeclared()
    const reply = answered(await postDecorationPatrolApi(...asker(), patrol.declare_id, draft, draft ? 1 : 0))
    return { ...waiting ? asDraft(reply, waiting.record) : reply, patrol_id: draft }
  }, NETWORK_FAILURE)

  useDraft({ written })

  watch(offer, reply => {
    if (!reply) return
    patrol.patrol_id = reply.patrol_id
    patrol.contents = contentsOf(reply)
    patrol.houseNum ||= reply.serv_name ?? ''
    if (String(reply.draft_flag) === '1') Object.assign(patrol, draftOf(reply))
    settle()
    if (kept) Object.assign(patrol, JSON.parse(kept), { patrol_id: reply.patrol_id })
    kept = ''
  })

  async function chooseRoom(at: number) {
    const { serv_code: code, serv_name = '' } = offer.value!.allRoomList![at]
    if (busy.value || String(code) === patrol.serv_code) return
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

  /** A new patrol that is kept as a draft gets an id, which the next save has to ask for. */
  function take(draft: boolean) {
    const record = recordOf(patrol, staffFields().service_id, draft)
    if (draft) patrol.patrol_id ||= undefined
    return record
  }

  let closing = false

  function close(words: string) {
    closing = true
    toast(words)
    page.later(1000, navigateBack)
  }

  /** It goes out as soon as it can. What waits here already may have reached the server: nothing is recorded twice on this way. */
  async function hold(draft: boolean) {
    holdPatrol({ serv_name: patrol.houseNum, create_date: momentText(), record: take(draft) })
    settle()
    await sendHeldPatrol(patrol.declare_id)
    const refusal = heldPatrol(patrol.declare_id)?.refusal
    if (refusal) throw new Refusal(refusal)
    return { result_code: 1000 }
  }

  async function post(draft: boolean) {
    if (await takeUp(patrol.declare_id) || networkType() === 'none') return hold(draft)
    patrol.patrol_id ??= await ownDraft()
    return postSavePatrolApi({ tokenObj: staffFields().tokenObj, ...take(draft) })
  }

  /** `photosReady` says why not, where it returns false. */
  async function save(draft: boolean, photosReady: () => boolean) {
    if (closing || !photosReady()) return
    const fault = faultOf(patrol, draft)
    if (fault) return toast(fault)
    const taken = await send(() => post(draft), { success: { result_code: 1000 }, once: draft ? undefined : patrol })
    if (page.ended) putDown()
    if (!taken) return
    settle()
    const waiting = heldPatrol(patrol.declare_id)
    const remark = waiting && remarkOn(waiting)
    if (!waiting) patrolsChanged()
    if (!draft) return close(remark ?? '提交成功!')
    if (waiting || page.ended) return toast(remark ?? '保存成功!')
    if (await showModal({ title: '保存成功!', content: '请前往"巡查草稿箱"查看' })) await reload()
  }

  return { patrol, offer, failed, load, busy, chooseRoom, chooseStatus, save }
}
