/*
 * Lets staff inspect rooms under decoration, from choosing a room to following up a violation.
 * Declarations and patrols are shared state. A patrol with status '-1' is a draft that belongs to
 * whoever saved it, and saving it again replaces it. A final save also copies the renovation
 * status to the room's declaration, while a later review changes the status of the patrol itself.
 */
import { buildings, control, dateTime, houses, keepFile, okMsg, refuseMsg, refuseStatus, staffOf, type Call, type Handlers } from '../core/index.ts'
import {
  business, type Declaration, declarationOf, declarations, declaredIn, isOpenViolation, patrols, patrolsOf, recordRow, resultNames,
} from '../state/decoration.ts'

const statusNames: Record<string, string> = { 1: '未开始', 2: '正在装修', 3: '装修完成' }
/**
 * The `undefined` in the type matters: a code without a name here is refused as a review result.
 * These codes are also stored as the patrol's `status_cd`.
 */
const reviewNames: Record<string, string | undefined> = { 1: '已整改', 2: '未整改', 3: '部分整改' }
const contents = { 11: '墙体拆改', 12: '水电改造', 13: '防水施工', 14: '门窗更换' }
const points = { 1: '是否拆改承重墙、梁、柱', 2: '是否改动燃气管道和消防设施', 3: '是否改变外立面', 4: '装修垃圾是否袋装清运', 5: '现场是否配有灭火器' }

/**
 * Object keys come out as strings and whole numbers in ascending order, so the codes are sent as
 * '1', '2', '3' however the table is written.
 */
const entries = (names: Record<string, string>) => Object.entries(names).map(([code_val, code_name]) => ({ code_val, code_name }))

control('patrol/many', { title: '装修巡查：再加 3,000 个房间' }, ({ world }) => {
  // Each room copies the first declaration and replaces its ids and names. A building has 30
  // floors of 4 rooms, 120 in all: `at` 125 gives building 5, floor 2, room 2, so 5幢202. The 3,000
  // rooms fill buildings 4 to 28.
  const [model] = declarations(world)
  for (let at = 0; at < 3000; at++) {
    const build_name = `${4 + Math.floor(at / 120)}幢`
    const room_num = `${1 + Math.floor((at % 120) / 4)}0${1 + (at % 4)}`
    declarations(world).push({ ...model, declare_id: `8${at}`, serv_code: `9${at}`, serv_name: build_name + room_num, build_name, room_num })
  }
  return okMsg('success')
})

/**
 * Gives '0' for a room without patrols, '1' if at least one patrol is an open violation and '2'
 * otherwise. One open violation outweighs all the settled patrols.
 */
function roomState({ world }: Call, room: Declaration) {
  const own = patrolsOf(world, room)
  if (!own.length) return '0'
  return own.some(isOpenViolation) ? '1' : '2'
}

function buildingList(call: Call) {
  const rooms = declaredIn(call)
  return [...new Set(rooms.map(room => room.build_name))].map(build_name => ({
    build_name,
    roomList: rooms.filter(room => room.build_name === build_name)
      .map(room => ({ room_num: room.room_num, serv_code: room.serv_code, declare_id: room.declare_id, status_cd: roomState(call, room) })),
  }))
}

const draftsOf = ({ world, staff }: Call) => patrols(world).filter(one => one.status_cd === '-1' && one.staff_id === staff.system_user_id)

/**
 * Both ids must match, so a draft's id sent along with another room finds nothing.
 */
const namedDraft = (call: Call) =>
  draftsOf(call).find(one => one.patrol_id === call.text('patrol_id') && one.declare_id === call.text('declare_id'))

const namedPatrol = (call: Call) => patrolsOf(call.world, declarationOf(call)).find(one => one.patrol_id === call.text('patrol_id'))

export default {
  [`POST ${business}/renovationRoomStatus`](call) {
    const list = buildingList(call)
    // The states don't follow the order of the reply's fields: '2' counts as `decoration` and '1'
    // as `need_rectify`. With no rooms, `list` is null and the counts are 0.
    const count = (state: string) => list.flatMap(one => one.roomList).filter(room => room.status_cd === state).length
    return { list: list.length ? list : null, not_started: count('0'), decoration: count('2'), need_rectify: count('1') }
  },

  [`POST ${business}/decorationPatrolBuild`]: call => ({ list: buildingList(call) }),

  // The order of the fields matters. The draft is spread first, then its status code is
  // overwritten by a name. The draft's status goes before the room's: a draft at '2' shows 正在装修
  // even if the declaration still says '1'.
  [`POST ${business}/decorationPatrol`](call) {
    const room = declarationOf(call)
    const draft = namedDraft(call)
    return {
      inspectionPointsList: entries(points),
      systemRenovationContentList: entries(contents),
      renovationStatusList: entries(statusNames),
      allRoomList: houses(call.world).filter(one => one.service_id === call.number('service_id')).map(house => ({
        serv_code: String(house.serv_id),
        serv_name: buildings(call.world).find(one => one.build_id === house.build_id)!.build_name + house.hourse_name,
      })),
      ...draft,
      serv_name: room?.serv_name ?? null,
      renovation_type: room?.renovation_type ?? null,
      renovation_status: room ? statusNames[(draft ?? room).renovation_status] : null,
      draft_flag: draft ? '1' : '0',
    }
  },

  [`POST ${business}/verifyHouseStatus`]({ world, staff, text }) {
    const room = declarations(world).find(one => one.declare_id === text('declare_id') && staff.services.includes(one.service_id))
    if (!room) return refuseMsg('请先选择房号')
    // Once a patrol has recorded a status other than '1', the room can't return to not started.
    // Other changes pass.
    const begun = patrolsOf(world, room).some(one => one.renovation_status !== '1')
    return begun && text('renovation_status') === '1' ? refuseMsg('该房屋已开工，不能改为未开始') : okMsg('success')
  },

  [`POST ${business}/savePatrol`](call) {
    const { world, staff, text, list, now } = call
    const room = declarationOf(call)
    if (!room) return refuseMsg('该房号暂无装修申报')
    const draft = namedDraft(call)
    // An id that no longer names a draft of this person is refused here, before anything changes,
    // so a submitted draft can't be saved a second time.
    if (text('patrol_id') && !draft) return refuseMsg('该草稿已提交')
    // `namedDraft` returns the stored object itself, not a copy, which is what lets `indexOf` find
    // it. The new record keeps the draft's id but moves to the head of the list.
    if (draft) patrols(world).splice(patrols(world).indexOf(draft), 1)
    patrols(world).unshift({
      patrol_id: draft?.patrol_id ?? String(world.newId()), declare_id: room.declare_id, staff_id: staff.system_user_id,
      patrol_time: dateTime(now), renovation_status: text('renovation_status'), inspection: text('inspection'),
      inspection_content: text('inspection_content'), modify_content: text('modify_content'), pic_url: text('pic_url'),
      status_cd: text('status_cd'), reviews: [],
      renovationContentList: list('renovationContentList').map(({ content, content_no }) => ({ content, content_no: String(content_no) })),
    })
    // A draft leaves the room's status alone; it changes only when the patrol is submitted.
    if (text('status_cd') !== '-1') room.renovation_status = text('renovation_status')
    return okMsg('保存成功')
  },

  // A draft is listed only if its room is among those `declaredIn` gives for this call, as the
  // room supplies the code and name.
  [`POST ${business}/draftList`]: call => ({
    patrolList: draftsOf(call).flatMap(({ patrol_id, declare_id, patrol_time }) => declaredIn(call)
      .filter(room => room.declare_id === declare_id)
      .map(({ serv_code, serv_name }) => ({ patrol_id, declare_id, serv_code, serv_name, create_date: patrol_time }))),
  }),

  // An empty `status_cd` lets every patrol of the room through; otherwise the status must be
  // equal.
  [`POST ${business}/patrolRecordList`]: call => ({
    ...declarationOf(call),
    patrolRecordList: patrolsOf(call.world, declarationOf(call)).filter(one => ['', one.status_cd].includes(call.text('status_cd'))).map(recordRow),
    auditStatusList: [
      { code_val: '2', code_name: '待整改', default: 1 },
      { code_val: '3', code_name: '部分整改', default: 0 },
      { code_val: '1', code_name: '已整改', default: 0 },
    ],
  }),

  [`POST ${business}/patrolRecordDetail`](call) {
    const patrol = namedPatrol(call)
    if (!patrol) return refuseMsg('巡查记录不存在')
    const { inspection, inspection_content, modify_content, pic_url, renovation_status, reviews } = patrol
    return {
      serv_name: declarationOf(call)!.serv_name, renovation_status: statusNames[renovation_status],
      inspection: resultNames[inspection] ?? null, inspection_content, modify_content, pic_url,
      patrolModifyRecordList: reviews.map(({ staff_id, ...review }) => {
        // The reviewer's id is swapped for a name and position, so a staff member with reviews
        // must stay in the staff data.
        const { staff_name, POSITION } = staffOf(call.world, staff_id)!
        return { ...review, modify_status: reviewNames[review.modify_status], staff_name, role_name: POSITION }
      }),
    }
  },

  [`POST ${business}/savePatrolModifyRecord`](call) {
    const { staff, text, now } = call
    const patrol = namedPatrol(call)
    const modify_status = text('modify_status')
    // Only an open violation can be reviewed, and only with a code from `reviewNames`. The result
    // then becomes the patrol's status, with the newest review first.
    if (!patrol || !isOpenViolation(patrol) || !reviewNames[modify_status]) return refuseMsg('该记录无需复查')
    patrol.status_cd = modify_status
    patrol.reviews.unshift({
      modify_status, modify_result: text('modify_result'), pic_url: text('pic_url'), staff_id: staff.system_user_id, modity_time: dateTime(now),
    })
    return okMsg('保存成功')
  },

  [`POST ${business}/fileupload`]: ({ world, files: [file], origin }) =>
    (file ? { status: 's', imgUrl: origin + keepFile(world, file) } : refuseStatus('没有收到文件')),
} satisfies Handlers
