import { type Fields, get, post, upload } from '@/config/request'
import type { StatusReply } from './replies'

export type { Fields }

/** Marks for requests made on behalf of the enterprise chat client; they belong to the one request that carries them. */
export const qw = { apitype: 'qw' }
/** The same, to the enterprise chat's back end. */
export const wechat = { apitype: 'qw', addtype: 'web-wechat' }

type Header = Record<string, string>

/**
 * The fields of a request that changes something. All are written out, so that a misspelt or forgotten one doesn't compile;
 * what is empty may be `undefined`.
 */
export type Sent<Name extends string> = Record<Name, string | number | boolean | undefined>

/** `estateFields()`, which most of the older services want. */
export type SignedIn = Sent<'service_id' | 'tokenObj'>

interface NoSuchField { never: never }

/** An endpoint's fields and no others: a surplus one is named, wherever the body was made. Of several bodies it is one. */
export type Only<Body, Given> = Body extends unknown ? Body & Partial<Record<Exclude<keyof Given, keyof Body>, NoSuchField>> : never

/** An endpoint that names its fields isn't called without them. */
type Nothing<Body> = Fields extends Body ? void : never

// How a function reaches its endpoint. Each returns the API function itself, so that an endpoint is one line:
//   export const postLoginApi = json<LoginReply>('/web-common/common/cust/login')

/** POST with a JSON body. */
/* @__NO_SIDE_EFFECTS__ */
export function json<Reply = unknown, Body = Fields>(path: string, header?: Header) {
  return <Given extends Only<Body, Given>>(body: Given | Nothing<Body>) => post<Reply>(path, body, { header })
}

/** The same for a reply whose keys go on into a link or back to the server: its null fields stay. */
/* @__NO_SIDE_EFFECTS__ */
export function jsonWithNulls<Reply>(path: string, header?: Header) {
  return (body?: Fields) => post<Reply>(path, body, { header, keepNulls: true })
}

/** The same for a reply with lists of these names that a page reads by place: a null row keeps its place. */
/* @__NO_SIDE_EFFECTS__ */
export function jsonWithPlaces<Reply, Body = Fields>(path: string, ...placed: string[]) {
  return <Given extends Only<Body, Given>>(body: Given | Nothing<Body>) => post<Reply>(path, body, { placed })
}

/** The same for what nobody waits for. */
/* @__NO_SIDE_EFFECTS__ */
export function report(path: string) {
  return (body?: Fields) => post(path, body, { priority: 'low' })
}

/** POST with an empty JSON body; the fields are query parameters. */
/* @__NO_SIDE_EFFECTS__ */
export function query<Reply = unknown, Params extends object = Fields>(path: string, header?: Header) {
  return <Given extends Only<Params, Given>>(params: Given | Nothing<Params>) => post<Reply>(path, {}, { params: params as Fields, header })
}

/** POST with an empty JSON body; only the named fields go into the query, in this order. */
/* @__NO_SIDE_EFFECTS__ */
export function builtQuery<Key extends string>(path: string, keys: Key[]) {
  return <Given extends Only<Sent<Key>, Given>>(fields: Given) =>
    post<StatusReply>(path, {}, { params: Object.fromEntries(keys.map(key => [key, fields[key] ?? ''])) })
}

/** GET; the fields are query parameters. */
/* @__NO_SIDE_EFFECTS__ */
export function getQuery<Reply>(path: string) {
  return (params?: Fields) => get<Reply>(path, { params })
}

/** POST with an empty JSON body; the argument is appended to the path as it comes. */
/* @__NO_SIDE_EFFECTS__ */
export function suffix<Reply>(path: string, header?: Header) {
  return (text: string | number = '') => post<Reply>(path + text, {}, { header })
}

/** GET; the argument is appended to the path as it comes. */
/* @__NO_SIDE_EFFECTS__ */
export function getSuffix<Reply>(path: string, header?: Header) {
  return (text: string | number = '') => get<Reply>(path + text, { header })
}

/** POST with form fields as its body. */
/* @__NO_SIDE_EFFECTS__ */
export function form<Reply, Body = Fields>(path: string) {
  const header = { 'Content-Type': 'application/x-www-form-urlencoded', 'X-Requested-With': 'XMLHttpRequest' }
  return <Given extends Only<Body, Given>>(body: Given | Nothing<Body>) => post<Reply>(path, body, { header })
}

/** POST with a multipart form as its body: one text for each field, an empty one where its value is missing. */
/* @__NO_SIDE_EFFECTS__ */
export function multipart<Reply, Body = Fields>(path: string) {
  return <Given extends Only<Body, Given>>(fields: Given) => {
    const body = new FormData()
    for (const [name, value] of Object.entries(fields)) body.append(name, String(value ?? ''))
    return post<Reply>(path, body)
  }
}

export { get, post, upload }
