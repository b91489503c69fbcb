/** A record as a query text, without "?". */
export const stringWithMap = (map: Record<string, unknown>, mode?: 'noescape') =>
  Object.entries(map)
    .map(([key, value]) => `${key}=${mode === 'noescape' ? value ?? '' : encodeURIComponent(String(value ?? ''))}`)
    .join('&')

export const isEmptyObject = (map: object) => Object.keys(map).length === 0

export const phoneDesensitization = (phone: string | number = '') => String(phone).replace(/^(\d{3})\d+(\d{4})$/, '$1****$2')

/** The entries whose field holds the keyword, literally; an empty keyword keeps all. */
export const fuzzyQuery = <Entry extends object>(list: Entry[], field: keyof Entry, keyword: string) =>
  keyword ? list.filter(entry => String(entry[field] ?? '').includes(keyword)) : list

/** The text in pieces, those that are the keyword marked. */
export function brightenKeyword(text: string, keyword: string) {
  const pieces: { text: string, bright: boolean }[] = []
  const add = (part: string, bright: boolean) => part && pieces.push({ text: part, bright })
  const [first, ...rest] = keyword ? text.split(keyword) : [text]
  add(first, false)
  for (const part of rest) {
    add(keyword, true)
    add(part, false)
  }
  return pieces
}

/** "YYYY" year, "mm" month, "dd" day, "HH" hour, "MM" minute, "SS" second. */
export function dateFormat(pattern: string, date: Date) {
  const parts = {
    YYYY: date.getFullYear(), mm: date.getMonth() + 1, dd: date.getDate(),
    HH: date.getHours(), MM: date.getMinutes(), SS: date.getSeconds(),
  }
  return pattern.replace(/YYYY|mm|dd|HH|MM|SS/g, name => String(parts[name as keyof typeof parts]).padStart(2, '0'))
}

/** The server's date texts have no zone: they are local time, which only the "T" form says in every browser. */
export const parseDate = (text: string) => new Date(/^\d{4}-\d\d-\d\d /.test(text) ? text.replace(' ', 'T') : text)

/** A date text of the server as lists show it, to the minute. */
export function convertDateTime(text?: string) {
  const date = text ? parseDate(text) : undefined
  return date && !Number.isNaN(date.getTime()) ? dateFormat('YYYY-mm-dd HH:MM', date) : text ?? ''
}

/** A number at which somebody can be called: a mobile phone or a landline, also with its extension. */
export const checkPhone = (text: string) => /^(\+\d{1,4}[- ]?)?(1[3-9]\d{9}|(0\d{2,3}-?)?[2-9]\d{6,7}(-\d{1,6})?)$/.test(text)

export const checkEmail = (text: string) => /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/.test(text)

/** 8 to 18 characters with letters, digits and special characters. */
export const checkPassword = (text: string) =>
  /^\S{8,18}$/.test(text) && [/[a-z]/i, /\d/, /[^a-z\d]/i].every(kind => kind.test(text))

/** What a number field keeps of a typed text: digits, and one point with at most `decimals` places. */
export function numberInputFormat(text: string, decimals: number) {
  const [whole, ...rest] = text.replace(/[^\d.]/g, '').split('.')
  const digits = whole.replace(/^0+(?=\d)/, '')
  return decimals && rest.length ? `${digits || '0'}.${rest.join('').slice(0, decimals)}` : digits
}
