/*
 * Checks how a stroke gets its width from the pace of its touches, and how its samples become an
 * SVG path. Touches are handed over newest first.
 */
import { describe, expect, test } from 'vitest'
import { outline, strokeOf } from '@/pages/common/parts/signature/pen'

describe('the pen', () => {
  /** A level stroke from pairs of place and time, oldest first. */
  const stroke = (...touches: number[][]) => touches.map(([x, time]) => ({ x, y: 0, time })).reverse()

  // Half of 16 px is 8, reached in steps of 2; the width climbs from 1 towards 6 by one per
  // sample.
  test('the first move draws halfway, and its width goes over in fifths', () => {
    const { samples, width } = strokeOf(stroke([0, 0], [16, 1000]), 1)
    expect(width).toBe(6)
    expect(samples.map(one => [one.x, one.width])).toEqual([[0, 1], [2, 2], [4, 3], [6, 4], [8, 5]])
  })

  // The long pause lies 80 px behind the newest touch, out of the range that counts.
  test.each([
    ['a flick', stroke([0, 0], [100, 0]), 0.75],
    ['a tap', stroke([5, 0], [5, 80]), 6],
    ['a tap without time', stroke([5, 0], [5, 0]), 0.75],
    ['a pause more than 60 px ago', stroke([0, 0], [10, 900], [50, 920], [90, 940]), 2.25],
  ])('the width after %s', (_, line, width) => expect(strokeOf(line, 1).width).toBe(width))

  // Edges lie half a width off the line, 1 at the start and 2 at the end. The middle point only
  // bends the curve, so its width of 9 leaves no trace.
  test('a piece is a band with round ends', () => {
    expect(outline([{ x: 10, y: 10, width: 2 }, { x: 20, y: 10, width: 9 }, { x: 30, y: 10, width: 4 }]))
      .toBe('M10,9 C20,9 20,8 30,8 C32,8 32,12 30,12 C20,12 20,11 10,11 C9,11 9,9 10,9')
  })
})
