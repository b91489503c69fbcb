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

const FAST = 60
/** The last part of a timed run, in which the light slows down. */
const BRAKING = 1200
/** A result that comes late still gets a moment of it. */
const LATE_BRAKING = 600

/** Moves the light so that it reaches its stop after `lasts` ms, or just after the stop is known, whichever is later. */
export async function runTimedLight({ from, stop, light, later }: Run, lasts: number) {
  let [place, elapsed] = [from, 0]
  async function step(ms: number) {
    await new Promise<void>(passed => later(ms, passed))
    elapsed += ms
    light(place = (place + 1) % PLACES)
  }
  while (elapsed < lasts - BRAKING || stop() === undefined) await step(FAST)

  // Three steps at least, each longer than the one before, which together fill the time that is left.
  const steps = 3 + (stop() === NOWHERE ? 0 : (stop()! - place - 3 + 2 * PLACES) % PLACES)
  const unit = Math.max(lasts - elapsed, LATE_BRAKING) / (steps * (steps + 3) / 2)
  for (let count = 1; count <= steps; count++) await step(unit * (count + 1))
}
