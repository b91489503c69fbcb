/*
 * Checks the picture behind a crop frame: where it starts, and how one finger drags and two
 * fingers scale it without uncovering the frame.
 */
import { expect, test } from 'vitest'
import { covering, moved, SQUARE, TALL } from '@/pages/page_ugc/parts/posting/crop'

/**
 * A picture of 200 × 100 filling a square of 375: scaled by 3.75, with 187.5 hidden on either
 * side.
 */
const wide = { left: -187.5, top: 0, width: 750, height: 375 }
/**
 * One x is one finger, two are a pinch, all at the same height.
 */
const at = (...xs: number[]) => xs.map(x => ({ x, y: 100 }))

test.each([
  ['a wide picture', { width: 200, height: 100 }, SQUARE, wide],
  ['a high picture', { width: 750, height: 1350 }, TALL, { left: 0, top: -100, width: 375, height: 675 }],
])('%s starts in the middle of the frame, and fills it', (_, picture, frame, place) => {
  expect(covering(picture, frame)).toEqual(place)
})

// The pinch from 100 to 200 apart doubles the picture about x 100: 100 − 2 × 287.5 gives −475.
// From 2 to 200 would be a hundredfold, but stops at five. A drag stops at −375, where the right
// edges meet.
test.each([
  ['a drag moves it', at(100), at(150), { ...wide, left: -137.5 }],
  ['a drag stops at its edge', at(300), [{ x: -900, y: 300 }], { ...wide, left: -375 }],
  ['two fingers scale it about their middle', at(50, 150), at(0, 200), { left: -475, top: -100, width: 1500, height: 750 }],
  ['it gets no smaller than the frame', at(0, 200), at(90, 110), wide],
  ['it grows fivefold at most', at(99, 101), at(0, 200), { left: -1337.5, top: -400, width: 3750, height: 1875 }],
])('%s', (_, from, to, place) => {
  expect(moved(wide, SQUARE, from, to)).toEqual(place)
})
