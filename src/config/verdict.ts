// What a reply says. The server has several families of services, each with its own way to say yes: whoever asks names it.

/** A request that brought no reply worth reading. `data` is what came with a bad status. */
export class RequestFailure extends Error {
  constructor(message: string, readonly status?: number, readonly data?: unknown) {
    super(message)
  }
}

/** The server has answered, and not with yes. `message` holds its own words, where it gave any. */
export class Refusal extends Error {}

type VerdictField = 'code' | 'result_code' | 'resultCode' | 'status' | 'STATUS' | 'statu' | 'state' | 'result' | 'startPay'

/** Those of them that this reply has. Beside a `code`, `result` is the payload. */
type Candidate<Reply> = Exclude<VerdictField, 'code' extends keyof Reply ? 'result' : never> & keyof Reply

type FieldOf<Reply> = { [Field in Candidate<Reply>]: NonNullable<Reply[Field]> extends string | number ? Field : never }[Candidate<Reply>]

/**
 * The endpoint's own field with its own value, such as `{ status: 's' }` or `{ code: 1000 }`; 1000 and "1000" are the
 * same. The few endpoints that say yes in another way (a count of written records, a filled list) take a function.
 */
export type Success<Reply> =
  | { [Field in FieldOf<Reply>]: Record<Field, string | number> }[FieldOf<Reply>]
  | ((reply: Reply) => boolean)

// Without a mark of its own a refused reply would have no type left, and no message to show.
declare const yes: unique symbol

/** Whether the server has said yes. No reply, a text, `{}` and another family's code never do. */
export function succeeded<Reply>(reply: Reply | undefined, success: NoInfer<Success<Reply>>): reply is Reply & { [yes]: true } {
  if (reply == null) return false
  if (typeof success === 'function') return success(reply)
  return Object.entries(success).every(([field, value]) => {
    const said: unknown = Object(reply)[field]
    return (typeof said === 'string' || typeof said === 'number') && String(said) === String(value)
  })
}

/** The server's own words in a reply of any family; empty where it has none. */
export function wordsOf(reply: unknown): string {
  const { message, msg, result_msg, resultMsg } = Object(reply)
  return [message, msg, result_msg, resultMsg].find(words => typeof words === 'string' && words.trim()) ?? ''
}

/** For loading: the reply of a look-up that carries no verdict. Throws where there is none. */
export function answered<Reply>(reply: Reply | undefined): Reply {
  if (reply == null) throw new RequestFailure('No reply')
  return reply
}

/** For loading: the reply, if it says yes. Otherwise it throws, and `useLoaded` or the list passes the server's words on. */
export function accepted<Reply>(reply: Reply | undefined, success: NoInfer<Success<Reply>>): Reply {
  const given = answered(reply)
  if (!succeeded(given, success)) throw new Refusal(wordsOf(given))
  return given
}

/** How the families say yes. */
const agreeing = ['s', 'success', '1000', '200', '0', '0000']

/**
 * Whether a reply that needs no verdict has one all the same, and says no. Words alone never do: "查询成功" stands beside many an empty list.
 */
export function turnsDown(reply: unknown) {
  const { status, statu, code, result_code } = Object(reply)
  const verdict = status ?? statu ?? result_code ?? code
  return verdict != null && !agreeing.includes(String(verdict))
}

/**
 * For loading: the list of a look-up that has no verdict to name. These leave out an empty list, and turn a request down
 * with a code in its place.
 */
export function listOf<Reply, Row>(reply: Reply | undefined, pick: (reply: Reply) => Row[] | undefined): Row[] {
  const given = answered(reply)
  if (typeof given !== 'object') throw new RequestFailure('The reply is no record')
  const list = pick(given)
  const { data, status } = Object(given)
  if (!list && (data ? status === 'f' : turnsDown(given))) throw new Refusal(wordsOf(given))
  return list || []
}

interface Listed<Row> {
  dataList?: Row[]
  data?: { dataList?: Row[] }
}

/** The same for the older look-ups, with `dataList` at the top or under `data`. */
export const rowsOf = <Row>(reply: Listed<Row> | undefined) => listOf(reply, ({ dataList, data }) => dataList ?? data?.dataList)
