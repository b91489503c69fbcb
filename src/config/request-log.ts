const production = import.meta.env.PROD

const secret = /token|password|pwd|secret|captcha|verif|code$|sing_?key|appkey|door_?key|encrypt|signature|authoriz|ticket$/i
// A reply's verdict fields end in "code" too, and are what one looks for in a log. A bare `code` may be a sign-in's.
const plain = /^(result_?code|status_?code|taskCode|privilegeCode|areaCode)$/i

const isSecret = (name: string) => secret.test(name) && !plain.test(name)

/** A copy for the log: whatever could open an account or a door is masked, also inside JSON text, addresses and addresses in addresses. */
export function redact(value: unknown, key = ''): unknown {
  if (value == null || value === '') return value
  if (isSecret(key)) return '***'
  if (Array.isArray(value)) return value.map(one => redact(one, key))
  if (value instanceof FormData) return redact(Object.fromEntries(value))
  if (value instanceof Blob) return `[${value.type || 'file'}, ${value.size} B]`
  if (typeof value === 'object')
    return Object.fromEntries(Object.entries(value).map(([name, one]) => [name, redact(one, name)]))
  if (typeof value === 'string') {
    if (/^\s*[{[]/.test(value)) {
      try {
        return JSON.stringify(redact(JSON.parse(value)))
      } catch { /* only looked like JSON */ }
    }
    return value.replace(/(^|[?&]|%3F|%26)([^=&?#%]+)(=|%3D)(.*?)(?=$|[&#]|%26|%23)/gi, (pair, mark, name, equals) =>
      isSecret(name) ? `${mark}${name}${equals}***` : pair)
  }
  return value
}

interface Logged {
  method: string
  path: string
  header: Record<string, string>
  params?: Record<string, unknown>
  data: unknown
}

export function logRequest({ method, path, header, params, data }: Logged) {
  if (production) return
  console.info('请求地址：', redact(path), '请求方法：', method, '请求头：', redact(header), '请求data：', redact(data), '请求params：', redact(params))
}

export function logReply(path: string, reply: unknown) {
  if (production) return
  // At the top of a reply `code` is the verdict. A door's authorisation comes under the estate's id, not under a telling name.
  console.info('请求结果：', redact(path), Object(reply).code ?? '', redact(reply, /authoriz/i.exec(path)?.[0]))
}

export function logFailure(path: string, error: unknown) {
  const { message, data } = Object(error) as { message?: string, data?: unknown }
  console.warn('请求失败', redact(path), message, production ? '' : redact(data))
}

/** A message from a web page inside the app. A passed captcha is masked like a code. */
export function logMessage(message: { type: string }) {
  if (!production) console.info('网页消息：', JSON.stringify(redact({ [message.type]: message })))
}
