/*
 * Runs the prize light on a simulated clock and checks its path over the eight places, its slowing
 * down and the time it stops.
 */
import { expect, test } from 'vitest'
import { NOWHERE, runLight, runTimedLight } from '@/components/lottery-ring/light'

/** Runs the light on a clock of its own; the result is known from `knownAt` ms on. */
async function run(from: number, stop: number, knownAt = 0, move = runLight) {
  let now = 0
  const steps: [at: number, place: number][] = []
  await move({
    from,
    stop: () => (now >= knownAt ? stop : undefined),
    light: place => steps.push([now, place]),
    // Moves the clock on and takes the step at once, so a run of ten seconds needs no waiting.
    later(ms, step) {
      now += ms
      step()
    },
  })
  return steps
}

test.each([[7, 0], [3, 3], [3, NOWHERE]])('from place %i the light goes round without a leap, and comes to rest on %i', async (from, stop) => {
  const way = await run(from, stop)
  const places = way.map(([, place]) => place)
  // From place 7 the expected path is 0, 1, 2 and so on, wrapping after 7.
  expect(places).toEqual(places.map((_, at) => (from + 1 + at) % 8))
  if (stop !== NOWHERE) expect(places.at(-1)).toBe(stop)
  expect(way.at(-1)![0] - way.at(-2)![0]).toBeGreaterThan(way.at(-9)![0] - way.at(-10)![0])
})

test('the light keeps its speed until a late result is in, and slows down before it stops', async () => {
  const way = await run(7, 5, 10_000)
  // Twenty steps in one second are 50 ms each; the last step takes 500 ms.
  expect(way.filter(([at]) => at > 9000 && at <= 10_000)).toHaveLength(20)
  expect(way.at(-1)![0] - way.at(-2)![0]).toBe(500)
  expect(way.at(-1)![1]).toBe(5)
})

// A result known within the three seconds doesn't change the end at 3000. One that comes at 10,020
// is reached 600 ms later, whichever place it is.
test.each([[0, 3000], [2000, 3000], [10_020, 10_620]])('a run of three seconds whose result is in at %i ms stands on it at %i ms', async (knownAt, end) => {
  for (let stop = 0; stop < 8; stop++) {
    const [at, place] = (await run(7, stop, knownAt, way => runTimedLight(way, 3000))).at(-1)!
    expect([Math.round(at), place]).toEqual([end, stop])
  }
})
