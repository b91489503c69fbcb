import type { Call, Handler } from './call.ts'
import { slice, type World } from './world.ts'

export interface Control {
  name: string
  title: string
  /** The fields that the page asks for: name and label. */
  fields: Record<string, string>
  run: Handler
}

export const controls = new Map<string, Control>()

/** A button of the control page, which is also POST /__demo/NAME for a test. */
export function control(name: string, { title, fields = {} }: { title: string, fields?: Record<string, string> }, run: Handler) {
  if (controls.has(name)) throw new Error(`Two controls are named "${name}"`)
  controls.set(name, { name, title, fields, run })
}

export const exhibits = new Map<string, (call: Call) => Promise<string>>()

/** A section of the control page for what a person would find in the estate, such as a posted code. `show` writes its markup. */
export const exhibit = (title: string, show: (call: Call) => Promise<string>) => void exhibits.set(title, show)

export const listings: { title: string, heads: string[], rows: (world: World) => unknown[][] }[] = []

/** A table of the control page, for what the operator would look up in the back office. */
export function listing(title: string, heads: string[], rows: (world: World) => unknown[][]) {
  listings.push({ title, heads, rows })
}

control('clock', { title: '把时钟拨快', fields: { days: '天', hours: '小时', minutes: '分钟' } }, ({ world, number }) => {
  world.ahead += ((number('days') * 24 + number('hours')) * 60 + number('minutes')) * 60_000
  return { now: world.now }
})

const nextDraw = slice('next draw', () => ({ value: '' }))

control('draw', { title: '指定下一次抽奖的结果', fields: { value: '奖品' } }, ({ world, text }) => {
  nextDraw(world).value = text('value')
  return nextDraw(world)
})

/**
 * Draws one of the choices: the one that the control page has named, else any.
 *
 *   const prize = draw(world, prizes, prize => prize.prizeName)
 */
export function draw<Choice>(world: World, choices: Choice[], nameOf: (choice: Choice) => unknown) {
  const next = nextDraw(world)
  const wanted = next.value === '' ? undefined : choices.find(choice => String(nameOf(choice)) === next.value)
  if (wanted !== undefined) next.value = ''
  return wanted ?? choices[Math.floor(Math.random() * choices.length)]
}
