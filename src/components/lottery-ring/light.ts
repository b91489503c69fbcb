// The way of a lottery's light. Places count 0 to 7, clockwise from the top left corner.

export const PLACES = 8
/** In place of a stop: the draw has no result to show. */
export const NOWHERE = -1

const SLOW = 500

/** Four steps to get going, then four rounds at speed, and more of them for as long as nobody knows the result. */
function pause(steps: number, knowsStop: boolean) {
  if (steps < 4) return 200
  return steps < 4 * PLACES || !knowsStop ? 50 : SLOW
}

interface Run {
  /** Where the last run ended. */
  from: number
  /** The place to stop on, `NOWHERE`, or nothing while the draw is still open. */
  stop(): number | undefined
  light(place: number): void
  later(ms: number, step: () => void): unknown
}

/** Moves the light until it has slowed down and reached its stop. */
export const runLight = ({ from, stop, light, later }: Run) => new Promise<void>(stopped => {
  function step(steps: number, slowly: boolean) {
    const place = (from + steps) % PLACES
    light(place)
    if (slowly && [place, NOWHERE].includes(stop()!)) return stopped()
    const ms = pause(steps, stop() !== undefined)
    later(ms, () => step(steps + 1, ms === SLOW))
  }
  step(1, false)
})
