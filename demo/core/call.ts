import type { Resident, Staff } from './seeds.ts'
import type { World } from './world.ts'

// Whatever a client sends; a handler knows what it expects.
// eslint-disable-next-line @typescript-eslint/no-explicit-any
export type Fields = Record<string, any>

export interface Upload {
  /** The form field that carried it. */
  field: string
  name: string
  type: string
  content: Buffer
}

/** One request, as a handler gets it. Everything can be taken apart: `({ person, text, world }) => …`. */
export interface Call {
  /** Query, path parameters and body in one record, values as they came. A body that is a list is `fields.list`. */
  fields: Fields
  /** A field as text, '' when it is missing. */
  text(name: string): string
  /** A field as a number; `otherwise` (0) when it is missing or no number. */
  number(name: string, otherwise?: number): number
  /** A field that is a list, or the JSON text of one; [] when it is missing. */
  // eslint-disable-next-line @typescript-eslint/no-explicit-any
  list<Item = any>(name?: string): Item[]
  /** A field that is a record, or the JSON text of one; {} when it is missing. */
  record(name: string): Fields
  /** The rows of the page that the request asks for, by `startNum` (a row offset) or by a page number from 1. */
  page<Row>(rows: Row[]): Row[]
  files: Upload[]
  headers: Record<string, string | undefined>
  /** The sign-in token, without its "#" and device type; '' for a guest. */
  token: string
  /** The signed-in resident. Without a valid sign-in, reading it ends the request with the reply that says so. */
  person: Resident
  /** The signed-in resident, if there is one. */
  guest: Resident | undefined
  /** The signed-in member of staff; reading it ends the request like `person`. */
  staff: Staff
  world: World
  /** The world's clock. */
  now: Date
  /** This server as the client reaches it, for replies that carry whole addresses: "http://localhost:8080". */
  origin: string
}

export type Handler = (call: Call) => unknown

/**
 * What a file of demo/areas exports: 'POST /web-common/common/areaList' and what answers it. A part of a path may be
 * a parameter ('GET /article/:id'), and a last '*' takes the rest.
 */
export type Handlers = Record<`${'GET' | 'POST'} /${string}`, Handler>
