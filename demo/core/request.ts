/*
 * Turns an HTTP request into the `Call` that a handler works with. The body is read first, by its
 * content type, then merged with the query and path fields and written to the journal; after that
 * the token is matched to its holder. The returned members share those merged fields and that one
 * holder, and work out their results when a handler asks. Refusals are thrown as an `Answer`,
 * which the server sends as the reply.
 */
import type { IncomingMessage } from 'node:http'
import { buffer } from 'node:stream/consumers'
import busboy from 'busboy'
import type { Call, Fields, Upload } from './call.ts'
import { remember } from './journal.ts'
import { holderOf, isStaff, notSignedIn, signedInElsewhere } from './people.ts'
import { Answer, refuse, stop } from './replies.ts'
import type { World } from './world.ts'

const megabyte = 1024 * 1024
const largestFile = 20 * megabyte
const largestBody = 10 * megabyte

/** Names that end in "[]" carry one element of a list each; of any other repeated name the last value counts. */
function paired(pairs: Iterable<[string, string]>) {
  const fields = new Map<string, string | string[]>()
  for (const [name, value] of pairs) {
    if (!name.endsWith('[]')) {
      fields.set(name, value)
      continue
    }
    // `a[]=1&a[]=2` becomes `a: ['1', '2']`. A plain `a` that came before gives way to a new list.
    const list = fields.get(name.slice(0, -2))
    if (Array.isArray(list)) list.push(value)
    else fields.set(name.slice(0, -2), [value])
  }
  return Object.fromEntries(fields)
}

async function readBody(request: IncomingMessage) {
  const parts: Buffer[] = []
  let size = 0
  for await (const part of request) {
    size += part.length
    // Parts beyond the limit are dropped but still read, so the refusal comes after the client has
    // finished sending and memory stays bounded.
    if (size <= largestBody) parts.push(part)
  }
  if (size > largestBody) throw stop(refuse('请求内容过大', 413), 413)
  // Joined before decoding, because a character of several bytes may be split between two parts.
  return Buffer.concat(parts).toString()
}

async function readMultipart(request: IncomingMessage) {
  const pairs: [string, string][] = []
  const files: Promise<Upload>[] = []
  let tooLarge = false
  await new Promise<void>((resolve, reject) => {
    const reader = busboy({ headers: request.headers, defParamCharset: 'utf8', limits: { fileSize: largestFile, files: 20 } })
    reader.on('field', (name, value) => pairs.push([name, value]))
    reader.on('file', (field, stream, { filename, mimeType }) => {
      // busboy cuts the file off at the limit and carries on without an error, so the flag is what
      // tells a cut file from a whole one.
      stream.on('limit', () => (tooLarge = true))
      const file = buffer(stream).then(content => ({ field, name: filename ?? '', type: mimeType, content }))
      // A broken file stream ends the wait at once, and its rejection doesn't go unhandled before
      // `Promise.all` below.
      file.catch(reject)
      files.push(file)
    })
    reader.on('close', resolve)
    reader.on('error', reject)
    // `pipe` doesn't pass errors on; without this an aborted upload would leave the promise
    // pending.
    request.on('error', reject)
    request.pipe(reader)
  })
  if (tooLarge) throw stop(refuse(`文件不能超过${largestFile / megabyte}MB`, 413), 413)
  return { fields: paired(pairs), files: await Promise.all(files) }
}

async function readFields(request: IncomingMessage): Promise<{ fields: Fields, files: Upload[] }> {
  const type = request.headers['content-type'] ?? ''
  if (type.startsWith('multipart/form-data')) {
    // The refusal for size passes through unchanged; a missing boundary or a broken form becomes a
    // 400.
    return readMultipart(request).catch(error => {
      throw error instanceof Answer ? error : stop(refuse('表单内容不完整', 400), 400)
    })
  }
  const text = await readBody(request)
  if (type.startsWith('application/x-www-form-urlencoded')) return { fields: paired(new URLSearchParams(text)), files: [] }
  const body = text.trim() === '' ? {} : parsed(text)
  // JSON has no `undefined`, so this value can only mean that parsing failed.
  if (body === undefined) throw stop(refuse('请求内容不是JSON', 400), 400)
  // A bare array goes under `list`, the default name that `list()` reads. `Object` turns `null`
  // into an empty record.
  return { fields: Array.isArray(body) ? { list: body } : Object(body), files: [] }
}

function parsed(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

// Where an app signs in, a token that has ended since must not be in the way.
const signInPaths = /^\/(web-common\/(common|phoneCaptcha)|__demo)\/|\/captcha\//

/** Reads the request. Throws the reply that ends it when its sign-in has been ended from another phone. */
export async function readCall(request: IncomingMessage, url: URL, world: World, pathFields: Fields): Promise<Call> {
  const { fields: body, files } = await readFields(request)
  const query = paired(url.searchParams)
  // The later source wins: path over body, body over query.
  const fields: Fields = { ...query, ...body, ...pathFields }
  if (!url.pathname.startsWith('/__demo/')) remember(world, request.method!, url.pathname, { query, body, fields })
  const headers = request.headers as Call['headers']

  // Older endpoints want the token in the body, joined by "#" to the device type. A page inside a staff app has no other.
  const tokens = [headers.token, fields.tokenObj, fields.token].map(token => String(token ?? '').split('#')[0]).filter(Boolean)
  // The first token with a holder wins, and "ended" counts as one. Without any, the first
  // non-empty token stays, so that `abc#x` yields `abc`.
  const token = tokens.find(one => holderOf(world, one)) ?? tokens[0] ?? ''
  const holder = holderOf(world, token)
  if (holder === 'ended' && !signInPaths.test(url.pathname)) throw signedInElsewhere()
  // Checked only when `person` or `staff` is read, so handlers that need nobody also answer
  // without a token.
  const signedIn = () => {
    if (holder === 'ended') throw signedInElsewhere()
    if (!holder) throw notSignedIn()
    return holder
  }

  const text = (name: string) => {
    const value = fields[name] ?? ''
    return typeof value === 'object' ? JSON.stringify(value) : String(value)
  }
  // Blank or non-numeric text gives `otherwise`, while "0" stays 0.
  const number = (name: string, otherwise = 0) => (text(name).trim() === '' || isNaN(+text(name)) ? otherwise : +text(name))
  // Forms send lists and records as JSON text. Text that doesn't parse gives `undefined`, which
  // `list` turns into `[]` and `record` into `{}`.
  const value = (name: string) => (typeof fields[name] === 'string' ? parsed(fields[name]) : fields[name])

  return {
    fields, text, number, files, headers, token, world,
    now: world.now,
    origin: url.origin,
    list: (name = 'list') => (Array.isArray(value(name)) ? value(name) : []),
    record: name => (Array.isArray(value(name)) ? {} : Object(value(name))),
    page(rows) {
      const size = number('pageSize', number('limit', 10))
      // `startNum` counts rows from 0, the others count pages from 1: page 3 of size 10 starts at
      // row 20.
      const start = 'startNum' in fields ? number('startNum') : (number('pageNum', number('pageNo', number('page', 1))) - 1) * size
      return rows.slice(start, start + size)
    },
    get person() {
      const person = signedIn()
      if (isStaff(person)) throw stop(refuse('仅限住户使用', 403), 403)
      return person
    },
    get guest() {
      return !holder || holder === 'ended' || isStaff(holder) ? undefined : holder
    },
    get staff() {
      const person = signedIn()
      if (!isStaff(person)) throw stop(refuse('仅限员工使用', 403), 403)
      return person
    },
  }
}
