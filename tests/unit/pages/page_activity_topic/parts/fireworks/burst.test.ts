/*
 * Draws a burst on a stub pen that records colours, opacity and heights, frame by frame.
 */
import { expect, test } from 'vitest'
import { makeBurst } from '@/pages/page_activity_topic/parts/fireworks/burst'

test('confetti rises, takes the colours in turn, fades and ends', () => {
  const drawn: [unknown, number][] = []
  const heights: number[] = []
  const pen = { fillStyle: '', globalAlpha: 0, beginPath() {}, lineTo: (_: number, y: number) => heights.push(y), fill: () => drawn.push([pen.fillStyle, pen.globalAlpha]) }
  // Dice fixed at 0.5 make the flight repeatable. Two ticks give two drawn frames, at opacity 1
  // and 0.5; the third call draws nothing and reports the end.
  const burst = makeBurst({ particleCount: 3, angle: 90, spread: 150, startVelocity: 40, decay: 0.9, ticks: 2, colors: ['#f00', '#00f'], x: 0, y: 300 }, () => 0.5)
  expect([burst(pen), burst(pen), burst(pen)]).toEqual([true, true, false])
  expect(drawn).toEqual([['#f00', 1], ['#00f', 1], ['#f00', 1], ['#f00', 0.5], ['#00f', 0.5], ['#f00', 0.5]])
  expect(heights[0]).toBe(264)
})
