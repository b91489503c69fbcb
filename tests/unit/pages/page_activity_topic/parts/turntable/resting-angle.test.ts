/*
 * Checks where the wheel stops.
 */
import { expect, test } from 'vitest'
import { restingAngle } from '@/pages/page_activity_topic/parts/turntable/resting-angle'

// 1351 rounds up to 1440; one more turn and 360 - 2 × 45 give 2070. Unknown sectors rest on an
// edge, 22.5° short.
test.each([[0, 0, 8, 360], [1440, 2, 8, 2070], [1351, 2, 8, 2070], [100, 5, 6, 780], [0, -1, 8, 697.5], [0, 8, 8, 697.5]])(
  'from %d°, sector %d of %d rests at %d°', (from, index, sectors, angle) => expect(restingAngle(from, index, sectors)).toBe(angle))
