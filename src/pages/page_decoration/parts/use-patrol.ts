import { computed, reactive, watch } from 'vue'
import { postDecorationPatrolApi, postSavePatrolApi } from '@/api/decoration_api'
import { answered } from '@/config/verdict'
import { networkType } from '@/shell/device'
import { showModal, toast } from '@/shell/feedback'
import { navigateBack } from '@/shell/navigation'
import { onUnload, usePage } from '@/shell/page'
import { useSending } from '@/utils/requests/busy'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { unheardIn } from '@/utils/requests/unheard'
import { useLoaded } from '@/utils/requests/use-loaded'
import { staffFields } from '@/utils/staff/staff-context'
import { contentsOf, draftOf, emptyPatrol, faultOf, type Patrol, recordOf } from './patrol-form'
import { asker, draftIn, patrolsChanged } from './patrols'
import { useChoices } from './use-choices'
import { useKept } from './use-kept'
import { useResumed } from './use-resumed'

/** The patrol form's dealings with the server. Its query names a room and, from the drafts, one of its drafts. */
export function usePatrol() {
  const page = usePage()
  const { serv_code = '', declare_id = '', draftFlag, patrol_id } = page.query
  const patrol = reactive<Patrol>({ ...emptyPatrol(), serv_code, declare_id, patrol_id: draftFlag && patrol_id })
  const draftId = { need: async () => patrol.patrol_id ??= await draftIn(patrol.declare_id).catch(() => undefined) }
  const { busy: sending, send } = useSending([], { notice: '提交中...', needs: [draftId] })
  const waiting = useResumed(save)
  const busy = computed(() => sending.value || waiting.value?.[0] === false) // what was submitted takes no changes
  const takeOut = useKept(patrol, () => offer.value !== undefined, () => waiting.value !== undefined)
  onUnload(() => waiting.value && toast('尚未提交，再次打开此房号可继续'))

  const { content: offer, failed, load, reload } = useLoaded(async () => {
    const draft = patrol.patrol_id ?? await draftIn(patrol.declare_id)
    void loadDeclared()
    return { ...answered(await postDecorationPatrolApi(...asker(), patrol.declare_id, draft, draft ? 1 : 0)), patrol_id: draft }
  }, NETWORK_FAILURE)
  const { loadDeclared, chooseRoom, chooseStatus } = useChoices(patrol, offer, reload)

  watch(offer, reply => {
    if (!reply) return
    patrol.contents = contentsOf(reply)
    patrol.houseNum ||= reply.serv_name ?? ''
    if (String(reply.draft_flag) === '1') Object.assign(patrol, draftOf(reply))
    Object.assign(patrol, takeOut(), { patrol_id: reply.patrol_id })
  })

  function post(draft: boolean) {
    const { service_id, tokenObj } = staffFields()
    return postSavePatrolApi({ tokenObj, ...recordOf(patrol, service_id, draft) })
  }

  let closing = false

  /** `photosReady` says why not, where it returns false. Whoever has `waited` for the network finds the success or the form. */
  async function save(draft: boolean, photosReady: () => boolean, waited = false) {
    waiting.value = undefined
    if (closing || !photosReady()) return
    const fault = faultOf(patrol, draft)
    if (fault) return toast(fault)
    if (networkType() === 'none') {
      waiting.value = [draft, photosReady, true]
      return toast(`网络已断开，恢复后自动${draft ? '保存草稿' : '提交'}，请勿离开`)
    }
    const taken = await send(() => post(draft), {
      success: { result_code: 1000 },
      subject: patrol.declare_id,
      ...draft
        ? { unheard: '没有收到回复，请重新暂存' } // which makes no second draft
        : { once: { ...patrol, patrol_id: '' } }, // who opens the room again finds no draft any more
      ...!draft && !waited && unheardIn(page),
    })
    if (draft) patrol.patrol_id ||= undefined // a new draft has got an id, which the next save has to ask for
    if (!taken) return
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
    return true
  }

  return { patrol, offer, failed, load, busy, chooseRoom, chooseStatus, save }
}
