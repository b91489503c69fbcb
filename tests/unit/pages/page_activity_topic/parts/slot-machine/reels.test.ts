import { expect, test } from 'vitest'
import { makeBurst } from '@/pages/page_activity_topic/parts/fireworks/burst'
import { calendarOn } from '@/pages/page_activity_topic/parts/new-year/campaign'
import { calendarOf } from '@/pages/page_activity_topic/parts/sign-in-festival/campaign'
import { makeReel, outcomeOf } from '@/pages/page_activity_topic/parts/slot-machine/reels'

test.each([[8, 40], [6, 42], [3, 42], [50, 100]])('a reel of %i prizes has %i faces, in one order that repeats', (size, faces) => {
  const reel = makeReel(size)
  expect(reel).toHaveLength(faces)
  expect(reel.slice(0, size).toSorted((a, b) => a - b)).toEqual([...Array(size).keys()])
  expect(reel.slice(-size)).toEqual(reel.slice(0, size))
})

test('a win stops on the first prize of its uuid and partner, a miss on three different ones', () => {
  const pool = [{ uuid: 'a', source: 2 }, { uuid: 'a', source: '1', tips: '5', startTime: '2024-02-18', endTime: '2024-03-01' }, { uuid: 'a', source: 1 }]
  expect(outcomeOf({ uuid: 'a', source: 1, prizeType: 2 }, pool))
    .toMatchObject({ targets: [1, 1, 1], prize: { tips: '5', usedate: '2024.02.18-2024.03.01' } })
  expect(outcomeOf({ prizeType: '6' }, pool, () => 0).targets.toSorted()).toEqual([0, 1, 2])
  expect(outcomeOf({ uuid: 'b', prizeType: 2 }, pool).targets).toEqual([NaN, NaN, NaN])
})

test.each([
  ['2031-01-02', '抢购中', '即将开始', true],
  ['2024-01-28', '抢购中', '即将开始', true],
  ['2024-01-29', '抢购中', '即将开始', false],
  ['2024-02-01', '已结束', '抢购中', false],
  ['2024-02-17', '已结束', '抢购中', false],
  ['2024-02-18', '已结束', '已结束', false],
  ['2024-12-05', '已结束', '已结束', false],
])('the New Year sales on %s', (day, first, second, festivalIsOn) => {
  expect(calendarOn(new Date(`${day}T12:00`))).toEqual({ sales: [first, second], festivalIsOn })
})

test.each([
  ['2023-11-17', '11.18 signed, 11.19 open, 11.20 open, 11.21 open'],
  ['2023-11-20', '11.18 signed, 11.19 missed, 今日 open, 11.21 open'],
  ['2023-12-02', '11.18 signed, 11.19 missed, 11.20 missed, 11.21 missed'],
])('the sign-in calendar on %s', (day, shown) => {
  const days = [18, 19, 20, 21].map(at => ({ date: `11.${at}`, isSign: at === 18 }))
  expect(calendarOf(days, new Date(`${day}T12:00`)).map(({ date, state }) => `${date} ${state}`).join(', ')).toBe(shown)
})

test('confetti rises, takes the colours in turn, fades and ends', () => {
  const drawn: [unknown, number][] = []
  const heights: number[] = []
  const pen = { fillStyle: '', globalAlpha: 0, beginPath() {}, lineTo: (_: number, y: number) => heights.push(y), fill: () => drawn.push([pen.fillStyle, pen.globalAlpha]) }
  const burst = makeBurst({ particleCount: 3, angle: 90, spread: 150, startVelocity: 40, decay: 0.9, ticks: 2, colors: ['#f00', '#00f'], x: 0, y: 300 }, () => 0.5)
  expect([burst(pen), burst(pen), burst(pen)]).toEqual([true, true, false])
  expect(drawn).toEqual([['#f00', 1], ['#00f', 1], ['#f00', 1], ['#f00', 0.5], ['#00f', 0.5], ['#f00', 0.5]])
  expect(heights[0]).toBe(264)
})
