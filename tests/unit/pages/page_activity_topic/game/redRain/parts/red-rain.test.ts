/*
 * Plays the red packet rain on a clock set by hand. The game reads the time only through the
 * function it is given, so each test moves the clock, lets the game advance and then looks at its
 * state. Drop n, counted from 0, starts at 1500 + 250n ms.
 */
import { expect, test } from 'vitest'
import { RedRain, STREAMERS_IN_SIGHT } from '@/pages/page_activity_topic/game/redRain/parts/red-rain'

/**
 * The clock starts at 5000, so a game that took clock time for game time would fail.
 */
function newGame(random = Math.random) {
  let now = 5000
  const game = new RedRain(375, () => now, random)
  const at = (time: number) => {
    now = 5000 + time
    game.advance()
    return game
  }
  return { game, at }
}

// A constant die would keep a draw that repeats until it finds a free place running for ever.
test.each([0, 0.13, 0.5, 0.77, 0.999])('whatever the dice (%f): 49 small packets, 6 big ones, and the bombs in their places', value => {
  const { drops, streamers } = newGame(() => value).game
  const numbers = (type: string) => drops.flatMap((drop, at) => (drop.type === type ? at + 1 : []))
  expect(numbers('bombs')).toEqual([12, 23, 34, 45, 56])
  expect(numbers('big')).toHaveLength(6)
  expect(numbers('small').slice(0, 5)).toEqual([1, 2, 3, 4, 5])
  expect(drops.filter(({ left, scale }) => left < 20 || left > 375 - 62 || scale < 0.7 || scale >= 1.4)).toEqual([])
  expect(streamers[0].start + streamers[0].duration).toBeLessThan(streamers[STREAMERS_IN_SIGHT].start)
})

// Four settled drops take one second off the countdown. The last starts at 16250 and lands at
// 18070, hence the end at 19070.
test('untouched, the countdown follows the drops, and the game is over a second after the last', () => {
  const { at } = newGame()
  expect([0, 1000, 1500].map(time => at(time).banner)).toEqual(['ready', 'Go', ''])
  expect(at(5189).downTime).toBe(15) // the fourth drop lands at 1500 + 750 + 2940
  expect(at(5190).downTime).toBe(14)
  expect(at(19069)).toMatchObject({ downTime: 0, isOver: false })
  expect(at(19070)).toMatchObject({ isOver: true, score: 0, percentage: 100 })
})

// The first touch comes before the drop has started. 79 is 49 small packets at 1 and 6 big ones at
// 5.
test('every packet counts once, and only while it falls', () => {
  const { game, at } = newGame()
  game.touch(game.drops[0])
  expect(game.score).toBe(0)
  for (const drop of game.drops.filter(one => one.type !== 'bombs')) {
    at(drop.start + 100).touch(drop)
    game.touch(drop)
  }
  expect(game.score).toBe(79)
})

// Touched at 18000, the last drop need not land at 18070, so the end moves forward to 19000.
test('the touch that settles the last drop still scores', () => {
  const { game, at } = newGame()
  at(18000).touch(game.drops[59])
  expect(game.score).toBeGreaterThan(0)
  expect([at(18999).isOver, at(19000).isOver]).toEqual([false, true])
})

// Drop 11 is the first bomb, in the air since 4250. Drop 10 started at 4000 and falls on without
// scoring; drop 12, due at 4500, never starts.
test('after a bomb nothing counts and nothing starts; what is in the air falls on', () => {
  const { game, at } = newGame()
  at(4300).touch(game.drops[11])
  at(4900).touch(game.drops[10])
  expect(game).toMatchObject({ score: 0, downTime: 15, isOver: false })
  expect([10, 11, 12].map(drop => game.fallOf(game.drops[drop]) !== undefined)).toEqual([true, false, false])
  expect(at(5300)).toMatchObject({ downTime: 0, isOver: true })
})

// The game resumes at 3000, when the first drop has fallen 1500 of its 3000 ms.
test('a pause takes no time', () => {
  const { game, at } = newGame()
  at(3000).pause()
  at(60_000).resume()
  expect(at(60_000).fallOf(game.drops[0])).toBe(0.5)
})
