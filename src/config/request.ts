import { toRaw } from 'vue'
import { device, networkType } from '@/shell/device'
import { events } from '@/shell/events'
import { dismissAsked, feedback, hideAllLoading, toast } from '@/shell/feedback'
import { inApp, signInThroughApp, tellApp } from '@/shell/holder'
import { backToHost, inHost } from '@/shell/host-bridge'
import { pages, reLaunch } from '@/shell/navigation'
import { storage } from '@/shell/storage'
import { useStore } from '@/store'
import { logFailure, logReply, logRequest } from './request-log'
import { settings } from './settings'
import { RequestFailure } from './verdict'

export type Fields = Record<string, unknown>

/** What `getTask` receives once a request has started. */
export interface RequestTask {
  abort(): void
  /** Uploads only: called with the share that has been sent, 0 to 1. */
  onProgress(listener: (share: number) => void): void
}

export interface RequestOptions {
  header?: Record<string, string>
  /** Query parameters. */
  params?: Fields
  /** Takes the place of the body argument. */
  data?: unknown
  custom?: { auth?: boolean, showLog?: boolean }
  timeout?: number
  /** "low", for what nobody reads, lets whatever else the phone asks for go first. Its reply ends no sign-in. */
  priority?: RequestPriority
  /** It arrives also when the whole document ends with it, as a campaign does that the app closes. */
  keepalive?: boolean
  getTask?: (task: RequestTask) => void
  /** For a reply whose keys go on into a link or back to the server. Elsewhere a null field reads as a missing one. */
  keepNulls?: boolean
  /** The names of the lists that a page reads by place: there a null row is an empty record. Elsewhere it is dropped. */
  placed?: readonly string[]
  /** The endpoint answers plain text. Elsewhere a reply that isn't JSON is a failed request. */
  plainText?: boolean
}

export interface UploadOptions extends RequestOptions {
  file: Blob
  /** The multipart field; "file" everywhere. */
  name?: string
  formData?: Record<string, string | undefined>
}

interface Sent {
  method: 'GET' | 'POST'
  path: string
  header: Record<string, string>
  params?: Fields
  data: unknown
  timeout: number
  priority?: RequestPriority
  keepalive?: boolean
  getTask?: (task: RequestTask) => void
  reportsProgress: boolean
}

const SIGNED_IN_ELSEWHERE = '您的帐号在另一地点登录，已被迫下线！'
const SIGN_IN_EXPIRED = '用户未登陆或登陆信息失效,请重新登陆！'
/** Said of a request that failed on a phone without a network, or with a slow one. */
export const WEAK_NETWORK = '手机网络异常，操作失败'
const ERROR_PAGE = '-//W3C//DTD XHTML 1.0 Transitional//EN'

/** A browser refuses header values beyond Latin-1, and a phone may be named "小米". */
const headerText = (text: string) => (/^[\x20-\xff]*$/.test(text) ? text : encodeURIComponent(text))

/** 30 on Android, 31 on iOS, 21 elsewhere: the number behind "#" in the token fields of bodies. */
export const getDeviceType = () => (device.platform === 'android' ? 30 : device.platform === 'ios' ? 31 : 21)

/** The kind of client that this app is to the server. */
export const CLIENT_TYPE = 2

const defaultHeader: Record<string, string> = {
  'Access-Control-Allow-Origin': '*',
  'Access-Control-Allow-Headers': '*',
  'Access-Control-Allow-Methods': 'PUT, POST, GET, DELETE, OPTIONS',
  Accept: 'application/json;charset=UTF-8',
  get phoneModel() {
    return headerText(device.model && `${device.brand}-${device.model}`)
  },
  system: headerText(device.system),
  version: device.appVersion,
  clientType: String(CLIENT_TYPE),
  'user-type': String(getDeviceType()),
}

// encodeURIComponent, less the signs that the server expects as they are.
const encode = (text: string) =>
  encodeURIComponent(text).replace(/%(3A|24|2C|5B|5D)/g, sign => decodeURIComponent(sign)).replace(/%20/g, '+')

export function queryText(params: Fields) {
  const pairs: string[] = []
  for (const [key, value] of Object.entries(params)) {
    if (value == null) continue
    const [name, values] = Array.isArray(value) ? [`${key}[]`, value] : [key, [value]]
    for (const one of values) {
      const text = one instanceof Date ? one.toISOString() : typeof one === 'object' ? JSON.stringify(one) : String(one)
      pairs.push(`${encode(name)}=${encode(text)}`)
    }
  }
  return pairs.join('&')
}

export function buildAddress(path: string, params?: Fields) {
  const whole = /^([a-z][a-z\d+.-]*:)?\/\//i.test(path) ? path : `${settings.baseUrl}/${path.replace(/^\/+/, '')}`
  const address = whole.split('#')[0]
  const query = params && queryText(params)
  return query ? address + (address.includes('?') ? '&' : '?') + query : address
}

const isFilledRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value) && Object.keys(value).length > 0

/** The marks of the enterprise chat client travel as headers of the one request whose API function sets them. */
function applyEnterpriseMode(request: Sent) {
  if (!storage.get('weComuserId')) {
    storage.remove('weComuserId')
    signOut('您的登录信息已过期，请重新登录', 1000)
    throw new Error('No user of the enterprise chat client: the request was not sent')
  }
  if (request.header.addtype === 'web-wechat') {
    const serviceId = storage.get('logserviceId')
    if (isFilledRecord(request.data)) request.data = { ...request.data, serviceId: request.data.serviceId || serviceId }
    else if (isFilledRecord(request.params)) request.params = { ...request.params, serviceId: request.params.serviceId || serviceId }
    else if (!request.path.includes('serviceId'))
      request.path += `${request.path.includes('?') ? '&' : '?'}${queryText({ serviceId })}`
  }
  delete request.header['user-type']
  if (!request.path.includes('web-wechat/loginStaffRecord/addRecord'))
    request.header.deviceType = request.header['user-type'] = device.deviceType === 'pc' ? '14' : '13'
}

/** Replies that arrive together ask for it once each: somebody may be typing there by then. */
function openLogin() {
  const open = pages()
  if (open.length === 1 && open[0].route === 'pages/login/login') return
  dismissAsked() // the page that has asked ends now
  reLaunch('/pages/login/login')
}

/**
 * A page inside the app leaves the sign-in to the app. Only whoever was signed in is asked; a guest's page stays. A host app
 * signs its person in by itself, once the message has been read.
 */
function signOut(message?: string, pause?: number) {
  const { accessToken, logoutClear } = useStore()
  hideAllLoading() // of a page that ends now, and may still wait for another reply
  if (message) toast(message)
  events.emit('signOut')
  logoutClear()
  if (inApp) {
    if (!accessToken) return
    tellApp({ type: 'toast', title: message }) // the login page covers this one
    return signInThroughApp()
  }
  if (inHost) return setTimeout(backToHost, 2000)
  if (pause) setTimeout(openLogin, pause)
  else openLogin()
}

/** Acts on the codes that end the sign-in; every other reply reaches the page as it came. */
function receive<Reply>(body: unknown, token: string): Reply | undefined {
  const { result_code: resultCode, code, message } = Object(body) as Fields
  const endedElsewhere = String(resultCode) === '8888'
  // A late reply may meet a guest or a newer sign-in, and isn't meant for them. Of replies that arrive together the first one counts.
  if (useStore().accessToken === token) {
    if (endedElsewhere) signOut(SIGNED_IN_ELSEWHERE)
    else if (String(code) === '8888') signOut(token && SIGNED_IN_ELSEWHERE)
    else if (String(code) === '9900') signOut(token && SIGN_IN_EXPIRED)
    else if (code === 9901) signOut(String(message ?? ''))
  }
  return endedElsewhere ? undefined : body as Reply
}

const sentLengths = new WeakMap<object, number>()

/** The length of a reply's list before its null rows were dropped. A page that is short only without them isn't the last one. */
export const sentLength = (list: readonly unknown[]) => sentLengths.get(toRaw(list)) ?? list.length

/** `rows.map` for the pages of a list, which keep that length. */
export function mapRows<Row, Made>(rows: readonly Row[], make: (row: Row) => Made) {
  const made = rows.map(make)
  sentLengths.set(made, sentLength(rows))
  return made
}

/** No page can draw a null row: it is dropped, or empty where places count. Among plain values, such as amounts, null stays. */
function withoutNullRows(list: unknown[], placed: boolean) {
  if (!list.includes(null) || list.some(row => row !== null && typeof row !== 'object')) return list
  const isTable = list.some(Array.isArray)
  if (placed || isTable) return list.map(row => row ?? (isTable ? [] : {}))
  const rows = list.filter(row => row !== null)
  sentLengths.set(rows, list.length)
  return rows
}

/**
 * Reads JSON of the server, also where it comes as text inside a reply: null fields and null rows are left out. In a table, a
 * list of lists, all places count.
 */
export function parseJson<Value>(text: string, { keepNulls, placed = [] }: Pick<RequestOptions, 'keepNulls' | 'placed'> = {}): Value {
  return JSON.parse(text, function (this: unknown, name, value) {
    const inList = Array.isArray(this)
    if (Array.isArray(value)) return withoutNullRows(value, inList || placed.includes(name))
    return value === null && !inList && !keepNulls ? undefined : value
  })
}

function read(text: string, options: RequestOptions): unknown {
  try {
    return parseJson(text, options)
  } catch {
    if (text.includes(ERROR_PAGE)) return undefined
    if (options.plainText) return text
    throw new RequestFailure('The reply is no JSON', undefined, text)
  }
}

const failure = (status: number, text: string) => new RequestFailure(`HTTP ${status}`, status, read(text, { plainText: true }))

function bodyOf(request: Sent): BodyInit | undefined {
  const { data, header } = request
  if (request.method === 'GET') return undefined
  if (data instanceof FormData) return data
  if (header['Content-Type']?.includes('application/x-www-form-urlencoded')) {
    return new URLSearchParams(
      Object.entries(data as Fields).filter(([, value]) => value != null).map(([key, value]) => [key, String(value)]),
    )
  }
  header['Content-Type'] ??= 'application/json;charset=UTF-8'
  return JSON.stringify(data)
}

/** The native shell's own HTTP, which stands in for `fetch` on a phone, ignores the signal. */
const aborted = (signal: AbortSignal) => new Promise<never>((_, reject) => signal.addEventListener('abort', () => reject(signal.reason)))

async function sendByFetch(address: string, request: Sent) {
  const body = bodyOf(request)
  const control = new AbortController()
  request.getTask?.({ abort: () => control.abort(), onProgress: () => {} })
  const late = setTimeout(() => control.abort(new Error('Timeout')), request.timeout)
  try {
    const { method, header: headers, priority, keepalive } = request
    const sending = fetch(address, { method, headers, body, priority, keepalive, signal: control.signal })
    const reply = await Promise.race([sending, aborted(control.signal)])
    const text = await reply.text()
    if (!reply.ok) throw failure(reply.status, text)
    return text
  } finally {
    clearTimeout(late)
  }
}

/** Only XMLHttpRequest tells how much of an upload has left the phone. */
function sendWithProgress(address: string, request: Sent) {
  return new Promise<string>((resolve, reject) => {
    const xhr = new XMLHttpRequest()
    xhr.open(request.method, address)
    const late = setTimeout(() => xhr.abort(), request.timeout) // the native shell ignores `xhr.timeout`
    xhr.onloadend = () => clearTimeout(late)
    for (const [name, value] of Object.entries(request.header)) xhr.setRequestHeader(name, value)
    xhr.onload = () => {
      if (xhr.status >= 200 && xhr.status < 300) resolve(xhr.responseText)
      else reject(failure(xhr.status, xhr.responseText))
    }
    xhr.onerror = xhr.onabort = event => reject(new Error(`Upload: ${event.type}`))
    request.getTask?.({
      abort: () => xhr.abort(),
      onProgress: listener => (xhr.upload.onprogress = event => listener(event.loaded / event.total)),
    })
    xhr.send(request.data as FormData)
  })
}

async function send<Reply>(method: Sent['method'], path: string, data: unknown, options: RequestOptions, reportsProgress = false) {
  const { auth = true, showLog = true } = options.custom ?? {}
  const request: Sent = {
    method,
    path,
    data: options.data ?? data ?? {},
    header: { ...defaultHeader, ...options.header },
    params: options.params,
    timeout: options.timeout ?? 60000,
    priority: options.priority,
    keepalive: options.keepalive,
    getTask: options.getTask,
    reportsProgress,
  }
  try {
    if (request.header.apitype === 'qw') applyEnterpriseMode(request)
    if (auth) request.header.token = useStore().accessToken
    if (showLog) logRequest(request)
    const address = buildAddress(request.path, request.params)
    const reply = read(await (reportsProgress ? sendWithProgress : sendByFetch)(address, request), options)
    if (showLog) logReply(request.path, reply)
    // What nobody reads ends no sign-in: one from long ago would put the login page over a page that is open to everybody.
    return options.priority === 'low' ? reply as Reply : receive<Reply>(reply, request.header.token)
  } catch (error) {
    logFailure(request.path, error)
    // A look-up that follows a sending must not hide what was said of that.
    if (!feedback.toast && ['none', '2g', '3g'].includes(networkType())) toast(WEAK_NETWORK, 1000)
    throw error instanceof RequestFailure ? error : new RequestFailure(String(error))
  }
}

/**
 * The one way to the operator's server. A promise resolves with the reply's body for every 2xx answer in JSON, and
 * with no value where the sign-in had ended elsewhere or a gateway sent its error page: `./verdict` judges both.
 */
export const post = <Reply>(path: string, data?: unknown, options: RequestOptions = {}) => send<Reply>('POST', path, data, options)

export const get = <Reply>(path: string, options: RequestOptions = {}) => send<Reply>('GET', path, undefined, options)

/** Android's native shell writes a name's signs as single bytes, some of which would end the header that it stands in. */
export const sentName = ({ name }: File) => (device.platform === 'android' ? name.replace(/[^\w.-]/g, '_') : name)

export function upload<Reply>(path: string, { file, name = 'file', formData = {}, ...options }: UploadOptions) {
  const form = new FormData()
  for (const [key, value] of Object.entries(formData)) if (value !== undefined) form.append(key, value)
  form.append(name, file, file instanceof File ? sentName(file) : 'file')
  // Only the browser knows the boundary between the parts, and writes it into a content type of its own.
  const header = Object.fromEntries(Object.entries(options.header ?? {}).filter(([key]) => key.toLowerCase() !== 'content-type'))
  return send<Reply>('POST', path, form, { ...options, header }, options.getTask !== undefined)
}
