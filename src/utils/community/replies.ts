import type { DataReply, ResultReply } from '@/api/replies'
import { answered, Refusal, succeeded, wordsOf } from '@/config/verdict'

// The community has two services: that of posts says yes with 200, that of articles, comments and likes with 1000.

const REFUSED = '请求失败'

/** For `send`. */
export const postTerms = { success: { code: 200 }, refusal: REFUSED }
export const articleTerms = { success: { code: 1000 }, refusal: REFUSED }

function demand(reply: DataReply | ResultReply | undefined, code: number) {
  if (!succeeded(answered(reply), { code })) throw new Refusal(wordsOf(reply) || REFUSED)
}

/** For loading, as `accepted`: what the service of posts has sent. */
export function dataOf<Data>(reply?: DataReply<Data>) {
  demand(reply, postTerms.success.code)
  return reply?.data
}

/** The same of the service of articles. */
export function acceptedResult<Result>(reply?: ResultReply<Result>) {
  demand(reply, articleTerms.success.code)
  return reply?.result
}

/** For what a page can do without: what the service of posts has sent, or nothing. Nobody is told why. */
export const extraOf = <Data>(request: Promise<DataReply<Data> | undefined>) => request.then(dataOf).catch(() => undefined)
