/*
 * Plays the queue of held patrols against a faked server: patrols are held, sending is started by
 * hand, and the tests compare what is left with what reached the server. Both begin with a fresh
 * network and a signed-in manager who has one service. The fake tells the request for drafts from
 * a save by its address, and notes the saves in their order, so a pass that sends nothing shows
 * too.
 */
import { expect, test } from 'vitest'
import { contentsOf, emptyPatrol, type Patrol, recordOf } from '@/pages/page_decoration/parts/patrol-form'
import { managerUserStorage } from '@/utils/common'
import { heldPatrols, holdPatrol, sendHeldPatrol, sendHeldPatrols } from '@/utils/staff/held-patrols'
import { network, newNetwork } from '#unit/network.ts'

const offer = {
  systemRenovationContentList: [{ code_name: '墙体', code_val: '11' }, { code_name: '水电', code_val: '12' }, { code_name: '门窗', code_val: '13' }],
  renovationStatusList: [{ code_name: '正在装修', code_val: '2' }],
}

const patrol = (name: string, inspection: number): Patrol => ({
  ...emptyPatrol(), status: { name, code: '2' }, inspection, note: '拆墙', notes: '恢复', pic_url: 'a.png',
  contents: { ...contentsOf(offer), checked: [1], own: ['封阳台'] },
})

test('a held patrol that fails holds up no other and is sent again, a refused one waits for its author', async () => {
  newNetwork()
  managerUserStorage({ token: 'ours', system_user_id: 9001, SERVICE: [{ service_id: 561 }] })
  const rooms = ['a', 'b']
  const listed = { patrolList: rooms.map(declare_id => ({ declare_id, patrol_id: `draft of ${declare_id}` })) }
  /** How the server answers a room's record; it takes the others. */
  const replies: Record<string, Response> = { a: new Response('<h1>Bad Gateway</h1>', { status: 502 }) }
  const saved: unknown[] = []
  network.mockImplementation(async (url, options) => {
    if (String(url).includes('draftList')) return Response.json(listed)
    const { declare_id, patrol_id } = JSON.parse(String(options!.body))
    saved.push(patrol_id)
    // A room without a reply of its own is accepted, so deleting a reply later is enough to let
    // that room through. The body of a Response can be read only once, and here each is used for a
    // single save.
    return replies[declare_id] ?? Response.json({ result_code: '1000' })
  })
  for (const declare_id of rooms) {
    holdPatrol({ serv_name: '', create_date: '', record: { ...recordOf(patrol('正在装修', 1), '561', false), declare_id } })
  }
  const left = () => heldPatrols().map(({ record, refusal, failure }) => [record.declare_id, refusal, failure])

  await sendHeldPatrols()
  // Room b has gone although a failed before it in the same pass.
  expect(left()).toEqual([['a', undefined, '提交失败，稍后自动重试']])
  replies.a = Response.json({ result_code: '1001', result_msg: '申报已暂停' })
  await sendHeldPatrols()
  await sendHeldPatrols()
  // The second of these two passes must leave the refused patrol alone; otherwise the final list
  // of saves would hold one more entry for a.
  expect(left()).toEqual([['a', '申报已暂停', undefined]])
  delete replies.a
  await sendHeldPatrol('a')
  expect([left(), saved]).toEqual([[], ['draft of a', 'draft of b', 'draft of a', 'draft of a']])
})

test('a held patrol is submitted as its draft, once the server lists that', async () => {
  newNetwork()
  managerUserStorage({ token: 'ours', system_user_id: 9001, SERVICE: [{ service_id: 561 }] })
  const patrolList: object[] = []
  const saved: unknown[] = []
  network.mockImplementation(async (url, options) => {
    if (String(url).includes('draftList')) return Response.json({ patrolList })
    const { status_cd, patrol_id } = JSON.parse(String(options!.body))
    saved.push([status_cd, patrol_id])
    return Response.json({ result_code: '1000' })
  })
  holdPatrol({ serv_name: '', create_date: '', record: { ...recordOf(patrol('正在装修', 1), '561', false), declare_id: 'a' } })
  await sendHeldPatrols()
  // The fake reads this same array at every request, so the next pass finds the draft. The first
  // had saved with status -1 and no id; now the status is null and the number 7 goes out as text.
  patrolList.push({ declare_id: 'a', patrol_id: 7 })
  await sendHeldPatrols()
  expect([heldPatrols(), saved]).toEqual([[], [['-1', ''], [null, '7']]])
})
