/*
 * Lets staff list release passes of their projects and approve or reject them, while a control
 * adds a resident's request. Handlers reach a pass through passesOf, so a pass of a project where
 * the member of staff does not work counts as not found.
 */
import { control, okMsg, plain, refuseMsg, residentOf, stop, type Call, type Handlers } from '../core/index.ts'
import { newPass, passStatusNames, releasePasses, type ReleasePass } from '../state/release-passes.ts'

control('release/add', { title: '住户申请放行条', fields: { who: '手机号（空为 13800000001）', title: '物品' } }, ({ world, text }) => {
  const person = residentOf(world, text('who') || '13800000001')
  if (!person) throw stop(refuseMsg('没有这位住户'), 404)
  const pass = newPass(world, person, plain(text('title')) || '搬出旧衣柜一个')
  // Put at the front, so the newest request heads the list.
  releasePasses(world).unshift(pass)
  return { release_id: pass.release_id }
})

/** Those of the estate that the request names, if the member of staff works for it. */
const passesOf = ({ world, staff, number }: Call) =>
  releasePasses(world).filter(one => one.service_id === number('service_id') && staff.services.includes(one.service_id))

const named = (call: Call) => passesOf(call).filter(one => one.release_id === call.number('release_id'))

/**
 * A copy with the status as text; the stored pass keeps its number, which later comparisons rely
 * on.
 */
const record = (pass: ReleasePass) => ({ ...pass, status_cd: String(pass.status_cd), status_name: passStatusNames[pass.status_cd] })

export default {
  'POST /web-cust/mobile/staff/queryReleaseBarInfo'(call) {
    // Several statuses may come joined by commas: "1000,2000" gives [1000, 2000]. An empty field
    // gives [0], not all statuses.
    const wanted = call.text('status_cd').split(',').map(Number)
    return okMsg(call.page(passesOf(call).filter(one => wanted.includes(one.status_cd))).map(record))
  },

  'POST /web-cust/mobile/staff/queryReleaseBarInfoById': call =>
    okMsg(named(call).map(pass => ({ ...record(pass), ...(call.text('queryArrears') && { is_arrears: '0' }) }))),

  'POST /web-cust/mobile/staff/updateReleaseBar'(call) {
    const [pass] = named(call)
    const status_cd = call.number('status_cd')
    // Only a pass still at 1000 can be decided, so a decision cannot be changed later. A missing
    // pass gets the same answer.
    if (pass?.status_cd !== 1000) return refuseMsg('该放行条已处理')
    if (status_cd !== 2000 && status_cd !== 1100) return refuseMsg('状态不正确')
    Object.assign(pass, { status_cd, release_note: call.text('release_note') })
    return okMsg(status_cd === 2000 ? '已同意放行' : '已驳回申请')
  },
} satisfies Handlers
