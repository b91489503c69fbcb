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
    later(ms, step) {
      now += ms
      step()
    },
  })
  return steps
}

test.each([
  { name: 'the cell after the start', from: 7, stop: 0, steps: 33, last: [2500, 0] },
  { name: 'the cell that it started from', from: 3, stop: 3, steps: 40, last: [6000, 3] },
  { name: 'no cell', from: 3, stop: NOWHERE, steps: 33, last: [2500, 4] },
])('the light stops for $name after $steps steps', async ({ from, stop, steps, last }) => {
  const way = await run(from, stop)
  expect(way.slice(0, 6).map(([at]) => at)).toEqual([0, 200, 400, 600, 650, 700])
  expect(way).toHaveLength(steps)
  expect(way.at(-1)).toEqual(last)
})

test('the light keeps its speed until a late result is in, and slows down before it stops', async () => {
  const way = await run(7, 5, 10_000)
  expect(way.filter(([at]) => at > 9000 && at <= 10_000)).toHaveLength(20)
  expect(way.at(-1)![0] - way.at(-2)![0]).toBe(500)
  expect(way.at(-1)![1]).toBe(5)
})

test.each([[0, 3000], [2000, 3000], [10_020, 10_620]])('a run of three seconds whose result is in at %i ms stands on it at %i ms', async (knownAt, end) => {
  for (let stop = 0; stop < 8; stop++) {
    const [at, place] = (await run(7, stop, knownAt, way => runTimedLight(way, 3000))).at(-1)!
    expect([Math.round(at), place]).toEqual([end, stop])
  }
})
