export type Query = Record<string, string>
export type QueryValues = Record<string, unknown>

/** Numbers and flags as written, records and lists as their JSON text; `null` and `undefined` leave the key out. */
export function toQuery(values: QueryValues = {}): Query {
  const query: Query = {}
  for (const [key, value] of Object.entries(values))
    if (value != null) query[key] = typeof value === 'object' ? JSON.stringify(value) : String(value)
  return query
}

/** A text that is no valid escape stays as it is. */
export function decode(text: string) {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** The one reader of whole addresses (menus, pushes, messages, the address bar). "+" stays "+". */
export function parseAddress(address: string): { route: string, query: Query } {
  const mark = address.indexOf('?')
  const path = mark < 0 ? address : address.slice(0, mark)
  const query: Query = {}
  if (mark >= 0) {
    for (const pair of address.slice(mark + 1).split('&')) {
      const equals = pair.indexOf('=')
      if (equals > 0) query[decode(pair.slice(0, equals))] = decode(pair.slice(equals + 1))
      else if (pair && equals < 0) query[decode(pair)] = ''
    }
  }
  return { route: path.replace(/^\/+/, ''), query }
}

export function formatAddress(route: string, query: Query) {
  const pairs = Object.entries(query).map(([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(value)}`)
  return `/${route}${pairs.length ? `?${pairs.join('&')}` : ''}`
}
