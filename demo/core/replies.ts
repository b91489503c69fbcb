// The operator's services answer in families. A handler returns one of these, or any record of its own.

/** `/riru-dare`, `/web-sys`: `code` 1000 with `result`. Refused with `refuse`. */
export const ok = <Result>(result?: Result, message = 'success') => ({ code: 1000, message, result })

/** Points, tasks and the community: `code` 200 with `data`. Refused with `refuse`. */
export const okData = <Data>(data?: Data, message = 'success') => ({ code: 200, message, data })

/** The enterprise chat's back end: `code` 0 with `data`. Refused with `refuse`. */
export const okWechat = <Data>(data?: Data, message = 'success') => ({ code: 0, message, data })

/** The failure of every family that answers with `code`. */
export const refuse = (message: string, code: number | string = 1001) => ({ code, message })

/** The older services: `result_code` "1000" with `result_msg`, a text or the payload. Refused with `refuseMsg`. */
export const okMsg = <Payload>(result_msg: Payload) => ({ result_code: '1000', result_msg })

/** `/web-bus`: `result_code` "1000" with `data`. Refused with `refuseMsg`. */
export const okBus = <Data>(data: Data) => ({ result_code: '1000', result_msg: 'success', data })

export const refuseMsg = (result_msg: string, result_code: number | string = '1001') => ({ result_code, result_msg })

/** Staff work orders: `status` "s" with `data`. Refused with `refuseStatus`. */
export const okStatus = <Data>(data?: Data, msg = '操作成功') => ({ status: 's', msg, data })

export const refuseStatus = (msg: string) => ({ status: 'f', msg })

/** The older look-ups carry no verdict, and write `null` for a list without rows. */
export const okRows = <Row>(list: Row[]) => ({ data: { dataList: list.length ? list : null } })

interface AnswerOptions {
  status?: number
  headers?: Record<string, string>
  /** The connection breaks before the answer is complete. */
  cut?: boolean
}

/** An answer that is no JSON: a page, a document, another status. Thrown or returned. */
export class Answer {
  constructor(readonly body: string | Buffer | object, readonly options: AnswerOptions = {}) {}
}

/** Ends the request from any depth: `throw stop(refuse('验证码错误'))`. */
export const stop = (reply: object, status = 200) => new Answer(reply, { status })
