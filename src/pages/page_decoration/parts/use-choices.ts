/*
 * Lets the patrol form take another room or status once the server's answers allow it. A room's
 * declaration and draft are looked up before anything is written to the shared `patrol`. The
 * status check sends `patrol.declare_id`, so it judges the room chosen at that moment.
 */
import type { Ref } from 'vue'
import { type PatrolForm, postPatrolBuildApi, postVerifyHouseStatusApi } from '@/api/decoration_api'
import { listOf } from '@/config/verdict'
import { toast } from '@/shell/feedback'
import { sendStep, useBusy } from '@/utils/requests/busy'
import { NETWORK_FAILURE } from '@/utils/requests/failure'
import { useLoaded } from '@/utils/requests/use-loaded'
import { staffFields } from '@/utils/staff/staff-context'
import { sameId } from '@/utils/text/same-id'
import type { Patrol } from './patrol-form'
import { asker, draftIn } from './patrols'

/** A patrol's room and its status, which the server has to allow. Where no answer comes, the form stays as it is. */
export function useChoices(patrol: Patrol, offer: Ref<PatrolForm | undefined>, reload: () => unknown) {
  const { run: lookUp } = useBusy('加载中...')

  /** Only whoever chooses another room needs them. */
  const { content: declared, load: loadDeclared } = useLoaded(async () =>
    listOf(await postPatrolBuildApi(...asker()), ({ list }) => list).flatMap(one => one.roomList ?? []))

  async function chooseRoom(at: number) {
    const { serv_code: code, serv_name = '' } = offer.value!.allRoomList![at]
    if (String(code) === patrol.serv_code) return void (patrol.houseNum = serv_name) // the form's reply may have left it out
    // The declared rooms are kept after the first load, so a later choice asks for them only if
    // they are still missing.
    const rooms = declared.value ?? await lookUp(loadDeclared)
    if (!rooms) return toast(NETWORK_FAILURE)
    const room = rooms.find(one => sameId(one.serv_code, code))
    if (!room?.declare_id) return toast('该房号暂无装修申报')
    const declare_id = String(room.declare_id)
    // "" means that the room has no draft, so `undefined` alone stands for a failed look-up.
    const patrol_id = await lookUp(() => draftIn(declare_id).catch(() => undefined))
    if (patrol_id === undefined) return toast(NETWORK_FAILURE)
    // All four fields change together, after the last look-up: a failure can't pair the new room
    // with the old declaration or draft.
    Object.assign(patrol, { houseNum: serv_name, serv_code: String(code), declare_id, patrol_id })
    void reload()
  }

  async function chooseStatus(status: NonNullable<Patrol['status']>) {
    const verify = () => postVerifyHouseStatusApi(status.code, patrol.declare_id, staffFields().tokenObj)
    if (await lookUp(() => sendStep(verify, { success: { result_code: 1000 }, failure: NETWORK_FAILURE }))) patrol.status = status
  }

  return { loadDeclared, chooseRoom, chooseStatus }
}
