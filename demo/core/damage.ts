import type { Handler } from './call.ts'
import { control } from './control.ts'
import { Answer, refuse, stop } from './replies.ts'
import { slice } from './world.ts'

const emptied = (record: object) =>
  Object.fromEntries(Object.entries(record).map(([name, value]) => [name, typeof value === 'object' ? value : null]))

/** What becomes of each list, record and value of a reply. The verdict stays: it stands at the top, which has no name. */
const damages: Record<string, ((name: string, value: unknown) => unknown) | undefined> = {
  rows: (_, value) => (Array.isArray(value) ? [null, ...value] : value),
  fields: (name, value) => (name && typeof value === 'object' && value && !Array.isArray(value) ? emptied(value) : value),
}

const damage = slice('damage', () => ({ kind: '' }))

control('damage', { title: '所有应答都缺数据', fields: { kind: 'rows 列表多一空行，fields 字段全空' } }, ({ world, text }) => {
  const kind = text('kind')
  if (kind && !damages[kind]) return stop(refuse('请填写rows或fields，或留空'), 400)
  damage(world).kind = kind
  return damage(world)
})

/** The handler's replies, with the damage that the control page has asked for. */
export const damaged = (handler: Handler): Handler => async call => {
  const reply = await handler(call)
  const spoil = damages[damage(call.world).kind]
  return spoil && !(reply instanceof Answer) ? JSON.parse(JSON.stringify(reply ?? {}), spoil) : reply
}
