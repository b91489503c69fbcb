import { reactive, watch } from 'vue'
import {
  postDecorationPatrolApi, postPatrolBuildApi, postPatrolDraftListApi, postSavePatrolApi, postVerifyHouseStatusApi,
} from '@/api/decoration_api'
import { answered, listOf } from '@/config/verdict'
import { networkType } from '@/shell/device'
import { events } from '@/shell/events'
import { showModal, toast } from '@/shell/feedback'
import { navigateBack } from '@/shell/navigation'
import { usePage } from '@/shell/page'
import { useSending } from '@/utils/requests/busy'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { useLoaded } from '@/utils/requests/use-loaded'
import { heldPatrols, holdPatrol, patrolsChanged, releasePatrol, sendHeldPatrols } from '@/utils/staff/held-patrols'
import { staffFields } from '@/utils/staff/staff-context'
import { momentText } from '@/utils/text/dates'
import { sameId } from '@/utils/text/same-id'
import { asDraft, contentsOf, draftOf, emptyPatrol, faultOf, type Patrol, recordOf } from './patrol-form'
import { asker, heldWords } from './patrols'

/** The newest draft of a room. */
async function askDraftId(declare_id: string) {
  const drafts = listOf(await postPatrolDraftListApi(...asker()), reply => reply.patrolList)
  return String(drafts.findLast(one => String(one.declare_id) === declare_id)?.patrol_id ?? '')
}

const newKey = () => String(Date.now())

/** The patrol form's dealings with the server. Its query names a room, a draft (`draftFlag`) or a patrol that waits on this phone (`held`). */
export function usePatrol() {
  const page = usePage()
  const { serv_code = '', declare_id = '', draftFlag, patrol_id = '', held } = page.query
  const patrol = reactive<Patrol>({ ...emptyPatrol(), serv_code, declare_id, patrol_id: draftFlag ? patrol_id : '' })
  const { busy, run, send } = useSending([])

  /** Under which this form's patrol waits for the network. */
  let key = held ?? newKey()
  /** This form has sent a draft: it is `patrol_id`, which the server tells only in its list. */
  let drafted = false
  let submitted = false

  async function learnDraftId() {
    // While it still waits on this phone, any draft of the room is another one.
    if (!drafted || patrol.patrol_id || heldPatrols().some(one => one.key === key)) return
    const id = await askDraftId(patrol.declare_id).catch(() => '')
    if (drafted) patrol.patrol_id ||= id // else another room was chosen meanwhile
  }
  // A held draft has gone out: the network may be gone again by the next save.
  events.on('refreshPatrolRecord', learnDraftId)

  /** Only whoever chooses another room needs them. */
  const { content: declared, load: loadDeclared } = useLoaded(async () =>
    listOf(await postPatrolBuildApi(...asker()), ({ list }) => list).flatMap(one => one.roomList ?? []))

  const { content: offer, failed, load, reload } = useLoaded(async () => {
    const waiting = heldPatrols().find(one => one.key === key)
    patrol.patrol_id ||= waiting ? waiting.record.patrol_id : await askDraftId(patrol.declare_id)
    void loadDeclared()
    const reply = answered(await postDecorationPatrolApi(...asker(), patrol.declare_id, patrol.patrol_id, patrol.patrol_id ? 1 : 0))
    return waiting ? asDraft(reply, waiting.record) : reply
  }, NETWORK_FAILURE)

  watch(offer, reply => {
    if (!reply) return
    patrol.contents = contentsOf(reply)
    patrol.houseNum ||= reply.serv_name ?? ''
    if (String(reply.draft_flag) === '1') Object.assign(patrol, draftOf(reply))
  })

  async function chooseRoom(at: number) {
    const { serv_code: code, serv_name = '' } = offer.value!.allRoomList![at]
    if (busy.value || String(code) === patrol.serv_code) return
    const rooms = declared.value ?? await loadDeclared()
    if (!rooms) return toast(NETWORK_FAILURE)
    const room = rooms.find(one => sameId(one.serv_code, code))
    if (!room?.declare_id) return toast('该房号暂无装修申报')
    Object.assign(patrol, { houseNum: serv_name, serv_code: String(code), declare_id: String(room.declare_id), patrol_id: '' })
    // What was saved so far stays with its own room.
    key = newKey()
    drafted = false
    void reload()
  }

  async function chooseStatus(status: NonNullable<Patrol['status']>) {
    const verify = () => postVerifyHouseStatusApi(status.code, patrol.declare_id, staffFields().tokenObj)
    if (await send(verify, { success: { result_code: 1000 }, failure: NETWORK_FAILURE })) patrol.status = status
  }

  function leave(words: string) {
    submitted = true
    toast(words)
    page.later(1000, navigateBack)
  }

  function hold(draft: boolean) {
    const record = recordOf(patrol, staffFields().service_id, draft)
    holdPatrol({ key, serv_name: patrol.houseNum, create_date: momentText(), record })
    if (!draft) return leave(heldWords(draft))
    drafted = true
    toast(heldWords(draft))
  }

  async function post(draft: boolean) {
    // This form's own draft may be on its way out: it is to be replaced, not doubled.
    if (drafted) await sendHeldPatrols().then(learnDraftId)
    drafted ||= draft
    const { service_id, tokenObj } = staffFields()
    return postSavePatrolApi({ tokenObj, ...recordOf(patrol, service_id, draft) })
  }

  /** `photosReady` says why not, where it returns false. */
  async function save(draft: boolean, photosReady: () => boolean) {
    if (submitted || !photosReady()) return
    const fault = faultOf(patrol, draft)
    if (fault) return toast(fault)
    if (networkType() === 'none') return hold(draft)
    if (!await send(() => post(draft), { success: { result_code: 1000 } })) return
    releasePatrol(key)
    patrolsChanged()
    if (!draft) return leave('提交成功!')
    await run(learnDraftId)
    if (page.ended) return toast('保存成功!')
    if (await showModal({ title: '保存成功!', content: '请前往"巡查草稿箱"查看' })) await load()
  }

  return { patrol, offer, failed, load, busy, chooseRoom, chooseStatus, save }
}
