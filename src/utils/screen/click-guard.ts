/**
 * Keeps a quick second tap from doing a thing twice. Each page or row makes a guard of its own:
 *
 *   const noMultipleClicks = createClickGuard()
 *   <button @click="noMultipleClicks(like, row)">
 *
 * Where a tap sends something that counts, take `send` of `useSending`: it waits for the reply.
 */
export function createClickGuard(pause = 1000) {
  let last = -Infinity
  return function noMultipleClicks<Values extends unknown[]>(handler: (...values: Values) => unknown, ...values: Values) {
    const now = performance.now()
    if (now - last < pause) return
    last = now
    handler(...values)
  }
}
