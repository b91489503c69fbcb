import type { Handler } from './call.ts'
import { control } from './control.ts'
import { Answer, refuse, stop } from './replies.ts'
import { slice } from './world.ts'

type Change = (value: unknown) => unknown

const isRecord = (value: unknown) => typeof value === 'object' && value !== null && !Array.isArray(value)

/** Changes the plain fields of every record but the reply itself: its own hold the verdict. */
const inRecords = (change: Change) => (name: string, value: unknown) =>
  (name && isRecord(value)
    ? Object.fromEntries(Object.entries(value as object).map(([field, one]) => [field, typeof one === 'object' ? one : change(one)]))
    : value)

/** What becomes of each value of a reply, from the innermost outwards. */
const damages: Record<string, ((name: string, value: unknown) => unknown) | undefined> = {
  rows: (_, value) => (Array.isArray(value) ? [null, ...value] : value),
  fields: inRecords(() => null),
  // Codes of one digit are text by agreement, and a number is no address.
  numbers: inRecords(value => (typeof value === 'string' && !/^\d?$|\//.test(value) ? Number(value) || 7 : value)),
}

const damage = slice('damage', () => ({ kind: '' }))

control('damage', { title: '所有应答都带坏数据', fields: { kind: 'rows 列表多一空行，fields 字段全空，numbers 文字变数字' } }, ({ world, text }) => {
  const kind = text('kind')
  if (kind && !damages[kind]) return stop(refuse('请填写rows、fields或numbers，或留空'), 400)
  damage(world).kind = kind
  return damage(world)
})

/** The handler's replies, with the damage that the control page has asked for. */
export const damaged = (handler: Handler): Handler => async call => {
  const reply = await handler(call)
  const spoil = damages[damage(call.world).kind]
  return spoil && !(reply instanceof Answer) ? JSON.parse(JSON.stringify(reply ?? {}), spoil) : reply
}
