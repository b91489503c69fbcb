/*
 * Keeps a member of staff's service notes for the estates they look after. Every read, change and
 * deletion goes through `ownNotes`, which narrows the shared list to the caller and the estate in
 * the request. The list starts empty in each world and is filled by saving or by the control.
 */
import {
  control, day, daysLater, drawing, houses, ok, okStatus, refuseStatus, slice, staffOf, stop, type Call, type Handlers,
} from '../core/index.ts'

interface Note {
  memo_id: number
  system_user_id: number
  service_id: number
  serv_name: string
  finish_time: string
  note: string | null
  is_flag: number
}

drawing('/images/service_note/service_note.png', { layout: 'sticker', motif: 'memo', size: [310, 283] })

/** Newest first. */
const notes = slice<Note[]>('service notes', () => [])

const ownNotes = ({ world, staff, number }: Call) =>
  notes(world).filter(one => one.system_user_id === staff.system_user_id && one.service_id === number('service_id'))

/**
 * Throws the refusal instead of returning nothing, so callers can use the result without a check.
 * It hands back the object held in the list, not a copy, which both saving and deleting depend on.
 */
function ownNote(call: Call) {
  const note = ownNotes(call).find(one => one.memo_id === call.number('memo_id'))
  if (!note) throw stop(refuseStatus('便签不存在'))
  return note
}

const samples = [
  '业主出差一周，帮忙留意门口的快递，周五前转交给家人',
  '回访卫生间渗水的维修情况',
  '提醒补交车位管理费',
  '老人独居，降温前上门看看暖气',
  '装修即将完工，预约验收时间',
]

control('notes/add', { title: '给管家添加服务便签', fields: { count: '条数' } }, ({ world, now, number }) => {
  const { system_user_id, services: [service_id] } = staffOf(world, 'steward')!
  const rooms = houses(world).filter(one => one.service_id === service_id)
  // No count, or 0, means 25, and 1000 is the ceiling. Houses and samples repeat in turn. The
  // tenth note (`at` 9) is due in ten days at 11:00 and is flagged, as `at` 1 and 5 are.
  notes(world).unshift(...Array.from({ length: Math.min(number('count') || 25, 1000) }, (_, at) => ({
    memo_id: world.newId(), system_user_id, service_id, serv_name: rooms[at % rooms.length].serv_name,
    finish_time: `${day(daysLater(now, at + 1))} ${10 + at % 8}:00`, note: samples[at % samples.length], is_flag: Number(at % 4 === 1),
  })))
  return ok()
})

export default {
  'POST /web-cust/mobile/staff/memoListService/querymemoList': call =>
    okStatus({ dataList: call.page(ownNotes(call).filter(one => one.serv_name.includes(call.text('serv_name')))) }),

  'POST /assumed/saveServiceNote'(call) {
    const { world, staff, text, number } = call
    const written = { serv_name: text('serv_name'), finish_time: text('finish_time'), note: text('note') || null, is_flag: number('is_flag') }
    if (!written.serv_name || !written.finish_time) return refuseStatus('请选择关联房产和完成时间')
    // With an id the written fields replace those of the existing note, while its id, owner and
    // estate stay. Without one a new note goes to the front.
    if (text('memo_id')) Object.assign(ownNote(call), written)
    else notes(world).unshift({ memo_id: world.newId(), system_user_id: staff.system_user_id, service_id: number('service_id'), ...written })
    return okStatus()
  },

  'POST /assumed/deleteServiceNote'(call) {
    const all = notes(call.world)
    // `ownNote` throws before the splice if nothing matches; otherwise `indexOf` would give -1 and
    // the last note would go.
    all.splice(all.indexOf(ownNote(call)), 1)
    return okStatus()
  },
} satisfies Handlers
