/*
 * Checks the length and order of a reel, and where the three reels stop.
 */
import { expect, test } from 'vitest'
import { makeReel, outcomeOf } from '@/pages/page_activity_topic/parts/slot-machine/reels'

// Whole rounds are added up to at least 40 faces, and at least two rounds: 6 gives 42, 50 gives
// 100.
test.each([[8, 40], [6, 42], [3, 42], [50, 100]])('a reel of %i prizes has %i faces, in one order that repeats', (size, faces) => {
  const reel = makeReel(size)
  expect(reel).toHaveLength(faces)
  expect(reel.slice(0, size).toSorted((a, b) => a - b)).toEqual([...Array(size).keys()])
  expect(reel.slice(-size)).toEqual(reel.slice(0, size))
})

// Place 0 has the right uuid but another partner, and place 2 comes too late. Dice stuck at 0 must
// still find three different prizes; an unknown uuid gives NaN.
test('a win stops on the first prize of its uuid and partner, a miss on three different ones', () => {
  const pool = [{ uuid: 'a', source: 2 }, { uuid: 'a', source: '1', tips: '5', startTime: '2024-02-18', endTime: '2024-03-01' }, { uuid: 'a', source: 1 }]
  expect(outcomeOf({ uuid: 'a', source: 1, prizeType: 2 }, pool))
    .toMatchObject({ targets: [1, 1, 1], prize: { tips: '5', usedate: '2024.02.18-2024.03.01' } })
  expect(outcomeOf({ prizeType: '6' }, pool, () => 0).targets.toSorted()).toEqual([0, 1, 2])
  expect(outcomeOf({ uuid: 'b', prizeType: 2 }, pool).targets).toEqual([NaN, NaN, NaN])
})
