import type { ResultReply } from '@/api/replies'
import { Refusal, succeeded } from '@/config/verdict'

/** For steps whose refusal changes nothing. */
export const resultOrNothing = <Result>(reply: ResultReply<Result> | undefined) => (succeeded(reply, { code: 1000 }) ? reply.result : undefined)

/** For loading, as `accepted`, where the server's words for a refusal aren't meant for the person. */
export function resultOf<Result>(reply: ResultReply<Result> | undefined) {
  if (!succeeded(reply, { code: 1000 })) throw new Refusal()
  return reply.result
}
