/*
 * Lists visit applications that wait for a decision and lets staff decide them. Both requests go
 * through waiting, so what can be decided is exactly what the same caller could see listed. A
 * decided application stays in the slice with its flag set.
 */
import { dateTime, day, daysLater, ok, photo, refuse, slice, type Call, type Handlers } from '../core/index.ts'

const picture = (motif: string) => photo('room', motif, [600, 600])
const proof = picture('identification-card')

/** People who ask at the gate to be let in: one of each kind, the oldest first. */
const applications = slice('visit applications', world => {
  // The first day counts, so 2 days run from today to tomorrow; hence count - 1.
  const days = (count: number) => ({ visitPeriod: `${count}天`, visitDate: `${day(world.now)}~${day(daysLater(world.now, count - 1))}` })
  // Positions give ids from 73001 and ages in steps of 37 minutes: the first was made 185 minutes
  // ago, the fifth 37. The application is spread last, so its own fields win over the shared ones.
  return [
    {
      kind: 'ForDecoration', purpose: '装修施工', detail: '厨房贴砖', visitingRoom: '2幢1单元201', visitors: '田大力',
      identityCard: '990101198503120011', realtimePhoto: picture('construction-worker'), photo: proof, ...days(7),
    },
    {
      kind: 'Service', purpose: '上门服务', visitors: '冯小军', identityCard: '990101199207080032', remark: '燃气公司年度入户安检。',
      realtimePhoto: picture('man-mechanic'), photo: proof,
    },
    { kind: 'ForWorke', purpose: '公务来访', visitors: '蒋丽', remark: '社区居委会与物业服务中心商议消防演练。' },
    { kind: 'Rarov', haveVazivPhone: true, purpose: '拜访业主', ...days(2) },
    {
      kind: 'Rarov', haveVazivPhone: false, purpose: '拜访业主', detail: '探望亲戚', visitingRoom: '3幢1单元102', visitors: '韦芳',
      remark: '从外地来看望姑妈，电话暂时联系不上。', photo: proof,
    },
  ].map((application, at) => ({
    id: 73_001 + at, service_id: 561, address: '云杉里', phone: `1350000000${at + 1}`, decided: false,
    applyTime: dateTime(new Date(world.now.getTime() - (5 - at) * 37 * 60_000)), ...application,
  }))
})

const waiting = ({ world, staff, number }: Call) =>
  applications(world).filter(one => !one.decided && one.service_id === number('service_id') && staff.services.includes(one.service_id))

export default {
  'POST /web-cust/mobile/staff/visitApplication/waiting': call => ok(waiting(call)),

  'POST /web-cust/mobile/staff/visitApplication/decide'(call) {
    const application = waiting(call).find(one => one.id === call.number('id'))
    if (!application) return refuse('该申请已处理')
    // filter and find hand back the stored object, so this flag removes it from the next waiting
    // list.
    application.decided = true
    return ok()
  },
} satisfies Handlers
