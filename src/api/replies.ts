// The reply shapes of the operator's server, one for each family of services. config/verdict judges them.

/** `/riru-dare` and `/web-sys`: success is `code` 1000. */
export interface ResultReply<Result = unknown> {
  code: number | string
  message?: string
  result?: Result
}

/** Points, tasks and the community, and the enterprise chat's back end: success is `code` 200, or 0. */
export interface DataReply<Data = unknown> {
  code: number | string
  message?: string
  data?: Data
}

/** The older services: success is `result_code` "1000". On a failure `result_msg` is the text to show. */
export interface ResultMsgReply<Result = unknown> {
  result_code: number | string
  result_msg?: Result | string
}

/** Staff work orders: `status` "s" or "f". */
export interface StatusReply<Data = unknown> {
  status: string
  msg?: string
  data?: Data
}

/** Look-ups that carry no verdict. */
export interface ListReply<Row = unknown> {
  dataList?: Row[]
}

/** The same under `data`; where there is a verdict, pages don't read it. */
export interface DataListReply<Row = unknown> {
  data?: ListReply<Row>
}

/** The text fields that pages read of a record. The server leaves empty ones out. */
export type Texts<Name extends string> = { [Field in Name]?: string }

/** Ids, amounts, counts and flags: the server writes them as numbers or as text, so compare them as one or the other. */
export type Values<Name extends string> = { [Field in Name]?: string | number }

/** A record of an endpoint that keeps its null fields. */
export type WithNulls<Fields> = { [Field in keyof Fields]: Fields[Field] | null }

/** An entry of the server's configuration tables, the source of most pickers. */
export type ConfigEntry =
  Texts<'table_name' | 'column_name' | 'code_name' | 'code_type' | 'code_val' | 'code_val1' | 'code_val2'>

/** Partner logins: `resultCode` 1000. The partner expects the login data in its link, in the server's order. */
export interface PartnerLoginReply {
  resultCode: number | string
  rivarIdaPostData?: Record<string, string | null>
}

/** One page of a list, and how many rows there are on all of them. */
export interface Paged<Row = unknown> {
  list?: Row[]
  total?: number
}
