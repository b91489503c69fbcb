/*
 * Shows the state of the demo server's world and lets it be steered, all under /__demo/. Named
 * views return data, the empty name gives an HTML console, and a POST runs a control registered
 * elsewhere. Views and console read the same `World`, and share the helper that lists accounts.
 * The console's forms post to those same control addresses, and its script writes each reply
 * beside the button without loading the page again.
 */
import type { Call, Handler } from './call.ts'
import { controls, exhibits, listings } from './control.ts'
import { page, plain } from './html.ts'
import { received, unknown } from './journal.ts'
import {
  hasPassword, hasSeedPassword, projectsOf, residentOf, residentReply, residents, smsCodes, staffMembers, staffOf, staffReply, type Person,
} from './people.ts'
import { refuse, stop } from './replies.ts'
import { relationNames, seedPassword } from './seeds.ts'
import { findSlice, type World } from './world.ts'

function people(world: World) {
  // The seed check comes first, because it is the one case in which the password itself is shown.
  // Any other password is reported only as changed or as not set.
  const password = (person: Person) =>
    hasSeedPassword(world, person) ? seedPassword : hasPassword(world, person) ? '已修改' : '未设置'
  return [
    ...residents(world).map(one => ({
      account: one.contact,
      name: one.cust_name,
      password: password(one),
      about: projectsOf(world, one).map(project => `${project.service_name}${relationNames[project.rel_type]}`).join('、') || '还没有小区',
    })),
    ...staffMembers(world).map(one => ({
      account: one.system_user_code,
      name: one.staff_name,
      password: password(one),
      about: `员工，${one.POSITION}`,
    })),
  ]
}

/** What GET /__demo/NAME answers. */
const views: Record<string, Handler> = {
  codes: ({ world }) => smsCodes(world),
  clock: ({ world }) => ({ now: world.now }),
  people: ({ world }) => people(world),
  // `?path=clickNum` keeps the requests whose path contains it.
  received: ({ world, text }) => received(world).filter(one => one.path.includes(text('path'))),
  // Turns the pairs of path and count into one object keyed by path, which reads better as JSON
  // than nested arrays.
  unknown: ({ world }) => Object.fromEntries(unknown(world)),
  // What the server holds: `?slice=debts`. A Map comes as its entries.
  held({ world, text }) {
    const slice = findSlice(text('slice'))
    if (!slice) throw stop(refuse('没有这项数据'), 404)
    // The replacer also meets nested values, so a Map inside an array or another Map becomes
    // entries too, and a Set becomes a plain array. Dates come out as ISO strings, and fields that
    // are undefined vanish. A cycle within the slice would make `JSON.stringify` throw.
    return JSON.parse(JSON.stringify(slice(world), (_, value) => (value instanceof Map || value instanceof Set ? [...value] : value)))
  },
  // Signs an account in: `?as=13800000001`. The answer is that of the sign-in itself.
  session({ world, text }) {
    // Residents are tried before staff, so an account known to both signs in as the resident.
    const resident = residentOf(world, text('as'))
    if (resident) return residentReply(world, resident)
    const member = staffOf(world, text('as'))
    if (!member) throw stop(refuse('没有这个帐号'), 404)
    const reply = staffReply(world, member)
    // Repeats the token at the top level and leaves `user` as it was.
    return { ...reply, token: reply.user.token }
  },
}

const style = `
  body { max-width: 1000px }
  section { background: #fff; border-radius: 12px; padding: 4px 20px 16px; margin: 16px 0; box-shadow: 0 1px 3px #0001 }
  section h2 { margin: 12px 0 }
  table { width: 100%; min-width: 520px; border-collapse: collapse; font-size: 14px }
  th { text-align: left; color: #666; font-weight: 400 }
  td, th { padding: 4px 12px 4px 0; vertical-align: top; border-top: 1px solid #eee }
  td:last-child { min-width: 200px; overflow-wrap: anywhere }
  tr:first-child th { border: 0 }
  figure { display: inline-block; margin: 0 48px 8px 0; font-size: 14px; text-align: center }
  .scroll { max-height: 340px; overflow: auto }
  form { display: flex; flex-wrap: wrap; gap: 8px; align-items: center; padding: 10px 0; border-top: 1px solid #eee; font-size: 14px }
  form b { min-width: 200px; font-weight: 500 }
  input { width: 120px; padding: 6px 8px; border: 1px solid #ddd; border-radius: 6px; font: inherit }
  button { padding: 6px 16px; border: 0; border-radius: 6px; background: #3772ec; color: #fff; font: inherit; cursor: pointer }
  output { color: #00ba61; overflow-wrap: anywhere }
  output.failed { color: #fc5051 }
`

/**
 * One listener on the document serves every form, since submit events bubble. `textContent` shows
 * the reply as text even if it contains markup. The tables above keep their old values until the
 * page is loaded again.
 */
const script = `
  document.addEventListener('submit', async event => {
    event.preventDefault()
    const form = event.target, output = form.querySelector('output')
    const reply = await fetch(form.action, { method: 'POST', body: new URLSearchParams(new FormData(form)) })
    output.className = reply.ok ? '' : 'failed'
    output.textContent = await reply.text()
  })
`

const clock = (time: Date) => time.toLocaleString('zh-CN', { hour12: false })

const cells = (kind: 'td' | 'th', row: unknown[]) => `<tr>${row.map(cell => `<${kind}>${plain(cell)}</${kind}>`).join('')}</tr>`

/**
 * The title enters the markup as it stands, while heads and cells go through `plain`. Each row
 * needs its values in the order of `heads`. No rows at all give a short note instead of an empty
 * table.
 */
const section = (title: string, heads: string[], rows: unknown[][]) => `<section><h2>${title}</h2>${rows.length
  ? `<div class="scroll"><table>${cells('th', heads)}${rows.map(row => cells('td', row)).join('')}</table></div>`
  : '<p class="quiet">还没有</p>'}</section>`

const input = ([name, label]: [string, string]) =>
  `<input name="${plain(name)}" placeholder="${plain(label)}" aria-label="${plain(label)}">`

async function controlPage(call: Call) {
  const { world } = call
  // The exhibits are prepared at the same time but keep the order of their registration. If one of
  // them rejects, the whole page fails.
  const shown = await Promise.all([...exhibits].map(async ([title, show]) => `<section><h2>${title}</h2>${await show(call)}</section>`))
  const forms = [...controls.values()].map(({ name, title, fields }) => `<form action="/__demo/${plain(name)}">
    <b>${plain(title)}</b>${Object.entries(fields).map(input).join('')}<button>执行</button><output></output></form>`)
  return page('禾邻管家 · 演示控制台', `
    <p class="quiet">演示服务器的时间：${clock(world.now)}。数据只在内存中，重启后恢复原样。<a href="/?app=vaziv">打开应用</a> · <a href="/?app=manager">打开员工端</a></p>
    ${section('短信验证码', ['手机', '验证码', '用途', '时间', ''],
      smsCodes(world).map(one => [one.phone, one.code, one.purpose, clock(one.sent), one.used ? '已失效' : '']))}
    ${section('帐号', ['帐号', '密码', '姓名', '身份'], people(world).map(one => [one.account, one.password, one.name, one.about]))}
    ${shown.join('')}
    <section><h2>控制</h2>${forms.join('')}</section>
    ${listings.map(({ title, heads, rows }) => section(title, heads, rows(world))).join('')}
    ${section('没有应答的路径', ['路径', '次数'], [...unknown(world)])}
    ${section('最近收到的请求', ['时间', '请求', '字段'],
      received(world).map(one => [clock(one.time), `${one.method} ${one.path}`, JSON.stringify(one.fields)]))}
    <script>${script}</script>`, style)
}

/** Answers for /__demo/: what only a test or a curious person needs. */
export function findControl(method: string, path: string): Handler | undefined {
  // Cuts off the prefix without checking it, so the caller must pass only paths that begin with
  // it: "/__demo/clock" gives "clock".
  const name = path.slice('/__demo/'.length)
  // The method decides between equal names: a POST to "clock" moves the time, any other method
  // reads it.
  if (method === 'POST') return controls.get(name)?.run
  if (name === '') return controlPage
  // Without the check for an own property, a name such as "toString" would find a function
  // inherited from `Object.prototype`.
  return Object.hasOwn(views, name) ? views[name] : undefined
}
