import type { Call, Handler } from './call.ts'
import { control } from './control.ts'
import { Answer, refuse, stop } from './replies.ts'
import { slice, type World } from './world.ts'

/** A pattern is a path, its end ("/addRepair"), or its beginning and "*". */
export const fitsPath = (pattern: string, path: string) =>
  (pattern.endsWith('*') ? path.startsWith(pattern.slice(0, -1)) : path.endsWith(pattern))

interface Trouble {
  path: string | RegExp
  delay: number
  status: number
  /** Takes the place of the handler's: a record, or a text. */
  reply?: object | string
  /** The reply gets lost on its way. */
  cut?: boolean
  /** All this happens to the reply only: the handler has done its work by then. */
  booked?: boolean
  times: number
}

const longestDelay = 120_000

const troubles = slice<Trouble[]>('troubles', () => [])

/** For an area's own control, which knows its paths. */
export const makeTrouble = (world: World, trouble: Trouble) =>
  void troubles(world).push({ ...trouble, delay: Math.min(trouble.delay, longestDelay) })

control('trouble', {
  title: '让接口变慢或失败',
  fields: {
    path: '路径（可用*结尾）', delay: '延迟（毫秒）', status: 'HTTP状态', reply: '应答', cut: '1 应答丢失', booked: '1 先办理', times: '次数',
  },
}, ({ world, fields, text, number }) => {
  const [path, delay, status] = [text('path'), number('delay'), number('status')]
  if (!path) return stop(refuse('请填写路径'), 400)
  if (status && !/^[2-5]\d\d$/.test(String(status))) return stop(refuse('HTTP状态须在200到599之间'), 400)
  if (delay < 0 || delay > longestDelay) return stop(refuse(`延迟须在0到${longestDelay}之间`), 400)
  const [cut, booked] = [number('cut') === 1, number('booked') === 1]
  troubles(world).push({ path, delay, status, reply: fields.reply || undefined, cut, booked, times: number('times', 1) })
  return troubles(world)
})

const maintenance = slice('maintenance', () => ({ on: false }))

const maintenancePage = new Answer('<!doctype html><title>系统维护</title><h1>系统维护中，请稍后再试</h1>', {
  headers: { 'content-type': 'text/html; charset=utf-8' },
})

control('maintenance', { title: '所有接口都回答维护页面', fields: { on: '1开 0关' } }, ({ world, number }) => {
  maintenance(world).on = number('on', 1) === 1
  return maintenance(world)
})

/** Lets the handler answer, unless the control page has asked for something else on this path. */
export async function sufferTrouble(call: Call, path: string, handler: Handler) {
  const { world, headers } = call
  // Pictures and scripts come from other servers, which stay up.
  if (maintenance(world).on && !['image', 'script'].includes(headers['sec-fetch-dest'] ?? '')) throw maintenancePage
  const all = troubles(world)
  const trouble = all.find(one => (typeof one.path === 'string' ? fitsPath(one.path, path) : one.path.test(path)))
  if (!trouble) return handler(call)
  if (--trouble.times <= 0) all.splice(all.indexOf(trouble), 1)
  const { delay, status, reply, cut, booked } = trouble
  const done = booked ? await handler(call) : undefined
  await new Promise(resolve => setTimeout(resolve, delay))
  if (cut || status || reply) throw new Answer(reply ?? refuse('演示：服务异常'), { status: status || 200, cut })
  return booked ? done : handler(call)
}
