// @vitest-environment node
import { mkdtemp, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, it } from 'vitest'
import { keepFile } from '#demo/core/files.ts'
import { startServer } from '#demo/core/server.ts'
import { findWorld } from '#demo/core/world.ts'

const tracking = '/riru-dare/crmeb/subjectBurialPoint/clickNum'

// Not in a hook: starting compiles every area, which takes as long as the machine needs.
const folder = await mkdtemp(join(tmpdir(), 'demo-'))
// The smallest build the server can serve: one page in a temporary folder.
await writeFile(join(folder, 'index.html'), '<title>禾邻管家</title>')
/**
 * Port 0 lets the system pick a free one, so parallel runs do not collide; ask reads the number
 * from the server.
 */
const server = await startServer({ port: 0, dist: folder })

afterAll(async () => {
  // The server is closed before the folder it serves is removed.
  await server.close()
  await rm(folder, { recursive: true })
})

type Options = RequestInit & { world?: string, headers?: Record<string, string> }

/**
 * The cookie chooses the world, and stands behind another cookie to show that it is found there.
 * Headers given by a test come last and can replace it.
 */
const ask = (path: string, { world = 'one', headers, ...init }: Options = {}) =>
  fetch(`http://127.0.0.1:${server.port}${path}`, { ...init, headers: { cookie: `other=1; world=${world}`, ...headers } })
const json = async (path: string, options?: Options) => (await ask(path, options)).json()

function form(fields: Record<string, string | Blob>) {
  const body = new FormData()
  for (const [name, value] of Object.entries(fields)) body.append(name, value)
  return body
}

// The third column is what the body adds to the query's fields. A bare list appears under "list",
// a password is hidden whole, and tokenObj keeps the part from "#" on.
it.each([
  ['JSON', JSON.stringify({ b: '禾', rows: [1, 2] }), { b: '禾', rows: [1, 2] }],
  ['a JSON list', '[1,2]', { list: [1, 2] }],
  ['a form', new URLSearchParams({ b: '禾 & 邻', tokenObj: 'secret#21' }), { b: '禾 & 邻', tokenObj: '***#21' }],
  ['multipart', form({ b: '禾', password: 'secret#21' }), { b: '禾', password: '***' }],
])('merges the query with %s, and shows no secrets', async (_, body, fields) => {
  // Only a string needs its type told. For a form, fetch sets the type itself, and with multipart
  // also the boundary, which a header given here would spoil.
  const headers: Record<string, string> = typeof body === 'string' ? { 'content-type': 'application/json' } : {}
  await ask(`${tracking}?a=1+2&ids[]=3&ids[]=4`, { method: 'POST', body, headers })
  const [last] = await json('/__demo/received?path=clickNum')
  // The plus sign reads as a space, and the two "ids[]" become one list named "ids".
  expect(last.fields).toEqual({ a: '1 2', ids: ['3', '4'], ...fields })
})

// The first type names no boundary, the second names one that the body never completes, and the
// third promises JSON that cannot be parsed.
it.each(['multipart/form-data', 'multipart/form-data; boundary=x', 'application/json'])('turns down a broken body of %s', async type => {
  expect((await ask(tracking, { method: 'POST', body: '--x\r\nno', headers: { 'content-type': type } })).status).toBe(400)
})

it('ends a sign-in when the person signs in again, in that world only', async () => {
  const signIn = (world: string) => json('/__demo/session?as=13800000001', { world })
  const track = (token: string) => json(tracking, { method: 'POST', world: 'mine', headers: { token } })

  const { token } = await signIn('mine')
  // The same person signs in to another world, which must leave the first token valid. Only the
  // second sign-in to "mine" makes it answer 8888.
  await signIn('yours')
  expect(await track(token)).toMatchObject({ code: 1000 })
  await signIn('mine')
  expect(await track(token)).toMatchObject({ code: '8888' })
  // The requests tracked in "mine" do not show up in the other world's list.
  expect(await json('/__demo/received', { world: 'yours' })).toEqual([])
})

it('gives an upload back byte for byte, to its own world', async () => {
  // More than 64 KiB, so the upload is likely to arrive in several pieces. The pattern repeats
  // after 251 bytes, out of step with usual buffer sizes, so a lost or swapped piece would show,
  // as would bytes decoded as text.
  const bytes = Uint8Array.from({ length: 70_000 }, (_, at) => at % 251)
  const body = form({ file: new File([bytes], '门牌.PNG', { type: 'image/png' }) })
  const { result } = await json('/web-cust/huaweiyun/obs/mobile/pictureUpload', { method: 'POST', body })
  // Only the path is kept; ask puts the test server's own host and port before it.
  const { pathname } = new URL(result.fileInfoList[0].filePath)

  const reply = await ask(pathname)
  expect(reply.headers.get('content-type')).toBe('image/png')
  expect(new Uint8Array(await reply.arrayBuffer())).toEqual(bytes)
  expect((await ask(pathname, { world: 'another' })).status).toBe(404)
})

it('lets the oldest uploads go when there are too many', async () => {
  const world = findWorld('uploads')
  // One file more than the 1000 that are kept: the first is gone, the second is still there. They
  // go straight into the world that the cookie "uploads" selects.
  const paths = Array.from({ length: 1001 }, () => keepFile(world, { field: 'file', name: 'a.png', type: 'image/png', content: Buffer.alloc(1) }))
  expect((await ask(paths[0], { world: 'uploads' })).status).toBe(404)
  expect((await ask(paths[1], { world: 'uploads' })).status).toBe(200)
})

it('refuses trouble that no server could have, and goes on', async () => {
  // 5000 is no HTTP status. It has to be refused when it is set, so that the request after it is
  // answered normally.
  const trouble = { world: 'trouble', method: 'POST', body: JSON.stringify({ path: tracking, status: 5000 }) }
  expect((await ask('/__demo/trouble', trouble)).status).toBe(400)
  expect((await ask(tracking, { world: 'trouble', method: 'POST' })).status).toBe(200)
})

it('reads a very long list without stalling', async () => {
  // With 200,000 values under one key, copying the list for each value added would take quadratic
  // time and run into the test's time limit.
  const body = new URLSearchParams('a[]=1&'.repeat(200_000))
  expect((await ask(tracking, { world: 'long', method: 'POST', body })).status).toBe(200)
})

it('answers 404 for an unknown path and for one outside the build', async () => {
  const reply = await ask('/web-cust/no/such/thing', { method: 'POST' })
  expect([reply.status, reply.headers.get('content-type')]).toEqual([404, 'application/json; charset=utf-8'])
  // An unknown path is also counted, under its method and path.
  expect(await json('/__demo/unknown')).toHaveProperty('POST /web-cust/no/such/thing', 1)

  expect((await ask('/tq-vaziv/index.html')).status).toBe(200)
  // Puts a real file beside the served folder, so that the 404 cannot come from a file that does
  // not exist.
  await writeFile(`${folder}.txt`, 'not for the world')
  // The slash is encoded because fetch would resolve a plain "../" before sending, and the server
  // would never see it.
  expect((await ask(`/..%2f${folder.split('/').pop()}.txt`)).status).toBe(404)
  await rm(`${folder}.txt`)
})
