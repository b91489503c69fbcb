import { slice, type World } from './world.ts'

interface Content {
  query: object
  body: object
  /** Both, with the parameters of the path: what the handler got. */
  fields: object
}

interface Received extends Content {
  time: Date
  method: string
  path: string
}

/** The last 200 requests of a world, newest first. */
export const received = slice<Received[]>('received', () => [])
/** Paths that nothing answers, and how often they were asked for. */
export const unknown = slice('unknown', () => new Map<string, number>())

const secret = /passw(or)?d|^pwd$|^token(Obj)?$|^accessToken$/i

const masked = (fields: object) => Object.fromEntries(Object.entries(fields).map(([name, value]) =>
  // The device type behind a token's "#" is no secret, and tests look for it.
  [name, secret.test(name) && value ? String(value).replace(/token/i.test(name) ? /^[^#]+/ : /.+/s, '***') : value]))

export function remember(world: World, method: string, path: string, { query, body, fields }: Content) {
  received(world).unshift({ time: world.now, method, path, query: masked(query), body: masked(body), fields: masked(fields) })
  received(world).splice(200)
}

export const rememberUnknown = (world: World, key: string) => void unknown(world).set(key, (unknown(world).get(key) ?? 0) + 1)
